using Content;
using Content.Islands.Meshes;
using Engine;

namespace Desktop.Shell;

/// <summary>Shows exhibits in the window: one alone, or a picture of each.</summary>
sealed class GalleryRunner(WindowHost host, Options options)
{
    public void Run(Exhibit[] wanted)
    {
        // No TweenTime runs in the gallery, so the manual tweens are updated here.
        host.Loop.Motion += static _ => Tweens.Update(Clock.Delta, Clock.UnscaledDelta);
        host.OpenWorld();
        if (options.TakesPictures)
        {
            foreach (var exhibit in wanted.TakeWhile(_ => !host.IsEnding)) TakePicture(exhibit);
            Console.WriteLine($"The pictures are in {Path.GetFullPath(options.Shots)}");
            return;
        }
        wanted[0].Show();
        if (options.Pilot is { } script) host.RunPilot(PilotScript.Read(script), options.Shots);
        else host.RunForPerson();
    }

    void TakePicture(Exhibit exhibit)
    {
        var before = Scene.Current.Roots.ToArray();
        try
        {
            exhibit.Show();
            LandView.AwaitLight(Scene.Current);
            for (var left = exhibit.Seconds; left > 0; left -= Pilot.FrameTime) host.RunScripted();
            host.RunScripted(Path.Combine(options.Shots, exhibit.Name + ".png"));
            if (exhibit.IsEffect) CheckThatEffectsShow(exhibit);
        }
        catch (Exception error)
        {
            Log.Error($"Exhibit {exhibit.Name}", error);
        }
        foreach (var made in Scene.Current.Roots.Except(before).ToArray()) made.Destroy();
        Tweens.Clear();
        Contexts.sharedInstance = new();
    }

    /// <summary>Draws the same moment with and without particles and trails. A fault anywhere between them and the screen leaves the two alike.</summary>
    void CheckThatEffectsShow(Exhibit exhibit)
    {
        // A figure can hide a sparse effect from its first to its last moment.
        foreach (var figure in Scene.Current.Live<SkeletonAnimation>().ToArray()) figure.Enabled = false;
        var with = host.DrawAgain();
        foreach (var effect in (Renderer[])[.. Scene.Current.Live<ParticleSystem>(), .. Scene.Current.Live<TrailRenderer>()]) effect.Enabled = false;
        if (PictureCheck.AreAlike(with, host.DrawAgain())) Log.Error($"Exhibit {exhibit.Name}: its effect is not to be seen");
    }
}
