namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Whatever was asked of something that is open already ends here.</summary>
public sealed class RequestUnlockCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestSelfUnlockNext, MetaMatcher.RequestSelfUnlock));

    public void Execute()
    {
        foreach (var entity in asked.GetEntities()) entity.isRequestSelfUnlockNext = entity.isRequestSelfUnlock = false;
    }
}
