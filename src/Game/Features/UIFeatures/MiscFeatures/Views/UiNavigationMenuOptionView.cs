using Engine;

namespace Game.Runtime.Features.UIFeatures.MiscFeatures;

/// <summary>The badge on a navigation option or a squad's card: it pulses while that entity has a notification.</summary>
public sealed class UiNavigationMenuOptionView : Component, IUiNotificationStateAddedEventListener, IUiNotificationStateRemovedEventListener
{
    Tween? pulse;
    CanvasGroup canvasGroup = null!;

    public Image Background { get; set; } = null!;
    public Color NormalColor { get; set; } = Color.White;
    public Color HighlightedColor { get; set; } = Color.White;

    /// <summary>Seconds of one swing between the two colours.</summary>
    public float Duration { get; set; } = 1;
    public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>The badge starts hidden and shows from the entity's next notification on.</summary>
    public void Ctor(UiEntity entity)
    {
        canvasGroup = GetComponent<CanvasGroup>()!;
        entity.AddUiNotificationStateAddedEventListener(this);
        entity.AddUiNotificationStateRemovedEventListener(this);
        OnNotificationStateRemovedEvent(entity);
    }

    public void OnNotificationStateAddedEvent(UiEntity entity)
    {
        canvasGroup.Alpha = 1;
        pulse.Kill();
        pulse = Background.Tint(HighlightedColor, Duration).Ease(Ease).Loop(kind: LoopKind.YoYo);
    }

    public void OnNotificationStateRemovedEvent(UiEntity entity)
    {
        canvasGroup.Alpha = 0;
        pulse.Kill();
        Background.Color = NormalColor;
    }
}
