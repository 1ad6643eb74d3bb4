using System.Numerics;

namespace GameUtilities.Runtime;

public static class Math3d
{
    /// <summary>
    /// Whether two segments cross on the ground. A segment that only touches the other counts on one side of it, so that a
    /// line through a shared edge crosses exactly one of two neighbours.
    /// </summary>
    public static bool IsSegmentsIntersectXZ(Vector3 line1Start, Vector3 line1End, Vector3 line2Start, Vector3 line2End) =>
        IsCounterClockwise(line1Start, line2Start, line2End) != IsCounterClockwise(line1End, line2Start, line2End)
        && IsCounterClockwise(line1Start, line1End, line2Start) != IsCounterClockwise(line1Start, line1End, line2End);

    static bool IsCounterClockwise(Vector3 p, Vector3 q, Vector3 r) =>
        (q.X - p.X) * (r.Z - p.Z) > (q.Z - p.Z) * (r.X - p.X);
}
