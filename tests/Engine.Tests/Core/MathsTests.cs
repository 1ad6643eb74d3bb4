/*
 * Checks the rotation helpers, which take and give degrees, against known angles and vectors, with
 * tolerances for float rounding.
 */
using System.Numerics;

namespace Engine.Tests.Core;

public class MathsTests
{
    /// <summary>
    /// At a pitch of 90, yaw and roll turn about the same axis, so many pairs fit; the whole turn
    /// is expected in the yaw.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 200, 0)]
    [InlineData(340, 45, 10)]
    [InlineData(90, 30, 0)]
    public void Angles_come_back_from_the_turn_they_make(float x, float y, float z)
    {
        var back = Maths.ToEuler(Maths.Euler(x, y, z));
        Assert.True(Vector3.Distance(new(x, y, z), back) < .1f, back.ToString());
    }

    [Fact]
    public void Turns_follow_the_left_handed_world()
    {
        var pitchedThenTurned = Vector3.Transform(Vector3.UnitZ, Maths.Euler(30, 90, 0));
        // The pitch tips forward to (0, -0.5, 0.866), then the yaw carries z over to x.
        Assert.True(Vector3.Distance(new(.866f, -.5f, 0), pitchedThenTurned) < .001f);
        Assert.Equal(90, Maths.SignedAngle(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
        Assert.Equal(-90, Maths.SignedAngle(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), 3);
        var looking = Vector3.Transform(Vector3.UnitZ, Maths.LookRotation(new(-2, 1, 3)));
        Assert.True(Vector3.Distance(Vector3.Normalize(new(-2, 1, 3)), looking) < .001f);
    }
}
