using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Summon;

/// <summary>
/// The summon row: a button for each unit kind. It is enabled when its kind is unlocked, active while the row is open, and available
/// while the mana covers the hire slot's price.
/// </summary>
public sealed class SummonSubSystems : Feature
{
    public SummonSubSystems(Contexts contexts)
    {
        Add(new StateEventsCleanupSystem(contexts, SquadsMenuItemSummon, SquadsMenuItemSummonEvent));
        Add(new ResetSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new AvailableSystem(contexts));
        Add(new ActiveSystem(contexts));
        Add(new ActionSystem(contexts));
    }
}

public sealed class ResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemSummon);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var button in buttons)
        {
            button.ResetStates();
            if (button.hasUnitMetaId) button.RemoveUnitMetaId();
            if (button.hasSquadsMenuSummonPrice) button.RemoveSquadsMenuSummonPrice();
        }
    }
}

/// <summary>A button serves the unlocked unit kind that has its index.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemSummon);
    readonly IGroup<MetaEntity> unlocks = contexts.meta.AllOf(MetaMatcher.UserContentItemUnit, MetaMatcher.UserContentUnlockedState);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.UnitPlayer, MetaMatcher.MetaId);

    public void Execute()
    {
        if (loading.IsEmpty) return;
        foreach (var button in buttons)
        {
            var kind = FindKind(button.index.value);
            button.SetActive(false);
            button.SetEnabled(kind != null);
            if (kind == null) continue;
            button.ReplaceUnitMetaId(kind.metaId.value);
            button.ReplaceSquadsMenuHeroIcon(kind.unitSquadIcon.value);
            button.ReplaceSquadsMenuSummonPrice(kind.unitHireCost.value);
        }
    }

    MetaEntity? FindKind(int index)
    {
        foreach (var unlock in unlocks)
            if (unlock.index.value == index) return kinds.Find(unlock.unitMetaId.value);
        return null;
    }
}

/// <summary>The buttons share the verdict of the selected hire slot, whose price is the one that is charged.</summary>
public sealed class AvailableSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> slots = contexts.ui.HireSlots;
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemSummon, EnabledState);

    public void Execute()
    {
        if (slots.First is not { isSelected: true } slot) return;
        foreach (var button in buttons) button.SetAvailable(slot.isAvailableState);
    }
}

/// <summary>The row opens when the hire slot is selected, and closes when no hire slot is.</summary>
public sealed class ActiveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> slots = contexts.ui.HireSlots;
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemSummon, EnabledState);

    public void Execute()
    {
        if (slots.First is { isSelected: true, isSelectedEvent: false }) return;
        foreach (var button in buttons) button.SetActive(slots.First is { isSelected: true });
    }
}

/// <summary>A tap buys a squad of the button's kind if the mana still covers it, and closes the row either way.</summary>
public sealed class ActionSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, SquadsMenuItemSummon)
{
    readonly IGroup<UiEntity> slots = contexts.ui.HireSlots;
    readonly IGroup<UiEntity> open = contexts.ui.AllOf(SquadsMenuItemSummon, ActiveState);
    readonly SpendableMana mana = new(contexts);

    protected override void Serve(UiEntity tapped)
    {
        if (!tapped.isActiveState || slots.First is not { } slot) return;
        foreach (var button in open) button.SetActive(false);

        var price = slot.squadsMenuItemPrice.value;
        if (!mana.Covers(price))
        {
            tapped.isSelectActionRejectedEvent = true;
            contexts.ui.DeselectAllSlots();
            return;
        }

        tapped.isSelectActionConfirmedEvent = tapped.isSquadsMenuItemSummonEvent = true;
        contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero(tapped.unitMetaId.value, 0);
        mana.Spend(price);
    }
}
