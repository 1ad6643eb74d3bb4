using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Asks for the marks of all tiles that can be chosen, or for none.</summary>
[Game] public sealed class RequestTilesHighlightComponent : IComponent { public bool value; }
[Game] public sealed class RequestUpdateTileHighlightSelectableComponent : IComponent;

[Game]
public sealed class RequestSetTileHighlightDestinationPointComponent : IComponent
{
    public int heroId;
    public int tileId;
    public Color color;
}

[Game] public sealed class RequestResetTileHighlightDestinationPointComponent : IComponent { public int tileId; }

/// <summary>The tile is marked as one that can be chosen.</summary>
[Game, Event] public sealed class TileHighlightSelectableComponent : IComponent { public bool value; }

/// <summary>Set together with the highlight: a hero holds the tile.</summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class TileHighlightUnitComponent : IComponent { public bool value; }

/// <summary>The tile is marked as the place where a squad is going.</summary>
[Game] public sealed class TileDestinationPointComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SetTileHighlightDestinationPointComponent : IComponent { public Color color; }
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ResetTileHighlightDestinationPointComponent : IComponent;
