using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.PauseMenuFeature;

/// <summary>The pause button and the panel that it opens. The battle stands still while the panel is shown.</summary>
public sealed class PauseMenuSystems : Feature
{
    public PauseMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, PauseMenu));
        Add(new DisplayInStateSystem(contexts, PauseMenu, AppStateMatcher.AppStateGame));
        Add(new BlockDisplaySystem(contexts, PauseMenu));
        Add(new ContentStateEventsCleanupSystem(contexts));
        Add(new ContentDisplaySystem(contexts));
        Add(new PauseGameSystem(contexts));
    }
}

public sealed class ContentStateEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [PauseMenuContentShowStateEvent, PauseMenuContentHideStateEvent]);

/// <summary>Shows and hides the panel. Hiding wins over showing, and the end of the battle hides.</summary>
public sealed class ContentDisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> leftOpen = contexts.ui.GetGroup(AllOf(PauseMenuContentShowState).NoneOf(OpenedState));
    readonly IGroup<UiEntity> asked = contexts.ui.AnyOf(RequestSelfPauseMenuContentShow, RequestSelfPauseMenuContentHide);

    public void Execute()
    {
        foreach (var menu in leftOpen) menu.isRequestSelfPauseMenuContentHide = true;
        foreach (var menu in asked)
        {
            var show = menu.isOpenedState && !menu.isRequestSelfPauseMenuContentHide;
            menu.isRequestSelfPauseMenuContentShow = menu.isRequestSelfPauseMenuContentHide = false;
            menu.isPauseMenuContentShowStateEvent = show && !menu.isPauseMenuContentShowState;
            menu.isPauseMenuContentHideStateEvent = !show && !menu.isPauseMenuContentHideState;
            menu.isPauseMenuContentShowState = menu.isRequestPauseGame = show;
            menu.isPauseMenuContentHideState = menu.isRequestUnpauseGame = !show;
            // A panel that goes with the battle was not tapped, and makes no click.
            menu.isSelectActionConfirmedEvent = menu.isOpenedState;
            if (!show) contexts.ui.CreateEntity().isRequestGameSettingsMenuSaveSettings = true;
        }
    }
}

/// <summary>Stops and resumes the battle, its camera and its effects. The interface keeps moving.</summary>
public sealed class PauseGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asked = contexts.ui.AnyOf(RequestPauseGame, RequestUnpauseGame);

    public void Execute()
    {
        foreach (var menu in asked)
        {
            var pause = !menu.isRequestUnpauseGame;
            menu.isRequestPauseGame = menu.isRequestUnpauseGame = false;
            foreach (var channel in Time.BattleChannels) Time.SetPause(pause, channel);
        }
    }
}
