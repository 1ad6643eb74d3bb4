using Content;
using Content.Outside;
using Desktop.Audio;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using GameMonetization.Runtime;

namespace Desktop.Shell;

/// <summary>Runs the game on the stage from start to end.</summary>
/// <param name="folder">Where progress is kept.</param>
sealed class Player(Stage stage, Options options, string folder)
{
    public void Run()
    {
        var steps = options.Pilot is { } script ? PilotScript.Read(script) : null;
        using var preferences = new PreferenceStore(folder);
        StorageData.Preferences = preferences;
        using var services = OpenServices(preferences, steps == null ? new SystemBrowser() : new LoggedPages());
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

    /// <summary>This machine answers for the world outside, with panels over the game, which stands still below them.</summary>
    LocalServices OpenServices(PreferenceStore preferences, IWebPages pages)
    {
        var offers = Assets.Current.Load<LocalStoreOffers>("platform-store");
        var services = new LocalServices(LocalServiceSettings.From(preferences), preferences, offers, Path.Combine(folder, "analytics.jsonl"), pages);
        OutsidePanels.Place(Scene.Cover, services);
        // A battle waits for those who put the window away.
        stage.Loop.IsCovered = () => services.CoversGame || stage.IsAway;
        stage.Loop.Outside += seconds =>
        {
            Assets.Current.Update();
            services.Update(seconds);
        };
        MonetizationProvider.Install(services);
        return services;
    }

    /// <summary>A title is all that the first picture needs; the rest is made ready behind it.</summary>
    AudioOutput Begin()
    {
        var audio = Task.Run(static () => new AudioService(new(ContentFolder.Root)));
        // Nobody else reads the configuration before the game begins.
        var configuration = Task.Run(static () => RootConfig.Instance);
        var title = TitleScreen.Show();
        stage.ShowFrame(0);
        StartTimes.Mark("first picture");
        stage.OpenWorld();
        StartTimes.Mark("world");
        var sounds = audio.GetAwaiter().GetResult();
        AudioService.Current = sounds;
        var output = new AudioOutput(sounds);
        StartTimes.Mark("sound");
        // Mistakes in the content are told here, and not by whichever system asks first.
        configuration.GetAwaiter().GetResult();
        stage.Loop.Begin(StartScene.Build(Scene.Current, title));
        StartTimes.Mark("game");
        if (options.Timings) StartTimes.Print();
        Task.Run(DerivedCache.RemoveOld);
        return output;
    }
}
