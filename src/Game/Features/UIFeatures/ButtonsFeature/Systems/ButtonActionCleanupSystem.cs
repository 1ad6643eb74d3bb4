/*
 * Removes taps and confirmations in the cleanup phase, including taps on blocked buttons, which
 * would otherwise count once the block ended.
 */
namespace Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

public sealed class ButtonActionCleanupSystem(Contexts contexts) : ICleanupSystem
{
    readonly IGroup<UiEntity> tapped = contexts.ui.GetGroup(UiMatcher.AnyOf(UiMatcher.ButtonAction, UiMatcher.ButtonActionConfirmed));

    public void Cleanup()
    {
        foreach (var button in tapped.GetEntities())
            button.isButtonAction = button.isButtonActionConfirmed = false;
    }
}
