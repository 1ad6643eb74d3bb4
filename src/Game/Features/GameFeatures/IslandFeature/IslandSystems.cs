using Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// Places a battle's island and takes it away. The old battle goes in the frame of the request; what earlier features make in that
/// frame goes with it if it is flagged.
/// </summary>
public sealed class IslandSystems : Feature
{
    public IslandSystems(Contexts contexts)
    {
        Add(new IslandLoadedEventCleanupSystem(contexts));
        Add(new IslandLoadSystem(contexts));
        Add(new IslandSkipTimeSystem(contexts));
        Add(new GameCleanupSystem(contexts));
    }
}
