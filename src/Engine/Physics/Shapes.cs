using System.Numerics;

namespace Engine;

/// <summary>Where a way meets simple shapes from outside, as a multiple of the way.</summary>
static class Shapes
{
    public static float? MeetSphere(Vector3 from, Vector3 way, float limit, Vector3 center, float radius)
    {
        var toCenter = from - center;
        float a = way.LengthSquared(), b = Vector3.Dot(way, toCenter), c = toCenter.LengthSquared() - radius * radius;
        var root = b * b - a * c;
        if (c < 0 || b >= 0 || root < 0) return null;
        var at = (-b - MathF.Sqrt(root)) / a;
        return at <= limit ? at : null;
    }

    public static float? MeetCapsule(Vector3 from, Vector3 way, float limit, Vector3 bottom, Vector3 top, float radius)
    {
        var axis = top - bottom;
        var length = axis.LengthSquared();
        var toBottom = from - bottom;
        var along = length > 0 ? Maths.Clamp01(Vector3.Dot(toBottom, axis) / length) : 0;
        if (Vector3.DistanceSquared(from, bottom + axis * along) < radius * radius) return null;

        // The mantle first: a way that meets it between the two ends meets nothing of the caps before.
        float wayAlong = Vector3.Dot(axis, way), fromAlong = Vector3.Dot(axis, toBottom);
        var a = length * way.LengthSquared() - wayAlong * wayAlong;
        var b = length * Vector3.Dot(toBottom, way) - fromAlong * wayAlong;
        var c = length * toBottom.LengthSquared() - fromAlong * fromAlong - radius * radius * length;
        var root = b * b - a * c;
        if (a > 1e-6f * length * way.LengthSquared() && root >= 0)
        {
            var at = (-b - MathF.Sqrt(root)) / a;
            var height = fromAlong + at * wayAlong;
            if (height > 0 && height < length) return at >= 0 && at <= limit ? at : null;
        }
        var (low, high) = (MeetSphere(from, way, limit, bottom, radius), MeetSphere(from, way, limit, top, radius));
        return low is { } first && high is { } second ? MathF.Min(first, second) : low ?? high;
    }

    public static float? MeetBox(Vector3 from, Vector3 way, float limit, Bounds box)
    {
        var (enter, leave) = Cross(from, way, box);
        return enter >= 0 && enter <= leave && enter <= limit ? enter : null;
    }

    /// <summary>Does the way touch the box at all, also when it begins within?</summary>
    public static bool Touches(Vector3 from, Vector3 way, float limit, Bounds box)
    {
        var (enter, leave) = Cross(from, way, box);
        return enter <= leave && leave >= 0 && enter <= limit;
    }

    public static (float Enter, float Leave) Cross(Vector3 from, Vector3 way, Bounds box)
    {
        // An axis without movement gives huge values of equal sign outside the box, of different signs within, and 0 on its face;
        // dividing by 0 itself would give no number there.
        var once = Vector3.One / Vector3.ConditionalSelect(Vector3.Equals(way, Vector3.Zero), new(1e-30f), way);
        Vector3 a = (box.Min - from) * once, b = (box.Max - from) * once;
        Vector3 enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
        return (MathF.Max(enter.X, MathF.Max(enter.Y, enter.Z)), MathF.Min(leave.X, MathF.Min(leave.Y, leave.Z)));
    }
}
