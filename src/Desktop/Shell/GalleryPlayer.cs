/*
 * Opens the world once, then either photographs the wanted exhibits in turn or shows the first and
 * hands the stage to a script or a person. Between pictures each exhibit's objects and tweens are
 * removed, so that none shows up in the next.
 */
using Content;
using Content.Islands.Meshes;
using Engine;

namespace Desktop.Shell;

/// <summary>Shows exhibits on the stage: one alone, or a picture of each.</summary>
sealed class GalleryPlayer(Stage stage, Options options)
{
    public void Run(Exhibit[] wanted)
    {
        // Nobody moves the game's clock here.
        stage.Loop.Motion += static _ => Tweens.Update(Clock.Delta, Clock.UnscaledDelta);
        stage.OpenWorld();
        if (options.TakesPictures)
        {
            foreach (var exhibit in wanted) TakePicture(exhibit);
            Console.WriteLine($"The pictures are in {Path.GetFullPath(options.Shots)}");
            return;
        }
        wanted[0].Show();
        if (options.Pilot is { } script) stage.RunPilot(PilotScript.Read(script), options.Shots);
        else stage.RunForPerson();
    }

    void TakePicture(Exhibit exhibit)
    {
        var before = Scene.Current.Roots.ToArray();
        try
        {
            exhibit.Show();
            LandView.AwaitLight(Scene.Current);
            // Lets the exhibit play for its seconds first; with 0 the picture is taken at once.
            for (var left = exhibit.Seconds; left > 0; left -= Pilot.FrameTime) stage.RunScripted();
            stage.RunScripted(Path.Combine(options.Shots, exhibit.Name + ".png"));
        }
        catch (Exception error)
        {
            Log.Error($"Exhibit {exhibit.Name}", error);
        }
        // Reached after a failure too, since the error is only logged. Roots that were there
        // before stay.
        foreach (var made in Scene.Current.Roots.Except(before).ToArray()) made.Destroy();
        Tweens.Clear();
    }
}
