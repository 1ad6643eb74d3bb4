using Engine;

namespace Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;

public sealed class NotificationConfig : ConfigurationAsset
{
    /// <summary>Seconds for which a toast stays.</summary>
    [Positive] public float HideDelay = 5;

    /// <summary>Seconds of its fade-in, and of its fade-out.</summary>
    [Range(0)] public float HideDuration = 0.5f;
}
