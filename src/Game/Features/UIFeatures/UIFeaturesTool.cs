using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;

namespace Game.Runtime.Features.UIFeatures;

/// <summary>Lets a received amount fly to its counter: icons burst from the middle of the screen, and each hands its share over on arrival.</summary>
public static class UIFeaturesTool
{
    const float LongestDelay = .2f;

    static readonly Queue<Image> FreeIcons = [];
    static IGroup<UiEntity>? settings, canvases;

    /// <summary>Also forgets the icons of an earlier scene.</summary>
    public static void Ctor(UiContext context)
    {
        settings = context.AllOf(UiMatcher.ConsumableReceiveAnimationInfo);
        canvases = context.AllOf(UiMatcher.ConsumablesReceiveAnimationMenu, UiMatcher.RectTransform);
        FreeIcons.Clear();
    }

    /// <param name="parent">Null for the canvas that exists for this.</param>
    /// <param name="target">May move while icons fly to it, as it does when the window takes another shape.</param>
    /// <param name="icon">Null for the type's own.</param>
    /// <param name="countAddCallback">Told each icon's share; together they are the quantity. A killed flight hands over no more.</param>
    /// <returns>The running flight; null without settings for the type, or without a canvas.</returns>
    public static Tween? GetCurrencyReceiveAnimation(
        ConsumableReceiveAnimationType type, Transform? parent, int quantity, Transform target, Sprite? icon, Action<int>? countAddCallback)
    {
        parent ??= canvases?.First?.rectTransform.value;
        if (parent == null || FindSettings(type) is not { } info) return null;

        var flight = Tweens.Sequence();
        var count = (int)(Maths.Clamp01((float)quantity / info.largestSum) * (info.maxIcons - info.minIcons) + info.minIcons);
        for (var i = 0; i < count; i++)
        {
            var share = quantity / count + (i == 0 ? quantity % count : 0);
            flight.Join(Fly(TakeIcon(parent, icon ?? info.icon, info.iconSize), info, target, () => countAddCallback?.Invoke(share)));
        }
        return flight;
    }

    static ConsumableReceiveAnimationInfoComponent? FindSettings(ConsumableReceiveAnimationType type)
    {
        if (settings == null) return null;
        foreach (var entity in settings)
            if (entity.consumableReceiveAnimationInfo.type == type) return entity.consumableReceiveAnimationInfo;
        return null;
    }

    static Sequence Fly(Image icon, ConsumableReceiveAnimationInfoComponent info, Transform target, Action arrived)
    {
        var rect = icon.RectTransform;
        var spreadTo = rect.AnchoredPosition + info.spreadRadius * RandomSource.Looks.InsideUnitCircle();
        var delay = LongestDelay * RandomSource.Looks.Value;
        return Tweens.Sequence()
            .Append(rect.MoveAnchored(spreadTo, info.duration / 2).Ease(Ease.BackOut).Delay(delay))
            .Join(rect.Scale(1, info.duration / 10).Ease(Ease.BackOut).Delay(delay))
            .Append(rect.MoveTo(target, info.duration / 2).Ease(Ease.BackIn))
            .OnKill(() => PutBack(icon))
            .OnComplete(() =>
            {
                PutBack(icon);
                ViewFeedback.Play(info.type == ConsumableReceiveAnimationType.Coin ? FeedbackNames.CoinReceived : FeedbackNames.PearlReceived);
                arrived();
            });
    }

    static Image TakeIcon(Transform parent, Sprite picture, float width)
    {
        var icon = FreeIcons.TryDequeue(out var free) ? free : NewIcon(parent);
        var rect = icon.RectTransform;
        icon.Sprite = picture;
        rect.SetParent(parent, keepWorld: false);
        rect.SizeDelta = new(width, width * picture.Height / picture.Width);
        rect.Position = new(Screen.Size / 2, 0);
        rect.LocalScale = new(.01f);
        icon.SceneObject.SetActive(true);
        return icon;
    }

    static Image NewIcon(Transform parent)
    {
        Ui.Image(name: "CurrencyReceiveAnimationIcon").Untouchable().With<Image>(out var icon);
        Scene.Current.Place(icon.SceneObject, parent);
        return icon;
    }

    static void PutBack(Image icon)
    {
        icon.SceneObject.SetActive(false);
        FreeIcons.Enqueue(icon);
    }
}
