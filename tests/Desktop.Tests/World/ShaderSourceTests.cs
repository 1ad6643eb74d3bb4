/*
 * Checks that driver logs in three formats become messages with file and line, and that an unknown
 * shader name raises an error naming its file.
 */
using Desktop.Graphics;

namespace Desktop.Tests.World;

public sealed class ShaderSourceTests
{
    /// <summary>
    /// The leading number picks the file: 0 is land.glsl itself, 1 frame.glsl, 2 shadow.glsl. In
    /// the third row the warning comes first, yet the error line is told.
    /// </summary>
    [Theory]
    [InlineData("0:12(5): error: `lite' undeclared", "land.glsl:12: error: `lite' undeclared")]
    [InlineData("1(40) : error C1503: undefined variable", "frame.glsl:40: error C1503: undefined variable")]
    [InlineData("WARNING: 0:3: odd\nERROR: 2:7: '' : syntax error", "shadow.glsl:7: '' : syntax error")]
    public void A_drivers_complaint_is_told_with_file_and_line(string log, string told) =>
        Assert.EndsWith(told, new ShaderSource("land", "").Mistake(log).Message);

    [Fact]
    public void A_missing_shader_is_named() =>
        Assert.Contains("no-such.glsl", Assert.Throws<FormatException>(static () => new ShaderSource("no-such", "")).Message);
}
