/*
 * Opens the victory screen with the victory state, shows its continue button and leaves on
 * request. The order of the list matters: old display events are cleared first, then
 * DisplayInStateSystem raises the opened event that ShowContinueButtonSystem reads in the same
 * pass. ContinueSystem closes the screen and asks for the level to be unloaded.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.VictoryMenuFeature;

public sealed class VictoryMenuSystems : Feature
{
    public VictoryMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, VictoryMenu));
        Add(new DisplayInStateSystem(contexts, VictoryMenu, AppStateMatcher.AppStateVictory));
        Add(new ShowContinueButtonSystem(contexts));
        Add(new ContinueSystem(contexts));
    }
}

public sealed class ShowContinueButtonSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> opened = contexts.ui.AllOf(VictoryMenu, OpenedStateEvent);

    public void Execute()
    {
        foreach (var menu in opened) menu.isShowContinueButton = true;
    }
}

/// <summary>Closes the screen and leaves for the map. Not while an advertisement for the rewards runs: on the map it could not be paid.</summary>
public sealed class ContinueSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestHideVictoryMenu)
{
    readonly IGroup<UiEntity> open = contexts.ui.AllOf(VictoryMenu, OpenedState);
    readonly IGroup<UiEntity> watching = contexts.ui.AllOf(GameRewardMenu, AwaitedAdvertisement);

    protected override void Serve(UiEntity request)
    {
        if (!watching.IsEmpty || open.First is not { } menu) return;
        // Close drops the opened state, so a second request finds no open menu and asks for no
        // second unload.
        menu.Close();
        menu.isHideContinueButton = true;
        contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
    }
}
