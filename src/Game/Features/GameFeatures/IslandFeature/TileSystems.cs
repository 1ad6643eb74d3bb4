using Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Tiles and ladders join with their chunks; a tap on a free tile sends the selected squad there; marks show what is possible.</summary>
public sealed class TileSystems : Feature
{
    public TileSystems(Contexts contexts)
    {
        GameFeaturesTool.Ctor(contexts.game);
        Add(new SetTileEnabledSystem(contexts));
        Add(new SetTileConnectedSystem(contexts));
        Add(new SetTilePropertiesSystem(contexts));
        Add(new UpdateTileWalkableZoneSystem(contexts));

        Add(new TileSelectionEventCleanupSystem(contexts));
        Add(new SelectTilesSystem(contexts));
        Add(new ClearTileSystem(contexts));
        Add(new TileSelectedEventSystem(contexts));
        Add(new CleanupSquadMoveToTileEventSystem(contexts));
        Add(new SetHeroIdToTileSystem(contexts));
        Add(new ResetHeroIdOnHeroDeadEventSystem(contexts));

        Add(new SetTileHighlightDestinationPointSystem(contexts));
        Add(new ResetTileHighlightDestinationPointSystem(contexts));
        Add(new UpdateTilesHighlightSystem(contexts));
        Add(new TileHighlightSystem(contexts));

        Add(new CleanupIslandLadderEventsSystem(contexts));
        Add(new IslandLaddersActivateSystem(contexts));
    }
}
