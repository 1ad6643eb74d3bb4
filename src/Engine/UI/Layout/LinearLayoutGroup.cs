/*
 * Lays children out in one row (axis 0) or one column (axis 1). The content size adds up wanted
 * sizes and gaps along the axis and takes the largest child across it. Place measures the children
 * without weight first, then walks them in order, sharing what is left by weight or, without
 * weights, moving the whole line by the alignment.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children beside each other, from left to right.</summary>
public sealed class HorizontalLayoutGroup() : LinearLayoutGroup(0);

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class VerticalLayoutGroup() : LinearLayoutGroup(1);

/// <summary>One row or column. Children keep their size, except that those with a weight share the room left along it.</summary>
public abstract class LinearLayoutGroup(int axis) : LayoutGroup
{
    float spacing;

    public float Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    public override float ContentWidth
    {
        get
        {
            var items = GetChildren();
            var width = 0f;
            foreach (var child in items)
                width = axis == 0 ? width + child.WantedWidth : MathF.Max(width, child.WantedWidth);
            return width + Padding.Width + (axis == 0 ? Gaps(items) : 0);
        }
    }

    public override float ContentHeight(float width)
    {
        var items = GetChildren();
        var height = 0f;
        foreach (var child in items)
            height = axis == 1 ? height + HeightOf(child) : MathF.Max(height, HeightOf(child));
        return height + Padding.Height + (axis == 1 ? Gaps(items) : 0);
    }

    /// <summary>
    /// The items are the list that GetChildren refills, so reading ContentWidth or ContentHeight of
    /// this group in here would change it during the loops.
    /// </summary>
    protected override void Place(List<RectTransform> items, Vector2 size)
    {
        var room = size - new Vector2(Padding.Width, Padding.Height);
        var (along, across) = axis == 0 ? (room.X, room.Y) : (room.Y, room.X);
        var used = Gaps(items);
        var weights = 0f;
        foreach (var child in items)
        {
            if (child.Element is { Weight: > 0 } element) weights += element.Weight;
            else used += axis == 0 ? child.WantedWidth : HeightOf(child);
        }
        var free = along - used;
        // Weighted children use up the free room, so alignment along the axis counts only without
        // them.
        var at = weights > 0 ? 0 : free * (axis == 0 ? Alignment.Across() : Alignment.Down());
        foreach (var child in items)
        {
            // In a room of 420 with spacing 10, one child of 100 and weights 1 and 2 leave 300,
            // shared as 100 and 200. An overfull line gives 0, not a negative size.
            float? shared = child.Element is { Weight: > 0 } element ? MathF.Max(free, 0) * element.Weight / weights : null;
            // Width comes first because the wanted height depends on it, also when the width is a
            // share.
            var width = (axis == 0 ? shared : null) ?? child.WantedWidth;
            var own = new Vector2(width, (axis == 1 ? shared : null) ?? child.WantedHeight(width));
            var aside = axis == 0 ? (across - own.Y) * Alignment.Down() : (across - own.X) * Alignment.Across();
            var place = axis == 0 ? new Vector2(at, aside) : new Vector2(aside, at);
            child.Place(new(Padding.Left + place.X, -Padding.Top - place.Y), own);
            at += (axis == 0 ? own.X : own.Y) + spacing;
        }
    }

    static float HeightOf(RectTransform child) => child.WantedHeight(child.WantedWidth);

    /// <summary>
    /// The lower limit of 0 keeps an empty line from counting a negative gap.
    /// </summary>
    float Gaps(List<RectTransform> items) => MathF.Max(items.Count - 1, 0) * spacing;
}
