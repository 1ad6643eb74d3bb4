/*
 * Checks the timing, the values and the callbacks of tweens by feeding time to them directly. To
 * makes a linear tween on the shared value, Say makes callbacks that write to heard, and Pass
 * advances Tweens without the clock or a frame. Tests then compare value and the order of words in
 * heard. Tweens and Clock are static, so the constructor clears both before each test. One test
 * runs a real frame instead, for the tweens that follow the frame clocks.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Motion;

public class TweenTests
{
    readonly Scene scene = Scene.Current = new();
    readonly List<string> heard = [];
    float value;

    public TweenTests()
    {
        // Tweens outlive the test that began them and would otherwise go on in the next one.
        Tweens.Clear();
        Clock.Reset();
    }

    /// <summary>
    /// Linear, so that the expected values are plain fractions of the way.
    /// </summary>
    Tween To(float target, float seconds) => Tweens.To(() => value, v => value = v, target, seconds).Ease(Ease.Linear);

    /// <summary>
    /// Writes the word when the callback runs, not when Say is called.
    /// </summary>
    Action Say(string word) => () => heard.Add(word);

    static void Pass(float seconds, int steps = 1)
    {
        // Passes the same time as scaled and unscaled, so both kinds of tween advance alike.
        for (var i = 0; i < steps; i++) Tweens.Update(seconds, seconds);
    }

    [Fact]
    public void A_tween_starts_from_the_value_of_its_first_step_and_ends_exactly()
    {
        var tween = To(.7f, 1).Delay(.5f).OnStart(Say("start")).OnComplete(Say("done")).OnKill(Say("killed"));
        Pass(.25f);
        // Changed during the delay, this becomes the start. After .75 seconds a quarter of the way
        // is done: .1 + .6 * .25 = .25.
        value = .1f;
        Pass(.5f);
        Assert.Equal(.25f, value, 5);
        Pass(1);
        Pass(1);
        // The tween has completed, so neither this nor the callback added next is heard.
        tween.Kill();
        tween.OnComplete(Say("late"));
        Pass(1);
        Assert.Equal(.7f, value);
        Assert.Equal(["start", "done"], heard);
    }

    [Fact]
    public void No_time_at_all_still_waits_for_the_next_step_and_a_halted_clock_makes_none()
    {
        To(3, 0).OnComplete(Say("tween"));
        Tweens.DelayedCall(0, Say("call"));
        Tweens.Sequence().OnComplete(Say("empty"));
        Tweens.DelayedCall(0, Say("real time")).Unscaled();
        Assert.Empty(heard);
        // No scaled time but .1 of real time, as with a halted clock: only the unscaled call may
        // run.
        Tweens.Update(0, .1f);
        Assert.Equal(["real time"], heard);
        Pass(.01f);
        Assert.Equal(3, value);
        // Those that end in the same step report in the order in which they were made.
        Assert.Equal(["real time", "tween", "call", "empty"], heard);
    }

    [Fact]
    public void A_killed_tween_stays_where_it_is_and_says_only_that()
    {
        Tween tween = null!;
        // Set kills the tween from within its own step, at 5 after the second of eight passes. The
        // variable is declared beforehand because Set refers to it. The later Kill must not report
        // a second time.
        tween = Tweens.To(() => value, Set, 10, 1).Ease(Ease.Linear).OnComplete(Say("done")).OnKill(Say("killed"));
        Pass(.25f, 8);
        tween.Kill();
        Assert.Equal(5, value);
        Assert.Equal(["killed"], heard);
        ((Tween?)null).Kill();

        void Set(float next)
        {
            value = next;
            if (next >= 5) tween.Kill();
        }
    }

    [Fact]
    public void Callbacks_may_end_and_begin_others_in_the_same_step()
    {
        var victim = To(1, 5).OnKill(Say("victim"));
        To(1, .1f).OnComplete(() =>
        {
            victim.Kill();
            Tweens.DelayedCall(0, Say("next"));
            // Drops "next", which was begun a line earlier, and the tween still waiting for its
            // turn in this step. What begins after the clearing survives, but waits for the next
            // step.
            Tweens.Clear();
            Tweens.DelayedCall(0, Say("after clearing"));
        });
        To(2, 1).OnComplete(Say("never"));
        Pass(1);
        Assert.Equal(["victim"], heard);
        Pass(1, 2);
        Assert.Equal(["victim", "after clearing"], heard);
    }

    [Fact]
    public void An_error_hits_once_and_the_others_go_on()
    {
        Tweens.To(() => value, _ => throw new InvalidOperationException("always"), 1, 10);
        Assert.Throws<InvalidOperationException>(() => Pass(.01f));
        Tweens.DelayedCall(.1f, () => throw new InvalidOperationException("once"));
        Tweens.DelayedCall(.1f, Say("other"));
        Assert.Throws<InvalidOperationException>(() => Pass(1));
        // Does not throw any more: both failing tweens are gone after their first error, even the
        // one whose setter would fail each time.
        Pass(1);
        Assert.Equal(["other"], heard);
    }

    [Fact]
    public void Of_two_tweens_on_one_value_the_later_wins()
    {
        To(100, 1);
        // At .5 seconds the first tween writes 50 and this one 1; the later made writes last.
        To(1, .5f);
        Pass(.5f);
        Assert.Equal(1, value);
    }

    [Fact]
    public void Tweens_follow_their_target()
    {
        var thing = scene.Create("thing");
        var other = scene.Create("other");
        // An inactive object does not stop its tweens, as the move below shows.
        thing.SetActive(false);
        thing.Transform.Move(new(2, 0, 0), 1).Ease(Ease.Linear);
        thing.Transform.Scale(3, 1).Ease(Ease.Linear).OnKill(Say("scale"));
        other.Transform.Move(new(2, 0, 0), 1).OnComplete(Say("gone")).OnKill(Say("gone"));
        // Target ties the call to the object, so destroying that drops the call as well. Neither
        // OnComplete nor OnKill is heard for a destroyed target.
        Tweens.DelayedCall(1, Say("gone")).Target(other);
        Pass(.5f);
        Assert.Equal(new(1, 0, 0), thing.Transform.Position);

        // Kills only the scaling, which stays at 2, halfway from 1 to 3, while the move of the
        // same transform goes on.
        Tweens.Kill(thing.Transform, TweenKind.Scale);
        other.Destroy();
        Pass(.5f);
        Assert.Equal(new(2, 0, 0), thing.Transform.Position);
        Assert.Equal(new(2, 2, 2), thing.Transform.LocalScale);
        Assert.Equal(["scale"], heard);
        Assert.Equal(0, Tweens.Count);
    }

    [Fact]
    public void A_sequence_reads_each_start_when_its_turn_comes()
    {
        var second = 0f;
        // The first part runs from 0 to 1 with "half" joined at its start, "between" follows at 1,
        // the wait lasts until 2 and the last part until 3. Insert puts "quarter" at .25 of the
        // whole, whatever was appended before.
        Tweens.Sequence()
            .Append(To(4, 1).OnComplete(Say("first")))
            .Join(Tweens.DelayedCall(.5f, Say("half")))
            .Call(Say("between"))
            .Wait(1)
            .Append(To(0, 1).OnStart(() => second = value))
            .Insert(.25f, Tweens.DelayedCall(0, Say("quarter")))
            .OnComplete(Say("all"));
        Pass(.25f, 5);
        Assert.Equal(["quarter", "half", "first", "between"], heard);
        // Set at 1.25 seconds, during the wait. The last part must start from 8 and not from the 4
        // left by the first, so half a second into it the value is 4.
        value = 8;
        Pass(.25f, 5);
        Assert.Equal(8, second);
        Assert.Equal(4, value);
        Pass(5);
        Assert.Equal(0, value);
        Assert.Equal("all", heard[^1]);
        Assert.Equal(5, heard.Count);
    }

    [Fact]
    public void One_ease_bends_the_whole_sequence_and_its_parts_only_once()
    {
        float a = 0, b = 0;
        Tweens.Sequence()
            .Append(Tweens.To(() => a, v => a = v, 1, 1))
            .Append(Tweens.To(() => b, v => b = v, 1, 1))
            .Ease(Ease.QuadIn);
        Pass(1);
        // Halfway through the 2 seconds QuadIn gives .25, which is .5 seconds on the inner time
        // line. The part runs linearly there; an ease of its own would give another value.
        Assert.Equal(.5f, a, 5);
        Assert.Equal(0, b);
        Pass(.5f);
        Assert.Equal(1, a);
        // .75 squared is .5625, or 1.125 seconds on the inner time line: the first part is done
        // and the second is .125 in.
        Assert.Equal(.125f, b, 5);
    }

    [Fact]
    public void Killing_a_sequence_ends_its_parts_and_killing_all_parts_ends_it()
    {
        var thing = scene.Create("thing").Transform;
        var inner = Tweens.Sequence().Append(thing.Scale(2, 1).OnKill(Say("part"))).OnKill(Say("inner"));
        var outer = Tweens.Sequence().Append(inner).OnKill(Say("outer")).OnComplete(Say("done"));
        Pass(.1f);
        outer.Kill();
        // The kill is reported from the inside out.
        Assert.Equal(["part", "inner", "outer"], heard);

        heard.Clear();
        Tweens.Sequence().Append(thing.Scale(2, 1)).OnKill(Say("outer")).OnComplete(Say("done"));
        Pass(.1f);
        // Kills the only part by its target. The sequence is then killed too and does not
        // complete.
        Tweens.Kill(thing);
        Pass(2);
        Assert.Equal(["outer"], heard);
    }

    [Fact]
    public void What_has_completed_within_a_sequence_is_not_killed_with_it()
    {
        // Wraps the tween in a sequence of its own, so that arriving and being lost are reported
        // by a nested sequence.
        Tween Coin(string name, float seconds) => Tweens.Sequence().Append(To(1, seconds)).OnComplete(Say($"{name} arrived")).OnKill(Say($"{name} lost"));
        var first = Coin("first", .1f);
        var flight = Tweens.Sequence().Join(first).Join(Coin("second", 2)).OnComplete(Say("done")).OnKill(Say("stopped"));
        Pass(.25f, 2);
        Assert.False(first.IsRunning);
        flight.Kill();
        Assert.Equal(["first arrived", "second lost", "stopped"], heard);

        // Nor does the rest of a sequence close a panel whose fading was stopped.
        heard.Clear();
        var panel = scene.Create("panel").Transform;
        Tweens.Sequence().Append(To(1, .1f)).Append(panel.Scale(0, 1)).Call(Say("closed")).OnComplete(Say("done"));
        Pass(.25f, 2);
        // Stops the part that is running. "closed" comes after it and must not be called, though
        // time goes on well past its turn.
        Tweens.Kill(panel);
        Pass(.25f, 8);
        Assert.Empty(heard);
    }

    [Theory]
    [InlineData(LoopKind.Restart, new[] { 0f, .5f, 0, .5f, 1, 1 })]
    [InlineData(LoopKind.YoYo, new[] { 0f, .5f, 1, .5f, 0, 0 })]
    public void Loops_run_on_their_own_and_inside_a_sequence(LoopKind kind, float[] expected)
    {
        To(1, 1).Loop(2, kind);
        var nested = 0f;
        Tweens.Sequence()
            .Append(Tweens.To(() => nested, v => nested = v, .5f, .5f).Ease(Ease.Linear))
            .Append(Tweens.To(() => nested, v => nested = v, 1, .5f).Ease(Ease.Linear))
            .Call(Say("turn"))
            .Loop(2, kind).OnComplete(Say("done"));
        // The first expected value is the start, before any time has passed. At 1 second Restart
        // already shows 0 again, while YoYo shows 1 and turns back.
        for (var i = 1; i < expected.Length; i++)
        {
            Pass(.5f);
            Assert.Equal(expected[i], value, 5);
            Assert.Equal(expected[i], nested, 5);
        }
        // On the way back YoYo does not call "turn" a second time.
        Assert.Equal(kind == LoopKind.Restart ? ["turn", "turn", "done"] : ["turn", "done"], heard);
    }

    [Fact]
    public void A_way_through_points_keeps_one_speed_and_bears_points_that_coincide()
    {
        var boat = scene.Create("boat").Transform;
        // The legs are 1, 0 and 3 long, 4 in all over 4 seconds, so the boat makes 1 unit a
        // second. After 2 seconds it is 1 into the last leg.
        boat.MoveAlong([Vector3.Zero, new(1, 0, 0), new(1, 0, 0), new(1, 0, 3)], 4).Ease(Ease.Linear);
        Pass(.5f);
        Assert.Equal(new(.5f, 0, 0), boat.Position);
        Pass(1.5f);
        Assert.Equal(new(1, 0, 1), boat.Position);
        Pass(2);
        Assert.Equal(new(1, 0, 3), boat.Position);
        // A way of a single point has no length but still takes its full second before it
        // completes.
        boat.MoveAlong([new(1, 0, 3)], 1).OnComplete(Say("stayed"));
        Pass(.9f);
        Assert.Empty(heard);
        Pass(.2f);
        Assert.Equal(["stayed"], heard);
        Assert.Equal(new(1, 0, 3), boat.Position);
    }

    [Fact]
    public void The_regular_frame_moves_its_own_tweens_only()
    {
        // Named no frame clock, so the frame must leave it at 0.
        To(1, 1);
        float framed = 0, real = 0;
        Tweens.To(() => framed, v => framed = v, 1, 1).Ease(Ease.Linear).On(TweenClock.Frame);
        Tweens.To(() => real, v => real = v, 1, 1).Ease(Ease.Linear).On(TweenClock.FrameUnscaled);
        Clock.TimeScale = .5f;
        // At half speed a frame of .1 gives .05 to the scaled tween and .1 to the unscaled one.
        new Loop(scene) { ThrowErrors = true }.RunFrame(.1f);
        // Done before the assertion, which would leave the test early on failure and the shared
        // clock at half speed.
        Clock.Reset();
        Assert.Equal((0, .05f, .1f), (value, framed, real));
    }

    [Fact]
    public void Interface_tweens_move_only_what_they_name()
    {
        var rectangle = new RectTransform { AnchoredPosition = new(5, 7), SizeDelta = new(10, 20) };
        var panel = new SceneObject("panel", rectangle, parent: null);
        var image = panel.AddComponent<Image>();
        image.Color = new(1, .5f, 0);
        var group = panel.AddComponent<CanvasGroup>();
        scene.Place(panel);
        rectangle.MoveAnchoredX(15, 1).Ease(Ease.Linear);
        rectangle.Resize(new(30, 20), 1).Ease(Ease.Linear);
        image.Fade(0, 1).Ease(Ease.Linear);
        group.Fade(0, 1).Ease(Ease.Linear);
        Pass(.5f);
        // Moves y by hand while x is being tweened. The tween must write x alone, so y keeps its
        // 107.
        rectangle.AnchoredPosition += new Vector2(0, 100);
        Tweens.Kill(group);
        Pass(.25f);
        // Three quarters of the way from 5 to 15 is 12.5, and the width is 25 by the same
        // reckoning. The group was killed halfway and stays at .5.
        Assert.Equal(new(12.5f, 107), rectangle.AnchoredPosition);
        Assert.Equal(new(25, 20), rectangle.SizeDelta);
        Assert.Equal(new(1, .5f, 0, .25f), image.Color);
        Assert.Equal(.5f, group.Alpha);
    }

    [Fact]
    public void Every_ease_runs_from_start_to_end_and_pulls_the_way_its_name_says()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.Evaluate(0));
            Assert.Equal(1, ease.Evaluate(1));
            for (var time = 0f; time < 1; time += .001f)
                Assert.True(MathF.Abs(ease.Evaluate(time) - ease.Evaluate(time + .001f)) < .06f, $"{ease} jumps at {time}");
            var name = ease.ToString();
            // Has to be asked first, because these names end in "Out" as well.
            if (name.EndsWith("InOut")) Assert.Equal(.5f, ease.Evaluate(.5f), 3);
            else if (name.EndsWith("In")) Assert.True(ease.Evaluate(.3f) < .3f, name);
            else if (name.EndsWith("Out")) Assert.True(ease.Evaluate(.7f) > .7f, name);
        }
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        var things = Enumerable.Range(0, 200).Select(i => scene.Create($"{i}").Transform).ToArray();
        foreach (var thing in things)
        {
            thing.Move(Vector3.One, 100);
            Tweens.Sequence().Append(thing.Scale(2, 50)).Join(thing.Rotate(new(0, 90, 0), 50)).Loop(kind: LoopKind.YoYo);
        }
        // The first steps may allocate while tweens start, so they are kept out of the
        // measurement.
        Pass(.1f, 3);
        // The measured 10 seconds end well before the shortest part, which takes 50, so no tween
        // completes meanwhile.
        Assert.Equal(0, Garbage.Of(() => Pass(.1f, 100)));
    }
}
