/*
 * Opens the slow-motion overlay while a game entity has both the time state and the slow-motion
 * state, and closes it once none has.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;

/// <summary>The vignette over the battle while it runs in slow motion.</summary>
public sealed class SlowMotionMenuSystems : Feature
{
    public SlowMotionMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, SlowMotionMenu));
        Add(new DisplaySystem(contexts));
    }
}

public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> slowed = contexts.game.AllOf(GameMatcher.TimeState, GameMatcher.SlowMotionState);
    readonly IGroup<UiEntity> overlays = contexts.ui.AllOf(SlowMotionMenu);

    public void Execute()
    {
        foreach (var overlay in overlays)
        {
            // The overlay's present state is tested first, so Open and Close are called on a
            // change and not in every frame, which would start the fade over and over.
            if (!slowed.IsEmpty && !overlay.isOpenedState) overlay.Open();
            if (slowed.IsEmpty && overlay.isOpenedState) overlay.Close();
        }
    }
}
