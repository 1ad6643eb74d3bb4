/*
 * Counts down each blocked button in unscaled time, whatever the time scale is, and makes it
 * interactable again once the time is used up.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

public sealed class ButtonActionBlockedTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> blocked = contexts.ui.GetGroup(UiMatcher.ButtonActionBlockedTime);

    public void Execute()
    {
        foreach (var button in blocked.GetEntities())
        {
            button.buttonActionBlockedTime.value -= Time.unscaledDeltaTime;
            // With 0.02 left, a frame of 0.03 gives -0.01 and ends the block.
            if (button.buttonActionBlockedTime.value > 0) continue;
            button.RemoveButtonActionBlockedTime();
            button.isButtonInteractable = true;
        }
    }
}
