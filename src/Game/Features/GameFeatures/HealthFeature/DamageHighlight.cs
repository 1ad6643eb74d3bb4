/*
 * Shows damage on units through two flags, plain and critical, that share one countdown. New units
 * get its length from the config, and requests set on them by the hit steps turn a flag on and
 * start the count. When it runs out, the flag is exchanged for the matching clear flag. Critical
 * requests are served before plain ones, so that a unit hit by both does not light up plainly and
 * clear again in one frame.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

// A unit lights up when it is hurt. A critical highlight takes over from a plain one; further hits lengthen neither.

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> spawned = contexts.game.AllOf(Unit, JustSpawnedEvent);

    public void Execute()
    {
        foreach (var unit in spawned) unit.ReplaceUnitHighlightGetDamageTimer(RootConfig.Instance.unitsBundleConfig.DamageHighlightTime);
    }
}

public sealed class UnitClearHighlightGetDamageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> highlighted = contexts.game.AllOf(Unit, UnitHighlightGetDamageTimerCounter);

    public void Execute()
    {
        foreach (var unit in highlighted)
        {
            if (!Countdown.RunsOut(ref unit.unitHighlightGetDamageTimerCounter.value)) continue;
            unit.RemoveUnitHighlightGetDamageTimerCounter();
            // The clear flags copy the highlight flags, so they must be written before those are
            // reset.
            unit.isUnitClearHighlightGetDamage = unit.isUnitHighlightGetDamage;
            unit.isUnitClearHighlightGetCriticalDamage = unit.isUnitHighlightGetCriticalDamage;
            unit.isUnitHighlightGetDamage = false;
            unit.isUnitHighlightGetCriticalDamage = false;
        }
    }
}

public sealed class UnitHighlightGetCriticalDamageSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfUnitHighlightGetCriticalDamage, Unit, UnitHighlightGetDamageTimer)
{
    protected override void Serve(GameEntity unit)
    {
        if (unit.isUnitHighlightGetCriticalDamage) return;
        unit.isRequestSelfUnitHighlightGetDamage = false;
        // A plain highlight that ran out in this very frame has its clear flag already, and must keep it.
        unit.isUnitClearHighlightGetDamage |= unit.isUnitHighlightGetDamage;
        unit.isUnitHighlightGetDamage = false;
        unit.isUnitHighlightGetCriticalDamage = true;
        // Replaces a running count, so a critical highlight lasts its full time even when it takes
        // over from a plain one that was nearly over.
        unit.ReplaceUnitHighlightGetDamageTimerCounter(unit.unitHighlightGetDamageTimer.value);
    }
}

public sealed class UnitHighlightGetDamageSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfUnitHighlightGetDamage, Unit, UnitHighlightGetDamageTimer)
{
    protected override void Serve(GameEntity unit)
    {
        // A running counter means that a highlight of either kind is on, so a plain hit never
        // replaces a critical one.
        if (unit.hasUnitHighlightGetDamageTimerCounter) return;
        unit.isUnitHighlightGetDamage = true;
        unit.AddUnitHighlightGetDamageTimerCounter(unit.unitHighlightGetDamageTimer.value);
    }
}
