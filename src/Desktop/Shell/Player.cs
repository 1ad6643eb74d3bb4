using Content;
using Desktop.Audio;
using Engine;
using Engine.Sound;
using Game.Runtime.Data;

namespace Desktop.Shell;

/// <summary>Runs the game on the stage from start to end.</summary>
sealed class Player(Stage stage, Options options)
{
    public void Run()
    {
        var steps = options.Pilot is { } script ? PilotScript.Read(script) : null;
        using var preferences = new PreferenceStore(options.Profile ?? UserFolders.Data("skerryhold"));
        StorageData.Preferences = preferences;
        using var sound = Begin();
        try
        {
            if (steps == null) stage.RunForPerson();
            else stage.RunPilot(steps, options.Shots);
        }
        finally
        {
            stage.Loop.End();
        }
    }

    /// <summary>A title is all that the first picture needs; the rest is made ready behind it.</summary>
    AudioOutput Begin()
    {
        var audio = Task.Run(static () => new AudioService(new(ContentFolder.Root)));
        var title = TitleScreen.Show();
        stage.ShowFrame(0);
        StartTimes.Mark("first picture");
        stage.OpenWorld();
        StartTimes.Mark("world");
        var sounds = audio.GetAwaiter().GetResult();
        AudioService.Current = sounds;
        var output = new AudioOutput(sounds);
        StartTimes.Mark("sound");
        stage.Loop.Begin(StartScene.Build(Scene.Current, title));
        StartTimes.Mark("game");
        if (options.Timings) StartTimes.Print();
        Task.Run(DerivedCache.RemoveOld);
        return output;
    }
}
