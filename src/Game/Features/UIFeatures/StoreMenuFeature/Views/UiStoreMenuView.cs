/*
 * Moves the store's list to a requested place and reports where it stands. A target set on the
 * entity arrives as a listener call, is turned into a depth and starts a glide; the scroll view's
 * own changes are written back to the entity as the scroll position. When a glide arrives or the
 * scroll view is taken over, requests are raised to complete the tab scroll and unlock the list.
 * The tab bar and the info popup are separate views that register their own entities.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>The store's screen: an empty list and an empty tab bar, which the feature fills.</summary>
public sealed class UiStoreMenuView : UiCanvasView, IStoreMenuScrollTargetPositionListener, IStoreMenuScrollTargetNormalizedPositionListener
{
    /// <summary>
    /// The latest glide, null before the first. It may already be over, which is why IsRunning is
    /// checked before breaking it off.
    /// </summary>
    Tween? glide;

    public ScrollView ScrollRect { get; set; } = null!;
    public UiStoreMenuTabsView TabsMenu { get; set; } = null!;
    public float ScrollDuration { get; set; } = 1;
    public Ease ScrollEase { get; set; } = Ease.Flash;

    /// <summary>
    /// How far the content can move: a content of 2000 in a viewport of 800 gives 1200, and one
    /// shorter than the viewport gives 0.
    /// </summary>
    float ScrollRange => MathF.Max(ScrollRect.Content!.Height - ScrollRect.Viewport!.Height, 0);

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenu = true;
        entity.AddScrollRect(ScrollRect);
        entity.AddContentRectTransform(ScrollRect.Content!);
        entity.AddStoreMenuScrollTargetPositionListener(this);
        entity.AddStoreMenuScrollTargetNormalizedPositionListener(this);
        ScrollRect.Changed += position => entity.ReplaceStoreMenuScrollPosition(position);
        ScrollRect.TakenOver += () => BreakOffGlide(entity);
        TabsMenu.Ctor(context);
        return entity;
    }

    /// <summary>
    /// Only the far end is limited: with a range of 1200 a target of 1500 becomes 1200.
    /// </summary>
    public void OnStoreMenuScrollTargetPosition(UiEntity entity, float value) => Glide(entity, MathF.Min(value, ScrollRange));

    /// <summary>
    /// Here 1 is the top and 0 the bottom, so the value is turned round: 0.25 with a range of 1200
    /// gives a depth of 900.
    /// </summary>
    public void OnStoreMenuScrollTargetNormalizedPosition(UiEntity entity, float value) => Glide(entity, (1 - value) * ScrollRange);

    void Glide(UiEntity entity, float depth)
    {
        // Two running glides would both move the content, so the earlier one goes first.
        glide.Kill();
        glide = ScrollRect.Content!.MoveAnchoredY(depth, ScrollDuration).Ease(ScrollEase).OnComplete(() => EndGlide(entity));
    }

    void BreakOffGlide(UiEntity entity)
    {
        if (glide is not { IsRunning: true }) return;
        glide.Kill();
        EndGlide(entity);

        // Without a report the glide's tab would stay marked if the list does not move again.
        entity.ReplaceStoreMenuScrollPosition(ScrollRect.NormalizedPosition);
    }

    /// <summary>
    /// Each request is raised only if its state is on, so a glide that no tab started completes no
    /// tab scroll.
    /// </summary>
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
