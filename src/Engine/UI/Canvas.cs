using System.Numerics;

namespace Engine;

/// <summary>
/// Draws the interface below it. The topmost canvas either fills the screen, where world positions are screen units, or stands
/// in the world and is seen by a camera. A canvas inside another is a switch and a place in the drawing order of its own.
/// </summary>
public sealed class Canvas : Component
{
    int? order;
    bool isWorld;

    /// <summary>Stands in the world; only the topmost canvas is asked.</summary>
    public bool IsWorld
    {
        get => isWorld;
        set
        {
            if (isWorld == value) return;
            isWorld = value;
            (Transform as RectTransform)?.MarkLayout();
        }
    }

    /// <summary>Sees a world canvas; without one, the scene's main camera does.</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>What a world canvas is drawn and hit through now: nothing while that camera is switched off.</summary>
    public Camera? SeeingCamera
    {
        get
        {
            if (WorldCamera != null) return WorldCamera.IsLive ? WorldCamera : null;
            if (SceneObject.Scene is not { } scene) return null;
            var cameras = scene.Live<Camera>();
            for (var i = 0; i < cameras.Count; i++)
                if (!cameras[i].IsOverlay) return cameras[i];
            return null;
        }
    }

    /// <summary>Higher is drawn later and hit first. Until it is set, the canvas stays where it hangs in its parent.</summary>
    public int SortingOrder
    {
        get => order ?? Above?.SortingOrder ?? 0;
        set => order = value;
    }

    public Canvas Root
    {
        get
        {
            var at = this;
            while (at.Above is { } above) at = above;
            return at;
        }
    }

    public RectTransform RectTransform => (RectTransform)Transform;

    public bool IsRoot => Above == null;

    internal int? OwnOrder => order;

    Canvas? Above => SceneObject.Parent?.GetComponentInParent<Canvas>();

    protected internal override void OnAttached()
    {
        RectTransform.Canvas = this;
        RectTransform.MarkLayout();
    }
}

/// <summary>Lets the pointer reach what a canvas shows. Switched off, everything below is passed through.</summary>
public sealed class Raycaster : Component
{
    protected internal override void OnAttached()
    {
        // It may also stand beside the dispatcher, on an object without a rectangle.
        if (Transform is RectTransform rect) rect.Raycaster = this;
    }
}

/// <summary>Three switches for everything below, each for itself: an invisible group still takes taps.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Off: buttons, toggles and scroll views below do nothing, but still cover what lies behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: the pointer passes through to what lies behind.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    protected internal override void OnAttached() => ((RectTransform)Transform).Group = this;
}

/// <summary>Cuts off whatever below it reaches beyond its rectangle, for the eye and for the pointer.</summary>
public sealed class Mask : Component
{
    /// <summary>Keeps this much more (or less, when negative) than the rectangle: left, bottom, right, top.</summary>
    public Vector4 Margin { get; set; }

    protected internal override void OnAttached() => ((RectTransform)Transform).Mask = this;
}
