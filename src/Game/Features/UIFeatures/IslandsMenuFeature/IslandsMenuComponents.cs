/*
 * Declares the state of the island menu: its marker, the enabled flags of the two arrows with
 * change events, the lock that refuses switches, and the requests to refresh or to step to a
 * neighbour.
 */
namespace Game.Runtime.Features.UIFeatures.IslandsMenuFeature;

[Ui] public sealed class IslandsMenuComponent : IComponent;
[Ui, Event] public sealed class IslandMenuButtonPreviousEnabledComponent : IComponent { public bool value; }
[Ui, Event] public sealed class IslandMenuButtonNextEnabledComponent : IComponent { public bool value; }
[Ui] public sealed class IslandMenuButtonsLockedComponent : IComponent;
[Ui] public sealed class IslandMenuUpdateInfoComponent : IComponent;
[Ui] public sealed class RequestSetIslandMenuNextIslandComponent : IComponent;
[Ui] public sealed class RequestSetIslandMenuPreviousIslandComponent : IComponent;
