/*
 * Answers changes in the battle's state, its buildings, its mana orbs and the growth of the island
 * with sounds and effects. Each constructor registers rules with the base translator, whose
 * Execute runs them in that order. The groups are kept by the rules and read when a rule runs, so
 * they show the entities of that moment. The island's system does the most work: from the number
 * of a newly connected chunk it finds the edges shared with other chunks and plays columns of
 * explosions at their ends.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Core;
using static Game.Runtime.Core.GlobalConstants.WorldData;
using static GameMatcher;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>
/// Besides answering events, this system keeps the sound mixer's pause in step with the game's
/// clock, which is done on each run and needs no event.
/// </summary>
public sealed class GameplayFeedbackSystem : FeedbackTranslator
{
    public GameplayFeedbackSystem(Contexts contexts)
    {
        var (appState, game) = (contexts.appState, contexts.game);
        var monasteries = game.AllOf(BuildingMonastery);
        WithoutEffect(appState.GetEnding(AppStateMatcher.AppStateGameLoading), FeedbackNames.GameplayStart);
        AtEach(appState.GetStarting(AppStateMatcher.AppStateVictory), FeedbackNames.Victory, static _ => Vector3.Zero);
        // Victory plays once at the world's origin, but defeat plays on the monasteries
        // themselves: two of them give two plays, and none gives silence.
        ForEach(appState.GetStarting(AppStateMatcher.AppStateDefeat), _ =>
        {
            foreach (var monastery in monasteries) PlayOn(monastery, FeedbackNames.Defeat);
        });
        WithoutEffect(game.AllOf(TimeState, SlowMotionStartEvent), FeedbackNames.SlowMotionOn);
        WithoutEffect(game.AllOf(TimeState, SlowMotionStopEvent), FeedbackNames.SlowMotionOff);
        // Whichever screen has stopped the battle.
        EveryFrame(static () => AudioService.Current.Mixer.IsPaused = Time.IsPaused(TimeType.Game));
    }
}

public sealed class HouseFeedbackSystem : FeedbackTranslator
{
    public HouseFeedbackSystem(Contexts contexts)
    {
        OnEach(Changed(BuildingCleansedStateEvent, BuildingShrine), FeedbackNames.ShrineCleared);
        // Asks for no particular kind of building. The charged mana is hidden first, then the
        // curse plays on the same building.
        ForEach(Changed(BuildingDesecratedStateEvent), static building =>
        {
            PlayOn(building, FeedbackNames.ShrineHideChargedMana);
            PlayOn(building, FeedbackNames.ShrineCursed);
        });
        OnEach(Changed(BuildingManaChargingStateStopEvent, BuildingShrine), FeedbackNames.ShrineChargeEnd);
        OnEach(Changed(BuildingManaChargingStateStartEvent, BuildingShrine), FeedbackNames.ShrineChargeStart);
        // This rule and the next match directly instead of through Changed, so they also play in
        // the frame in which the building becomes active.
        OnEach(contexts.game.AllOf(Building, BuildingDesecratedStateAtStartEvent, BuildingShrine), FeedbackNames.ShrineCursedAtStart);
        OnEach(contexts.game.AllOf(Building, BuildingDesecratedStateEvent, BuildingMonastery), FeedbackNames.MonasteryCursed);

        // The states that a building arrives with are no news.
        IGroup<GameEntity> Changed(params Matcher<GameEntity>[] components) =>
            contexts.game.GetGroup(AllOf([Building, .. components]).NoneOf(BuildingActiveStateEvent));
    }
}

public sealed class ManaFeedbackSystem : FeedbackTranslator
{
    /// <summary>
    /// One rule serves both events. An orb that carries both in one frame counts as enabled.
    /// </summary>
    public ManaFeedbackSystem(Contexts contexts) =>
        ForEach(contexts.game.GetGroup(AllOf(ManaWorld, ManaWorldCount).AnyOf(EnabledStateEvent, DisabledStateEvent)),
            static orb => PlayOn(orb, orb.isEnabledStateEvent ? FeedbackNames.ManaFromDeathStart : FeedbackNames.ManaFromDeathEnd));
}

public sealed class IslandFeedbackSystem : FeedbackTranslator
{
    /// <summary>Levels of the island's full height for each explosion down its side.</summary>
    const float LevelsPerExplosion = 1.5f;

    /// <summary>
    /// The connected chunks are those already joined, and the first island tells which island is
    /// being played.
    /// </summary>
    readonly IGroup<GameEntity> tiles, connectedChunks, islands;
    /// <summary>
    /// The full height is kept in the meta context and is matched to the island by Id.
    /// </summary>
    readonly IGroup<MetaEntity> metaIslands;

    public IslandFeedbackSystem(Contexts contexts)
    {
        var (game, meta) = (contexts.game, contexts.meta);
        tiles = game.AllOf(Tile, IslandChunkNumber);
        connectedChunks = game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedState);
        islands = game.AllOf(Island, Id);
        metaIslands = meta.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandFullHeight);

        ForEach(game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedStateEvent), chunk => PlaySeam(chunk.islandChunkNumber.value));
        WithoutEffect(game.AllOf(IslandChunk, IslandChunkMoveStateEvent), FeedbackNames.IslandWaveStart);
        ForEach(meta.AllOf(MetaMatcher.IslandsGearBanner, MetaMatcher.IslandsGearBannerStarAddedEvent),
            static banner => Player.PlayEvent(FeedbackNames.DifficultyUnlock, banner.transform.value, soundOnTarget: true));
    }

    /// <summary>
    /// Visits the chunk's tiles and plays at each edge whose other side belongs to another chunk. A
    /// tile with two such neighbours gets both edges.
    /// </summary>
    void PlaySeam(int chunk)
    {
        // The first chunk is there from the start.
        if (chunk == 1) return;
        // Once for the chunk, before the explosions, however long the seam is.
        Player.PlayEvent(FeedbackNames.IslandWaveEnd);
        foreach (var tile in tiles)
        {
            if (tile.islandChunkNumber.value != chunk) continue;
            foreach (var neighbour in GameFeaturesTool.GetTileDirectNeighbors(tile))
                if (neighbour.islandChunkNumber.value != chunk) PlayConnectedChunkEvent(tile, neighbour);
        }
    }

    /// <summary>An explosion at each end of the edge between two tiles, unless land lies beside both of them there.</summary>
    void PlayConnectedChunkEvent(GameEntity tile, GameEntity neighbourTile)
    {
        var own = tile.Position;
        // Levelled to the tile's own height, so that the direction across the edge stays
        // horizontal even if the neighbour lies higher or lower.
        var other = neighbourTile.Position with { Y = own.Y };
        var across = Maths.Normalise(other - own);
        var right = Vector3.Cross(Vector3.UnitY, across);
        // The middle of the shared edge, half a block from the tile's centre. PlayEnd goes another
        // half block sideways to reach the edge's end.
        var corner = own + across * BlockHalfScaleX;
        PlayEnd(right, -90, -180);
        PlayEnd(-right, 0, 90);

        // The effect's dust runs along its x and z. It is turned so that they lie along the seam and along the open shore.
        void PlayEnd(Vector3 side, float turnAtOwn, float turnAtOther)
        {
            // The end is skipped only if land lies beside both tiles. If both sides are open, the
            // tile's own side decides the turn.
            var isOwnOpen = !GameFeaturesTool.HasTileAtPositionXZ(own + side * BlockScaleX);
            if (!isOwnOpen && GameFeaturesTool.HasTileAtPositionXZ(other + side * BlockScaleX)) return;
            // Zero along +Z and 90 along +X. For +X, the right end turns to 90 - 90 = 0 if the own
            // side is open, else to 90 - 180 = -90.
            var heading = float.RadiansToDegrees(MathF.Atan2(across.X, across.Z));
            PlayColumn(tile, corner + side * BlockHalfScaleX, Maths.Euler(0, heading + (isOwnOpen ? turnAtOwn : turnAtOther), 0));
        }
    }

    void PlayColumn(GameEntity tile, Vector3 top, Quaternion rotation)
    {
        Player.PlayEvent(FeedbackNames.IslandChunkExplosion, top, rotation);
        // The explosion at the top has played by now. Those below need a connected chunk and a
        // known height.
        if (!IsConnected(tile.islandChunkNumber.value) || FindFullHeight() is not { } fullHeight) return;
        // The cast drops the fraction: a height of 7 gives 7 / 1.5 = 4.67, so 4 blocks below zero.
        // From a top at 0 that makes four more explosions.
        var lowest = -BlockScaleY * (int)(fullHeight / LevelsPerExplosion);
        // The tolerance keeps the last level in when repeated subtraction leaves y slightly below
        // it.
        for (var y = top.Y - BlockScaleY; y >= lowest - ErrorDistance; y -= BlockScaleY)
            Player.PlayEvent(FeedbackNames.IslandChunkExplosion, top with { Y = y }, rotation);
    }

    bool IsConnected(int number)
    {
        foreach (var chunk in connectedChunks)
            if (chunk.islandChunkNumber.value == number) return true;
        return false;
    }

    /// <summary>
    /// Null if there is no island in the battle or no meta island shares its Id. The column then
    /// has only its top.
    /// </summary>
    int? FindFullHeight()
    {
        foreach (var island in metaIslands)
            if (island.id.value == islands.First?.id.value) return island.islandFullHeight.value;
        return null;
    }
}
