using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>The pairs of states of an interface item. A setter writes both sides and raises the event of the side that is new.</summary>
public static class ItemStates
{
    public static void SetEnabled(this UiEntity item, bool isEnabled)
    {
        item.isEnabledStateEvent |= isEnabled && !item.isEnabledState;
        item.isDisabledStateEvent |= !isEnabled && !item.isDisabledState;
        (item.isEnabledState, item.isDisabledState) = (isEnabled, !isEnabled);
    }

    public static void SetAvailable(this UiEntity item, bool isAvailable)
    {
        item.isAvailableStateEvent |= isAvailable && !item.isAvailableState;
        item.isUnavailableStateEvent |= !isAvailable && !item.isUnavailableState;
        (item.isAvailableState, item.isUnavailableState) = (isAvailable, !isAvailable);
    }

    /// <param name="selected">The items of its list that are selected now.</param>
    public static void SelectInsteadOf(this UiEntity item, IGroup<UiEntity> selected)
    {
        foreach (var other in selected)
        {
            other.isSelected = false;
            other.isDeselectedEvent = true;
        }
        item.isSelected = item.isSelectedEvent = true;
    }

    public static void SetActive(this UiEntity item, bool isActive)
    {
        item.isActiveStateEvent |= isActive && !item.isActiveState;
        item.isInactiveStateEvent |= !isActive && !item.isInactiveState;
        (item.isActiveState, item.isInactiveState) = (isActive, !isActive);
    }

    public static void SetLocked(this UiEntity item, bool isLocked)
    {
        item.isLockedStateEvent |= isLocked && !item.isLockedState;
        item.isUnlockedStateEvent |= !isLocked && !item.isUnlockedState;
        (item.isLockedState, item.isUnlockedState) = (isLocked, !isLocked);
    }

    public static void SetSelected(this UiEntity item, bool isSelected)
    {
        item.isSelectedEvent |= isSelected && !item.isSelected;
        item.isDeselectedEvent |= !isSelected && item.isSelected;
        item.isSelected = isSelected;
    }

    /// <summary>Shows or hides the item's badge.</summary>
    public static void SetNotification(this UiEntity item, bool hasNews)
    {
        if (item.isNotificationState == hasNews) return;
        item.isNotificationState = item.isNotificationStateAddedEvent = hasNews;
        item.isNotificationStateRemovedEvent = !hasNews;
    }

    /// <summary>Disables the item and leaves it neither available nor unavailable, neither active nor inactive.</summary>
    public static void ResetStates(this UiEntity item)
    {
        item.SetEnabled(false);
        item.isAvailableState = item.isUnavailableState = item.isActiveState = item.isInactiveState = false;
    }

    /// <summary>Lets a view redraw from the lasting states now and after each of the six events, whichever came last.</summary>
    public static void OnAnyState(this UiEntity item, Action<UiEntity> draw)
    {
        var listener = new StateListener(draw);
        item.AddUiEnabledStateEventListener(listener);
        item.AddUiDisabledStateEventListener(listener);
        item.AddUiAvailableStateEventListener(listener);
        item.AddUiUnavailableStateEventListener(listener);
        item.AddUiActiveStateEventListener(listener);
        item.AddUiInactiveStateEventListener(listener);
        draw(item);
    }

    /// <summary>The first item of the group at this place of its list.</summary>
    public static UiEntity? AtIndex(this IGroup<UiEntity> items, int index)
    {
        foreach (var item in items)
            if (item.index.value == index) return item;
        return null;
    }

    sealed class StateListener(Action<UiEntity> draw) :
        IUiEnabledStateEventListener, IUiDisabledStateEventListener, IUiAvailableStateEventListener, IUiUnavailableStateEventListener,
        IUiActiveStateEventListener, IUiInactiveStateEventListener
    {
        public void OnEnabledStateEvent(UiEntity entity) => draw(entity);
        public void OnDisabledStateEvent(UiEntity entity) => draw(entity);
        public void OnAvailableStateEvent(UiEntity entity) => draw(entity);
        public void OnUnavailableStateEvent(UiEntity entity) => draw(entity);
        public void OnActiveStateEvent(UiEntity entity) => draw(entity);
        public void OnInactiveStateEvent(UiEntity entity) => draw(entity);
    }
}

/// <summary>Clears last frame's events of the three state pairs on a feature's items.</summary>
/// <param name="more">Further events of the same items.</param>
public class StateEventsCleanupSystem(Contexts contexts, Matcher<UiEntity> owner, params Matcher<UiEntity>[] more)
    : ClearComponentsSystem<UiEntity>(contexts.ui,
        [EnabledStateEvent, DisabledStateEvent, AvailableStateEvent, UnavailableStateEvent, ActiveStateEvent, InactiveStateEvent, .. more], owner);
