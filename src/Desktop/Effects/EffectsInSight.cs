using System.Numerics;
using Engine;

namespace Desktop.Effects;

/// <summary>Collects the particles and trails that a camera shows, in the order of drawing.</summary>
sealed class EffectsInSight
{
    readonly List<(Renderer Renderer, float Depth)> seen = new(512);

    /// <summary>The list is used again by the next call.</summary>
    public List<(Renderer Renderer, float Depth)> Find(Scene scene, Camera camera)
    {
        seen.Clear();
        var systems = scene.Live<ParticleSystem>();
        for (var i = 0; i < systems.Count; i++)
            if (systems[i].Count > 0) Add(systems[i], camera);
        var trails = scene.Live<TrailRenderer>();
        for (var i = 0; i < trails.Count; i++)
            if (trails[i].Points.Count > 0) Add(trails[i], camera);
        return seen;
    }

    void Add(Renderer renderer, Camera camera)
    {
        // What hangs in a canvas is drawn by that canvas, in its own order.
        if ((camera.CullingMask & 1 << renderer.SceneObject.Layer) == 0 || renderer.SceneObject.GetComponentInParent<Canvas>() != null) return;
        var depth = Vector3.Dot(renderer.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
        var at = seen.Count;
        while (at > 0 && (seen[at - 1].Renderer.SortingOrder, -seen[at - 1].Depth).CompareTo((renderer.SortingOrder, -depth)) > 0) at--;
        seen.Insert(at, (renderer, depth));
    }
}
