/*
 * Data for the list of provinces: markers, requests to show and hide it, and what each item
 * displays.
 */
namespace Game.Runtime.Features.UIFeatures.ProvincesMenuFeature;

[Ui] public sealed class ProvincesMenuComponent : IComponent;
[Ui] public sealed class ProvincesMenuItemComponent : IComponent;
[Ui] public sealed class RequestShowProvincesMenuComponent : IComponent;
[Ui] public sealed class RequestHideProvincesMenuComponent : IComponent;
/// <summary>
/// Has no cleanup, because ProvinceItemSelectedSystem reads it at a later tap.
/// </summary>
[Ui, Event] public sealed class ProvincesMenuItemAvailableComponent : IComponent { public bool value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class ProvincesMenuItemInfoComponent : IComponent
{
    public string header;
    public string description;
}

/// <summary>
/// A whole percentage with the fraction cut off: 2 of 3 gives 66.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvincesMenuItemProgressComponent : IComponent { public int value; }
