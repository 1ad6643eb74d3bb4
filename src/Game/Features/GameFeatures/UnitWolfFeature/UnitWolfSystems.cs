using System.Numerics;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitWolfFeature;

/// <summary>Wolves pass the buildings by and hunt the squads.</summary>
public sealed class UnitWolfSystems : Feature
{
    public UnitWolfSystems(Contexts contexts)
    {
        Add(new WolfEventCleanupSystem(contexts));
        Add(new WolfCrowdPositionSystem(contexts));
        Add(new EnemyWolfUpdateTargetSystem(contexts));
        Add(new EnemyWolfMoveToPairTargetSystem(contexts));
        Add(new WolfInMeleeFightFollowTargetSystem(contexts));
    }
}

public sealed class WolfEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [UnitAttackReadyStateEvent], UnitWolf);

public sealed class WolfCrowdPositionSystem(Contexts contexts) : CrowdPositionSystem(contexts, UnitWolf);

/// <summary>Plans a wolf's path to its prey when it becomes idle, and again whenever a hero steps onto another tile.</summary>
public sealed class EnemyWolfUpdateTargetSystem(Contexts contexts) : IExecuteSystem
{
    static readonly UnitTypes[] Prey = [UnitTypes.Archer, UnitTypes.Mage, UnitTypes.Pikeman, UnitTypes.Swordsman];

    readonly IGroup<GameEntity> wolves = contexts.game.AllOf(Unit, UnitEnemy, UnitWolf, CurrentTileId, UnitAlive);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, CurrentTileId, UnitAlive);
    readonly IGroup<GameEntity> movedHeroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, CurrentTileId, UnitAlive, CurrentTileIdChangedEvent);

    // Navigation has copied a requested path before this system runs again, so the lists can be handed out anew in each run.
    readonly List<List<int>> pathLists = [];
    int listsInUse;

    public void Execute()
    {
        listsInUse = 0;
        foreach (var wolf in wolves)
        {
            var isDue = movedHeroes.IsEmpty ? wolf.isEnemyIdleStateEvent : !wolf.isEnemyCombatState;
            // Its prey may have been a straggler, who has gone on without any hero's moving.
            var hasLostTrail = wolf is { isEnemyIdleState: true, hasTilesIdsPath: false, isAiMoving: false } && !heroes.IsEmpty;
            if (!isDue && !hasLostTrail || !GameFeaturesTool.TryGetTileById(wolf.currentTileId.value, out var tile)) continue;
            if (GameFeaturesTool.GetPathToNearestPlayerByPriority(tile, Prey) is { } path && (isDue || path.Count > 1)) Hunt(wolf, path);
        }
    }

    void Hunt(GameEntity wolf, IReadOnlyList<GameEntity> path)
    {
        wolf.ReplaceRequestSetPath(ToIds(path));

        var targetId = FindLoneHero(wolf, path[^1])?.id.value ?? 0;
        if (!wolf.hasDetectionTargetId || wolf.detectionTargetId.value != targetId)
        {
            wolf.isUnitAttackReadyStateEvent = true;
            wolf.isUnitAttackReadyState = true;
        }
        wolf.ReplaceDetectionTargetId(targetId);
    }

    List<int> ToIds(IReadOnlyList<GameEntity> path)
    {
        if (listsInUse == pathLists.Count) pathLists.Add([]);
        var ids = pathLists[listsInUse++];
        ids.Clear();
        for (var i = 0; i < path.Count; i++) ids.Add(path[i].id.value);
        return ids;
    }

    /// <summary>The nearest hero on the tile who has no regulars left to stand before him.</summary>
    GameEntity? FindLoneHero(GameEntity wolf, GameEntity tile)
    {
        GameEntity? nearest = null;
        var least = float.MaxValue;
        foreach (var hero in heroes)
        {
            if (hero.currentTileId.value != tile.id.value || hero.unitSquadAliveUnitsCount.value > 0) continue;
            var distance = Vector3.DistanceSquared(hero.Position, wolf.Position);
            if (distance < least) (nearest, least) = (hero, distance);
        }
        return nearest;
    }
}

/// <summary>A wolf is in combat for as long as it has a hero to run at.</summary>
public sealed class EnemyWolfMoveToPairTargetSystem(Contexts contexts) : MoveToPairTargetSystem(contexts, UnitWolf)
{
    protected override void Steer(GameEntity wolf, GameEntity? hero)
    {
        base.Steer(wolf, hero);
        if (hero != null && !wolf.isEnemyCombatState) wolf.isRequestSelfEnemyCombatState = true;
        if (hero == null && wolf.isEnemyCombatState) wolf.isRequestSelfEnemyIdleState = true;
    }
}

public sealed class WolfInMeleeFightFollowTargetSystem(Contexts contexts) : MeleeFollowTargetSystem(contexts, [UnitWolf]);
