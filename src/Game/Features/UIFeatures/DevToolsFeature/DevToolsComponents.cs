/*
 * Holds the data of the developer overlay: marks for the overlay and its buttons, a request to
 * toggle it, and two short-lived events that bring the pause state and the island's name to the
 * views.
 */
namespace Game.Runtime.Features.UIFeatures.DevToolsFeature;

[Ui] public sealed class DevToolsComponent : IComponent;
[Ui] public sealed class RequestDevToolsDisplayToggleComponent : IComponent;
[Ui] public sealed class DevToolsButtonDisplayedComponent : IComponent;
[Ui] public sealed class DevToolsButtonPauseComponent : IComponent;
[Ui] public sealed class DevToolsButtonEndPhaseComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class DevToolsGamePauseComponent : IComponent { public bool value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class DevToolsIslandNameComponent : IComponent { public string value; }
