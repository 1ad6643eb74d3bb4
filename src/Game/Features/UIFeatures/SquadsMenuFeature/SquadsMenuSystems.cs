using Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Control;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Summon;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature.UpgradeInternal;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>
/// The squad bar: one slot for each squad of the battle, with its buy-back and tier upgrade buttons, and the summon row.
/// A slot and its buttons share their <c>Index</c>. All of them live for the whole run; a battle only changes their states.
/// </summary>
public sealed class SquadsMenuSystems : Feature
{
    public SquadsMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, SquadsMenu));
        Add(new DisplayInStateSystem(contexts, SquadsMenu, AppStateMatcher.AppStateGame));
        Add(new ControlSubSystems(contexts));
        Add(new SummonSubSystems(contexts));
        Add(new UpgradeInternalSubSystems(contexts));
    }
}

public static class SquadSlotExtensions
{
    extension(UiContext ui)
    {
        public IGroup<UiEntity> SquadSlots => ui.AllOf(SquadsMenuItemControl, UiMatcher.Index);

        /// <summary>Slots that hold a squad, living or lost.</summary>
        public IGroup<UiEntity> BoundSquadSlots => ui.AllOf(SquadsMenuItemControl, UnitHeroId);

        /// <summary>The slot that offers one more squad, whether or not the mana covers it.</summary>
        public IGroup<UiEntity> HireSlots =>
            ui.GetGroup(AllOf(SquadsMenuItemControl, SquadsMenuItemPrice).AnyOf(AvailableState, UnavailableState));

        public IGroup<UiEntity> RespawnButtons => ui.AllOf(SquadsMenuItemRespawnButton, UiMatcher.Index);
    }

    public static UiEntity? OfHero(this IGroup<UiEntity> slots, int heroId)
    {
        foreach (var slot in slots)
            if (slot.unitHeroId.value == heroId) return slot;
        return null;
    }

    internal static void DeselectAllSlots(this UiContext ui) => ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;

    /// <summary>For systems that run after this frame's requests have been served.</summary>
    internal static void DeselectNextFrame(this UiEntity slot) => slot.isRequestSelfDeselect = slot.isSquadsMenuIgnoreCleanupRequest = true;

    internal static void Bind(this UiEntity slot, GameEntity hero, GameContext game)
    {
        slot.ReplaceUnitHeroId(hero.id.value);
        slot.isAvailableState = slot.isUnavailableState = false;
        slot.SetActive(true);
        slot.PaintHero(game);
    }

    internal static void PaintHero(this UiEntity slot, GameContext game) =>
        game.CreateEntity().AddRequestHeroUnitSetShaderData(slot.unitHeroId.value, slot.squadsMenuColor.value, slot.squadsMenuTexture.value);
}
