namespace Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;

/// <summary>Asks for a short message to the player, not before a time on the engine's clock.</summary>
[Ui] public sealed class RequestNotificationWidgetShowComponent : IComponent { public string message; public float delay; }

[Ui] public sealed class NotificationWidgetComponent : IComponent;
[Ui] public sealed class RequestSelfNotificationWidgetShowComponent : IComponent { public string message; public float delay; }
[Ui] public sealed class RequestSelfNotificationWidgetHideImmediateComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class NotificationWidgetMessageComponent : IComponent { public string message; }
[Ui] public sealed class NotificationWidgetHideDelayComponent : IComponent { public float value; }
