using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>The squad bar. It also keeps the plate of the summon row over the hire slot, as opaque as the buttons on it.</summary>
public sealed class UiSquadsMenuView : UiCanvasView, ILateStep
{
    const float PlateRim = 9.5f;

    public UiSquadsMenuItemControlView[] ControlItems { get; set; } = [];
    public UiSquadsMenuItemSummonView[] SummonItems { get; set; } = [];
    public RectTransform SummonRow { get; set; } = null!;
    public RectTransform SummonButtons { get; set; } = null!;
    public CanvasGroup SummonPlate { get; set; } = null!;

    /// <summary>Points from the plate to the hire slot.</summary>
    public RectTransform SummonTail { get; set; } = null!;

    /// <summary>The row stays between these, counted from the middle of the screen.</summary>
    public float SummonRowLeft { get; set; }
    public float SummonRowRight { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isSquadsMenu = true;
        foreach (var slot in ControlItems) slot.Ctor(context);
        foreach (var button in SummonItems) button.Ctor(context);
        return entity;
    }

    public void LateStep()
    {
        var alpha = 0f;
        foreach (var button in SummonItems) alpha = MathF.Max(alpha, button.Alpha);
        SummonPlate.Alpha = alpha;
        SummonPlate.BlocksRaycasts = alpha > 0;

        foreach (var slot in ControlItems)
            if (slot.IsSelectedForHire) PointSummonRowAt(slot.Transform.Position.X - Transform.Position.X);
    }

    void PointSummonRowAt(float slotX)
    {
        var plate = (RectTransform)SummonPlate.Transform;
        plate.Size(SummonButtons.Width + 2 * PlateRim, plate.Height);
        var half = plate.Width / 2;
        var x = MathF.Max(MathF.Min(slotX, SummonRowRight - half), SummonRowLeft + half);
        SummonRow.AnchoredPosition = SummonRow.AnchoredPosition with { X = x };
        SummonTail.AnchoredPosition = SummonTail.AnchoredPosition with { X = slotX - x };
    }
}
