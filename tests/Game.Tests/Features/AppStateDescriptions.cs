/*
 * Turns the application states of a context into short strings that tests can compare: a state
 * name, chosen by the first flag that matches, with the events of the current frame appended to
 * it.
 */
namespace Game.Tests.Features;

static class AppStateDescriptions
{
    /// <summary>The states that stand, each with its events of this frame.</summary>
    public static string[] Describe(this AppStateContext context) =>
        [.. context.GetGroup(AppStateMatcher.AppState).GetEntities().Select(Describe)];

    static string Describe(AppStateEntity state)
    {
        var name = state.isAppStateInitialize ? "Initialize" : state.isAppStateBootstrap ? "Bootstrap" : state.isAppStateMain ? "Main"
            : state.isAppStateGameLoading ? "Loading" : state.isAppStateGame ? "Game" : "other";
        // Suffixes join in this fixed order, so an end together with an abort reads
        // "Game+End+Abort".
        if (state.isAppStatePreStartEvent) name += "+PreStart";
        if (state.isAppStateStartEvent) name += "+Start";
        if (state.isAppStateEndEvent) name += "+End";
        if (state.isAppStateGameAbortEvent) name += "+Abort";
        return name;
    }
}
