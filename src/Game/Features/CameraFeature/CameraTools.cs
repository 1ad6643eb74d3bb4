using System.Numerics;
using Engine;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>Computes the framing of an island.</summary>
public static class CameraTools
{
    /// <summary>Seconds of camera movement for each unit that a finger moves, independent of the frame rate.</summary>
    public const float SecondsPerUnit = 0.05f;

    /// <summary>The box around the chunks' joined places; the middle of the world always lies in it.</summary>
    public static Bounds GetIslandBox(IGroup<GameEntity> chunks)
    {
        var (min, max) = (Vector3.Zero, Vector3.Zero);
        foreach (var chunk in chunks)
        {
            min = Vector3.Min(min, chunk.islandChunkBounds.min);
            max = Vector3.Max(max, chunk.islandChunkBounds.max);
        }
        return Bounds.FromMinMax(min, max);
    }

    /// <summary>What the camera looks at.</summary>
    public static Vector3 GetFramingPoint(in Bounds island, float heightOffset) =>
        new(island.Center.X, island.Min.Y + heightOffset, island.Center.Z);

    public static float GetDistance(in Bounds island, CameraEntity rig)
    {
        var widths = rig.cameraIslandWidthBounds;
        var distances = rig.cameraDistanceBounds;
        var width = MathF.Max(island.Size.X, island.Size.Z);
        return Maths.Lerp(distances.min, distances.max, GameUtilities.Runtime.GameTools.RemapTo01(width, widths.min, widths.max));
    }

    /// <summary>Brings an angle back by one turn at most: nothing here turns further in a frame.</summary>
    public static float Wrap(float degrees)
    {
        if (degrees >= 360) degrees -= 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
