using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>The canvas that holds all screens. There is one.</summary>
public sealed class UiCanvasRoot : Component
{
    /// <summary>
    /// The whole screen's rectangle. Something over a place in the world stands at the share of this size at which the camera
    /// sees the place.
    /// </summary>
    public static RectTransform RectTransform { get; private set; } = null!;

    /// <summary>Screens that are switched off here stay out of the game for good.</summary>
    public UiCanvasView[] UiElements { get; set; } = [];

    public void Ctor(UiContext context)
    {
        RectTransform = (RectTransform)Transform;
        foreach (var screen in UiElements)
            if (screen.SceneObject.ActiveSelf) screen.Ctor(context);
        GetComponent<Canvas>()!.Enabled = true;
    }

    // Screens stay inactive until they are linked, which closes them.
    protected override void OnCreated() => GetComponent<Canvas>()!.Enabled = false;
}
