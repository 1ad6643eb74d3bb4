/*
 * Finds the graphics under a screen point by walking the canvases anew on each cast. Cast gathers
 * the root canvases outside the world into one walk and collects their hits first; each world
 * canvas then gets a walk of its own, tested where the camera's ray meets its plane. Collect and
 * Covers read whatever the shared walk holds, so one walk must be collected before the next
 * begins.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds what the interface shows at a point of the screen.</summary>
sealed class InterfaceRay
{
    readonly CanvasWalk walk = new(forHits: true);
    readonly List<(Canvas Canvas, Vector2 Point, float Distance)> inWorld = [];

    public void Cast(Scene scene, Vector2 point, List<PointerHit> into, bool evenSwitchedOff)
    {
        walk.IgnoresRaycasters = evenSwitchedOff;
        inWorld.Clear();
        walk.Begin();
        var canvases = scene.Live<Canvas>();
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!canvas.IsRoot) continue;
            if (!canvas.IsWorld) walk.Add(canvas);
            else if (FindOnPlane(canvas, point) is { } found) inWorld.Add((canvas, found.Point, found.Distance));
        }
        Collect(point, into);

        // Higher sorting order goes first and, among equals, the nearer canvas, because hits are
        // listed front first.
        inWorld.Sort(static (a, b) =>
            a.Canvas.SortingOrder != b.Canvas.SortingOrder ? b.Canvas.SortingOrder.CompareTo(a.Canvas.SortingOrder) : a.Distance.CompareTo(b.Distance));
        foreach (var (canvas, onPlane, _) in inWorld)
        {
            walk.Begin(canvas);
            walk.Add(canvas);
            Collect(onPlane, into);
        }
    }

    void Collect(Vector2 point, List<PointerHit> into)
    {
        var runs = walk.Finish();
        // Read backwards, so the last entry of the last run leads the hits.
        for (var i = runs.Length - 1; i >= 0; i--)
            for (var at = runs[i].End - 1; at >= runs[i].Start; at--)
            {
                ref readonly var entry = ref walk.Entries[at];
                if (entry.Clip >= 0 && !walk.ClipOf(entry).Contains(point)) continue;
                var graphic = entry.Graphic!;
                if (Covers(graphic.RectTransform, point)) into.Add(new(graphic, graphic.SceneObject.GetComponentInParent<Canvas>()!));
            }
    }

    bool Covers(RectTransform at, Vector2 point)
    {
        var by = walk.IsInWorld ? at.World * walk.ToPlane : at.World;
        // Determinant of the matrix's x and y part, which is inverted by hand below: at scale 2
        // without a turn it is 4, and a point 20 right of the origin lands at 20 * 2 / 4 = 10.
        var area = by.M11 * by.M22 - by.M12 * by.M21;
        // Scaled to nothing, there is nothing to hit.
        if (MathF.Abs(area) < 1e-12f) return false;
        var way = point - new Vector2(by.M41, by.M42);
        return at.Rect.Contains(new((way.X * by.M22 - way.Y * by.M21) / area, (way.Y * by.M11 - way.X * by.M12) / area));
    }

    /// <summary>Where the line of sight through the point meets the canvas, in the canvas's own space.</summary>
    static (Vector2 Point, float Distance)? FindOnPlane(Canvas canvas, Vector2 point)
    {
        if (canvas.SeeingCamera is not { } camera) return null;
        var ray = camera.ScreenPointToRay(point);
        if (!Matrix4x4.Invert(canvas.Transform.World, out var toPlane)) return null;
        var from = Vector3.Transform(ray.Origin, toPlane);
        var along = Vector3.TransformNormal(ray.Direction, toPlane);
        if (along.Z == 0) return null;
        var distance = -from.Z / along.Z;
        // The negated comparison refuses NaN as well as planes behind the ray's start.
        if (!(distance >= 0) || float.IsInfinity(distance)) return null;
        var found = from + along * distance;
        return (new(found.X, found.Y), distance);
    }
}
