/*
 * Checks how pausing or scaling one time channel carries over to others, and when listeners to the
 * effects scale are told. Time is static, so the constructor resets the shared state, sets a frame
 * of 0.1 seconds and subscribes a list to the reported scales, and Dispose undoes this for the
 * next test. Smooth changes advance by tweening, so the tests run frames of a Loop before they
 * read a scale.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Tests.Core;

public sealed class TimeTests : IDisposable
{
    readonly List<float> heard = [];

    public TimeTests()
    {
        StaticState.Reset();
        Clock.Advance(0.1f);
        Time.OnTimeScaleVFXChanged += heard.Add;
    }

    public void Dispose()
    {
        Time.OnTimeScaleVFXChanged -= heard.Add;
        Time.ResetAll();
    }

    [Fact]
    public void Channels_follow_those_they_belong_to()
    {
        Time.SetPause(true, TimeType.Tutorial);
        Assert.Equal((0, 0.1f), (Time.deltaTimeGame, Time.deltaTimeTween));
        Time.SetPause(false, TimeType.Tutorial);
        Time.SetPause(true, TimeType.Main);
        Assert.Equal((0, 0, 0.1f, 0.1f), (Time.deltaTimeGame, Time.deltaTimeTween, Time.deltaTimeCamera, Time.deltaTimeUI));
    }

    [Fact]
    public void Effects_hear_of_their_scale_when_it_shows()
    {
        // A scale of 0.99 goes unreported while 0.97 is heard, and the second pause repeats 0
        // without another report.
        Run(TimeType.VFX, 0.99f);
        Assert.Empty(heard);
        Run(TimeType.VFX, 0.97f);
        Time.SetPause(true, TimeType.VFX);
        Time.SetPause(true, TimeType.VFX);
        Time.Reset(TimeType.VFX);
        Assert.Equal([0.97f, 0, 1], heard);
    }

    [Fact]
    public void A_smooth_change_wakes_a_battle_that_stands_still()
    {
        Time.SetPause(true, TimeType.Game);
        Time.SetTimeSmooth(2, 1, TimeType.Game, Ease.Linear);
        TweenFrame(0.5f);
        Assert.Equal(1, Time.timeScaleGame, 3);
        Time.SetTimeSmooth(0, 0.5f, TimeType.Game, Ease.Linear);
        // Half of a linear way from 1 to 0 gives 0.5.
        TweenFrame(0.25f);
        Assert.Equal(0.5f, Time.timeScaleGame, 3);
    }

    static void Run(TimeType type, float scale)
    {
        Time.SetTimeSmooth(scale, 0, type, Ease.Linear);
        TweenFrame(0.01f);
    }

    static void TweenFrame(float seconds)
    {
        var loop = new Loop(new());
        // The limit of 0.0001 keeps a rounding remainder of the subtraction from adding a frame.
        for (var left = seconds; left > 0.0001f; left -= 0.05f) loop.RunFrame(MathF.Min(left, 0.05f));
    }
}
