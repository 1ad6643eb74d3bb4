/*
 * Waits for the ready or failed event on the monetization entity, then requests the bootstrap
 * state and records the launch as complete.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MonetizationFeature.Systems;

/// <summary>Lets the game start once the services have, or have failed to.</summary>
public sealed class InitializeCompleteSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// AnyOf matches an entity once even if both events are up, so it gives one state request per
    /// run.
    /// </summary>
    readonly IGroup<MonetizationEntity> completed = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(MonetizationMatcher.Monetization)
        .AnyOf(MonetizationMatcher.MonetizationReadyStateEvent, MonetizationMatcher.MonetizationFailedStateEvent));

    public void Execute()
    {
        foreach (var _ in completed.GetEntities())
        {
            contexts.appState.CreateSetRequest().isAppStateBootstrap = true;
            StorageData.LaunchComplete();
        }
    }
}
