using System.Numerics;
using Desktop.World;
using Engine;

namespace Desktop.Tests.World;

public sealed class ShadowTests
{
    /// <summary>Wherever it comes from: 20 units before it joins, land with raiders aboard is in the middle of the screen.</summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(1, 0)]
    [InlineData(0, -1)]
    [InlineData(0, 1)]
    public void Land_on_its_way_has_its_shadow_long_before_it_joins(int x, int z)
    {
        var focus = new Bounds(Vector3.Zero, new(23, 18, 29));
        var land = new Vector3(x * (focus.Extents.X + 20), -15, z * (focus.Extents.Z + 20));

        var place = Vector3.Transform(land, ShadowMaps.Aim(new(), focus));

        // Shadows fade out towards the map's edge.
        Assert.InRange(MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Y)), 0, .75f);
    }
}
