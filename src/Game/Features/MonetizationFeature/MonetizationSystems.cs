/*
 * Runs the monetization part of a frame and connects the callbacks of the outside services to the
 * entities. InitializeSystem creates the monetization entity, sets the callbacks and starts the
 * provider. A callback only makes response entities, which ResponseHandlerSystem turns into
 * states, events and follow-up requests on the monetization entity. InitializeCompleteSystem then
 * asks for the application's bootstrap state, and the store, advertisement and analytics systems
 * work from the same states and requests.
 */
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.MonetizationFeature.Advertisement;
using Game.Runtime.Features.MonetizationFeature.Analytics;
using Game.Runtime.Features.MonetizationFeature.Store;
using GameMonetization.Runtime;
using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature;

/// <summary>Advertisements, the store of the platform and reports about play. Last in every frame, so all other systems see its events once.</summary>
public sealed class MonetizationSystems : Feature
{
    public MonetizationSystems(Contexts contexts)
    {
        // The order matters: old events go first, so that those raised below last until the next
        // frame's cleanup. Responses are handled before the completion, store and advertisement
        // systems, which can therefore act on them in the same frame.
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ResponseHandlerSystem(contexts));
        Add(new InitializeCompleteSystem(contexts));
        Add(new StoreSubSystem(contexts));
        Add(new AdvertisementSubSystem(contexts));
        Add(new AnalyticsSubSystem(contexts));
    }
}

/// <summary>
/// The owner is named because MonetizationAdsReadyStateEvent is also raised on advertisement units
/// and placements, whose events have a cleanup of their own.
/// </summary>
public sealed class EventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationInitializeStartEvent, MonetizationReadyStateEvent,
    MonetizationFailedStateEvent, MonetizationAdsReadyStateEvent,
    MonetizationAnalyticsReadyStateEvent, MonetizationStoreReadyStateEvent,
], owner: Monetization)
{
    readonly IGroup<MonetizationEntity> messages = contexts.monetization.AllOf(MonetizationLogMessageEvent);

    public override void Execute()
    {
        base.Execute();
        // A message entity exists only for its text, so it goes as a whole, while the monetization
        // entity stays.
        foreach (var message in messages) message.Destroy();
    }
}

/// <summary>Starts the outside services as the first thing that the program does.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateInitialize);
    readonly IGroup<MonetizationEntity> known = contexts.monetization.AllOf(Monetization);

    public void Execute()
    {
        foreach (var _ in starting)
        {
            // A second pass through the initial state must not make a second monetization entity
            // or start the services again; it only leaves a message.
            if (!known.IsEmpty)
            {
                Tell("Monetization provider already exists!");
                continue;
            }
            var services = monetization.CreateEntity();
            services.isMonetization = true;
            services.isMonetizationInitializeStartEvent = true;
            // The callbacks are set before the start, so that an answer given during Initialize is
            // not lost.
            Listen();
            MonetizationProvider.Initialize(StorageData.FirstLaunch);
        }
    }

    void Tell(string message) => monetization.CreateEntity().AddResponseMonetizationLogMessage(message);

    void Listen()
    {
        MonetizationProvider.onSuccess = () => monetization.CreateEntity().isResponseMonetizationReadyState = true;
        MonetizationProvider.onFailed = reason =>
        {
            // Two entities come of one failure: this one ends the start-up, the other carries the
            // reason to the log.
            monetization.CreateEntity().isResponseMonetizationFailedState = true;
            Tell(reason);
        };
        MonetizationProvider.onError = MonetizationProvider.onServiceLog = Tell;
        MonetizationProvider.onAdsSuccess = () => monetization.CreateEntity().isResponseMonetizationAdsReadyState = true;
        MonetizationProvider.onAnalyticSuccess = () => monetization.CreateEntity().isResponseMonetizationAnalyticsReadyState = true;
        MonetizationProvider.onStoreSuccess = () => monetization.CreateEntity().isResponseMonetizationStoreReadyState = true;
        MonetizationProvider.onPurchase = (product, transaction) =>
        {
            // Product and payment travel on one entity, because PurchaseResultSystem reads both
            // from the same response.
            var paid = monetization.CreateEntity();
            paid.AddResponseMonetizationStorePurchaseResult(product, true);
            paid.AddMonetizationStoreTransaction(transaction);
        };
        MonetizationProvider.onRestore = product => monetization.CreateEntity().AddResponseMonetizationStoreProductRestored(product);
    }
}

/// <summary>Notes on the monetization entity what the services have answered.</summary>
public sealed class ResponseHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.AnyOf(
        ResponseMonetizationReadyState, ResponseMonetizationFailedState,
        ResponseMonetizationAdsReadyState, ResponseMonetizationAnalyticsReadyState,
        ResponseMonetizationStoreReadyState);
    readonly IGroup<MonetizationEntity> messages = contexts.monetization.AllOf(ResponseMonetizationLogMessage);
    readonly IGroup<MonetizationEntity> known = contexts.monetization.AllOf(Monetization);

    public void Execute()
    {
        foreach (var response in responses)
        {
            foreach (var monetization in known) Apply(response, monetization);
            response.Destroy();
        }
        foreach (var message in messages)
        {
            var text = message.responseMonetizationLogMessage.value;
            // The entity stays on as the event: the response component goes, the event component
            // comes, and EventsCleanupSystem destroys it in the next frame.
            message.RemoveResponseMonetizationLogMessage();
            message.ReplaceMonetizationLogMessageEvent(text);
            Log.Detail(text);
        }
    }

    static void Apply(MonetizationEntity response, MonetizationEntity monetization)
    {
        if (response.isResponseMonetizationReadyState || response.isResponseMonetizationFailedState)
        {
            // Both events are raised whichever way it went, so a reader has to look at the two
            // states to know. A failed response gives ready false and failed true.
            monetization.isMonetizationReadyStateEvent = monetization.isMonetizationFailedStateEvent = true;
            monetization.isMonetizationReadyState = response.isResponseMonetizationReadyState;
            monetization.isMonetizationFailedState = response.isResponseMonetizationFailedState;
        }
        // Advertisements and store get a request here instead of a ready state; the systems that
        // serve the request set the state themselves.
        if (response.isResponseMonetizationAdsReadyState) monetization.isRequestSelfMonetizationAdsLoadUnit = true;
        if (response.isResponseMonetizationAnalyticsReadyState)
            monetization.isMonetizationAnalyticsReadyStateEvent = monetization.isMonetizationAnalyticsReadyState = true;
        if (response.isResponseMonetizationStoreReadyState) monetization.isRequestSelfMonetizationStoreInitializeProducts = true;
    }
}

/// <summary>Lets the game start once the services have, or have failed to.</summary>
public sealed class InitializeCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> completed = contexts.monetization.GetGroup(AllOf(Monetization)
        .AnyOf(MonetizationReadyStateEvent, MonetizationFailedStateEvent));

    public void Execute()
    {
        // The group holds the entity only while the events last, so the bootstrap state is asked
        // for in the frame of an answer and not in each later one.
        if (!completed.IsEmpty) contexts.appState.CreateSetRequest().isAppStateBootstrap = true;
    }
}
