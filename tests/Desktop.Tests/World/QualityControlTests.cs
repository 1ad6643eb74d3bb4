/*
 * Feeds made-up frame times to QualityControl and watches which step it settles on. Run closes the
 * loop: the cost of each frame depends on the step chosen so far, as it would on a real machine.
 */
using Desktop.World;

namespace Desktop.Tests.World;

public sealed class QualityControlTests
{
    [Fact]
    public void Slow_frames_make_the_picture_cheaper_until_they_are_not_slow()
    {
        var control = new QualityControl(0, 20, 7);
        // Steps 0 to 2 cost 30 and step 3 costs 15, so it must climb three steps and stay.
        Run(control, 10, step => step < 3 ? 30 : 15);
        Assert.Equal(3, control.Step);
    }

    /// <param name="passed">A frame can also take long because something is loaded.</param>
    [Theory]
    [InlineData(16)]
    [InlineData(900)]
    public void One_slow_frame_changes_nothing(float passed)
    {
        var control = new QualityControl(2, 20, 7);
        // Every tenth frame costs 80 and the others 12, which averages 18.8.
        for (var i = 0; i < 600; i++) control.Add(i % 10 == 0 ? 80 : 12, i % 10 == 0 ? passed : 16);
        Assert.Equal(2, control.Step);
    }

    [Fact]
    public void A_setting_that_proved_too_dear_is_tried_ever_more_rarely()
    {
        var control = new QualityControl(3, 20, 7);
        int changes = 0, before = control.Step;
        // Step 3 is cheap enough to tempt it back to step 2, which is too dear again.
        Run(control, 120, step =>
        {
            if (step != before) changes++;
            before = step;
            return step < 3 ? 30 : 5;
        });
        Assert.Equal(3, control.Step);
        // A try and its return are two changes, so two minutes allow at most four such trips.
        Assert.InRange(changes, 2, 8);
    }

    [Fact]
    public void A_small_window_gets_its_picture_back_however_often_it_was_enlarged()
    {
        var control = new QualityControl(2, 20, 7);
        for (var i = 0; i < 6; i++)
        {
            control.ForgetAttempts();
            Run(control, 30, static step => step < 5 ? 30 : 10);
            Assert.Equal(5, control.Step);
            control.ForgetAttempts();
            // Even steps below 2 cost only 15 here, yet it must stop at 2.
            Run(control, 30, static step => step < 2 ? 15 : 5);
            Assert.Equal(2, control.Step);
        }
    }

    [Fact]
    public void More_samples_are_not_tried_without_room_for_them()
    {
        var control = new QualityControl(2, 14, 6);
        for (var i = 0; i < 60 * 60; i++)
        {
            // Cost grows with the square of the samples: 1 costs 5, 2 would cost 20.
            control.Add(5 * control.Quality.Samples * control.Quality.Samples, 1000 / 60f);
            Assert.Equal(2, control.Step);
        }
    }

    static void Run(QualityControl control, int seconds, Func<int, float> cost)
    {
        for (var i = 0; i < seconds * 60; i++) control.Add(cost(control.Step), 1000 / 60f);
    }
}
