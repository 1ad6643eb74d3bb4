using System.Numerics;

namespace Engine;

public readonly record struct RaycastHit(Collider Collider, Vector3 Point, float Distance);

/// <summary>
/// Questions about the live colliders of the current scene, answered from their transforms as they stand now. A shape is met
/// from outside only: what begins within one passes out of it freely.
/// </summary>
public static class Physics
{
    public static readonly Vector3 Gravity = new(0, -9.81f, 0);

    /// <summary>The nearest collider on the way through the layers of a mask, triggers included.</summary>
    public static RaycastHit? Raycast(Ray ray, float distance = float.PositiveInfinity, int layers = Layers.All)
    {
        var way = Maths.Normalise(ray.Direction);
        if (way == Vector3.Zero) return null;
        var colliders = Scene.Current.Live<Collider>();
        Collider? nearest = null;
        for (var i = 0; i < colliders.Count; i++)
        {
            var collider = colliders[i];
            if ((layers & 1 << collider.SceneObject.Layer) == 0 || collider.Meet(ray.Origin, way, distance) is not { } at) continue;
            (nearest, distance) = (collider, at);
        }
        return nearest == null ? null : new(nearest, ray.Origin + way * distance, distance);
    }

    /// <summary>Does anything solid, of whatever layer, stand between two points? Triggers do not count.</summary>
    public static bool IsBlocked(Vector3 from, Vector3 to)
    {
        var colliders = Scene.Current.Live<Collider>();
        for (var i = 0; i < colliders.Count; i++)
            if (!colliders[i].IsTrigger && colliders[i].Meet(from, to - from, 1) != null) return true;
        return false;
    }
}
