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

/// <summary>A switch that a click turns over.</summary>
public sealed class Toggle : Control, IPointerClickHandler
{
    bool isOn;
    Graphic? mark;

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            SetQuietly(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Shown while the switch is on.</summary>
    public Graphic? Mark
    {
        get => mark;
        set
        {
            mark = value;
            if (mark != null) mark.Enabled = isOn;
        }
    }

    /// <summary>Shows a state without telling anyone, for views that follow a stored setting.</summary>
    public void SetQuietly(bool value)
    {
        isOn = value;
        if (mark != null) mark.Enabled = value;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable) IsOn = !isOn;
    }
}
