namespace Engine;

/// <summary>
/// Names closed screens that shall open without a pause. Their letters and pictures are drawn, unseen, when this component comes
/// into sight, and the large pictures are kept for as long as it stays. Put it on whatever leads to them.
/// </summary>
public sealed class DrawnAhead : Component
{
    public RectTransform[] Screens { get; set; } = [];

    /// <summary>Also the parts that are switched off, for a screen whose looks change at moments when no pause is wanted.</summary>
    public bool HasHiddenParts { get; set; }

    /// <summary>Further large pictures, at their own size: those of parts that are switched off as yet.</summary>
    public Sprite[] Pictures { get; set; } = [];

    /// <summary>The figure that one of the screens will show large when it opens.</summary>
    public Func<SkeletonAnimation?>? CloseUp { get; set; }
}
