using System.Numerics;

namespace Engine;

/// <summary>The level top of one block of land, in the ground's own space.</summary>
/// <param name="Walkable">False where something stands on it that agents must walk around.</param>
public readonly record struct GroundTile(Vector3 Top, bool Walkable = true);

/// <summary>
/// Land put together from upright blocks on a grid. Rays and flights end at it, and the navigation graph reads from it where agents can
/// walk: one collider for a whole chunk, switched on when that piece counts.
/// </summary>
public sealed class GroundCollider : Collider
{
    GroundTile[] tiles = [];
    Bounds[] blocks = [];

    public IReadOnlyList<GroundTile> Tiles
    {
        get => tiles;
        set
        {
            tiles = [.. value];
            Measure();
        }
    }

    /// <summary>Width and length of every tile.</summary>
    public Vector2 TileSize
    {
        get;
        set
        {
            field = value;
            Measure();
        }
    } = new(6, 6);

    /// <summary>Where the blocks end below, in the ground's own space.</summary>
    public float Bottom
    {
        get;
        set
        {
            field = value;
            Measure();
        }
    } = -100;

    /// <summary>The land is still on its way to this place. Agents plan paths over it, but their bodies do not lean onto it.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>The box around all blocks in the ground's own space.</summary>
    Bounds LocalBounds { get; set; }

    public override Bounds Bounds => LocalBounds.Transform(Transform.World);

    internal override float? Meet(Vector3 from, Vector3 way, float limit)
    {
        if (!ToLocal(ref from, ref way) || !Shapes.Touches(from, way, limit, LocalBounds)) return null;
        float? nearest = null;
        foreach (ref readonly var block in blocks.AsSpan())
            if (Shapes.MeetBox(from, way, limit, block) is { } at) nearest = limit = at;
        return nearest;
    }

    void Measure()
    {
        var half = new Vector3(TileSize.X / 2, 0, TileSize.Y / 2);
        blocks = new Bounds[tiles.Length];
        LocalBounds = default;
        for (var i = 0; i < tiles.Length; i++)
        {
            var top = tiles[i].Top;
            blocks[i] = Bounds.FromMinMax(top with { Y = MathF.Min(Bottom, top.Y) } - half, top + half);
            LocalBounds = i == 0 ? blocks[i] : LocalBounds.Join(blocks[i]);
        }
    }
}
