/*
 * Turns each confirmed tap on a restart button into a new meta entity that requests the level
 * restart; unconfirmed taps are ignored.
 */
namespace Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

public sealed class ButtonRestartActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.ButtonActionConfirmed, UiMatcher.ButtonRestart));

    public void Execute()
    {
        foreach (var _ in confirmed.GetEntities())
            contexts.meta.CreateEntity().isRequestGameLevelRestart = true;
    }
}
