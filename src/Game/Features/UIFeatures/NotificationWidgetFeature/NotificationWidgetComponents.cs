namespace Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;

/// <summary>Asks for a short message to the player, not before a time on the engine's clock.</summary>
[Ui] public sealed class RequestNotificationWidgetShowComponent : IComponent { public string message; public float delay; }
