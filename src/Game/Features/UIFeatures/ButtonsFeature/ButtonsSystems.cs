/*
 * Turns raw taps on button entities into confirmed ones and acts on those for exit and restart. A
 * button goes from interactable to blocked when a tap is confirmed, and back once its blocked time
 * has run out. ButtonActionSystem has to run before the exit and restart systems, which read its
 * confirmation in the same pass; the cleanup phase then removes taps and confirmations alike.
 */
using Game.Runtime.Core;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>Lets one tap on a button count and drops those that follow too closely.</summary>
public sealed class ButtonsSystems : Feature
{
    public ButtonsSystems(Contexts contexts)
    {
        // Runs before ButtonActionSystem, so a tap in the frame in which the block ends still
        // counts, and a new block is not shortened in the pass that sets it.
        Add(new ButtonActionBlockedTimeSystem(contexts));
        Add(new ButtonActionSystem(contexts));
        Add(new ButtonActionCleanupSystem(contexts));
        Add(new ButtonExitActionSystem(contexts));
        Add(new ButtonRestartActionSystem(contexts));
    }
}

public sealed class ButtonActionBlockedTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> blocked = contexts.ui.AllOf(ButtonActionBlockedTime);

    public void Execute()
    {
        foreach (var button in blocked)
        {
            // Unscaled time lets the block run out even while the time scale is 0.
            button.buttonActionBlockedTime.value -= Time.unscaledDeltaTime;
            if (button.buttonActionBlockedTime.value > 0) continue;
            button.RemoveButtonActionBlockedTime();
            button.isButtonInteractable = true;
        }
    }
}

public sealed class ButtonActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> tapped = contexts.ui.AllOf(ButtonAction, ButtonInteractable);

    public void Execute()
    {
        foreach (var button in tapped)
        {
            button.isButtonInteractable = false;
            button.isButtonActionConfirmed = true;
            button.ReplaceButtonActionBlockedTime(GlobalConstants.ButtonActionBlockedTime);
        }
    }
}

public sealed class ButtonActionCleanupSystem(Contexts contexts) : ICleanupSystem
{
    /// <summary>
    /// AnyOf also catches taps on blocked buttons; left in place, they would count as soon as the
    /// block ended.
    /// </summary>
    readonly IGroup<UiEntity> tapped = contexts.ui.AnyOf(ButtonAction, ButtonActionConfirmed);

    public void Cleanup()
    {
        foreach (var button in tapped)
            button.isButtonAction = button.isButtonActionConfirmed = false;
    }
}

public sealed class ButtonExitActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.AllOf(ButtonActionConfirmed, ButtonExit);

    public void Execute()
    {
        foreach (var _ in confirmed)
            contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
    }
}

public sealed class ButtonRestartActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.AllOf(ButtonActionConfirmed, ButtonRestart);

    public void Execute()
    {
        foreach (var _ in confirmed)
            contexts.meta.CreateEntity().isRequestGameLevelRestart = true;
    }
}
