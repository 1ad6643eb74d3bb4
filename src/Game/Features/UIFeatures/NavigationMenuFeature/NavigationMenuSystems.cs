/*
 * Runs the navigation bar as a chain of requests and events on its option entities. A choice
 * starts as a self-select request, set by a tap, by RequestStoreSelectSystem or by
 * SelectDefaultSystem. SelectSystem checks it, marks the option selected and asks the previous one
 * to deselect, which DeselectSystem does. The resulting events make SelectedSystem lay out the bar
 * and make the store and barracks systems create show or hide requests for their screens. Separate
 * systems keep the options' locks, their response to taps and their notification badges up to
 * date.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.NavigationMenuFeature;

/// <summary>
/// The bar at the foot of the main screen: store, barracks, map. The map's menus follow the selected and deselected events of
/// its option.
/// </summary>
public sealed class NavigationMenuSystems : Feature
{
    public NavigationMenuSystems(Contexts contexts)
    {
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new OptionUnlockSystem(contexts));
        Add(new DisplayEventsCleanupSystem(contexts, NavigationMenu));
        Add(new DisplayInStateSystem(contexts, NavigationMenu, AppStateMatcher.AppStateMain));
        // Placed after the system that opens and closes the bar and before SelectSystem, so that
        // the return to the default is served in the same pass.
        Add(new SelectDefaultSystem(contexts));
        Add(new InteractableSystem(contexts, NavigationMenuOption));
        Add(new SelectedEventCleanupSystem(contexts, NavigationMenuOption));
        Add(new RequestStoreSelectSystem(contexts));
        // The order of these three matters: SelectSystem requests the deselection, DeselectSystem
        // carries it out, and only then may SelectedSystem measure. Laid out earlier, the old and
        // the new option would both take the wide size.
        Add(new SelectSystem(contexts));
        Add(new DeselectSystem(contexts));
        Add(new SelectedSystem(contexts));
        Add(new OptionStoreSelectedSystem(contexts));
        Add(new OptionUpgradeMenuSelectedSystem(contexts));
        Add(new NotificationOnSquadUpgradeMenuSystem(contexts));
        Add(new NotificationOnStoreMenuSystem(contexts));
    }
}

/// <summary>
/// The notification events are passed in as well, because OptionNotificationSystem skips an option
/// whose state has not changed and so would not clear them itself.
/// </summary>
public sealed class EventsCleanupSystem(Contexts contexts)
    : StateEventsCleanupSystem(contexts, NavigationMenuOption, NotificationStateAddedEvent, NotificationStateRemovedEvent);

/// <summary>An option without an item of user content stays disabled for the whole run.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> booted = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);
    readonly IGroup<UiEntity> options = contexts.ui.AllOf(NavigationMenuOption, UserContentMetaId);
    readonly IGroup<MetaEntity> items = contexts.meta.AllOf(MetaMatcher.UserContentItemNavigationMenu, MetaMatcher.MetaId);

    public void Execute()
    {
        // Runs as the bootstrap state ends; later unlocks are handled by OptionUnlockSystem.
        if (booted.IsEmpty) return;
        foreach (var option in options)
        {
            var item = items.Find(option.userContentMetaId.value);
            option.SetEnabled(item != null);
            if (item == null) continue;
            // A locked item leaves its option enabled but not selectable, so a tap still reaches
            // SelectSystem and can be answered with a rejection.
            option.SetAvailable(item.isUserContentUnlockedState);
            option.isSelectable = item.isUserContentUnlockedState;
        }
    }
}

public sealed class OptionUnlockSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> options = contexts.ui.AllOf(NavigationMenuOption, UserContentMetaId, EnabledState);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(
        MetaMatcher.UserContentItemNavigationMenu, MetaMatcher.MetaId, MetaMatcher.UserContentUnlockedStateEvent);

    public void Execute()
    {
        if (unlocked.IsEmpty) return;
        foreach (var option in options)
        {
            // Only options whose own item was unlocked in this pass change; the others keep their
            // state.
            if (unlocked.Find(option.userContentMetaId.value) == null) continue;
            option.SetAvailable(true);
            option.isSelectable = true;
        }
    }
}

/// <summary>Returns to the map when the bar opens, and when it closes, which shuts the store or the barracks.</summary>
public sealed class SelectDefaultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> switched = contexts.ui.GetGroup(AllOf(NavigationMenu).AnyOf(OpenedStateEvent, ClosedStateEvent));
    readonly IGroup<UiEntity> options = contexts.ui.AllOf(NavigationMenuOption);

    /// <summary>
    /// If the bar closes while the store is selected, the default option is requested, SelectSystem
    /// has the store deselected, and OptionStoreSelectedSystem then asks for its screen to hide. If
    /// the default is already selected, SelectSystem ignores the request and nothing moves.
    /// </summary>
    public void Execute()
    {
        if (switched.IsEmpty) return;

        // A tap of this very frame is dropped: it would open its screen over the battle.
        foreach (var option in options) option.isRequestSelfSelect = option.isNavigationMenuOptionDefault;
    }
}

/// <summary>Makes buttons inert while the island map plays an unlock.</summary>
public sealed class InteractableSystem(Contexts contexts, Matcher<UiEntity> button) : IExecuteSystem
{
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(button);
    readonly IGroup<MetaEntity> changed = contexts.meta.AnyOf(
        MetaMatcher.IslandsGearAnimationUnlockStateAddedEvent, MetaMatcher.IslandsGearAnimationUnlockStateRemovedEvent);

    public void Execute()
    {
        if (changed.First is not { } gear) return;
        // The event only says that something changed; the state itself decides, so buttons turn
        // inert when the animation state is added and respond again when it is removed.
        foreach (var entity in buttons) entity.isButtonInteractable = !gear.isIslandsGearAnimationUnlockState;
    }
}

public sealed class RequestStoreSelectSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestNavigationMenuSelectStore)
{
    readonly IGroup<UiEntity> stores = contexts.ui.AllOf(NavigationMenuOptionStore);

    protected override void Serve(UiEntity request)
    {
        // Uses the same request as a tap, so a locked store or a running unlock stops it in
        // SelectSystem just the same.
        foreach (var option in stores) option.isRequestSelfSelect = true;
    }
}

public sealed class SelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, NavigationMenuOption)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(NavigationMenuOption, Selected);
    readonly IGroup<UiEntity> openBars = contexts.ui.AllOf(NavigationMenu, OpenedState);

    protected override void Serve(UiEntity option)
    {
        // A closed bar only returns to its default, and does so even in the middle of an unlock.
        var isAllowed = openBars.IsEmpty ? option.isNavigationMenuOptionDefault : option.isButtonInteractable;
        // A rejection needs an open bar, a responsive button and a locked option. During an unlock
        // isAllowed is false, so the tap gets neither a rejection nor a confirmation.
        option.isSelectActionRejectedEvent = isAllowed && !option.isSelectable && !openBars.IsEmpty;
        // Choosing the current option again ends here without events, so its screen is not asked
        // to open twice.
        if (!isAllowed || !option.isSelectable || option.isSelected) return;
        foreach (var other in selected) other.isRequestSelfDeselect = true;
        // Nobody has tapped for the very first choice, or for the return of a closed bar: they make no click.
        option.isSelectActionConfirmedEvent = !selected.IsEmpty && !openBars.IsEmpty;
        // Set last on purpose: it puts this option into the selected group. Done earlier, the loop
        // above would ask the option to deselect itself, and the very first choice would count as
        // a click.
        option.isSelected = option.isSelectedEvent = true;
    }
}

public sealed class DeselectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfDeselect, NavigationMenuOption)
{
    protected override void Serve(UiEntity option)
    {
        // Without this check a stray request would raise a deselected event, and the option's
        // screen would be told to close.
        if (!option.isSelected) return;
        option.isSelected = false;
        option.isDeselectedEvent = true;
    }
}

/// <summary>Lays the options out from left to right around the wide selected one.</summary>
public sealed class SelectedSystem(Contexts contexts) : IExecuteSystem
{
    const float SelectedHeight = 152, NormalHeight = 144;

    readonly IGroup<UiEntity> justSelected = contexts.ui.AllOf(NavigationMenuOption, SelectedEvent);
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(NavigationMenu, NavigationMenuRectData);
    readonly IGroup<UiEntity> options = contexts.ui.AllOf(NavigationMenuOption);

    public void Execute()
    {
        // Runs only after a new selection and needs a bar that carries its measurements. All
        // options are then placed again, because the wide one shifts its neighbours.
        if (justSelected.IsEmpty || bars.First is not { } bar) return;
        var layout = bar.navigationMenuRectData;
        var left = layout.padding;
        // The order from left to right is the order in which the group yields the options; no
        // index is consulted.
        foreach (var option in options)
        {
            var width = option.isSelected ? layout.selectedWidth : layout.normalWidth;
            var height = option.isSelected ? SelectedHeight : NormalHeight;
            // The position is the centre of the option. With padding 10, spacing 5, widths 200 and
            // 100 and the middle one of three selected, the centres are 60, 215 and 370. In the
            // pass in which the bar opens, the options take their places without animation.
            option.ReplaceNavigationMenuOptionRect(new(width, height), new(left + width / 2, 0), option.isSelected, !bar.isOpenedStateEvent);
            left += width + layout.spacing;
        }
    }
}

public sealed class OptionStoreSelectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(NavigationMenuOptionStore).AnyOf(SelectedEvent, DeselectedEvent));

    public void Execute()
    {
        if (changed.First is not { } option) return;
        var request = contexts.ui.CreateEntity();
        // The selected flag is already up to date when either event is raised, so it alone
        // decides; exactly one of the two requests is set on the entity.
        request.isRequestStoreMenuShow = option.isSelected;
        request.isRequestStoreMenuHide = !option.isSelected;
    }
}

/// <summary>
/// Works like the store's system, but opens and closes the squad upgrade menu.
/// </summary>
public sealed class OptionUpgradeMenuSelectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(NavigationMenuOptionSquadUpgradeMenu).AnyOf(SelectedEvent, DeselectedEvent));

    public void Execute()
    {
        if (changed.First is not { } option) return;
        var request = contexts.ui.CreateEntity();
        request.isRequestUnitUpgradeMenuOpen = option.isSelected;
        request.isRequestUnitUpgradeMenuClose = !option.isSelected;
    }
}

/// <summary>An option has a badge while any enabled element of its screen has one.</summary>
public abstract class OptionNotificationSystem(Contexts contexts, Matcher<UiEntity> option, Matcher<UiEntity> element) : IExecuteSystem
{
    readonly IGroup<UiEntity> options = contexts.ui.AllOf(option);
    /// <summary>
    /// An element that is not enabled does not count, even if it has a notification.
    /// </summary>
    readonly IGroup<UiEntity> notifying = contexts.ui.AllOf(element, EnabledState, NotificationState);

    public void Execute()
    {
        var hasNews = !notifying.IsEmpty;
        foreach (var entity in options)
        {
            // Acts on changes only. Raising the added event on each run would make the badge's
            // view restart its pulse over and over.
            if (entity.isNotificationState == hasNews) continue;
            // Both events are written each time, so a quick change back also clears the opposite
            // one and the two never stand together after this step.
            entity.isNotificationState = entity.isNotificationStateAddedEvent = hasNews;
            entity.isNotificationStateRemovedEvent = !hasNews;
        }
    }
}

/// <summary>
/// The barracks option gathers its news from the squad items of the upgrade menu.
/// </summary>
public sealed class NotificationOnSquadUpgradeMenuSystem(Contexts contexts)
    : OptionNotificationSystem(contexts, NavigationMenuOptionSquadUpgradeMenu, UnitUpgradeMenuSquadItem);

/// <summary>
/// The store option gathers its news from the store's tabs, not from single offers.
/// </summary>
public sealed class NotificationOnStoreMenuSystem(Contexts contexts)
    : OptionNotificationSystem(contexts, NavigationMenuOptionStore, StoreMenuTabsItem);
