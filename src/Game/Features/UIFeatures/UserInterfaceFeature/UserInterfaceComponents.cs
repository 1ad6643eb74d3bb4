using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

[Ui] public sealed class RequestUserInterfaceInitializeComponent : IComponent;

// Open or closed, and while it is open, visible or hidden. ScreenStates sets a state together with its event;
// DisplayEventsCleanupSystem takes the events back at the head of the list of the feature that owns the screen.

[Ui] public sealed class OpenedStateComponent : IComponent;
[Ui, Event] public sealed class OpenedStateEventComponent : IComponent;
[Ui, Event] public sealed class ClosedStateEventComponent : IComponent;
[Ui] public sealed class VisibleStateComponent : IComponent;
[Ui, Event] public sealed class VisibleStateEventComponent : IComponent;
[Ui, Event] public sealed class HiddenStateEventComponent : IComponent;

/// <summary>Where rewards that fly to the element arrive.</summary>
[Ui] public sealed class UiElementShapeComponent : IComponent { public RectTransform value; }
