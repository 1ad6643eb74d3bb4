using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Goes through canvases in the order of drawing and collects what is there, with canvas groups and masks applied.
/// Drawing reads the result forwards, hits read it backwards.
/// </summary>
sealed class CanvasWalk(bool forHits)
{
    /// <param name="Clip">The number of the area that it is cut to, or -1.</param>
    /// <param name="Press">The number of the pressed part that it belongs to, or -1.</param>
    public readonly record struct Entry(Graphic? Graphic, Renderer? Renderer, float Alpha, int Clip, int Press);

    /// <summary>How a pressed part is drawn: smaller about its middle, and darker.</summary>
    public readonly record struct Pressed(float Scale, Vector2 Offset, float Light)
    {
        public void Apply(ref Matrix4x4 toPlane)
        {
            (toPlane.M11, toPlane.M12, toPlane.M21, toPlane.M22) = (toPlane.M11 * Scale, toPlane.M12 * Scale, toPlane.M21 * Scale, toPlane.M22 * Scale);
            (toPlane.M41, toPlane.M42) = (toPlane.M41 * Scale + Offset.X, toPlane.M42 * Scale + Offset.Y);
        }
    }

    /// <summary>Neighbours with the same sorting order.</summary>
    public readonly record struct Run(int Order, int Start, int End);

    readonly record struct Inherited(float Alpha, int Clip, int Press, int Order);

    readonly List<Entry> entries = [];
    readonly List<Run> runs = [];
    readonly List<Rect> clips = [];
    readonly List<Pressed> presses = [];
    int order;
    int start;
    Canvas? worldRoot;
    Matrix4x4? toPlane;

    public ReadOnlySpan<Entry> Entries => CollectionsMarshal.AsSpan(entries);

    public Rect ClipOf(in Entry entry) => clips[entry.Clip];

    public Pressed PressOf(in Entry entry) => presses[entry.Press];

    /// <summary>From the world to where masks count: the screen, or the plane of a canvas in the world.</summary>
    public Matrix4x4 ToPlane => toPlane ??= worldRoot == null ? Matrix4x4.Identity : Matrix4x4.Invert(FromPlane, out var inverse) ? inverse : default;

    public Matrix4x4 FromPlane => worldRoot?.Transform.World ?? Matrix4x4.Identity;

    public bool IsInWorld => worldRoot != null;

    /// <summary>Finds hits also where the pointer is switched off.</summary>
    public bool IgnoresRaycasters { get; set; }

    /// <summary>Several canvases on the screen may be walked together, one in the world alone.</summary>
    public void Begin(Canvas? inWorld = null)
    {
        entries.Clear();
        runs.Clear();
        clips.Clear();
        presses.Clear();
        (order, start, worldRoot) = (0, 0, inWorld);
        toPlane = null;
    }

    public void Add(Canvas root) => Visit(root.RectTransform, new(1, -1, -1, 0));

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

    void Visit(RectTransform at, in Inherited above)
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
        if (forHits && !IgnoresRaycasters && at.Raycaster is { IsDestroyed: false, Enabled: false }) return;
        if (at.Mask is { IsLive: true } mask) own = own with { Clip = AddClip(at, mask, own.Clip) };
        var press = forHits || at.Press is not { IsLive: true, Depth: > 0 } pressed ? null : pressed;
        if (press is { Drop: 0 }) own = own with { Press = AddPress(at, press, own.Press) };
        if (at.Graphic is { IsLive: true } graphic && (!forHits || graphic.IsHitTarget)) Append(new(graphic, null, own.Alpha, own.Clip, own.Press), own.Order);
        if (!forHits && at.Renderer is { IsLive: true } renderer) Append(renderer, own);

        // On a button with a picture for this, only what stands on the face moves.
        if (press is { Drop: > 0 }) own = own with { Press = AddPress(at, press, own.Press) };
        for (var i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            if (child is RectTransform rect) Visit(rect, own);
            else if (!forHits) VisitRenderers(child, own);
        }
    }

    /// <summary>Effects are authored with plain transforms.</summary>
    void VisitRenderers(Transform at, in Inherited own)
    {
        if (!at.SceneObject.ActiveSelf) return;
        if (at.GetComponent<Renderer>() is { IsLive: true } renderer) Append(renderer, own);
        for (var i = 0; i < at.ChildCount; i++) VisitRenderers(at.GetChild(i), own);
    }

    void Append(Renderer renderer, in Inherited own) =>
        Append(new(null, renderer, own.Alpha, own.Clip, own.Press), Math.Max(own.Order, renderer.SortingOrder));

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

    int AddPress(RectTransform at, PressEffect press, int outer)
    {
        Pressed added;
        if (press.Drop > 0)
        {
            var down = worldRoot == null ? at.World : at.World * ToPlane;
            added = new(1, new Vector2(down.M21, down.M22) * -press.Drop, 1);
        }
        else
        {
            var scale = 1 + (press.Scale - 1) * press.Depth;
            var middle = Vector3.Transform(at.WorldCenter, ToPlane);
            added = new(scale, new Vector2(middle.X, middle.Y) * (1 - scale), 1 - press.Shade * press.Depth);
        }
        if (outer >= 0)
        {
            var above = presses[outer];
            added = new(added.Scale * above.Scale, added.Offset * above.Scale + above.Offset, added.Light * above.Light);
        }
        presses.Add(added);
        return presses.Count - 1;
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
