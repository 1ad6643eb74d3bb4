/*
 * Turns the selected squad and its unit into the values that the screen shows. UpdateHandlerSystem
 * raises a request flag on the menu; both subclasses of UpdateDataSystem answer it through the
 * shared lookup in Execute, first with the current values, then with the price and gains of the
 * next level, and the last system removes the flag. The target step reads the modifier numbers
 * that the current step has just written, so the two cannot be swapped. Results go to the menu,
 * the modifier rows, the ability items and their panels.
 */
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

/// <summary>The shown values are worked out only when another squad is selected or a level has been bought.</summary>
public sealed class UpdateHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> newlySelected = contexts.ui.AllOf(UnitUpgradeMenuSquadItem, SelectedEvent);
    /// <summary>
    /// Either event counts, whichever unit it is on, so a level change of a squad that is not
    /// selected also causes a refresh.
    /// </summary>
    readonly IGroup<MetaEntity> changedLevels =
        contexts.meta.AnyOf(MetaMatcher.UnitMetaUpgradeCurrentStateEvent, MetaMatcher.UnitMetaUpgradeFollowingStateEvent);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnitUpgradeMenu);

    public void Execute()
    {
        if (newlySelected.IsEmpty && changedLevels.IsEmpty) return;
        foreach (var menu in menus) menu.isRequestSelfUnitUpgradeMenuUpdateData = true;
    }
}

/// <summary>
/// Used once for the menu and once for the modifier rows. Both run just before
/// UpdateCurrentDataSystem calls SetLocked, so an event raised there lasts until the next pass.
/// </summary>
public sealed class UnlockStateEventsCleanupSystem(Contexts contexts, Matcher<UiEntity> owner)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [LockedStateEvent, UnlockedStateEvent], owner);

/// <summary>Writes values of the selected squad to a menu that has asked for them.</summary>
public abstract class UpdateDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asking = contexts.ui.AllOf(UnitUpgradeMenu, RequestSelfUnitUpgradeMenuUpdateData);
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UnitUpgradeMenuSquadItem, Selected);

    protected IGroup<UiEntity> ModifierRows { get; } = contexts.ui.AllOf(UnitUpgradeMenuModifierItem);

    private protected UpgradeCatalogue Catalogue { get; } = new(contexts.meta);

    public void Execute()
    {
        // Without a selected squad, or a unit for it, nothing is written; the request is still
        // dropped later in the pass and not kept until a squad appears.
        if (asking.First is { } menu && selected.First is { } squad && Catalogue.UnitAt(squad.index.value) is { } unit) Update(menu, squad, unit);
    }

    protected abstract void Update(UiEntity menu, UiEntity squad, MetaEntity unit);
}

public sealed class UpdateCurrentDataSystem(Contexts contexts) : UpdateDataSystem(contexts)
{
    readonly IGroup<UiEntity> abilities = contexts.ui.AllOf(UnitUpgradeMenuAbilityItem);
    readonly IGroup<UiEntity> descriptions = contexts.ui.AllOf(UnitUpgradeMenuAbilityDescriptionItem);
    readonly IGroup<UiEntity> statsPanels = contexts.ui.AllOf(UnitUpgradeMenuStats);

    protected override void Update(UiEntity menu, UiEntity squad, MetaEntity unit)
    {
        // Comes first, since the enabled and locked states that it sets are read below.
        Catalogue.SetStates(squad, unit);
        var level = Catalogue.CurrentLevel(unit);
        // With -1 no ability reaches its needed stars, which start at 1 for item 0, and none
        // counts as next, as stars + 1 is 0.
        var stars = squad.isEnabledState ? unit.unitStars.value : -1;
        var bringsStar = Catalogue.FollowingLevel(unit) is { isUnitMetaUpgradeThresholdLevel: true };

        menu.SetLocked(squad.isLockedState);
        menu.ReplaceUnitUpgradeMenuSquad(squad.index.value, unit.unitSquadSize.value);
        // The squad item holds these values since InitializeSystem, which writes them for items
        // that have a unit, as this one does.
        menu.ReplaceUnitUpgradeMenuSquadName(squad.unitUpgradeMenuSquadName.value);
        menu.ReplaceUnitUpgradeMenuSquadIcon(squad.unitUpgradeMenuSquadIcon.value);
        menu.ReplaceUnitUpgradeMenuBannerIcon(squad.unitUpgradeMenuBannerIcon.value);
        menu.ReplaceUnitUpgradeMenuSquadUnlockIsland(squad.unitUpgradeMenuSquadUnlockIsland.value);
        menu.ReplaceUnitUpgradeMenuLevel(level == null ? 0 : level.id.value + 1);
        menu.ReplaceUnitUpgradeMenuLevelLimit(squad.unitUpgradeMenuLevelLimit.value);
        menu.ReplaceUnitUpgradeMenuStarsCount(stars);
        menu.ReplaceUnitUpgradeMenuStarsLimit(Catalogue.MostStars(unit));
        menu.ReplaceUnitUpgradeMenuThresholdLevel(bringsStar);

        foreach (var row in ModifierRows)
        {
            row.ReplaceUnitUpgradeMenuModifierCurrent(UpgradeCatalogue.Round(Catalogue.ValueAt(unit, level, row.index.value)));
            row.SetLocked(squad.isLockedState);
        }
        foreach (var ability in abilities) UpdateAbility(ability, unit, stars, bringsStar);
        foreach (var panel in statsPanels) UpdateStats(panel, unit, level);
    }

    /// <summary>The first item stands for the squad and its first star; each further one for the passive that the next star brings.</summary>
    void UpdateAbility(UiEntity ability, MetaEntity unit, int stars, bool bringsStar)
    {
        var needed = ability.index.value + 1;
        // Item 1 needs 2 stars: with 1 star and a following level that brings one, it is next;
        // with 0 or 2 stars it is not.
        var isNext = bringsStar && stars + 1 == needed;
        ability.SetEnabled(stars >= needed);
        // Compares with the old state, so it has to come before the next line; an item that stays
        // next raises no second event.
        ability.isNextUpgradeStateEvent = isNext && !ability.isNextUpgradeState;
        ability.isNextUpgradeState = isNext;

        var passive = Catalogue.PassiveAt(unit, needed);
        ability.ReplaceUnitUpgradeMenuAbilityNavigationIcon(needed == 1 ? unit.unitTypeIcon.value : passive?.unitMetaUpgradeModifierIcon.value);
        // Without a passive, the states and the icon are all that is written; label and
        // description keep what they had.
        if (passive == null) return;

        ability.ReplaceUnitUpgradeMenuAbilityLabel(passive.unitMetaUpgradeModifierName.value);
        ability.ReplaceUnitUpgradeMenuAbilityDescription(passive.unitMetaUpgradeModifierDescription.value);
        // The same shift as in AbilityInfoDisplaySystem: ability 1 fills description 0, and so on.
        if (descriptions.AtIndex(ability.index.value - 1) is not { } description) return;
        description.ReplaceUnitUpgradeMenuStatsLabel(ability.unitUpgradeMenuAbilityLabel.value);
        description.ReplaceUnitUpgradeMenuStatsDescription(ability.unitUpgradeMenuAbilityDescription.value);
    }

    void UpdateStats(UiEntity panel, MetaEntity unit, MetaEntity? level)
    {
        // Unlike in the modifier rows, damage and health go to the panel unrounded.
        var damage = Catalogue.ValueAt(unit, level, UpgradeCatalogue.Damage);
        panel.ReplaceUnitUpgradeMenuStatsLabel(unit.unitName.value);
        panel.ReplaceUnitUpgradeMenuStatsDescription(unit.unitDescription.value);
        panel.ReplaceUnitUpgradeMenuStatsHealth(Catalogue.ValueAt(unit, level, UpgradeCatalogue.Health));
        panel.ReplaceUnitUpgradeMenuStatsDamage(damage);
        panel.ReplaceUnitUpgradeMenuStatsDPS(damage / unit.GetAttackRate());
        panel.ReplaceUnitUpgradeMenuStatsAttackRate(unit.GetAttackRate());
        panel.ReplaceUnitUpgradeMenuStatsRange(unit.GetAttackRangeType());
        panel.ReplaceUnitUpgradeMenuStatsTargets(unit.GetTargetsType());
        panel.ReplaceUnitUpgradeMenuStatsSpeed(unit.GetSpeedType());
        panel.ReplaceUnitUpgradeMenuStatsUpgrades(Catalogue.TierPrices(unit));
    }
}

/// <summary>The next level's price, and what it adds to the numbers that are shown now.</summary>
public sealed class UpdateTargetDataSystem(Contexts contexts) : UpdateDataSystem(contexts)
{
    protected override void Update(UiEntity menu, UiEntity squad, MetaEntity unit)
    {
        var following = Catalogue.FollowingLevel(unit);
        // Without a following level the price is 0, which a wallet with no coins also meets.
        var price = following?.unitMetaUpgradePrice.value ?? 0;
        menu.ReplaceUnitUpgradeMenuPrice(price);
        if (Catalogue.CoinWallet is { } coins) menu.ReplaceUnitUpgradeEnoughCurrency(coins.walletAmount.value >= price);

        foreach (var row in ModifierRows)
        {
            // Rounding each side before subtracting keeps the shown value plus the gain equal to
            // the next level's rounded value.
            var next = UpgradeCatalogue.Round(Catalogue.ValueAt(unit, following, row.index.value));
            row.ReplaceUnitUpgradeMenuModifierTarget(next - row.unitUpgradeMenuModifierCurrent.value);
        }
    }
}

public sealed class UpdateDataCleanupRequestSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui, [RequestSelfUnitUpgradeMenuUpdateData]);
