/*
 * Checks that PilotScript.Parse turns text into steps that keep their line numbers, and that it
 * rejects a malformed step with its place.
 */
namespace Game.Tests;

public sealed class PilotScriptTests
{
    [Fact]
    public void Reads_steps_with_their_lines_and_skips_remarks()
    {
        var steps = PilotScript.Parse("# the first battle\n\ntap 12 700.5\r\ntap Pause/Close  # by name\nexpect Result Stage 12\n", "a.txt");

        Assert.Equal([3, 4, 5], steps.Select(step => step.Line));
        Assert.Equal([12, 700.5f], steps[0].Numbers);
        Assert.Equal(["Pause/Close"], steps[1].Values);
        // Here 12 is text to look for and stays among the values, unlike the coordinates of a tap.
        Assert.Equal(["Result", "Stage", "12"], steps[2].Values);
    }

    [Theory]
    [InlineData("jump 1 2")]
    [InlineData("wait soon")]
    [InlineData("drag 1 2 3")]
    [InlineData("tap 1 2 3")]
    [InlineData("shot")]
    public void Names_file_and_line_of_what_is_no_step(string wrong)
    {
        var error = Assert.Throws<FormatException>(() => PilotScript.Parse($"wait 1\n{wrong}", "a.txt"));

        Assert.StartsWith($"a.txt:2: \"{wrong}\"", error.Message);
    }
}
