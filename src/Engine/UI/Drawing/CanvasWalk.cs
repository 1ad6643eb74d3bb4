using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Goes through canvases in the order of drawing and collects what is there, with the groups' and masks' say applied.
/// Drawing reads the result forwards, hits read it backwards.
/// </summary>
sealed class CanvasWalk(bool forHits)
{
    /// <param name="Clip">The number of the area that it is cut to, or -1.</param>
    public readonly record struct Entry(Graphic? Graphic, Renderer? Renderer, float Alpha, int Clip);

    /// <summary>Neighbours with the same sorting order.</summary>
    public readonly record struct Run(int Order, int Start, int End);

    readonly record struct Inherited(float Alpha, int Clip, int Order);

    readonly List<Entry> entries = [];
    readonly List<Run> runs = [];
    readonly List<Rect> clips = [];
    int order;
    int start;
    Canvas? worldRoot;

    public ReadOnlySpan<Entry> Entries => CollectionsMarshal.AsSpan(entries);

    public Rect ClipOf(in Entry entry) => clips[entry.Clip];

    /// <summary>From the world to where masks count: the screen, or the plane of a canvas in the world.</summary>
    public Matrix4x4 ToPlane { get; private set; }

    public Matrix4x4 FromPlane { get; private set; }

    /// <summary>Several canvases on the screen may be walked together, one in the world alone.</summary>
    public void Begin(Canvas? inWorld = null)
    {
        entries.Clear();
        runs.Clear();
        clips.Clear();
        (order, start, worldRoot) = (0, 0, inWorld);
        ToPlane = FromPlane = Matrix4x4.Identity;
        if (inWorld == null) return;
        FromPlane = inWorld.Transform.World;
        ToPlane = Matrix4x4.Invert(FromPlane, out var inverse) ? inverse : default;
    }

    public void Add(Canvas root) => Visit(root.RectTransform, new(1, -1, 0));

    public ReadOnlySpan<Run> Finish()
    {
        CloseRun();
        // Few and nearly sorted; equal orders keep their place.
        var all = CollectionsMarshal.AsSpan(runs);
        for (var i = 1; i < all.Length; i++)
        {
            var moved = all[i];
            var at = i;
            for (; at > 0 && all[at - 1].Order > moved.Order; at--) all[at] = all[at - 1];
            all[at] = moved;
        }
        return all;
    }

    void Visit(RectTransform at, Inherited above)
    {
        if (!at.SceneObject.ActiveSelf) return;
        var own = above;
        if (at.Canvas is { IsDestroyed: false } canvas)
        {
            if (!canvas.Enabled) return;
            own = own with { Order = canvas.OwnOrder ?? own.Order };
        }
        if (at.Group is { IsLive: true } group)
        {
            if (forHits ? !group.BlocksRaycasts : !(group.Alpha > 0)) return;
            own = own with { Alpha = own.Alpha * group.Alpha };
        }
        if (forHits && at.Raycaster is { IsDestroyed: false, Enabled: false }) return;
        if (at.Mask is { IsLive: true } mask) own = own with { Clip = AddClip(at, mask, own.Clip) };
        if (at.Graphic is { IsLive: true } graphic && (!forHits || graphic.IsHitTarget)) Append(new(graphic, null, own.Alpha, own.Clip), own.Order);
        if (!forHits && at.Renderer is { IsLive: true } renderer) Append(renderer, own);

        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is RectTransform child) Visit(child, own);
            else if (!forHits) VisitRenderers(children[i], own);
        }
    }

    /// <summary>Effects are authored with plain transforms.</summary>
    void VisitRenderers(Transform at, in Inherited own)
    {
        if (!at.SceneObject.ActiveSelf) return;
        if (at.GetComponent<Renderer>() is { IsLive: true } renderer) Append(renderer, own);
        var children = at.Children;
        for (var i = 0; i < children.Count; i++) VisitRenderers(children[i], own);
    }

    void Append(Renderer renderer, in Inherited own) =>
        Append(new(null, renderer, own.Alpha, own.Clip), Math.Max(own.Order, renderer.SortingOrder));

    void Append(in Entry entry, int newOrder)
    {
        if (newOrder != order)
        {
            CloseRun();
            order = newOrder;
        }
        entries.Add(entry);
    }

    void CloseRun()
    {
        if (entries.Count > start) runs.Add(new(order, start, entries.Count));
        start = entries.Count;
    }

    /// <summary>Masks are upright in their canvas; a turned one cuts along the box around it.</summary>
    int AddClip(RectTransform at, Mask mask, int outer)
    {
        var area = Around(at.Rect, worldRoot == null ? at.World : at.World * ToPlane);
        area = new(area.X - mask.Margin.X, area.Y - mask.Margin.Y,
            area.Width + mask.Margin.X + mask.Margin.Z, area.Height + mask.Margin.Y + mask.Margin.W);
        if (outer >= 0) area = area.Cut(clips[outer]);
        clips.Add(area);
        return clips.Count - 1;
    }

    /// <summary>The upright box around a transformed rectangle.</summary>
    public static Rect Around(in Rect rect, in Matrix4x4 by)
    {
        var center = rect.Center;
        var middle = new Vector2(center.X * by.M11 + center.Y * by.M21 + by.M41, center.X * by.M12 + center.Y * by.M22 + by.M42);
        var size = new Vector2(
            MathF.Abs(rect.Width * by.M11) + MathF.Abs(rect.Height * by.M21),
            MathF.Abs(rect.Width * by.M12) + MathF.Abs(rect.Height * by.M22));
        return new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
    }
}
