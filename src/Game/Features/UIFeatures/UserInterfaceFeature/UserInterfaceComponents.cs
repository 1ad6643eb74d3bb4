using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

[Ui] public sealed class RequestUserInterfaceInitializeComponent : IComponent;

// A screen is open or closed, and while open, visible or hidden. ScreenStates sets a state with its event; DisplayEventsCleanupSystem clears the
// events at the head of the owning feature's list.

[Ui] public sealed class OpenedStateComponent : IComponent;
[Ui, Event] public sealed class OpenedStateEventComponent : IComponent;
[Ui, Event] public sealed class ClosedStateEventComponent : IComponent;
[Ui] public sealed class VisibleStateComponent : IComponent;
[Ui, Event] public sealed class VisibleStateEventComponent : IComponent;
[Ui, Event] public sealed class HiddenStateEventComponent : IComponent;

[Ui] public sealed class CanvasComponent : IComponent { public Canvas value; }
[Ui, Event] public sealed class CanvasSortOrderComponent : IComponent { public int value; }

/// <summary>Where rewards that fly to the element arrive.</summary>
[Ui] public sealed class UiElementShapeComponent : IComponent { public RectTransform value; }
