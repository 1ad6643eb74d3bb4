using Engine;

namespace Game.Runtime.Components;

// A RequestSelf component is set on the entity that it concerns; its feature serves and removes it.

/// <summary>The entity takes selections and presses now.</summary>
[Game, Meta, Ui] public sealed class SelectableComponent : IComponent;
[Game, Meta, Ui] public sealed class SelectedComponent : IComponent;

/// <summary>On tiles and buildings raised without Selected: they were picked as a goal.</summary>
[Game, Meta, Ui, Event<UiAttribute>] public sealed class SelectedEventComponent : IComponent;
[Game, Meta, Ui, Event<UiAttribute>] public sealed class DeselectedEventComponent : IComponent;

/// <summary>Asks for selection; on a plain button it reports a press.</summary>
[Game, Meta, Ui] public sealed class RequestSelfSelectComponent : IComponent;
[Game, Meta, Ui] public sealed class RequestSelfDeselectComponent : IComponent;

/// <summary>The press was accepted, or refused: buttons answer with different sounds.</summary>
[Game, Meta, Ui] public sealed class SelectActionConfirmedEventComponent : IComponent;
[Game, Meta, Ui] public sealed class SelectActionRejectedEventComponent : IComponent;

/// <summary>The slot lost its selection to another slot of the same state within this frame.</summary>
[Game, Meta, Ui] public sealed class DirtyDeselectedEventComponent : IComponent;

/// <summary>Asks for a perk card to be taken.</summary>
[Game, Meta, Ui] public sealed class RequestSelfSelectedActionComponent : IComponent;

[Game] public sealed class RequestSelectHeroComponent : IComponent { public int id; }
[Game] public sealed class RequestDeselectHeroComponent : IComponent { public int id; }

// The collider through which a touch finds the entity, and its id.
[Game] public sealed class SelectColliderComponent : IComponent { public Collider value; }
[Game] public sealed class SelectColliderIdComponent : IComponent { public int value; }
