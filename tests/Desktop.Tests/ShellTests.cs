/*
 * Checks small decisions of the shell: for how many refreshes a frame stays, how long the pacer
 * waits at rest, which window size the options give and where a message is broken into lines.
 */
using Desktop.Shell;

namespace Desktop.Tests;

public sealed class ShellTests
{
    /// <summary>Motion is even only if each frame stays for the same number of refreshes.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(50, 1)]
    [InlineData(59.94f, 1)]
    [InlineData(75, 1)]
    [InlineData(119.88f, 2)]
    [InlineData(144, 2)]
    [InlineData(165, 2)]
    [InlineData(240, 4)]
    public void Fast_screens_show_each_frame_equally_long(float refreshRate, int refreshes) =>
        Assert.Equal(refreshes, FramePacer.RefreshesForFrame(refreshRate));

    [Fact]
    public void Frames_at_the_resting_rate_leave_the_machine_time_to_rest()
    {
        var pacer = new FramePacer();
        pacer.Next(FramePacer.RestingRate);
        // Five results must add up to more than .25, so above .05 on average; the call before them
        // is left out of the sum.
        Assert.True(Enumerable.Range(0, 5).Sum(_ => pacer.Next(FramePacer.RestingRate)) > .25f);
    }

    [Theory]
    [InlineData("--pilot", "script.txt")]
    [InlineData("--gallery", "all")]
    public void Pictures_show_a_wide_window_as_players_have_it(params string[] arguments)
    {
        (int Width, int Height)? size = null;
        Options.Run(arguments, options =>
        {
            size = options.Size;
            return 0;
        });
        // If the callback never ran, size is null, the comparison is false and the test fails.
        Assert.True(size?.Width > size?.Height);
    }

    [Fact]
    public void A_message_fits_on_the_screen_with_all_its_words()
    {
        // The 200 letters hold no space, so the limit of 80 forces a break inside a word.
        var path = "/home/player/" + new string('x', 200);
        var message = $"The file {path} cannot be written and will be tried again.\nThe disk is full";
        var broken = MessageText.Break(message);
        Assert.All(broken.Split('\n'), static line => Assert.InRange(line.Length, 1, 80));
        // Breaks may add or replace white space, so only the other characters are compared, in
        // order.
        Assert.Equal(message.Where(static c => !char.IsWhiteSpace(c)), broken.Where(static c => !char.IsWhiteSpace(c)));
    }
}
