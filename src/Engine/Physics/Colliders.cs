using System.Numerics;

namespace Engine;

/// <summary>A shape that rays can hit. Nothing here moves by itself; every answer follows from the transform as it stands now.</summary>
public abstract class Collider : Component
{
    /// <summary>Can be found by a ray that asks for its layer, but does not stand in the way of anything.</summary>
    public bool IsTrigger { get; set; }

    public Vector3 Center { get; set; }

    public abstract Bounds Bounds { get; }

    /// <summary>The first multiple of the way, up to a limit, at which it enters the shape from outside.</summary>
    internal abstract float? Meet(Vector3 from, Vector3 way, float limit);

    /// <summary>The same way in the collider's own space, where its length may differ but its shares are the same.</summary>
    private protected bool ToLocal(ref Vector3 from, ref Vector3 way)
    {
        if (!Matrix4x4.Invert(Transform.World, out var inverse)) return false;
        from = Vector3.Transform(from, inverse);
        way = Vector3.TransformNormal(way, inverse);
        return true;
    }
}

/// <summary>Stands upright along the object's y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = .5f;
    public float Height { get; set; } = 1;

    public override Bounds Bounds
    {
        get
        {
            var (bottom, top, radius) = Segment;
            return Bounds.FromMinMax(Vector3.Min(bottom, top) - new Vector3(radius), Vector3.Max(bottom, top) + new Vector3(radius));
        }
    }

    internal override float? Meet(Vector3 from, Vector3 way, float limit)
    {
        var (bottom, top, radius) = Segment;
        return Shapes.MeetCapsule(from, way, limit, bottom, top, radius);
    }

    /// <summary>The capsule's inner line and its radius in the world.</summary>
    (Vector3 Bottom, Vector3 Top, float Radius) Segment
    {
        get
        {
            ref readonly var world = ref Transform.World;
            Vector3 right = new(world.M11, world.M12, world.M13), up = new(world.M21, world.M22, world.M23), forward = new(world.M31, world.M32, world.M33);
            var radius = Radius * MathF.Sqrt(MathF.Max(right.LengthSquared(), forward.LengthSquared()));
            var height = up.Length();
            var half = height > 0 ? up * MathF.Max(Height / 2 - radius / height, 0) : default;
            var middle = Vector3.Transform(Center, world);
            return (middle - half, middle + half, radius);
        }
    }
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = .5f;

    float WorldRadius
    {
        get
        {
            var scale = Vector3.Abs(Transform.LossyScale);
            return Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
    }

    public override Bounds Bounds => new(Transform.TransformPoint(Center), new(WorldRadius));

    internal override float? Meet(Vector3 from, Vector3 way, float limit) =>
        Shapes.MeetSphere(from, way, limit, Transform.TransformPoint(Center), WorldRadius);
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => new Bounds(Center, Size / 2).Transform(Transform.World);

    internal override float? Meet(Vector3 from, Vector3 way, float limit) =>
        ToLocal(ref from, ref way) ? Shapes.MeetBox(from, way, limit, new(Center, Size / 2)) : null;
}

/// <summary>Several boxes that are hit as one.</summary>
public sealed class BoxesCollider : Collider
{
    public Bounds[] Boxes { get; set; } = [];

    public override Bounds Bounds => Boxes.Aggregate(static (all, box) => all.Join(box)).Transform(Transform.World);

    internal override float? Meet(Vector3 from, Vector3 way, float limit)
    {
        if (!ToLocal(ref from, ref way)) return null;
        float? nearest = null;
        foreach (var box in Boxes)
            if (Shapes.MeetBox(from, way, limit, box) is { } at) nearest = limit = at;
        return nearest;
    }
}
