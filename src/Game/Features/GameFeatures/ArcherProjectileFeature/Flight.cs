using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

/// <summary>A flight from StartPosition to EndPosition, whose progress is the Interpolant.</summary>
public static class Flight
{
    /// <summary>The progress after this frame, at most 1. The speed counts along the straight line; a flight without length is over at once.</summary>
    public static float Advance(float progress, Vector3 start, Vector3 end, float speed)
    {
        var length = Vector3.Distance(start, end);
        return length > 0 ? MathF.Min(progress + speed * Time.deltaTimeGame / length, 1) : 1;
    }

    /// <summary>A point of the arc that stands so high above the straight line at its middle. Beyond a progress of 1 the arc goes on downwards.</summary>
    public static Vector3 OnArc(Vector3 start, Vector3 end, float height, float progress) =>
        Vector3.Lerp(start, end, progress) + new Vector3(0, 4 * height * progress * (1 - progress), 0);

    /// <summary>A random point around the aim, at its height.</summary>
    public static Vector3 Scatter(Vector3 aim, float radius)
    {
        var offset = RandomSource.Shared.InsideUnitCircle() * radius;
        return aim + new Vector3(offset.X, 0, offset.Y);
    }

    internal static void Fly(GameEntity projectile, float arcHeight)
    {
        var (start, end) = (projectile.startPosition.value, projectile.endPosition.value);
        Place(projectile, arcHeight, Advance(projectile.interpolant.value, start, end, projectile.projectileSpeed.value));
    }

    /// <summary>Carries a projectile on along its arc, beyond the end.</summary>
    internal static void FlyOn(GameEntity projectile)
    {
        var length = MathF.Max(Vector3.Distance(projectile.startPosition.value, projectile.endPosition.value), 1);
        Place(projectile, projectile.maxHeight.value, projectile.interpolant.value + projectile.projectileSpeed.value * Time.deltaTimeGame / length);
    }

    static void Place(GameEntity projectile, float arcHeight, float progress)
    {
        projectile.interpolant.value = progress;
        projectile.previousPosition.value = projectile.Position;
        projectile.transform.value.Position = OnArc(projectile.startPosition.value, projectile.endPosition.value, arcHeight, progress);
    }
}
