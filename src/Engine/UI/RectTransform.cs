using System.Numerics;

namespace Engine;

/// <summary>A rectangle of the interface, placed by anchors in its parent's rectangle.</summary>
public sealed class RectTransform : Transform
{
    public Vector2 AnchorMin { get; set; } = new(.5f, .5f);
    public Vector2 AnchorMax { get; set; } = new(.5f, .5f);
    public Vector2 Pivot { get; set; } = new(.5f, .5f);
    public Vector2 AnchoredPosition { get; set; }
    public Vector2 SizeDelta { get; set; } = new(100, 100);
}
