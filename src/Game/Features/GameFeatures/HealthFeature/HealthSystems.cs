/*
 * Fixes the order of the health steps in a frame: new units and old events, then hits, then life
 * and death, then highlights. The hit steps share the request's final damage, and the later ones
 * read the health and flags that hits have left on units.
 */
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

/// <summary>Serves all hit requests and turns health into life and death. Hits asked for by later features are served in the next frame.</summary>
public sealed class HealthSystems : Feature
{
    public HealthSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new HealthEventCleanupSystem(contexts));

        // Must come first among the hit steps, since both unit hit systems take the final damage
        // that it reduces.
        Add(new CalculateDamageAfterResistSystem(contexts));
        Add(new PlayerUnitHitSystem(contexts));
        Add(new EnemyUnitHitSystem(contexts));
        Add(new SendHitEvent(contexts));
        Add(new SendCriticalHitEvent(contexts));
        Add(new HitIgnitionSystem(contexts));
        // Stands after the last reader of the requests; a request left over would do its damage
        // again in the next frame.
        Add(new RequestHitCleanupSystem(contexts));

        Add(new KillSystem(contexts));
        Add(new PlayerHeroAliveSystem(contexts));
        Add(new PlayerRegularAliveSystem(contexts));
        Add(new EnemyUnitAliveSystem(contexts));
        Add(new KillAllUnitsOnHeroDeathSystem(contexts));
        Add(new UnitDeadEventSystem(contexts));
        Add(new UnitDelayBeforeBodyRemovedSystem(contexts));
        Add(new UnitLastGetDamageTimeSystem(contexts));

        Add(new UnitClearHighlightGetDamageSystem(contexts));
        Add(new UnitHighlightGetCriticalDamageSystem(contexts));
        Add(new UnitHighlightGetDamageSystem(contexts));
    }
}

/// <summary>
/// Clears the last run's events before new ones are raised. An event missing here would stay on its
/// unit and be taken for a new one.
/// </summary>
public sealed class HealthEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
[
    UnitAliveEvent, UnitDeadEvent, SquadHealEvent, SquadUnitHealEvent,
    UnitGetHitEvent, UnitGetCriticalHitEvent, UnitGetDeadlyCriticalHitEvent, UnitGetCriticalDamageEvent,
    UnitPlayerSwordsmanGetDamageEvent, UnitPlayerPikemanGetDamageEvent, UnitPlayerArcherGetDamageEvent, UnitPlayerMageGetDamageEvent,
    UnitEnemySwordsmanGetDamageEvent, UnitEnemyArcherGetDamageEvent, UnitEnemyGolemGetDamageEvent,
    UnitPlayerSwordsmanDeathEvent, UnitPlayerPikemanDeathEvent, UnitPlayerArcherDeathEvent, UnitPlayerMageDeathEvent,
]);
