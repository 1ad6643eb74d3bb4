using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Loads a battle's island; the id is the island's number within its province.</summary>
[Game] public sealed class RequestIslandLoadWithPrefabComponent : IComponent { public Template prefab; public int metaId; }
[Game] public sealed class RequestIslandUnloadComponent : IComponent;

[Game] public sealed class IslandComponent : IComponent;

/// <summary>On a load request: the old battle is gone, the new island comes in the next frame.</summary>
[Game] public sealed class IslandClearedEventComponent : IComponent;
[Game] public sealed class IslandLoadedEventComponent : IComponent;

/// <summary>The chunk that has just joined: the land is shown as it looks from now on.</summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class IslandUpdateGeometryComponent : IComponent { public int phase; }

/// <summary>-1 on every loaded island: islands are loaded by template.</summary>
[Game, Event] public sealed class IslandIndexComponent : IComponent { public int value; }
[Game] public sealed class RequestIslandLoadWithIndexComponent : IComponent { public int value; } // Reserved for loading an island by its number.
