using System.Numerics;
using Engine;

namespace Game.Runtime.Features.InputFeature;

// One entity follows the touch of a single finger. Positions are screen units from the lower left corner.

[Input] public sealed class TouchDataComponent : IComponent;
[Input] public sealed class TouchEnabledComponent : IComponent;
[Input] public sealed class UiEventDispatcherComponent : IComponent { public PointerEvents value; }
[Input] public sealed class UiRaycasterComponent : IComponent { public Raycaster? value; }
[Input] public sealed class UiPointerDataComponent : IComponent { public PointerEvent value; }

[Input] public sealed class TouchPhaseComponent : IComponent { public TouchPhase value; }
[Input] public sealed class TouchDownPositionComponent : IComponent { public Vector2 value; }
[Input] public sealed class TouchMovePositionComponent : IComponent { public Vector2 value; }
[Input] public sealed class TouchDeltaPositionComponent : IComponent { public Vector2 value; }
[Input] public sealed class TouchUpPositionComponent : IComponent { public Vector2 value; }

/// <summary>The last touch ended over the interface.</summary>
[Input] public sealed class PointerOverUiElementComponent : IComponent;

[Input] public sealed class TouchSwipeComponent : IComponent;
[Input] public sealed class TouchSwipeDirectionComponent : IComponent { public SwipeDirection value; }

[Input] public sealed class InputTouchBeganEventComponent : IComponent;
[Input] public sealed class InputTouchEndedEventComponent : IComponent;
[Input] public sealed class InputSwipeBeganEventComponent : IComponent;
[Input] public sealed class InputSwipeMovedEventComponent : IComponent;
[Input] public sealed class InputSwipeEndedEventComponent : IComponent;

/// <summary>Where the finger came from: moving it to the left asks for what lies to the right.</summary>
public enum SwipeDirection { Up, Down, Left, Right }
