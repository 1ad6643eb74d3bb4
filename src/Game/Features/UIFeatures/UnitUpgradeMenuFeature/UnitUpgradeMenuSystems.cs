/*
 * Wires up the upgrade screen and keeps its selection. The constructor fixes the order of a pass:
 * clear old events, serve requests, open or close panels, work out the shown values, then run the
 * purchase. InitializeSystem fills the squad items when the bootstrap ends and asks for the first
 * to be selected; the select systems leave deselection to the systems that follow them by setting
 * isRequestSelfDeselect. The resulting SelectedEvent and DeselectedEvent drive the panels and the
 * refresh of values. The systems do not call each other but meet in flags on entities.
 */
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

/// <summary>
/// The barracks, where coins buy lasting levels for each squad kind. A squad item is disabled until its content is unlocked,
/// and locked whenever it cannot be upgraded, also at its last level.
/// </summary>
public sealed class UnitUpgradeMenuSystems : Feature
{
    public UnitUpgradeMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, UnitUpgradeMenu));
        Add(new DisplayEventsCleanupSystem(contexts, UnitUpgradeMenuStats));
        Add(new DisplayEventsCleanupSystem(contexts, UnitUpgradeMenuAbilityDescriptionItem));
        Add(new DisplayOnRequestSystem(contexts, UnitUpgradeMenu, RequestUnitUpgradeMenuOpen, RequestUnitUpgradeMenuClose));
        // Ahead of the systems that raise these events, so an event stays visible for the rest of
        // its pass and up to this point of the next one.
        Add(new StateEventsCleanupSystem(contexts, UnitUpgradeMenuSquadItem,
            SelectedEvent, DeselectedEvent, LockedStateEvent, UnlockedStateEvent, NotificationStateAddedEvent, NotificationStateRemovedEvent));
        Add(new StateEventsCleanupSystem(contexts, UnitUpgradeMenuAbilityItem, SelectedEvent, DeselectedEvent, NextUpgradeStateEvent));
        Add(new InitializeSystem(contexts));
        Add(new SquadItemUnlockSystem(contexts));
        // Selection comes before deselection, for squads and abilities alike: the request on the
        // old item is then served in the same pass, and the panels and values further down see the
        // final selection.
        Add(new SelectSquadItemSystem(contexts));
        Add(new DeselectSquadItemSystem(contexts));
        Add(new SelectAbilityItemSystem(contexts));
        Add(new DeselectAbilityItemSystem(contexts));
        Add(new StatsDisplaySystem(contexts));
        Add(new AbilityInfoDisplaySystem(contexts));

        // UnitUpgradeValues.cs
        Add(new UpdateHandlerSystem(contexts));
        Add(new UnlockStateEventsCleanupSystem(contexts, UnitUpgradeMenu));
        Add(new UnlockStateEventsCleanupSystem(contexts, UnitUpgradeMenuModifierItem));
        // Must stay ahead of UpdateTargetDataSystem, which subtracts the row values written here.
        Add(new UpdateCurrentDataSystem(contexts));
        Add(new UpdateTargetDataSystem(contexts));

        // UnitUpgradeProcess.cs
        Add(new UpgradeEnoughCurrencySystem(contexts));
        // Follows both update systems, which would find no request if it came first.
        Add(new UpdateDataCleanupRequestSystem(contexts));
        Add(new UpgradeProcessEventsCleanupSystem(contexts));
        Add(new ButtonUpgradeActionSystem(contexts));
        Add(new UpgradeProcessSystem(contexts));
        Add(new NotificationSystem(contexts));
    }
}

/// <summary>Fills the squad items once, and selects the first.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnitUpgradeMenu);
    readonly IGroup<UiEntity> squads = contexts.ui.AllOf(UnitUpgradeMenuSquadItem);
    readonly UpgradeCatalogue catalogue = new(contexts.meta);

    public void Execute()
    {
        // Waits for the pass in which the bootstrap state ends; the menu has to exist by then, or
        // nothing is filled.
        if (bootstrapEnds.IsEmpty || menus.First is not { } menu) return;
        menu.isUnitUpgradeMenuUpgradeEffectEnabled = RootConfig.Instance.unitsBundleConfig.UnitMetaUpgradeConfig.upgradeEffectEnabled;
        if (!menu.isUnitUpgradeMenuUpgradeEffectEnabled) menu.ReplaceUnitUpgradeMenuUpgradeProcessDuration(0);

        foreach (var squad in squads)
        {
            // Set before the unit is looked up, so item 0 is asked for even without a unit.
            // SelectSquadItemSystem serves the request later in this pass, and the SelectedEvent
            // then leads to the first fill of the menu.
            squad.isRequestSelfSelect = squad.index.value == 0;
            // An item without a unit gets no name or icons; the later systems look the unit up the
            // same way and skip it.
            if (catalogue.UnitAt(squad.index.value) is not { } unit) continue;
            squad.ReplaceUnitUpgradeMenuSquadName(unit.ConvertUnitToString());
            squad.ReplaceUnitUpgradeMenuSquadIcon(unit.unitSquadUpgradeIcon.value);
            squad.ReplaceUnitUpgradeMenuSquadNavigationIcon(unit.unitSquadIcon.value);
            squad.ReplaceUnitUpgradeMenuBannerIcon(unit.unitTypeIcon.value);
            squad.ReplaceUnitUpgradeMenuLevelLimit(catalogue.CountLevels(unit) + 1);
            squad.ReplaceUnitUpgradeMenuSquadUnlockIsland(catalogue.UnlockIsland(unit));
            catalogue.SetStates(squad, unit);
        }
    }
}

/// <summary>Enables a squad whose content has just opened. It may be the selected one, so the shown values are worked out anew.</summary>
public sealed class SquadItemUnlockSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(MetaMatcher.UserContentItemUnitUpgradeMenu, MetaMatcher.UserContentUnlockedStateEvent);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnitUpgradeMenu);
    readonly IGroup<UiEntity> squads = contexts.ui.AllOf(UnitUpgradeMenuSquadItem);
    readonly UpgradeCatalogue catalogue = new(contexts.meta);

    public void Execute()
    {
        foreach (var content in unlocked)
        {
            if (squads.AtIndex(content.index.value) is not { } squad || catalogue.UnitAt(content.index.value) is not { } unit) continue;
            catalogue.SetStates(squad, unit);
            foreach (var menu in menus) menu.isRequestSelfUnitUpgradeMenuUpdateData = true;
        }
    }
}

/// <summary>A disabled squad can be selected, too: the screen then says where it unlocks.</summary>
public sealed class SelectSquadItemSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, UnitUpgradeMenuSquadItem)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UnitUpgradeMenuSquadItem, Selected);

    protected override void Serve(UiEntity squad)
    {
        // A selected squad is itself in the group below, so without this return a second tap would
        // request its own deselection, and the next system would leave no squad selected.
        if (squad.isSelected) return;
        foreach (var other in selected) other.isRequestSelfDeselect = true;
        squad.SetSelected(true);
    }
}

public sealed class DeselectSquadItemSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfDeselect, UnitUpgradeMenuSquadItem)
{
    protected override void Serve(UiEntity squad) => squad.SetSelected(false);
}

/// <summary>A tap moves the selection to an ability; a tap on the selected one ends it.</summary>
public sealed class SelectAbilityItemSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, UnitUpgradeMenuAbilityItem)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UnitUpgradeMenuAbilityItem, Selected);

    protected override void Serve(UiEntity ability)
    {
        // Runs before SetSelected, so a newly tapped item is not in the group yet. With item 1
        // selected, a tap on 2 marks 1 and selects 2; a tap on 1 marks 1 itself, and
        // DeselectAbilityItemSystem then ends the selection.
        foreach (var other in selected) other.isRequestSelfDeselect = true;
        ability.SetSelected(true);
    }
}

/// <summary>The selection also ends with a tap on its panel, with another squad, and when the player leaves the screen.</summary>
public sealed class DeselectAbilityItemSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UnitUpgradeMenuAbilityItem, Selected);
    readonly IGroup<UiEntity> left = contexts.ui.GetGroup(AllOf(DeselectedEvent).AnyOf(UnitUpgradeMenuSquadItem, NavigationMenuOption));
    readonly IGroup<UiEntity> tappedPanels = contexts.ui.GetGroup(AllOf(RequestSelfSelect).AnyOf(UnitUpgradeMenuStats, UnitUpgradeMenuAbilityDescriptionItem));

    public void Execute()
    {
        // Worked out first, because clearing the requests below takes the panels out of their
        // group.
        var closesAll = !left.IsEmpty || !tappedPanels.IsEmpty;
        foreach (var panel in tappedPanels) panel.isRequestSelfSelect = false;
        foreach (var ability in selected)
        {
            if (closesAll || ability.isRequestSelfDeselect) ability.SetSelected(false);
            ability.isRequestSelfDeselect = false;
        }
    }
}

/// <summary>Opens a panel while its ability is selected.</summary>
public abstract class AbilityPanelDisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(UnitUpgradeMenuAbilityItem).AnyOf(SelectedEvent, DeselectedEvent));

    public void Execute()
    {
        // Goes by the state, not by the kind of event, so an item with both events in one pass
        // still leaves its panel matching the selection.
        foreach (var ability in changed) PanelOf(ability.index.value)?.SetOpened(ability.isSelected);
    }

    /// <summary>
    /// Null for an ability whose panel belongs to the other subclass or does not exist; nothing is
    /// opened or closed then.
    /// </summary>
    protected abstract UiEntity? PanelOf(int ability);
}

/// <summary>The first ability item stands for the squad itself.</summary>
public sealed class StatsDisplaySystem(Contexts contexts) : AbilityPanelDisplaySystem(contexts)
{
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(UnitUpgradeMenuStats);

    protected override UiEntity? PanelOf(int ability) => ability == 0 ? panels.First : null;
}

public sealed class AbilityInfoDisplaySystem(Contexts contexts) : AbilityPanelDisplaySystem(contexts)
{
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(UnitUpgradeMenuAbilityDescriptionItem);

    /// <summary>
    /// Ability 1 opens description 0, ability 2 description 1. Ability 0 asks for -1 here and is
    /// served by StatsDisplaySystem instead.
    /// </summary>
    protected override UiEntity? PanelOf(int ability) => panels.AtIndex(ability - 1);
}
