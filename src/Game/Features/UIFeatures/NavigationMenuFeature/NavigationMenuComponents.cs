/*
 * Describes the navigation bar: tags for the bar and its options, the bar's measurements, and the
 * rectangle that SelectedSystem computes from them for each option.
 */
using System.Numerics;

namespace Game.Runtime.Features.UIFeatures.NavigationMenuFeature;

[Ui] public sealed class NavigationMenuComponent : IComponent;

[Ui]
public sealed class NavigationMenuRectDataComponent : IComponent
{
    public int optionCount;
    public float padding;
    public float spacing;
    public float selectedWidth;
    public float normalWidth;
}

[Ui] public sealed class NavigationMenuOptionComponent : IComponent;
[Ui] public sealed class NavigationMenuOptionStoreComponent : IComponent;
[Ui] public sealed class NavigationMenuOptionSquadUpgradeMenuComponent : IComponent;
[Ui] public sealed class NavigationMenuOptionMapComponent : IComponent;
[Ui] public sealed class NavigationMenuOptionDefaultComponent : IComponent;

/// <summary>
/// Cleanup removes it, so a listener has to apply the values when it is told of them. The x of
/// anchoredPosition is the option's centre, measured from the bar's left edge.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class NavigationMenuOptionRectComponent : IComponent
{
    public Vector2 sizeDelta;
    public Vector2 anchoredPosition;
    public bool selected;
    public bool animated;
}

[Ui] public sealed class RequestNavigationMenuSelectStoreComponent : IComponent;
