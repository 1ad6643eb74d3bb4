namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Whatever was asked of something that is open already ends here.</summary>
public sealed class RequestUnlockCleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
    [MetaMatcher.RequestSelfUnlockNext, MetaMatcher.RequestSelfUnlock]);
