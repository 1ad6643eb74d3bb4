using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

// A hero's EnemiesCountInCombat is the number of combat pairs that name it. Only these systems make and destroy such pairs.

public sealed class UnlinkCombatAfterDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dyingHeroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitDeadEvent);
    readonly IGroup<GameEntity> dyingEnemies = contexts.game.AllOf(Unit, UnitEnemy, UnitDeadEvent);

    public void Execute()
    {
        foreach (var hero in dyingHeroes) contexts.game.CreateEntity().AddRequestDestroyCombatPairsByHeroId(hero.id.value);
        foreach (var enemy in dyingEnemies) contexts.game.CreateEntity().AddRequestDestroyCombatPairsByEnemyId(enemy.id.value);
    }
}

/// <summary>
/// A standing hero asks for a link with every enemy on its tile and the eight around it, on its own level.
/// It asks sixty times in a second of Game time, also for enemies that are linked already, until its squad has no room for more.
/// </summary>
public sealed class DetectDuelsTargetsSystem(Contexts contexts) : IExecuteSystem
{
    const float SameLevelTolerance = 1;
    const float RoundsPerSecond = 60;

    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(Unit, ActiveState, UnitHero, UnitAlive, CurrentTileId, Idle).NoneOf(UnitIncorporeal, UnitFightIgnore));
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(AllOf(Unit, ActiveState, UnitEnemy, UnitAlive, CurrentTileId).NoneOf(UnitIncorporeal));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, Id, TileWalkable);
    float roundsDue;

    public void Execute()
    {
        roundsDue += Time.deltaTimeGame * RoundsPerSecond;
        // Rounded to the nearest, so that frames of about a sixtieth of a second get one round each.
        var rounds = (int)MathF.Round(roundsDue);
        roundsDue -= rounds;
        if (enemies.IsEmpty) return;
        for (var round = 0; round < rounds; round++) AskOnce();
    }

    void AskOnce()
    {
        foreach (var hero in heroes)
        {
            var takesDuels = hero.unitCurrentDuelsCount.value < hero.unitMaxDuelsCount.value && CombatLinkSystem.HasRoom(hero);
            if (!takesDuels || tiles.Find(hero.currentTileId.value) is not { } heroTile) continue;
            foreach (var tile in GameFeaturesTool.GetTilesInRadius(heroTile, tiles, 1))
                if (MathF.Abs(tile.Position.Y - heroTile.Position.Y) <= SameLevelTolerance) RequestLinks(hero, tile.id.value);
        }
    }

    void RequestLinks(GameEntity hero, int tileId)
    {
        foreach (var enemy in enemies)
        {
            if (enemy.currentTileId.value != tileId || hero.isUnitRange && enemy.isUnitRange) continue;
            contexts.game.CreateEntity().AddRequestCreateCombatPair(hero.id.value, enemy.id.value);
        }
    }
}

/// <summary>Ends a squad's combat. Its enemies become idle, but for those that another squad holds.</summary>
public sealed class CombatUnlinkByHeroIdSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestDestroyCombatPairsByHeroId)
{
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy);

    protected override void Serve(GameEntity request)
    {
        var heroId = request.requestDestroyCombatPairsByHeroId.value;
        heroes.Find(heroId)?.ReplaceEnemiesCountInCombat(0);
        foreach (var pair in pairs)
        {
            if (pair.combatPair.heroId != heroId) continue;
            var enemyId = pair.combatPair.enemyId;
            pair.Destroy();
            if (!pairs.Hold(enemyId) && enemies.Find(enemyId) is { } enemy) enemy.isRequestSelfEnemyIdleState = true;
        }
    }
}

public sealed class CombatUnlinkByEnemyIdSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestDestroyCombatPairsByEnemyId)
{
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy);

    protected override void Serve(GameEntity request)
    {
        var enemyId = request.requestDestroyCombatPairsByEnemyId.value;
        if (enemies.Find(enemyId) is { } enemy) enemy.isRequestSelfEnemyIdleState = true;
        foreach (var pair in pairs)
        {
            if (pair.combatPair.enemyId != enemyId) continue;
            if (heroes.Find(pair.combatPair.heroId) is { } hero) hero.ReplaceEnemiesCountInCombat(hero.enemiesCountInCombat.value - 1);
            pair.Destroy();
        }
    }
}

public sealed class CombatLinkSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestCreateCombatPair)
{
    readonly GameContext game = contexts.game;
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, ActiveState, UnitHero, UnitAlive);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, ActiveState, UnitEnemy, UnitAlive);

    internal static bool HasRoom(GameEntity hero) => hero.enemiesCountInCombat.value < RootConfig.Instance.unitsBundleConfig.MaxUnitsInCombatLinkedBySquad;

    protected override void Serve(GameEntity request)
    {
        var (heroId, enemyId) = (request.requestCreateCombatPair.heroId, request.requestCreateCombatPair.enemyId);
        if (heroes.Find(heroId) is not { } hero || !HasRoom(hero) || enemies.Find(enemyId) is not { } enemy) return;

        hero.ReplaceTimeToNextDuel(RootConfig.Instance.unitsBundleConfig.DelayBetweenDuelsBySquad);
        hero.ReplaceEnemiesCountInCombat(hero.enemiesCountInCombat.value + 1);
        if (!enemy.isUnitFightIgnore) enemy.isRequestSelfEnemyCombatState = true;
        // Preparing draws a place beside the hero; drawn anew with every further link, it would make the enemy stagger about.
        if (!AreLinked(heroId, enemyId)) enemy.ReplaceRequestPrepareToCombatWithHeroId(heroId);

        var pair = game.CreateEntity();
        pair.AddCombatPair(heroId, enemyId);
        pair.isGameCleanup = true;
    }

    bool AreLinked(int heroId, int enemyId)
    {
        foreach (var pair in pairs)
            if (pair.combatPair.heroId == heroId && pair.combatPair.enemyId == enemyId) return true;
        return false;
    }
}
