using System.Numerics;

namespace Game.Runtime.Components;

// A tile id is the index of the tile's node in the island map.

[Game] public sealed class CurrentTileIdComponent : IComponent { public int value; }
[Game] public sealed class LastVisitedTileIdComponent : IComponent { public int value; }
[Game] public sealed class CurrentTileIdChangedEventComponent : IComponent;

/// <summary>The tile that the unit was last sent to.</summary>
[Game] public sealed class TargetTileIdComponent : IComponent { public int value; }

/// <summary>The tile that the unit is walking to now.</summary>
[Game] public sealed class MoveToTileIdComponent : IComponent { public int value; }

/// <summary>The tiles still to walk, the next one first. The component owns its list.</summary>
[Game] public sealed class TilesIdsPathComponent : IComponent { public List<int> value; }

[Game] public sealed class RequestSetTileIdToHeroComponent : IComponent { public int tileId; public int heroId; }

[Game]
public sealed class RequestSetNearestFreeTargetTileIdToHero : IComponent
{
    public int heroId;
    public int startTileId;
    public bool includeStartTile;
}

[Game] public sealed class LookingForNearestFreeTargetTileComponent : IComponent;
[Game] public sealed class RequestMoveToTileIdComponent : IComponent { public int value; }
[Game] public sealed class RequestSetPathComponent : IComponent { public List<int> value; }
[Game] public sealed class RequestSetPathToTileIdComponent : IComponent { public int value; }

/// <summary>The unit's place in the formation, from the middle of the squad's tile.</summary>
[Game] public sealed class PositionInSquadComponent : IComponent { public Vector3 value; }
[Game] public sealed class CatchUpWithHeroComponent : IComponent;
[Game] public sealed class CatchUpWithHeroSpeedModifierComponent : IComponent { public float value; }

/// <summary>How far the unit moved since the previous frame.</summary>
[Game] public sealed class MoveComponent : IComponent { public Vector3 value; }
[Game] public sealed class PreviousPositionComponent : IComponent { public Vector3 value; }
