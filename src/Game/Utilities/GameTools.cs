using System.Globalization;
using System.Numerics;
using Engine;

namespace GameUtilities.Runtime;

/// <summary>Geometry helpers for the battlefield, and a few shared interface helpers.</summary>
public static class GameTools
{
    public static bool IsInRange(Vector3 source, Vector3 target, float range)
    {
        var way = source - target;
        return way.X * way.X + way.Y * way.Y + way.Z * way.Z <= range * range;
    }

    public static float GetSqrDistanceXZ(Vector3 source, Vector3 target)
    {
        var x = source.X - target.X;
        var z = source.Z - target.Z;
        return x * x + z * z;
    }

    /// <summary>Both points have the same height, to the last bit: tiles of one level do.</summary>
    public static bool IsFlat(Vector3 source, Vector3 target) => MathF.Abs(source.Y - target.Y) <= float.Epsilon;

    public static Vector3 GetVectorXZ(Vector3 source, float y) => new(source.X, y, source.Z);

    /// <summary>Where a value lies between two bounds, not clamped; bounds that are equal count as the start.</summary>
    public static float RemapTo01(float value, float min, float max) => min == max ? 0 : (value - min) / (max - min);

    /// <summary>A random point on the ground around the source, within the half extents.</summary>
    public static Vector3 GetRandomPositionInTile(Vector3 source, Vector3 random)
    {
        var x = RandomSource.Shared.Range(-random.X, random.X);
        var z = RandomSource.Shared.Range(-random.Z, random.Z);
        return new(source.X + x, source.Y, source.Z + z);
    }

    /// <summary>The places around a leader on a square of three by three; a squad beyond eight has no place of its own.</summary>
    public static Vector3[] GetUnitsSquarePositions(int squadSize, float spacing, Vector3 worldPosition)
    {
        var places = new Vector3[squadSize];
        var next = 0;
        for (var x = -1; x <= 1; x++)
            for (var z = -1; z <= 1; z++)
            {
                if (x == 0 && z == 0) continue;
                if (next == squadSize) return places;
                places[next++] = worldPosition + new Vector3(x * spacing, 0, z * spacing);
            }
        return places;
    }

    public static string TimeFormat(int seconds) => TimeFormat(TimeSpan.FromSeconds(seconds));

    /// <summary>The two largest units of a duration; smaller ones are dropped.</summary>
    public static string TimeFormat(TimeSpan duration)
    {
        var days = duration.Days;
        return days >= 7 ? Text("{0}w {1}d", days / 7, days % 7)
            : days >= 1 ? Text("{0}d {1}h", days, duration.Hours)
            : duration.Hours >= 1 ? Text("{0}h {1}m", duration.Hours, duration.Minutes)
            : Text("{0}m {1}s", duration.Minutes, duration.Seconds);

        static string Text(string format, int first, int second) =>
            string.Format(CultureInfo.InvariantCulture, format, first, second);
    }

    public static class Bezier
    {
        public static Vector3 QuadraticBezierCurvePoint(Vector3 p0, Vector3 p1, Vector3 p2, float t)
        {
            t = Maths.Clamp01(t);
            var u = 1 - t;
            return u * u * p0 + t * 2 * u * p1 + t * t * p2;
        }
    }
}
