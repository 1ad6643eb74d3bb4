/*
 * Takes a booster through a battle: select, use, cool down. A select request arms one booster and
 * disarms the others; a use request puts the target id and a self request on the booster, which
 * the effect system of its kind then serves. An effect that accepts its target raises the use
 * event, and that event starts the cooldown. While the cooldown counter is on the booster it
 * cannot be armed. The extension methods at the end keep disarming and highlighting the same for
 * all these steps.
 */
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

// In battle a booster is ready, armed (it waits for a target), or cooling down. Using it takes nothing from the stock.

public sealed class UseEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<MetaEntity>(contexts.meta, [ConsumableBoosterUseEvent, ConsumableBoosterCooldownEndedEvent]);

/// <summary>Arms a booster unless it is cooling down. Any other armed booster is disarmed.</summary>
public sealed class ConsumableBoosterActivateSelectSystem(Contexts contexts)
    : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableBoosterActivateSelect)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    protected override void Serve(MetaEntity request)
    {
        // An unknown id and a booster that is already armed both stop here, so selecting twice
        // raises no second event.
        if (boosters.Find(request.requestConsumableBoosterActivateSelect.id) is not { isConsumableBoosterActiveState: false } booster) return;
        var isReady = !booster.hasConsumableCooldownCounter;
        foreach (var other in boosters)
        {
            if (!other.isConsumableBoosterActiveState) continue;
            other.Disarm();
            // The first highlight request of a frame decides, so an "off" would hide the new booster's targets.
            if (!isReady || !other.HasSameTargets(booster)) other.HighlightTargets(contexts.game, false);
        }
        // Leaves only after the loop, so a request for a cooling booster still disarms the one
        // that was armed.
        if (!isReady) return;
        booster.isConsumableBoosterActiveState = true;
        booster.isConsumableBoosterActivatedEvent = true;
        // From the staff to Thunderlord, both aimed at tiles, this is the one highlight request
        // made. From the staff to the mana amulet, the tiles are switched off above and the
        // monastery is switched on here.
        booster.HighlightTargets(contexts.game, true);
    }
}

/// <summary>Hands a use over to the effect systems.</summary>
public sealed class ConsumableBoosterTryUseSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableBoosterUse)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    protected override void Serve(MetaEntity request)
    {
        if (boosters.Find(request.requestConsumableBoosterUse.boosterId) is not { } booster) return;
        // The effect systems need this flag and the target id together, so both are set in the
        // same step.
        booster.isRequestSelfConsumableBoosterUse = true;
        booster.ReplaceConsumableBoosterTargetId(request.requestConsumableBoosterUse.targetId);
        // Lowered without Disarm, so a use does not raise the deselect event.
        booster.isConsumableBoosterActiveState = false;
    }
}

/// <summary>Counts cooldowns down in Game time. One that outlasts its battle runs on.</summary>
public sealed class ConsumableCooldownTickSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> cooling = contexts.meta.AllOf(Consumable, ConsumableBooster, ConsumableCooldownCounter);

    public void Execute()
    {
        foreach (var booster in cooling)
        {
            // Passed by reference, so the countdown works on the value inside the component.
            if (!Countdown.RunsOut(ref booster.consumableCooldownCounter.value)) continue;
            booster.RemoveConsumableCooldownCounter();
            booster.isConsumableBoosterCooldownEndedEvent = true;
        }
    }
}

/// <summary>
/// Starts the cooldown from the use event, not from the use request: a mana amulet aimed at
/// something other than the active monastery raises no event and so does not cool down. It must run
/// after the effect systems and before the event is cleared.
/// </summary>
public sealed class ConsumableStartCooldownOnUsedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> used = contexts.meta.AllOf(Consumable, ConsumableBooster, ConsumableCooldown, ConsumableBoosterUseEvent);

    public void Execute()
    {
        // Replace also covers a counter that is still running, which then starts again from the
        // full length.
        foreach (var booster in used) booster.ReplaceConsumableCooldownCounter(booster.consumableCooldown.value);
    }
}

/// <summary>
/// Disarms a booster at the player's request. The group holds armed boosters only, so an id that is
/// unknown or not armed changes nothing and raises no event.
/// </summary>
public sealed class ConsumableBoosterDeactivateSelectSystem(Contexts contexts)
    : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableBoosterDeactivateSelect)
{
    readonly IGroup<MetaEntity> armed = contexts.meta.AllOf(Consumable, ConsumableBooster, MetaId, ConsumableBoosterActiveState);

    protected override void Serve(MetaEntity request)
    {
        if (armed.Find(request.requestConsumableBoosterDeactivateSelect.id) is not { } booster) return;
        booster.Disarm();
        booster.HighlightTargets(contexts.game, false);
    }
}

static class BoosterUseExtensions
{
    /// <summary>The event also releases the slow motion that arming took.</summary>
    public static void Disarm(this MetaEntity booster)
    {
        booster.isConsumableBoosterActiveState = false;
        booster.isConsumableBoosterDeactivatedSelectEvent = true;
    }

    /// <summary>
    /// Both flags must agree, so two boosters without a target also count as the same.
    /// </summary>
    public static bool HasSameTargets(this MetaEntity booster, MetaEntity other) =>
        booster.isConsumableBoosterTargetTile == other.isConsumableBoosterTargetTile
        && booster.isConsumableBoosterTargetMonastery == other.isConsumableBoosterTargetMonastery;

    /// <summary>
    /// Writes a request into the battle's context for each target flag that is set; a booster with
    /// neither flag writes none.
    /// </summary>
    public static void HighlightTargets(this MetaEntity booster, GameContext game, bool isOn)
    {
        if (booster.isConsumableBoosterTargetTile) game.CreateEntity().AddRequestTilesHighlight(isOn);
        if (booster.isConsumableBoosterTargetMonastery) game.CreateEntity().AddRequestBuildingHighlightMonastery(isOn);
    }
}
