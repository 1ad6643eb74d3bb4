/*
 * Passes restore requests to the provider, whose callback creates the response entity that
 * RestorePurchasesResultSystem turns into an event.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

public sealed class RestorePurchasesSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(MonetizationMatcher.RequestMonetizationStoreRestorePurchases);
    /// <summary>
    /// Both the services as a whole and the store must be ready.
    /// </summary>
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(
        MonetizationMatcher.Monetization, MonetizationMatcher.MonetizationReadyState, MonetizationMatcher.MonetizationStoreReadyState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // The request is used up even when nothing is ready, and then no response follows.
            request.Destroy();
            if (ready.count > 0)
                MonetizationProvider.RestoreTransactions(() => contexts.monetization.CreateEntity().isResponseMonetizationStoreRestorePurchasesResult = true);
        }
    }
}
