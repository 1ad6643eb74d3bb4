namespace Game.Runtime.Components;

// Lasting states come in pairs, of which an entity carries one or neither. Whoever switches a state raises its
// event in the same step; the owning feature clears the event at its place in the next frame.

/// <summary>A unit or ladder that takes part in the battle; an interface item that can be used now.</summary>
[Game, Ui] public sealed class ActiveStateComponent : IComponent;
[Game, Ui] public sealed class InactiveStateComponent : IComponent;
[Game, Ui, Event<UiAttribute>] public sealed class ActiveStateEventComponent : IComponent;
[Game, Ui, Event<UiAttribute>] public sealed class InactiveStateEventComponent : IComponent;

[Game, Ui, Feedback] public sealed class EnabledStateComponent : IComponent;
[Game, Ui, Feedback] public sealed class DisabledStateComponent : IComponent;
[Game, Ui, Feedback, Event] public sealed class EnabledStateEventComponent : IComponent;
[Game, Ui, Feedback, Event] public sealed class DisabledStateEventComponent : IComponent;

[Ui] public sealed class AvailableStateComponent : IComponent;
[Ui] public sealed class UnavailableStateComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class AvailableStateEventComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class UnavailableStateEventComponent : IComponent;

[Ui] public sealed class LockedStateComponent : IComponent;
[Ui] public sealed class UnlockedStateComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class LockedStateEventComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class UnlockedStateEventComponent : IComponent;

/// <summary>The element shows its badge.</summary>
[Ui] public sealed class NotificationStateComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class NotificationStateAddedEventComponent : IComponent;
[Ui, Event<UiAttribute>] public sealed class NotificationStateRemovedEventComponent : IComponent;

/// <summary>A mana orb or an island chunk that has been activated; in the camera context, a phase that has.</summary>
[Camera, Game] public sealed class ActivatedComponent : IComponent;
[Game] public sealed class DeactivatedComponent : IComponent;
[Game] public sealed class ActivateEventComponent : IComponent;
[Game] public sealed class DeactivateEventComponent : IComponent;
[Game] public sealed class RequestActivateComponent : IComponent;
