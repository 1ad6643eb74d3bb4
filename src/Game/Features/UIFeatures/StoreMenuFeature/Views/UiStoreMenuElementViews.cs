/*
 * Ties store menu entities to their scene objects. The base class registers each view for enabled,
 * disabled and title events; the tab, category and group views then add a marker flag and whatever
 * else they need. Data reaches the screen through the listener methods, which draw from the
 * entity. Clicks go the other way: they only set a request flag on the entity and change nothing
 * on screen themselves. Category and group also put the transform that holds their children on the
 * entity, so that other code can find it there.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using GameUtilities.Runtime;
using BadgeView = Game.Runtime.Features.UIFeatures.MiscFeatures.UiNavigationMenuOptionView;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>A tab, category, group or item. It is shown until it is disabled.</summary>
public abstract class UiStoreMenuElementView : UiElementView, IUiEnabledStateEventListener, IUiDisabledStateEventListener, IStoreMenuTitleListener
{
    public Label? Title { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isStoreMenuElement = true;
        entity.AddUiEnabledStateEventListener(this);
        entity.AddUiDisabledStateEventListener(this);
        entity.AddStoreMenuTitleListener(this);
        return base.Init(context, entity);
    }

    /// <summary>
    /// Both handlers read the flag instead of trusting which event came, so the result is the same
    /// in whatever order they run.
    /// </summary>
    public void OnEnabledStateEvent(UiEntity entity) => SceneObject.SetActive(!entity.isDisabledState);

    public void OnDisabledStateEvent(UiEntity entity) => SceneObject.SetActive(!entity.isDisabledState);

    /// <summary>
    /// A view without a title label leaves the text out, as Title may be null.
    /// </summary>
    public virtual void OnStoreMenuTitle(UiEntity entity, string value) => Title?.SetText(value);
}

public sealed class UiStoreMenuTabsItemView : UiStoreMenuElementView, IPointerClickHandler, IUiSelectedEventListener, IUiDeselectedEventListener
{
    public RectTransform Selected { get; set; } = null!;
    public RectTransform Deselected { get; set; } = null!;
    public Label SelectedTitle { get; set; } = null!;
    public BadgeView Notification { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenuTabsItem = true;
        entity.AddUiElementShape(Deselected);
        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        Notification.Ctor(entity);
        // Draws once from the current flag, so that the tab need not wait for a select or deselect
        // event to show just one of its two looks.
        DrawSelection(entity);
        return entity;
    }

    /// <summary>
    /// Needs a linked entity: a click before linking would throw.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfStoreMenuScrollByTabSelect = true;

    /// <summary>
    /// Each look has its own label, so the text is written to both; otherwise the title would
    /// change when the tab is selected.
    /// </summary>
    public override void OnStoreMenuTitle(UiEntity entity, string value)
    {
        base.OnStoreMenuTitle(entity, value);
        SelectedTitle.Text = value;
    }

    public void OnSelectedEvent(UiEntity entity) => DrawSelection(entity);

    public void OnDeselectedEvent(UiEntity entity) => DrawSelection(entity);

    void DrawSelection(UiEntity entity)
    {
        Selected.SceneObject.SetActive(entity.isSelected);
        Deselected.SceneObject.SetActive(!entity.isSelected);
    }
}

public sealed class UiStoreMenuCategoryView : UiStoreMenuElementView
{
    public RectTransform Content { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenuCategory = true;
        entity.AddContentRectTransform(Content);
        return entity;
    }
}

/// <summary>A group shows its timer if its offer has an end, and its info button if there is something to read.</summary>
public sealed class UiStoreMenuGroupView : UiStoreMenuElementView, IStoreMenuOfferTimeListener, IStoreMenuInfoListener
{
    /// <summary>
    /// The time last written to the label, already cut to minutes where that applies; null until
    /// the first, so that the first one is drawn whatever its value.
    /// </summary>
    TimeSpan? shownTime;

    public GridLayoutGroup Content { get; set; } = null!;
    public RectTransform Timer { get; set; } = null!;
    public Label TimeLabel { get; set; } = null!;
    public Button ButtonInfo { get; set; } = null!;
    public string LimitedOfferTimePrefix { get; set; } = "";
    public string RefreshableOfferTimePrefix { get; set; } = "";

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenuGroup = true;
        entity.AddContentRectTransform(Content.RectTransform);
        entity.AddGridLayoutGroup(Content);
        entity.AddStoreMenuOfferTimeListener(this);
        entity.AddStoreMenuInfoListener(this);
        ButtonInfo.Clicked += () => entity.isRequestSelfSelect = true;
        // Hidden until the first offer time arrives, so a group without one shows no timer.
        Timer.SceneObject.SetActive(false);
        return entity;
    }

    /// <summary>
    /// An empty text hides the button.
    /// </summary>
    public void OnStoreMenuInfo(UiEntity entity, string value) => ButtonInfo.SceneObject.SetActive(value.Length > 0);

    public void OnStoreMenuOfferTime(UiEntity entity, TimeSpan value)
    {
        // Seconds are shown only in the last hour; before that the text is not made anew for them.
        var time = value.TotalHours >= 1 ? TimeSpan.FromMinutes((long)value.TotalMinutes) : value;
        // With 2:15:40 and then 2:15:10 both are cut to 2:15:00, so the second call ends here. At
        // 0:59:40 nothing is cut, and each different value is drawn.
        if (time == shownTime) return;
        shownTime = time;
        Timer.SceneObject.SetActive(true);
        TimeLabel.Text = $"{(entity.isStoreMenuOfferRefreshable ? RefreshableOfferTimePrefix : LimitedOfferTimePrefix)}: {GameTools.TimeFormat(time)}";
    }
}
