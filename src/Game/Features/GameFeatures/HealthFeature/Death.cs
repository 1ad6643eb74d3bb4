/*
 * Settles in each frame who lives, and sees the dead out. Heroes and enemies are judged by their
 * values, while regulars come alive on spawning and die by a hit or with their hero. Death sets a
 * lasting flag and an event; the event starts the body's timer, and the body is destroyed when
 * that ends. The order in HealthSystems matters: health is written before it is judged, and heroes
 * fall before their regulars.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

public sealed class KillSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfUnitKill)
{
    /// <summary>
    /// Only writes the health; the alive systems that run later draw the conclusion.
    /// </summary>
    protected override void Serve(GameEntity unit) => unit.ReplaceUnitHealth(0);
}

/// <summary>A hero lives while its squad has health or a regular. The dead stay dead, whatever is written to their health.</summary>
public sealed class PlayerHeroAliveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(AllOf(Unit, UnitPlayer, UnitHero, UnitHealth).NoneOf(UnitDead));

    public void Execute()
    {
        foreach (var hero in heroes) hero.SetAlive(hero.unitHealth.value > 0 || hero.unitSquadAliveUnitsCount.value > 0);
    }
}

public sealed class PlayerRegularAliveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> spawned = contexts.game.AllOf(Unit, UnitPlayer, UnitRegular, JustSpawnedEvent);

    public void Execute()
    {
        // Regulars have no health to judge, so spawning alone brings them to life.
        foreach (var regular in spawned) regular.SetAlive(true);
    }
}

public sealed class EnemyUnitAliveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitHealth).NoneOf(UnitDead));

    public void Execute()
    {
        // An enemy that appears with zero health dies without ever having been alive, and so
        // raises no alive event.
        foreach (var enemy in enemies) enemy.SetAlive(enemy.unitHealth.value > 0);
    }
}

public sealed class KillAllUnitsOnHeroDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dyingHeroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitDeadEvent);
    readonly IGroup<GameEntity> regulars = contexts.game.AllOf(Unit, UnitPlayer, UnitRegular, UnitAlive);

    public void Execute()
    {
        // Reads the event that PlayerHeroAliveSystem has just raised, and must run before
        // UnitDeadEventSystem so that the regulars get their body timers too.
        foreach (var hero in dyingHeroes)
            foreach (var regular in regulars)
                if (regular.unitHeroId.value == hero.id.value) regular.Die();
    }
}

public sealed class UnitDeadEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dying = contexts.game.AllOf(Unit, UnitDeadEvent);

    public void Execute()
    {
        foreach (var unit in dying)
        {
            unit.ReplaceUnitDelayBeforeBodyRemoved(RootConfig.Instance.gameSettings.UnitDelayBeforeBodyRemoved);
            unit.isRequestAiStop = true;
            unit.isRequestSelfDeselect = unit.isSelected;
        }
    }
}

public sealed class UnitDelayBeforeBodyRemovedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> bodies = contexts.game.AllOf(UnitDelayBeforeBodyRemoved, UnitDead);

    public void Execute()
    {
        foreach (var body in bodies)
            if (Countdown.RunsOut(ref body.unitDelayBeforeBodyRemoved.value)) body.Destroy();
    }
}

public sealed class UnitLastGetDamageTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, LastGetDamageTime);

    public void Execute()
    {
        // Hits set this to zero earlier in the same frame, so it already holds one frame's time
        // afterwards. Dead units go on counting.
        foreach (var unit in units) unit.lastGetDamageTime.value += Time.deltaTimeGame;
    }
}
