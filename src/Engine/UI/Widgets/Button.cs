namespace Engine;

/// <summary>A part of the interface that can be switched off, by itself or by a group above it.</summary>
public abstract class Control : Component
{
    /// <summary>Off, it does nothing but still covers what lies behind it.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the button and all canvas groups above it are interactable.</summary>
    public bool IsInteractable => Interactable && IsAllowed(Transform);

    /// <summary>Whether every group from here upwards lets controls work.</summary>
    public static bool IsAllowed(Transform from)
    {
        for (var at = from; at != null; at = at.Parent)
            if (at is RectTransform { Group: { IsLive: true, Interactable: false } }) return false;
        return true;
    }
}

/// <summary>
/// Tells of clicks. Views that take a click whether or not controls work implement <see cref="IPointerClickHandler"/> instead.
/// </summary>
public sealed class Button : Control, IPointerClickHandler
{
    public event Action? Clicked;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable) Clicked?.Invoke();
    }
}
