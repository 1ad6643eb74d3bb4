using System.Numerics;

namespace Engine;

/// <summary>The arithmetic that the game's rules are written in: single precision, angles in degrees, y up, left-handed.</summary>
public static class Maths
{
    public const float ToDegrees = 57.29578f;
    public const float ToRadians = MathF.PI / 180;

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;

    public static float Lerp(float from, float to, float share) => from + (to - from) * Clamp01(share);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) => from + (to - from) * Clamp01(share);

    /// <summary>From 0 to 1 with a soft start and end, for a share within these.</summary>
    public static float Smooth(float share) => share * share * (3 - 2 * share);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var squared = way.LengthSquared();
        if (squared == 0 || step >= 0 && squared <= step * step) return to;
        return from + way / MathF.Sqrt(squared) * step;
    }

    /// <summary>The unit vector, or zero for a vector that is too short to have a direction.</summary>
    public static Vector3 Normalise(Vector3 vector)
    {
        var length = vector.Length();
        return length > 1e-5f ? vector / length : Vector3.Zero;
    }

    public static Vector2 Normalise(Vector2 vector)
    {
        var length = vector.Length();
        return length > 1e-5f ? vector / length : Vector2.Zero;
    }

    /// <summary>Degrees between two directions, 0 when either is nearly nothing.</summary>
    public static float Angle(Vector3 from, Vector3 to)
    {
        var size = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        if (size < 1e-15f) return 0;
        return MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / size, -1, 1)) * ToDegrees;
    }

    /// <summary>The same with a sign: positive when the turn from one to the other is clockwise about the axis.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);

    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>Runs from 0 to the length and back as the value grows.</summary>
    public static float PingPong(float value, float length)
    {
        value -= MathF.Floor(value / (length * 2)) * length * 2;
        return length - MathF.Abs(value - length);
    }

    /// <summary>Roll about z, then pitch about x, then yaw about y, in degrees.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * ToRadians, x * ToRadians, z * ToRadians);

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The angles that <see cref="Euler(Vector3)"/> takes, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var m = Matrix4x4.CreateFromQuaternion(q);
        var sinPitch = Math.Clamp(-m.M32, -1, 1);
        float pitch = MathF.Asin(sinPitch), yaw, roll;
        if (MathF.Abs(sinPitch) > .9999f)
        {
            yaw = MathF.Atan2(-m.M13, m.M11);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(m.M31, m.M33);
            roll = MathF.Atan2(m.M12, m.M22);
        }
        return new(Turn(pitch), Turn(yaw), Turn(roll));

        static float Turn(float radians)
        {
            var degrees = radians * ToDegrees;
            return degrees < -1e-4f ? degrees + 360 : MathF.Max(degrees, 0);
        }
    }

    /// <summary>The turn that looks along a direction with the given up side; none for a direction without length.</summary>
    public static Quaternion LookRotation(Vector3 direction, Vector3? up = null)
    {
        var forward = Normalise(direction);
        if (forward == Vector3.Zero) return Quaternion.Identity;
        var right = Normalise(Vector3.Cross(up ?? Vector3.UnitY, forward));
        if (right == Vector3.Zero) right = Normalise(Vector3.Cross(Vector3.UnitZ, forward));
        if (right == Vector3.Zero) right = Vector3.UnitX;
        var above = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, above.X, above.Y, above.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Turns a direction towards another by a share of the angle between them; the length changes evenly.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        share = Clamp01(share);
        float a = from.Length(), b = to.Length();
        if (a < 1e-5f || b < 1e-5f) return Vector3.Lerp(from, to, share);
        Vector3 u = from / a, v = to / b;
        var cosine = Math.Clamp(Vector3.Dot(u, v), -1, 1);
        if (cosine > .99999f) return Vector3.Lerp(from, to, share);
        var side = v - u * cosine;
        if (side.LengthSquared() < 1e-10f) side = MathF.Abs(u.Y) < .9f ? Vector3.Cross(u, Vector3.UnitY) : Vector3.Cross(u, Vector3.UnitX);
        var angle = MathF.Acos(cosine) * share;
        return (u * MathF.Cos(angle) + Vector3.Normalize(side) * MathF.Sin(angle)) * (a + (b - a) * share);
    }
}
