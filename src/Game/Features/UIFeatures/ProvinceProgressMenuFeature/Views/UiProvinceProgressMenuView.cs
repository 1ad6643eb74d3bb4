/*
 * Lays out the island strip and moves its selector. A new island count makes the view add missing
 * elements, place and reset all of them, and then request the selection. The selection comes back
 * as an island id, which is looked up among the elements.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;

/// <summary>The row of a province's islands. Its elements are made on demand and kept for later provinces.</summary>
public sealed class UiProvinceProgressMenuView : UiCanvasView, IProvinceProgressMenuIslandLimitListener, IProvinceProgressMenuIslandSelectListener
{
    /// <summary>From one element's middle to the next, and the width beyond which the whole strip shrinks.</summary>
    const float Step = 54, MaxWidth = 270;
    const float SelectorTime = 0.55f;

    readonly List<UiProvinceProgressMenuElementView> items = [];
    Tween? selectorTween;

    public Template<UiProvinceProgressMenuElementView> ElementTemplate { get; set; } = null!;

    /// <summary>Holds the dividers, the selector and the elements, drawn in this order.</summary>
    public RectTransform Track { get; set; } = null!;
    public RectTransform DividersParent { get; set; } = null!;
    public RectTransform Selector { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isProvinceProgressMenu = true;
        entity.AddProvinceProgressMenuIslandLimitListener(this);
        entity.AddProvinceProgressMenuIslandSelectListener(this);
        return entity;
    }

    public void OnProvinceProgressMenuIslandLimit(UiEntity entity, int value)
    {
        while (items.Count < value) items.Add(CreateElement());
        Track.SizeDelta = Track.SizeDelta with { X = Step * value };
        // Three islands give a width of 162 and full size; six give 324 and a scale of about 0.83.
        // For zero islands the floating-point quotient is infinity, so the scale stays 1.
        Track.LocalScale = new(MathF.Min(1, MaxWidth / Track.SizeDelta.X));
        foreach (var (index, item) in items.Index())
        {
            // Centres the row on zero: for three islands the middles lie at -54, 0 and 54, with
            // the visible dividers at -27 and 27.
            var x = (index + 0.5f - value / 2f) * Step;
            ((RectTransform)item.Transform).At(x, 0);
            ((RectTransform)item.Divider.Transform).At(x - Step / 2, 0);
            item.Divider.SceneObject.SetActive(index > 0 && index < value);
            item.SetActive(index < value);
        }
        // The ids are handed out later by ProvinceProgressItemInitializeSystem, so the selection
        // is requested and not set here.
        entity.isRequestSelfProvinceProgressUpdateSelected = true;
    }

    public void OnProvinceProgressMenuIslandSelect(UiEntity entity, int value)
    {
        // If no element has this id, the selector stays where it is.
        if (items.Find(item => item.IslandId == value)?.Transform is not RectTransform element) return;
        selectorTween.Kill();
        selectorTween = Selector.MoveAnchored(element.AnchoredPosition, SelectorTime).Ease(Ease.CubicOut);
    }

    UiProvinceProgressMenuElementView CreateElement()
    {
        var element = ElementTemplate.Instantiate(Track);
        element.Name = $"Isle-{items.Count + 1}";
        // A parent of their own keeps all the dividers beneath the elements. They no longer follow
        // their element, so the layout has to place and hide them separately.
        element.Divider.Transform.SetParent(DividersParent, keepWorld: false);
        element.Ctor(context);
        return element;
    }
}
