namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>Takes back whether the last frame's presses were accepted, before any menu judges new ones.</summary>
public sealed class SelectActionCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> answered = contexts.ui.GetGroup(
        UiMatcher.AnyOf(UiMatcher.SelectActionConfirmedEvent, UiMatcher.SelectActionRejectedEvent));

    public void Execute()
    {
        foreach (var element in answered.GetEntities())
            element.isSelectActionConfirmedEvent = element.isSelectActionRejectedEvent = false;
    }
}
