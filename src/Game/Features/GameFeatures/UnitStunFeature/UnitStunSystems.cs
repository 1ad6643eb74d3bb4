using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitStunFeature;

// A stunned unit neither walks nor seeks a fight, but can be struck. Its blows, shots and abilities wait while it has a StunTimerCounter.
// These systems run in HeroAbilitySystems.

public sealed class CleanupStunEventsSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [UnitFreezeEndEvent]);

/// <summary>Takes the ice off a unit that died frozen.</summary>
public sealed class StopStunOnUnitDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> died = contexts.game.AllOf(Unit, UnitFrozen, UnitDeadEvent);

    public void Execute()
    {
        foreach (var unit in died) unit.Thaw();
    }
}

/// <summary>A new stun replaces a running one, even with a shorter time.</summary>
public sealed class UnitStunSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSetUnitStun)
{
    readonly IGroup<GameEntity> living = contexts.game.LivingUnits;

    protected override void Serve(GameEntity request)
    {
        if (living.Find(request.requestSetUnitStun.unitId) is not { } unit) return;
        unit.isUnitUnderStun = true;
        unit.isUnitFightIgnore = true;
        unit.ReplaceStunTimerCounter(request.requestSetUnitStun.duration);
    }
}

public sealed class UnitStunTimerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> stunned = contexts.game.AllOf(Unit, UnitAlive, StunTimerCounter);
    readonly IGroup<MetaEntity> peacefulKinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.MetaId, MetaMatcher.UnitFightIgnore);
    readonly IGroup<GameEntity> combatPairs = contexts.game.AllOf(CombatPair);

    public void Execute()
    {
        foreach (var unit in stunned)
        {
            if (!Countdown.RunsOut(ref unit.stunTimerCounter.value)) continue;
            unit.RemoveStunTimerCounter();
            // A pikeman's push holds the unit by the same flag, and some kinds never seek a fight.
            unit.isUnitUnderStun = unit.hasUnitPushInProgress;
            unit.isUnitFightIgnore = peacefulKinds.Find(unit.metaId.value) != null;
            // A squad that came up meanwhile holds the enemy, but could not draw it into combat.
            if (!unit.isUnitFightIgnore && combatPairs.Hold(unit.id.value)) unit.isRequestSelfEnemyCombatState = true;
            if (unit.isUnitFrozen) unit.Thaw();
        }
    }
}

static class UnitStunExtensions
{
    public static void Thaw(this GameEntity unit)
    {
        unit.isUnitFrozen = false;
        unit.isUnitFreezeEndEvent = true;
    }
}
