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

    /// <summary>States that are wanted and have not begun. What is still under way for an earlier wish gives way to them.</summary>
    public static IGroup<AppStateEntity> GetComingStates(this AppStateContext context) =>
        context.GetGroup(AppStateMatcher.AnyOf(AppStateMatcher.RequestSetAppState, AppStateMatcher.AppStatePreStart));
}
