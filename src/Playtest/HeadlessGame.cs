using System.Numerics;
using System.Runtime.CompilerServices;
using Content;
using Content.Outside;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Playtest;

/// <summary>The game did something that it never should, or did not do what was waited for.</summary>
public sealed class PlaytestException(string message) : Exception(message);

/// <summary>
/// The whole game without a window, for tests, benchmarks and simulated players. The same seed and taps give the same run.
/// A frame throws on an error in the log, a request that nobody serves and an event that stays. One runs at a time in a process.
/// </summary>
public sealed class HeadlessGame : IDisposable
{
    readonly int seed;
    readonly bool isWatched;
    readonly List<string> errors = [];
    readonly List<string> expectedErrors = [];
    Watchdog? watchdog;

    /// <summary>Builds the scene and runs no frame yet, so <see cref="RootConfig.Instance"/> can still be changed.</summary>
    /// <param name="profile">Saved progress, see <see cref="Profiles"/>; a new player's by default.</param>
    /// <param name="now">The local time at the start; it moves on with the frames.</param>
    /// <param name="isWatched">False for benchmarks: looking for stale requests and events costs time.</param>
    public HeadlessGame(PreferenceStore? profile = null, int seed = 1, DateTime? now = null, bool isWatched = true)
    {
        this.seed = seed;
        this.isWatched = isWatched;
        Profile = profile ?? new(null);
        Calendar = new() { Now = now ?? new(2030, 6, 12, 10, 0, 0) };
        Start(null);
        Log.Written += Hear;
    }

    public PreferenceStore Profile { get; }

    /// <summary>Set its time to move the player's clock.</summary>
    public SettableTime Calendar { get; }

    /// <summary>How long the outside services take and which of them fail.</summary>
    public LocalServiceSettings ServiceSettings { get; } = new();

    public LocalServices Services { get; private set; } = null!;

    public Contexts Contexts { get; private set; } = null!;

    public Loop Loop { get; private set; } = null!;

    public PointerState Pointer { get; private set; } = null!;

    /// <summary>Seconds that a frame takes in the game. Scripts and taps always run at 60 frames a second.</summary>
    public float FrameTime { get; set; } = Pilot.FrameTime;

    /// <summary>Told after every frame.</summary>
    public event Action? FrameEnded;

    /// <summary>A returning player's game, run until the main screen can be used.</summary>
    public static HeadlessGame AtMainScreen(PreferenceStore? profile = null, int seed = 1, DateTime? now = null, bool isWatched = true) =>
        new HeadlessGame(profile ?? Profiles.AfterStages(1), seed, now, isWatched).UntilMainScreen();

    public HeadlessGame Frames(int count = 1)
    {
        for (var i = 0; i < count; i++) RunFrame(FrameTime);
        return this;
    }

    public HeadlessGame Run(float seconds) => Frames((int)MathF.Round(seconds / FrameTime));

    /// <summary>Runs until the condition holds; throws if it does not within the time.</summary>
    public HeadlessGame Until(Func<bool> isReached, float seconds = 30, [CallerArgumentExpression(nameof(isReached))] string what = "")
    {
        for (var left = (int)(seconds / FrameTime); !isReached(); left--)
        {
            if (left <= 0) throw new PlaytestException($"Not reached within {seconds} s: {what}. {DescribeAppState()}");
            RunFrame(FrameTime);
        }
        return this;
    }

    /// <summary>Runs until the app is in a state, such as <c>AppStateMatcher.AppStateVictory</c>.</summary>
    public HeadlessGame Until(Matcher<AppStateEntity> state, float seconds = 30) => Until(() => IsIn(state), seconds, state.ToString());

    /// <summary>Runs until the scene shows an object of this name.</summary>
    public HeadlessGame Until(string name, float seconds = 10) => Until(() => IsShown(name), seconds, name);

    public HeadlessGame UntilMainScreen() =>
        Until(AppStateMatcher.AppStateMain).Until(() => !IsShown("LoadingApp") && !IsShown("LoadingGame") && !IsShown("Curtain/Cloth"));

    public bool IsIn(Matcher<AppStateEntity> state)
    {
        foreach (var current in Contexts.appState.GetGroup(AppStateMatcher.AppState))
            if (state.Matches(current)) return true;
        return false;
    }

    /// <summary>The shown object of this name; "A/B" is a B somewhere below an A.</summary>
    public SceneObject? Find(string name) => SceneFinder.Find(name);

    public bool IsShown(string name) => Find(name) != null;

    /// <summary>Starts a stage, open or not, and runs to the battle's first frame.</summary>
    /// <param name="place">A stage's number such as "100001", or an island such as "landfall/crown".</param>
    public HeadlessGame StartStage(string place, int difficulty = 0)
    {
        PracticeBattle.Start(Contexts, place, difficulty);
        return UntilBattleStarts();
    }

    public HeadlessGame UntilBattleStarts()
    {
        var starting = Contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
        return Frames().Until(() => !starting.IsEmpty, what: "the start of a battle");
    }

    /// <summary>Presses and releases the pointer over a shown object.</summary>
    public HeadlessGame Tap(string name) => Play($"tap {name}");

    /// <summary>Presses and releases at a place, in units from the lower left corner. The shortest click: two frames.</summary>
    public HeadlessGame Tap(Vector2 place)
    {
        Pointer.Position = place;
        Pointer.IsDown = true;
        Pointer.IsDown = false;
        return Frames(2);
    }

    /// <summary>Plays the lines of a pilot's script. Its pictures are not taken.</summary>
    public HeadlessGame Play(string script, string name = "script")
    {
        var pilot = new Pilot(PilotScript.Parse(script, name), "", () => Pointer, () => Restart());
        while (pilot.Advance()) RunFrame(Pilot.FrameTime);
        return this;
    }

    /// <summary>Kills the program between two frames and starts it again on the same profile and configuration. Runs no frame.</summary>
    public HeadlessGame Restart()
    {
        Services.Dispose();
        Profile.RollBack();
        var showsEffects = FeedbackView.ShowsEffects;
        Start(RootConfig.Instance);
        FeedbackView.ShowsEffects = showsEffects;
        return this;
    }

    /// <summary>Lets one error that contains this text pass. <see cref="Dispose"/> throws if it never came.</summary>
    public HeadlessGame ExpectError(string text)
    {
        expectedErrors.Add(text);
        return this;
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        Loop.End();
        Services.Dispose();
        StaticState.Reset();
        if (expectedErrors.Count > 0) throw new PlaytestException($"The log never told of \"{expectedErrors[0]}\"");
    }

    void Start(RootConfig? config)
    {
        StaticState.Reset(seed);
        if (config != null) RootConfig.Instance = config;
        WallClock.Provider = Calendar;
        StorageData.Preferences = Profile;
        Contexts = Contexts.sharedInstance;
        watchdog = isWatched ? new(Contexts) : null;

        Pointer = new();
        Loop = new(Scene.Current, CoveredInput.Create(Pointer)) { ThrowErrors = true };
        Services = OutsideServices.Connect(Loop, ServiceSettings, Profile);
        Loop.Begin(StartScene.Build(Scene.Current, TitleScreen.Show()));
    }

    void RunFrame(float seconds)
    {
        Calendar.Now += TimeSpan.FromSeconds(seconds);
        Loop.RunFrame(seconds);
        if (watchdog?.Check() is { } stale) throw new PlaytestException($"Frame {Clock.Frame}: {stale}");
        lock (errors)
        {
            if (errors.Count > 0)
            {
                var told = string.Join('\n', errors);
                errors.Clear();
                throw new PlaytestException($"Frame {Clock.Frame}: {told}");
            }
        }
        FrameEnded?.Invoke();
    }

    void Hear(LogLevel level, string text)
    {
        if (level != LogLevel.Error) return;
        lock (errors)
        {
            var expected = expectedErrors.FindIndex(text.Contains);
            if (expected >= 0) expectedErrors.RemoveAt(expected);
            else errors.Add(text);
        }
    }

    string DescribeAppState() => string.Join("; ", Contexts.appState.GetGroup(AppStateMatcher.AppState));
}

/// <summary>A calendar that stands wherever it is set.</summary>
public sealed class SettableTime : TimeProvider
{
    public DateTime Now { get; set; }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => new(Now.Ticks, TimeSpan.Zero);
}
