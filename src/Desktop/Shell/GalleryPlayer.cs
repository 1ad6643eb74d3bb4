using Content;
using Engine;

namespace Desktop.Shell;

/// <summary>Shows exhibits on the stage: one alone, or a picture of each.</summary>
sealed class GalleryPlayer(Stage stage, Options options)
{
    /// <summary>Prints what there is to see; false when that was not what the name asked for.</summary>
    public static bool List(string name)
    {
        foreach (var exhibit in Gallery.Exhibits) Console.WriteLine(exhibit.Name);
        return name == "list";
    }

    public void Run(string name)
    {
        // Nobody moves the game's clock here.
        stage.Loop.Motion += static _ => Tweens.Update(Clock.Delta, Clock.UnscaledDelta);
        stage.OpenWorld();
        if (name == "all")
        {
            foreach (var exhibit in Gallery.Exhibits) TakePicture(exhibit);
            return;
        }
        Gallery.Find(name)!.Show();
        if (options.Pilot is { } script) stage.RunPilot(PilotScript.Read(script), options.Shots);
        else stage.RunForPerson();
    }

    void TakePicture(Exhibit exhibit)
    {
        var before = Scene.Current.Roots.ToArray();
        try
        {
            exhibit.Show();
            for (var left = exhibit.Seconds; left > 0; left -= Pilot.FrameTime) stage.RunScripted();
            stage.RunScripted(Path.Combine(options.Shots, exhibit.Name + ".png"));
        }
        catch (Exception error)
        {
            Log.Error($"Exhibit {exhibit.Name}", error);
        }
        foreach (var made in Scene.Current.Roots.Except(before).ToArray()) made.Destroy();
        Tweens.Clear();
    }
}
