/*
 * Brings the player's squads into battle in stages that hand over through request entities.
 * SpawnInitialSquadsSystem turns the stage's preset into hero requests, SpawnUnitPlayerHeroSystem
 * answers a request with a hero, a stream and a spawned event, and SpawnUnitPlayerSystem draws
 * regulars from the stream and ties them to the hero. A hero needs its Id, squad size and living
 * count before its stream can advance, since the check for a full squad and the enlisting read
 * them. ActivateUnitPlayerSystem then activates the newcomers; the other systems colour heroes and
 * remove streams and events that are over.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

// A hero appears at the monastery, or at its post if it is one of a battle's first. Its regulars follow one at a time, from a lasting
// request called a stream.

public sealed class SpawnResetOnExitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> streams = contexts.game.AllOf(RequestSpawnUnitPlayer);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        // Streams last over many passes, so those that still hold regulars when the game state
        // ends have to be dropped here.
        foreach (var stream in streams) stream.Destroy();
    }
}

/// <summary>Advances the streams. One waits while its hero is dead or has no slot in the squads menu, which gives the squad its colour.</summary>
public sealed class SpawnUnitPlayerSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The first limit is a square: 1e-4 stands for 0.01 world units. A point 0.02 away gives 4e-4
    /// and counts as off the graph.
    /// </summary>
    const float MaxSqrDistanceToGraph = 1e-4f, MaxHeightOverGraph = 0.2f;

    readonly IGroup<GameEntity> streams = contexts.game.AllOf(RequestSpawnUnitPlayer);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero, Id, UnitAlive);
    /// <summary>
    /// Holds dead heroes, too. The difference from the group above tells a stream that has to wait
    /// from one whose hero no longer exists.
    /// </summary>
    readonly IGroup<GameEntity> allHeroes = contexts.game.AllOf(UnitHero, Id);
    /// <summary>
    /// Excludes the dead instead of asking for UnitAlive: a regular created in this frame is not
    /// alive yet, but already takes up a place.
    /// </summary>
    readonly IGroup<GameEntity> regulars = contexts.game.GetGroup(AllOf(UnitPlayer, UnitRegular, UnitHeroId).NoneOf(UnitDead));
    readonly SquadColors colors = new(contexts);
    readonly UnitFactory factory = new(contexts);

    public void Execute()
    {
        foreach (var entity in streams)
        {
            // The component is changed in place, so what is written here is still there on the
            // next pass. An upgrade writes its new tier into it in the same way, and the next
            // regular gets that tier.
            var stream = entity.requestSpawnUnitPlayer;
            // Pikemen recover behind the result screen, too; such a stream must not outlive its hero.
            if (stream.remainingCount <= 0 || allHeroes.Find(stream.heroId) == null)
            {
                entity.Destroy();
                continue;
            }
            // Stands before the countdown, so the counter is frozen while the stream waits and
            // later goes on from the same value.
            if (heroes.Find(stream.heroId) is not { } hero || colors.Find(stream.heroId) is not { } color) continue;
            if (!Countdown.RunsOut(ref stream.cooldownCounter)) continue;

            // Two streams can run for one squad; a regular too many would have no place in the formation.
            if (IsFull(hero) || factory.FindPlayerUnit(stream.metaId) is not { } record)
            {
                /// <summary>
                /// A missing record ends the stream as well, so its error is logged once for the
                /// stream and not after every cooldown.
                /// </summary>
                entity.Destroy();
                continue;
            }
            stream.remainingCount--;
            // With 3 remaining and a cooldown of 2, the regulars come about 2, 4 and 6 seconds
            // after the start; the pass after the last one destroys the stream.
            stream.cooldownCounter = stream.cooldown;
            // The hero's position is kept in the stream, so later regulars start there, too, as
            // long as it is on the graph.
            if (!IsOnGraph(stream.spawnPosition)) stream.spawnPosition = hero.Position;
            var regular = factory.CreatePlayerUnit(record, stream.tier, isHero: false, stream.spawnPosition);
            regular.isUnitRespawnedEvent = entity.isRequestRespawnUnitPlayerHero;
            Enlist(regular, hero, color);
        }
    }

    /// <summary>
    /// Counts the regulars that carry this hero's Id, whichever stream they came from. The hero is
    /// not counted: a squad size of 8 allows eight regulars beside it.
    /// </summary>
    bool IsFull(GameEntity hero)
    {
        var count = 0;
        foreach (var regular in regulars)
            if (regular.unitHeroId.value == hero.id.value) count++;
        return count >= hero.unitSquadSize.value;
    }

    /// <summary>
    /// Without a current graph the pattern fails, the position counts as off the graph, and the
    /// regular starts at its hero.
    /// </summary>
    static bool IsOnGraph(Vector3 position) =>
        NavigationGraph.Current?.Nearest(position) is { SquaredDistance: < MaxSqrDistanceToGraph } nearest
        && MathF.Abs(nearest.Position.Y - position.Y) < MaxHeightOverGraph;

    /// <summary>
    /// Expects a regular that has no hero yet. The Id set here is what IsFull and the upgrade of a
    /// squad go by.
    /// </summary>
    static void Enlist(GameEntity regular, GameEntity hero, Color color)
    {
        regular.AddUnitHeroId(hero.id.value);
        regular.isJustSpawnedEvent = true;
        regular.ReplaceUnitUpdateShaderData(false, color, null, null);
        regular.ReplaceUnitSquadColor(color);
        regular.isRequestSyncUnitWithHero = true;
        if (hero.hasCurrentTileId)
        {
            regular.AddCurrentTileId(hero.currentTileId.value);
            regular.isCurrentTileIdChangedEvent = true;
        }
        // A hero on its way passes on its goal, so that a latecomer heads for the same tile.
        if (hero.hasTargetTileId) regular.AddRequestSetPathToTileId(hero.targetTileId.value);
        // TakeCommand has set this count to 0. A refill after an upgrade subtracts it from the
        // squad size to get the number of missing regulars.
        hero.ReplaceUnitSquadAliveUnitsCount(hero.unitSquadAliveUnitsCount.value + 1);
    }
}

public sealed class CleanupSpawnPlayerSquadEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> events = contexts.game.AllOf(UnitPlayerSquadSpawnedEvent);

    public void Execute()
    {
        // This system stands before the one that raises the event, so an event lives until the
        // next pass.
        foreach (var spawned in events) spawned.Destroy();
    }
}

public sealed class SpawnUnitPlayerHeroSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSpawnUnitPlayerHero)
{
    readonly IGroup<GameEntity> spawnPoints = contexts.game.AllOf(Id, GameMatcher.TempleUnitSpawnPosition);
    readonly IGroup<GameEntity> monasteries = contexts.game.AllOf(BuildingMonastery, Id);
    readonly IGroup<GameEntity> tilesNearBuildings = contexts.game.AllOf(Id, Tile, TileEnabled, TileWalkable, TileNearBuilding);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, CurrentTileId);
    readonly IGroup<MetaEntity> abilities = contexts.meta.AllOf(MetaMatcher.UnitHeroAbility, MetaMatcher.UnitType);
    readonly UnitFactory factory = new(contexts);

    /// <summary>
    /// The order matters: CreatePlayerUnit links the view, which gives the hero its Id, and the
    /// abilities, the command and the stream all store that Id.
    /// </summary>
    protected override void Serve(GameEntity request)
    {
        var (metaId, tier) = (request.requestSpawnUnitPlayerHero.metaId, request.requestSpawnUnitPlayerHero.tier);
        // Required even if the request brings its own post.
        if (spawnPoints.First is not { } spawnPoint)
        {
            Log.Error($"The squad \"{metaId}\" has no spawn point to appear at");
            return;
        }
        if (factory.FindPlayerUnit(metaId) is not { } record) return;

        var position = (request.hasSpawnPost ? request.spawnPost.value : spawnPoint.templeUnitSpawnPosition.transform).Position;
        var hero = factory.CreatePlayerUnit(record, tier, isHero: true, position);
        UnitDataGameParser.ParseHeroAbilities(hero, contexts.game, abilities.GetEntities());
        TakeCommand(hero);
        hero.isUnitRespawnedEvent = request.isRequestRespawnUnitPlayerHero;
        // Looks only at the moment of arrival, and leaves heroes with UnitRange where they are.
        if (!hero.isUnitRange && IsEnemyAtMonastery()) contexts.game.CreateEntity().AddRequestSendHeroProtectMonastery(hero.id.value);

        var cooldown = RootConfig.Instance.unitsBundleConfig.SpawnCooldown;
        var stream = contexts.game.CreateEntity();
        // The counter starts at a full cooldown, so the first regular comes one cooldown after the
        // hero and not together with it.
        stream.AddRequestSpawnUnitPlayer(metaId, hero.id.value, tier, hero.unitSquadSize.value, cooldown, cooldown, position);
        stream.isRequestRespawnUnitPlayerHero = request.isRequestRespawnUnitPlayerHero;
        contexts.game.CreateEntity().AddUnitPlayerSquadSpawnedEvent(position);
    }

    /// <summary>The squad has the health of a complete one from the start, although no regular is there yet.</summary>
    static void TakeCommand(GameEntity hero)
    {
        hero.AddUnitHeroId(hero.id.value);
        hero.AddUnitSquadAliveUnitsCount(0);
        hero.ReplaceUnitCurrentDuelsCount(0);
        // A regular's health of 10, a squad size of 8 and a hero multiplier of 2 give 10 * (8 + 2)
        // = 100. The tier's values must be in place before this.
        hero.AddUnitHealthMaximum(UnitDataGameParser.GetFullSquadHealth(hero));
        hero.AddUnitHealth(hero.unitHealthMaximum.value);
        hero.isIdle = true;
        hero.isSelectable = true;
        hero.isLookingForNearestFreeTargetTile = true;
        hero.isUnitMageRangeAttackReady = hero.isUnitMage;
        hero.isJustSpawnedEvent = true;
    }

    /// <summary>
    /// Goes by the tile each enemy stands on. A tile outside the group of enabled, walkable tiles
    /// near buildings is not found and counts as a no, and so does a missing monastery.
    /// </summary>
    bool IsEnemyAtMonastery()
    {
        if (monasteries.First is not { } monastery) return false;
        foreach (var enemy in enemies)
            if (tilesNearBuildings.Find(enemy.currentTileId.value)?.tileNearBuilding.buildingIds.Contains(monastery.id.value) == true) return true;
        return false;
    }
}

/// <summary>Asks for the squads with which the stage's difficulty begins, each at its post if the island has one for it.</summary>
public sealed class SpawnInitialSquadsSystem(Contexts contexts) : IExecuteSystem
{
    const int HighestTier = 2;

    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageDifficultySquadsPresetData);
    readonly IGroup<GameEntity> monasteries = contexts.game.AllOf(FirstSquadPosts);

    public void Execute()
    {
        if (starting.IsEmpty || difficulties.First is not { } difficulty) return;
        var posts = monasteries.First?.firstSquadPosts.values ?? [];
        foreach (var (index, squad) in difficulty.islandStageDifficultySquadsPresetData.values.Index())
        {
            var request = contexts.game.CreateEntity();
            // Levels count from 1 and tiers from 0: level 1 gives tier 0 and level 3 tier 2, while
            // level 5 is cut to 2 and level 0 raised to 0.
            request.AddRequestSpawnUnitPlayerHero(squad.squadType, Math.Clamp(squad.squadLevel - 1, 0, HighestTier));
            // With two posts and three squads, the third gets no post and appears at the common
            // spawn point.
            if (index < posts.Length) request.AddSpawnPost(posts[index]);
        }
    }
}

/// <summary>Gives a hero the colour and flag of its slot in the squads menu.</summary>
public sealed class HeroUnitSetShaderDataSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestHeroUnitSetShaderData)
{
    // Also those inside a building: a squad can be upgraded there.
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitPlayer, UnitHero, Id);

    protected override void Serve(GameEntity request)
    {
        var data = request.requestHeroUnitSetShaderData;
        if (heroes.Find(data.heroId) is not { } hero) return;
        hero.ReplaceUnitUpdateShaderData(true, data.color, data.flagTexture, hero.hasUnitSquadTexture ? hero.unitSquadTexture.value : null);
        hero.ReplaceUnitSquadColor(data.color);
    }
}

public sealed class ActivateUnitPlayerSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Leaving out active units keeps one that is active already from raising the event again.
    /// </summary>
    readonly IGroup<GameEntity> spawned = contexts.game.GetGroup(AllOf(Unit, UnitPlayer, JustSpawnedEvent).NoneOf(ActiveState));

    public void Execute()
    {
        foreach (var unit in spawned)
        {
            unit.isActiveState = true;
            unit.isActiveStateEvent = true;
        }
    }
}

/// <summary>A squad wears the colour of its slot in the squads menu.</summary>
sealed class SquadColors(Contexts contexts)
{
    readonly IGroup<UiEntity> slots = contexts.ui.BoundSquadSlots;

    /// <summary>
    /// Null if the hero has no slot: a stream then waits, while an upgrade falls back to white.
    /// </summary>
    public Color? Find(int heroId) => slots.OfHero(heroId)?.squadsMenuColor.value;
}
