using System.Numerics;
using Engine;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

// A tile's Id is the index of its node in the island map.
[Game] public sealed class TileComponent : IComponent;
[Game] public sealed class NodeComponent : IComponent { public IslandMap.Node value; }
[Game] public sealed class TileWalkableComponent : IComponent;

/// <summary>The tile's chunk has begun to join the island.</summary>
[Game] public sealed class TileConnectedComponent : IComponent;

/// <summary>The tile's chunk has joined: only now can the tile be walked on and tapped.</summary>
[Game, Event, Event(EventKind.Removed)] public sealed class TileEnabledComponent : IComponent;

/// <summary>The rectangle in which units are placed, from the middle of the tile.</summary>
[Game] public sealed class TileWalkableZoneComponent : IComponent { public Vector3 min; public Vector3 max; }
[Game] public sealed class TileUnderBuildingComponent : IComponent { public int buildingId; }
[Game] public sealed class TileNearBuildingComponent : IComponent { public int[] buildingIds; }

/// <summary>The tile that an entity refers to.</summary>
[Game, Ui] public sealed class TileIdComponent : IComponent { public int value; }

[Game] public sealed class RequestSetHeroIdToTileComponent : IComponent { public int heroId; public int tileId; }
[Game] public sealed class RequestClearTileByHeroComponent : IComponent { public int heroId; }
[Game] public sealed class SquadMoveToTileEventComponent : IComponent;

[Game] public sealed class LadderComponent : IComponent { public IslandMap.Ladder value; }
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class LadderEnabledComponent : IComponent { public bool value; }
[Game] public sealed class LadderColliderObjectComponent : IComponent { public SceneObject value; }

/// <summary>The player picked a tile.</summary>
[Game] public sealed class RequestSelectTileComponent : IComponent { public int tileId; }

/// <summary>Reserved for tiles that stay selected, which none does.</summary>
[Game] public sealed class RequestDeselectTileComponent : IComponent;
