using Engine;

namespace Game.Runtime.Core;

public enum TimeType { Main, Game, Camera, UI, Tween, VFX, Audio, Tutorial }

/// <summary>
/// Eight clocks over the engine's frame, so that one part of the game can slow down or stand still while others run on.
/// A channel's own scale is set here; what counts is the effective scale, in which the battle also follows the tutorial
/// and everything but camera and interface follows Main.
/// </summary>
public static class Time
{
    const float MAX_TIME_SCALE = 1;
    const float CALL_EVENT_THRESHOLD = 0.02f;

    static readonly float[] Scales = [1, 1, 1, 1, 1, 1, 1, 1];
    static readonly PauseState[] Pauses = new PauseState[Scales.Length];
    static readonly Tween?[] Changes = new Tween?[Scales.Length];
    static readonly (Func<float> Get, Action<float> Set)[] Accessors =
        [.. Enum.GetValues<TimeType>().Select(type => ((Func<float>)(() => EffectiveScale(type)), (Action<float>)(value => SetScale(type, value))))];

    enum PauseState { Running, Paused, Resumed }

    /// <summary>What stands still behind the pause menu.</summary>
    public static ReadOnlySpan<TimeType> BattleChannels => [TimeType.Camera, TimeType.Game, TimeType.VFX];

    /// <summary>Told the scale of visual effects when it changes enough to be seen.</summary>
    public static event Action<float>? OnTimeScaleVFXChanged;

    /// <summary>The scale that <see cref="OnTimeScaleVFXChanged"/> told last.</summary>
    public static float lastTimeScaleVFX { get; private set; } = 1;

    public static float deltaTimeMain => Clock.Delta * EffectiveScale(TimeType.Main);
    public static float deltaTimeGame => Clock.Delta * EffectiveScale(TimeType.Game);
    public static float deltaTimeCamera => Clock.Delta * EffectiveScale(TimeType.Camera);
    public static float deltaTimeUI => Clock.Delta * EffectiveScale(TimeType.UI);
    public static float deltaTimeTween => Clock.Delta * EffectiveScale(TimeType.Tween);
    public static float deltaTimeVFX => Clock.Delta * EffectiveScale(TimeType.VFX);
    public static float unscaledDeltaTime => Clock.UnscaledDelta;
    public static float unscaledDeltaTimeTween => Clock.UnscaledDelta;
    public static float timeScaleGame => EffectiveScale(TimeType.Game);
    public static float timeScaleCamera => EffectiveScale(TimeType.Camera);

    /// <summary>Stops a channel or lets it run at full speed, and ends its running change. The last call counts.</summary>
    public static void SetPause(bool pause, TimeType timeType) => Jump(timeType, pause ? 0 : 1, pause ? PauseState.Paused : PauseState.Resumed);

    public static bool IsPaused(TimeType timeType) => Pauses[(int)timeType] == PauseState.Paused;

    /// <summary>The channel's pause has ended, and nobody has led it to a speed since.</summary>
    public static bool IsResumed(TimeType timeType) => Pauses[(int)timeType] == PauseState.Resumed;

    /// <summary>Leads a channel's scale to a value. A change that still runs ends where it stands, and so does a pause.</summary>
    public static void SetTimeSmooth(float targetValue, float smoothTime, TimeType timeType, Ease animationType)
    {
        var channel = (int)timeType;
        if (channel < 0 || channel >= Scales.Length) return;
        Pauses[channel] = PauseState.Running;
        Changes[channel].Kill();
        // Uses the engine's frame clock: a stopped channel could never be restarted by its own time.
        Changes[channel] = Tweens.To(Accessors[channel].Get, Accessors[channel].Set, targetValue, smoothTime)
            .Ease(animationType).On(TweenClock.Frame);
    }

    public static void Reset(TimeType timeType) => Jump(timeType, 1, PauseState.Running);

    public static void ResetAll()
    {
        foreach (var type in (ReadOnlySpan<TimeType>)
            [TimeType.Main, TimeType.Game, TimeType.Tutorial, TimeType.Camera, TimeType.UI, TimeType.Tween, TimeType.VFX, TimeType.Audio])
            Reset(type);
    }

    static void Jump(TimeType type, float scale, PauseState state)
    {
        if ((uint)type >= Scales.Length) return;
        Changes[(int)type].Kill();
        Pauses[(int)type] = state;
        SetScale(type, scale);
    }

    static float EffectiveScale(TimeType type)
    {
        var own = Scales[(int)type];
        var main = Scales[(int)TimeType.Main];
        return type switch
        {
            TimeType.Main or TimeType.Camera or TimeType.UI => own,
            TimeType.Game => own * main * EffectiveScale(TimeType.Tutorial),
            _ => own * main,
        };
    }

    static void SetScale(TimeType type, float value)
    {
        if (type == TimeType.VFX) SetScaleVFX(value);
        else if ((uint)type < Scales.Length) Scales[(int)type] = value;
    }

    static bool IsTimeScaleEdgeCase(float value) => Maths.Approximately(value, 0) || Maths.Approximately(value, MAX_TIME_SCALE);

    static void SetScaleVFX(float value)
    {
        ref var scale = ref Scales[(int)TimeType.VFX];
        if (Maths.Approximately(value, scale)) return;
        scale = value;
        if (!IsTimeScaleEdgeCase(value) && MathF.Abs(value - lastTimeScaleVFX) < CALL_EVENT_THRESHOLD) return;
        lastTimeScaleVFX = value;
        OnTimeScaleVFXChanged?.Invoke(value);
    }
}
