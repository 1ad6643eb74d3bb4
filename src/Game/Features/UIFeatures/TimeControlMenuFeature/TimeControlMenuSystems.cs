/*
 * Turns a tap on the speed toggle into a change of the game's time scale. A select request flips
 * the toggle's active state, and the state event that follows makes a request entity in the game
 * context. The systems share no fields and speak through flags on the toggle, so their order
 * counts: the reset comes after the select to override a tap in the same pass, and the action
 * comes last to see the events of both.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;

/// <summary>The speed toggle: active is fast, inactive is normal.</summary>
public sealed class TimeControlMenuSystems : Feature
{
    public TimeControlMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, TimeControlMenu));
        Add(new CleanupActiveStateEventsSystem(contexts));
        Add(new DisplayInStateSystem(contexts, TimeControlMenu, AppStateMatcher.AppStateGame));
        Add(new BlockDisplaySystem(contexts, TimeControlMenu));
        Add(new SelfSelectSystem(contexts));
        Add(new ResetSystem(contexts));
        Add(new ActionSystem(contexts));
    }
}

public sealed class CleanupActiveStateEventsSystem(Contexts contexts) : StateEventsCleanupSystem(contexts, TimeControlMenu);

public sealed class SelfSelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, TimeControlMenu)
{
    protected override void Serve(UiEntity toggle) => toggle.SetActive(!toggle.isActiveState);
}

/// <summary>Every battle starts and ends at normal speed, also where the toggle is hidden or somebody else has changed the speed.</summary>
public sealed class ResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> toggles = contexts.ui.AllOf(TimeControlMenu);

    public void Execute()
    {
        if (starting.IsEmpty && ending.IsEmpty) return;
        foreach (var toggle in toggles)
        {
            // The flags are written directly, so the inactive event is raised even on a toggle
            // that is already inactive. ActionSystem then asks for normal speed in any case.
            toggle.isActiveState = toggle.isActiveStateEvent = false;
            toggle.isInactiveState = toggle.isInactiveStateEvent = true;
        }
    }
}

public sealed class ActionSystem(Contexts contexts) : IExecuteSystem
{
    const float Fast = 1.75f, Normal = 1;

    readonly IGroup<UiEntity> switched = contexts.ui.GetGroup(AllOf(TimeControlMenu).AnyOf(ActiveStateEvent, InactiveStateEvent));

    public void Execute()
    {
        // The speed follows the state and not the event: active asks for 1.75, inactive for 1.
        foreach (var toggle in switched) contexts.game.CreateEntity().AddRequestSetTimeScaleGame(toggle.isActiveState ? Fast : Normal);
    }
}
