using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.UnlockContentMenuFeature;

/// <summary>Takes no tap until an item has been in sight for a moment, so that a double click skips nothing.</summary>
public sealed class UiUnlockContentMenuView : UiFadingCanvasView, IUnlockContentMenuInfoListener
{
    const float FadeTime = 0.25f, PopTime = 0.4f, PopFrom = 0.6f;

    Tween? unrolling, change;

    public float DelayShowClose { get; set; } = 0.5f;
    public Image Icon { get; set; } = null!;

    /// <summary>What the icon stands on, unless it is an island in the sea.</summary>
    public Image Lawn { get; set; } = null!;

    /// <summary>The icon fills one of these: a figure stands taller than a drawing.</summary>
    public RectTransform FigureFrame { get; set; } = null!;
    public RectTransform DrawingFrame { get; set; } = null!;
    public Label HeaderLabel { get; set; } = null!;
    public Label DescriptionLabel { get; set; } = null!;
    public CanvasGroup CloseHint { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;

    /// <summary>Unrolls from its middle, from the first width to the second.</summary>
    public RectTransform Ribbon { get; set; } = null!;
    public float RolledWidth { get; set; }
    public float UnrolledWidth { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnlockContentMenu = true;
        entity.AddUnlockContentMenuInfoListener(this);
        CloseButton.Clicked += () => entity.isRequestSelfUnlockQueueNext = true;
        CloseButton.Interactable = false;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        base.OnOpenedStateEvent(entity);
        Icon.Alpha = HeaderLabel.Alpha = DescriptionLabel.Alpha = CloseHint.Alpha = 0;
        Ribbon.SizeDelta = Ribbon.SizeDelta with { X = RolledWidth };
        unrolling.Kill();
        unrolling = Ribbon.Resize(Ribbon.SizeDelta with { X = UnrolledWidth }, FadeTime).Delay(FadeTime / 2);
    }

    public void OnUnlockContentMenuInfo(UiEntity entity, Sprite? icon, string header, string description)
    {
        CloseButton.Interactable = false;
        change.Kill();
        var sequence = Tweens.Sequence().Insert(0, CloseHint.Fade(0, FadeTime));
        Graphic[] content = [Icon, HeaderLabel, DescriptionLabel];
        var lawn = Shows(icon, "province-") ? 0 : 1;
        if (entity.isOpenedState)
            foreach (var part in content) sequence.Insert(0, part.Fade(0, FadeTime));
        else Lawn.Alpha = lawn;
        // Appended before anything fades in, or the old news would come back for a moment.
        sequence.Call(() => Swap(icon, header, description)).Insert(FadeTime, Lawn.Fade(lawn, FadeTime));
        foreach (var part in content) sequence.Insert(FadeTime, part.Fade(1, FadeTime));
        change = sequence.Insert(FadeTime + DelayShowClose, CloseHint.Fade(1, FadeTime)).OnComplete(() => CloseButton.Interactable = true);
    }

    void Swap(Sprite? icon, string header, string description)
    {
        HeaderLabel.Text = header;
        DescriptionLabel.Text = description;
        Icon.Sprite = icon;
        Icon.Enabled = icon != null;
        Icon.Transform.SetParent(Shows(icon, Pictures.Figure) ? FigureFrame : DrawingFrame, keepWorld: false);
        Icon.Transform.LocalScale = new(PopFrom);
        Icon.Transform.Scale(1, PopTime).Ease(Ease.BackOut);
    }

    static bool Shows(Sprite? icon, string kind) => icon != null && icon.Name.StartsWith(kind, StringComparison.Ordinal);
}
