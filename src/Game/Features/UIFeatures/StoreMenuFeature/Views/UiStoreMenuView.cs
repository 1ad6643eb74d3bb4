using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>The store's screen: an empty list and an empty tab bar, which the feature fills.</summary>
public sealed class UiStoreMenuView : UiCanvasView, IStoreMenuScrollTargetPositionListener, IStoreMenuScrollTargetNormalizedPositionListener
{
    Tween? glide;

    public ScrollView ScrollRect { get; set; } = null!;
    public UiStoreMenuTabsView TabsMenu { get; set; } = null!;
    public float ScrollDuration { get; set; } = 1;
    public Ease ScrollEase { get; set; } = Ease.Flash;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenu = true;
        entity.AddScrollRect(ScrollRect);
        entity.AddContentRectTransform(ScrollRect.Content!);
        entity.AddStoreMenuScrollTargetPositionListener(this);
        entity.AddStoreMenuScrollTargetNormalizedPositionListener(this);
        ScrollRect.Changed += position => entity.ReplaceStoreMenuScrollPosition(position);
        TabsMenu.Ctor(context);
        return entity;
    }

    public void OnStoreMenuScrollTargetPosition(UiEntity entity, float value)
    {
        var content = ScrollRect.Content!;
        var end = MathF.Max(content.Height - ScrollRect.Viewport!.Height, 0);
        Glide(entity, content.MoveAnchoredY(MathF.Min(value, end), ScrollDuration));
    }

    public void OnStoreMenuScrollTargetNormalizedPosition(UiEntity entity, float value) =>
        Glide(entity, Tweens.To(() => ScrollRect.VerticalNormalizedPosition, position => ScrollRect.VerticalNormalizedPosition = position, value, ScrollDuration));

    // A glide that went on would take the list away from where the next opening puts it.
    public override void OnClosedStateEvent(UiEntity entity)
    {
        base.OnClosedStateEvent(entity);
        if (glide is not { IsRunning: true }) return;
        glide.Kill();
        EndGlide(entity);
    }

    void Glide(UiEntity entity, Tween tween)
    {
        glide.Kill();
        glide = tween.Ease(ScrollEase).OnComplete(() => EndGlide(entity));
    }

    static void EndGlide(UiEntity entity)
    {
        entity.isRequestSelfStoreMenuScrollByTabComplete = entity.isStoreMenuScrollByTabSelectState;
        entity.isRequestSelfStoreMenuUnlockScroll = entity.isStoreMenuScrollLocked;
    }
}

public sealed class UiStoreMenuTabsView : UiEntityLinker
{
    public RectTransform Content { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isStoreMenuTabs = true;
        entity.AddContentRectTransform(Content);
        return entity;
    }
}

public sealed class UiStoreMenuInfoPopupWindowView : UiCanvasView, IStoreMenuInfoListener
{
    public Label Description { get; set; } = null!;

    /// <summary>Takes taps, but leads nowhere: an offer's text names no place to go.</summary>
    public Button NavigateButton { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenuInfoPopupWindow = true;
        entity.AddStoreMenuInfoListener(this);
        CloseButton.Clicked += () => entity.isRequestSelfStoreMenuInfoPopupWindowHide = true;
        return entity;
    }

    public void OnStoreMenuInfo(UiEntity entity, string value) => Description.Text = value;
}

/// <summary>Only carries the grid in which the items of one orientation stand.</summary>
public sealed class UiStoreMenuGridLayoutGroupTemplateView : Component
{
    public Orientation orientation;
    public GridLayoutGroup gridLayoutGroup = null!;
}
