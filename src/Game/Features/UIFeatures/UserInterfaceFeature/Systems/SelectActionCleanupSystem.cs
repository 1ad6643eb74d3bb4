namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>Takes back whether the last frame's presses were accepted, before any menu judges new ones.</summary>
public sealed class SelectActionCleanupSystem(Contexts contexts) : TakeBackSystem<UiEntity>(contexts.ui,
    [UiMatcher.SelectActionConfirmedEvent, UiMatcher.SelectActionRejectedEvent]);
