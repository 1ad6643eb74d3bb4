/*
 * Ties heroes in the battle to slots in the bar and fills those slots from the unit catalogue. A
 * new hero gets a free slot, its kind, tier, icons and prices, while a promoted one has only the
 * parts that depend on the tier written again. Both paths end by deselecting all slots. The kind's
 * id must be on the slot before SquadCatalogue is used, because its lookups read the id from
 * there.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static GameMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Control;

/// <summary>Binds every new hero to the lowest free slot. Without one the squad fights on, but cannot be selected.</summary>
public sealed class ActiveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Heroes that were bought back are left out, since UpdateWhenRespawnSystem returns them to the
    /// slot that paid; here they would take a second one.
    /// </summary>
    readonly IGroup<GameEntity> spawned = contexts.game.GetGroup(AllOf(Unit, UnitPlayer, UnitHero, JustSpawnedEvent).NoneOf(UnitRespawnedEvent));
    readonly IGroup<UiEntity> slots = contexts.ui.AllOf(
        UiMatcher.SquadsMenuItemControl, UiMatcher.EnabledState, UiMatcher.SquadsMenuColor, UiMatcher.SquadsMenuTexture);
    readonly IGroup<UiEntity> buttons = contexts.ui.RespawnButtons;
    readonly IGroup<MetaEntity> abilities = contexts.meta.AllOf(MetaMatcher.UnitHeroAbility, MetaMatcher.UnitMetaId, MetaMatcher.UnitHeroAbilityIcon);
    readonly SquadCatalogue catalogue = new(contexts);

    public void Execute()
    {
        foreach (var hero in spawned)
        {
            if (FindFreeSlot() is not { } slot) continue;
            slot.ReplaceUnitMetaId(hero.metaId.value);
            slot.Bind(hero, contexts.game);
            catalogue.ShowTier(slot, hero.unitTier.value);
            if (catalogue.KindOf(slot) is { } kind) ShowKind(slot, kind);
            contexts.ui.DeselectAllSlots();
        }
    }

    UiEntity? FindFreeSlot()
    {
        // With slots 0 and 1 taken the result is slot 2. The loop also ends at the first index
        // that has no slot in the group, and the result is then null. A lost squad's slot still
        // has its hero id and so stays reserved for the buy-back.
        var index = 0;
        while (slots.AtIndex(index) is { hasUnitHeroId: true }) index++;
        return slots.AtIndex(index);
    }

    void ShowKind(UiEntity slot, MetaEntity kind)
    {
        // A new squad is complete, so the current and the total count both start at the squad
        // size.
        slot.ReplaceSquadsMenuUnitsCount(kind.unitSquadSize.value, kind.unitSquadSize.value);
        slot.ReplaceSquadsMenuSummonPrice(kind.unitHireCost.value);
        slot.ReplaceSquadsMenuHealPrice(kind.unitHealCost.value);
        slot.ReplaceSquadsMenuAbilityPrice(kind.unitAbilityCost.value);
        foreach (var ability in abilities)
            if (ability.unitMetaId.value == kind.metaId.value) slot.ReplaceSquadsMenuSquadAbilityIcon(ability.unitHeroAbilityIcon.value);

        // Currency and price together bring the button into the groups of InactiveSystem and
        // BuyBackPriceSystem. They are set now, so that the offer is ready when the squad falls.
        if (buttons.AtIndex(slot.index.value) is not { } button) return;
        button.ReplaceSquadsMenuRespawnCurrency(kind.unitRespawnCurrency.value);
        button.ReplaceSquadsMenuRespawnPrice(kind.unitRespawnCost.value);
    }
}

/// <summary>A promoted squad has new models, which have to be given its colour again.</summary>
public sealed class UpdateWhenUpgradedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> upgraded = contexts.game.AllOf(UnitPlayer, UnitHero, UnitWasUpgradedEvent);
    readonly IGroup<UiEntity> slots = contexts.ui.BoundSquadSlots;
    readonly SquadCatalogue catalogue = new(contexts);

    public void Execute()
    {
        foreach (var hero in upgraded)
        {
            // A squad that found no free slot can be promoted too; there is nothing to show for
            // it.
            if (slots.OfHero(hero.id.value) is not { } slot) continue;
            catalogue.ShowTier(slot, hero.unitTier.value);
            slot.PaintHero(contexts.game);
            contexts.ui.DeselectAllSlots();
        }
    }
}

/// <summary>What the unit catalogue says about the squad in a slot.</summary>
sealed class SquadCatalogue(Contexts contexts)
{
    const int TopTier = 2;

    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.UnitPlayer, MetaMatcher.MetaId);
    readonly IGroup<MetaEntity> upgrades = contexts.meta.AllOf(MetaMatcher.UnitUpgrade, MetaMatcher.UnitMetaId, MetaMatcher.UnitTier);

    public MetaEntity? KindOf(UiEntity slot) => kinds.Find(slot.unitMetaId.value);

    /// <summary>Writes the tier, its portrait and the price of the next one, which is 0 at the top.</summary>
    public void ShowTier(UiEntity slot, int tier)
    {
        slot.ReplaceSquadsMenuSquadTier(tier, TopTier);
        // At tier 1 this is the hire cost in the entry for tier 2. At tier 2 it looks for tier 3,
        // and without such an entry the price is 0.
        slot.ReplaceSquadsMenuUpgradePrice(UpgradeOf(slot, tier + 1)?.unitHireCost.value ?? 0);
        // A tier without an upgrade entry takes its icons from the kind itself. If that is missing
        // too, the icons are not written.
        if ((UpgradeOf(slot, tier) ?? KindOf(slot)) is not { } entry) return;
        slot.ReplaceSquadsMenuHeroIcon(entry.unitSquadIcon.value);
        slot.ReplaceSquadsMenuSquadTypeIcon(entry.unitTypeIcon.value);
    }

    MetaEntity? UpgradeOf(UiEntity slot, int tier)
    {
        foreach (var upgrade in upgrades)
            if (upgrade.unitTier.value == tier && upgrade.unitMetaId.value == slot.unitMetaId.value) return upgrade;
        return null;
    }
}
