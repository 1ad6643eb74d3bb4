using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Loads a battle's island; the id is the island's number within its province.</summary>
[Game] public sealed class RequestIslandLoadWithPrefabComponent : IComponent { public Template prefab; public int metaId; }
[Game] public sealed class RequestIslandUnloadComponent : IComponent;
