using System.Diagnostics;
using Content;
using Content.Islands;
using Content.Islands.Meshes;
using Content.Outside;
using Content.Screens;
using Desktop.Audio;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.FeedbackFeature;

namespace Desktop.Shell;

/// <summary>Runs the game in the window from start to end.</summary>
/// <param name="folder">Where progress is kept.</param>
sealed class GameRunner(WindowHost host, Options options, string folder)
{
    readonly Stopwatch loading = new();
    LocalServices? services;
    AudioOutput? output;

    public void Run()
    {
        var steps = options.Pilot is { } script ? PilotScript.Read(script) : null;
        using var preferences = new PreferenceStore(folder, host.Alert);
        Connect(preferences);
        using var sound = output = Begin();
        try
        {
            if (steps == null)
            {
                host.RunForPerson();
                OutsideServices.PayOut(services!, host.Loop);
            }
            else host.RunPilot(steps, options.Shots, () => Restart(preferences));
        }
        finally
        {
            host.Loop.End();
            services?.Dispose();
        }
    }

    void Connect(PreferenceStore preferences)
    {
        StorageData.Preferences = preferences;
        IWebPages pages = options.Pilot == null ? new SystemBrowser() : new LoggedPages();
        var analyticsLog = Path.Combine(folder, "analytics.jsonl");
        services = OutsideServices.Connect(host.Loop, LocalServiceSettings.From(preferences), preferences, analyticsLog, pages);
        // A script goes on without the focus, which no virtual screen gives it.
        if (options.Pilot == null) host.Loop.IsWaiting = () => host.IsAway;
        var startingLoad = Contexts.sharedInstance.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
        var startingBattle = Contexts.sharedInstance.appState.GetStarting(AppStateMatcher.AppStateGame);
        host.Loop.Outside += _ =>
        {
            if (!startingLoad.IsEmpty) OnLoadStarting();
            if (!startingBattle.IsEmpty) OnBattleStarting();
        };
    }

    void OnLoadStarting()
    {
        loading.Restart();
        host.IsLoading = true;
    }

    /// <summary>The loading screen stays for another half second.</summary>
    void OnBattleStarting()
    {
        host.IsLoading = false;
        host.UnloadWorld();
        output!.PlayThrough(Heaps.Compact);
        // The land of later waves is still growing, and the first time it is being lit.
        LandView.WhenLit(Scene.Current).ContinueWith(static _ => Heaps.TrimNative(), TaskScheduler.Default);
        if (options.Timings) Console.WriteLine($"{loading.ElapsedMilliseconds,6} ms  stage ready");
    }

    /// <summary>Starts the game anew in the same window, for a script.</summary>
    void Restart(PreferenceStore preferences)
    {
        var audio = AudioService.Current;
        services?.Dispose();
        preferences.RollBack();
        StaticState.Reset(options.Seed ?? 1);
        LandGrowth.Mode = LandGrowthMode.Blocking;
        FeedbackView.ShowsEffects = true;
        AudioService.Current = audio;
        host.RenewLoop();
        Connect(preferences);
        BuildScene(TitleScreen.Show());
    }

    void BuildScene(SceneObject title)
    {
        var entry = StartScene.Build(Scene.Current, title);
        if (options.HasDevTools) DevToolsScreen.AddTo(Scene.Current);
        host.Loop.Begin(entry);
    }

    /// <summary>A title is all that the first picture needs; the rest is made ready behind it.</summary>
    AudioOutput Begin()
    {
        var audio = Task.Run(static () => new AudioService(new(ContentFolder.Root)));
        // Safe in the background: nothing else reads the configuration before the game begins.
        var configuration = Task.Run(static () => RootConfig.Instance);
        var title = TitleScreen.Show();
        host.ShowFrame(0);
        StartTimes.Mark("first picture");
        host.OpenWorld();
        StartTimes.Mark("world");
        var sounds = audio.GetAwaiter().GetResult();
        AudioService.Current = sounds;
        // Once, some seconds into the very first start.
        sounds.Rendered += Heaps.Compact;
        var output = new AudioOutput(sounds);
        StartTimes.Mark("sound");
        // Mistakes in the content are told here, and not by whichever system asks first.
        configuration.GetAwaiter().GetResult();
        BuildScene(title);
        StartTimes.Mark("game");
        if (options.Timings) StartTimes.Print();
        Task.Run(DerivedCache.RemoveOld);
        return output;
    }
}
