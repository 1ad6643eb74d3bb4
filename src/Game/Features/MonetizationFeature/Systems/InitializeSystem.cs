/*
 * Creates the monetization entity when the program enters its initialize state, hooks up the
 * provider's callbacks and starts the provider. The callbacks only create response entities, apart
 * from a log line on failure. ResponseHandlerSystem and the store systems pick these up when they
 * run, so game state is changed by systems and not inside a callback.
 */
using Engine;
using Game.Runtime.Data;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Systems;

/// <summary>Starts the outside services as the first thing that the program does.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateInitialize);
    readonly IGroup<MonetizationEntity> known = contexts.monetization.GetGroup(MonetizationMatcher.Monetization);

    public void Execute()
    {
        foreach (var _ in starting.GetEntities())
        {
            // A later entry into the initialize state keeps the first entity and raises no new
            // start event, so products are not created twice.
            if (known.count > 0)
            {
                MonetizationProvider.Log("Monetization provider already exists!");
                continue;
            }
            var services = monetization.CreateEntity();
            services.isMonetization = true;
            services.isMonetizationInitializeStartEvent = true;
            // Comes before Initialize, so that an answer given during that call already finds its
            // callback.
            Listen();
            MonetizationProvider.Initialize(StorageData.FirstLaunch);
        }
    }

    void Listen()
    {
        MonetizationProvider.onSuccess = () => monetization.CreateEntity().isResponseMonetizationReadyState = true;
        MonetizationProvider.onFailed = reason =>
        {
            Log.Warning($"The game goes on without outside services: {reason}");
            monetization.CreateEntity().isResponseMonetizationFailedState = true;
        };
        MonetizationProvider.onAdsSuccess = () => monetization.CreateEntity().isResponseMonetizationAdsReadyState = true;
        MonetizationProvider.onAnalyticSuccess = () => monetization.CreateEntity().isResponseMonetizationAnalyticsReadyState = true;
        MonetizationProvider.onStoreSuccess = () => monetization.CreateEntity().isResponseMonetizationStoreReadyState = true;
        MonetizationProvider.onPurchase = (product, transaction) =>
        {
            // The payment carries both the response and the transaction. PurchaseCompleteSystem
            // skips it while the response is on it, so the 0 frames do not count until
            // PurchaseResultSystem removes the response and sets the real number.
            var paid = monetization.CreateEntity();
            paid.AddResponseMonetizationStorePurchaseResult(product, true);
            paid.AddMonetizationStoreTransaction(transaction, 0);
        };
    }
}
