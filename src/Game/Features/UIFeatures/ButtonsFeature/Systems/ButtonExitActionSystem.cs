/*
 * Asks for the level to be unloaded, through a new meta entity, for each exit button whose tap was
 * confirmed.
 */
namespace Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

public sealed class ButtonExitActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.ButtonActionConfirmed, UiMatcher.ButtonExit));

    public void Execute()
    {
        foreach (var _ in confirmed.GetEntities())
            contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
    }
}
