using static AppStateMatcher;

namespace Game.Runtime.Features.AppStateFeature;

public static class AppStateEntityExtensions
{
    /// <summary>Both carry the same state. Loading never counts as the same: it can be asked for again.</summary>
    public static bool IsSameState(this AppStateEntity source, AppStateEntity target) =>
        source.isAppStateInitialize && target.isAppStateInitialize
        || source.isAppStateBootstrap && target.isAppStateBootstrap
        || source.isAppStateMain && target.isAppStateMain
        || source.isAppStateGame && target.isAppStateGame
        || source.isAppStateVictory && target.isAppStateVictory
        || source.isAppStateDefeat && target.isAppStateDefeat;

    /// <summary>Asks for another state: set the flag of the one that is wanted.</summary>
    public static AppStateEntity CreateSetRequest(this AppStateContext context)
    {
        var request = context.CreateEntity();
        request.isRequestSetAppState = true;
        return request;
    }

    /// <summary>The current state, if it is one of these.</summary>
    public static IGroup<AppStateEntity> GetCurrent(this AppStateContext context, params Matcher<AppStateEntity>[] states) =>
        context.GetGroup(AllOf(AppState).AnyOf(states));

    /// <summary>One of these states, in the frame in which it starts.</summary>
    public static IGroup<AppStateEntity> GetStarting(this AppStateContext context, params Matcher<AppStateEntity>[] states) =>
        context.GetGroup(AllOf(AppState, AppStateStartEvent).AnyOf(states));

    /// <summary>One of these states, in the frame in which it ends.</summary>
    public static IGroup<AppStateEntity> GetEnding(this AppStateContext context, params Matcher<AppStateEntity>[] states) =>
        context.GetGroup(AllOf(AppState, AppStateEndEvent).AnyOf(states));

    /// <summary>States that are requested and have not started. Work for an earlier request yields to them.</summary>
    public static IGroup<AppStateEntity> GetComing(this AppStateContext context) =>
        context.AnyOf(RequestSetAppState, AppStatePreStart);
}
