using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Control;

/// <summary>A tap on a hero, or on its tile, counts as a tap on its slot.</summary>
public sealed class SelectSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestSelectSquadsMenuItemControl)
{
    readonly IGroup<UiEntity> slots = contexts.ui.BoundSquadSlots;

    protected override void Serve(UiEntity request)
    {
        if (slots.OfHero(request.requestSelectSquadsMenuItemControl.heroId) is { isSelectable: true } slot) slot.isRequestSelfSelect = true;
    }
}

public sealed class DeselectSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestDeselectAllSquadsMenuOptions)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(SquadsMenuItemControl, Selected);

    protected override void Serve(UiEntity request)
    {
        foreach (var slot in selected) slot.isRequestSelfDeselect = true;
    }
}

/// <summary>One slot is selected at a time, and a tap on that one deselects it. A lost squad and a hire slot that is too expensive refuse.</summary>
public sealed class SelfSelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, SquadsMenuItemControl)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(SquadsMenuItemControl, Selected);

    protected override void Serve(UiEntity tapped)
    {
        var isAccepted = tapped.isSelectable && (tapped.isActiveState || tapped.isAvailableState || tapped.isSelected);
        (tapped.isSelectActionConfirmedEvent, tapped.isSelectActionRejectedEvent) = (isAccepted, !isAccepted);
        if (!isAccepted) return;

        foreach (var other in selected)
        {
            var isAlike = other.isActiveState && tapped.isActiveState || other.isAvailableState && tapped.isAvailableState;
            other.isRequestSelfDeselect = true;
            other.isDirtyDeselectedEvent = other != tapped && isAlike;
        }

        if (!tapped.isRequestSelfDeselect) tapped.isSelectedEvent = tapped.isSelected = true;
    }
}

public sealed class SelfDeselectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfDeselect, SquadsMenuItemControl)
{
    protected override void Serve(UiEntity slot)
    {
        if (!slot.isSelected) return;
        slot.isSelected = slot.isSelectedEvent = false;
        slot.isDeselectedEvent = true;
    }
}

/// <summary>The hero's selection in the battle follows that of its slot.</summary>
public sealed class SelectSquadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(SquadsMenuItemControl, ActiveState, UnitHeroId).AnyOf(SelectedEvent, DeselectedEvent));

    public void Execute()
    {
        foreach (var slot in changed)
        {
            var request = contexts.game.CreateEntity();
            if (slot.isSelectedEvent) request.AddRequestSelectHero(slot.unitHeroId.value);
            else request.AddRequestDeselectHero(slot.unitHeroId.value);
        }
    }
}

/// <summary>Drops requests that came too late for this frame, except those that are marked for the next.</summary>
public sealed class SelfSelectCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asked = contexts.ui.GetGroup(AllOf(SquadsMenuItemControl).AnyOf(RequestSelfSelect, RequestSelfDeselect));

    public void Execute()
    {
        foreach (var slot in asked)
        {
            if (!slot.isSquadsMenuIgnoreCleanupRequest) slot.isRequestSelfSelect = slot.isRequestSelfDeselect = false;
            slot.isSquadsMenuIgnoreCleanupRequest = false;
        }
    }
}
