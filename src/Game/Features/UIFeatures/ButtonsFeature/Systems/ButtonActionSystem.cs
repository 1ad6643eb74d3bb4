/*
 * Confirms a tap only on an interactable button and blocks that button in the same step, so that a
 * quick second tap finds it not interactable.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

public sealed class ButtonActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> tapped = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.ButtonAction, UiMatcher.ButtonInteractable));

    public void Execute()
    {
        foreach (var button in tapped.GetEntities())
        {
            button.isButtonInteractable = false;
            button.isButtonActionConfirmed = true;
            button.ReplaceButtonActionBlockedTime(GlobalConstants.ButtonActionBlockedTime);
        }
    }
}
