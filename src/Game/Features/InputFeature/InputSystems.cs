/*
 * Turns the state of a single finger into components and short-lived events on a touch entity.
 * BootstrapInputSystem makes that entity when the start-up state ends; from then on
 * TouchDetectSystem copies phase, positions and delta from Touches into it. The swipe systems read
 * those values instead of the finger: one names a direction at the end of a long touch, the others
 * keep the TouchSwipe flag and raise the begin, move and end events. They meet only in the
 * entity's components, so they depend on the order in which InputSystems adds them.
 */
using System.Numerics;
using Engine;
using static InputMatcher;

namespace Game.Runtime.Features.InputFeature;

/// <summary>Touches and swipes of one finger; gestures of two belong to the camera.</summary>
public sealed class InputSystems : Feature
{
    public InputSystems(Contexts contexts)
    {
        // Clears the touch events of the previous run before TouchDetectSystem raises new ones, so
        // an event can be read until the next run begins.
        Add(new CleanupEventsSystem(contexts));
        Add(new BootstrapInputSystem(contexts));
        Add(new TouchDetectSystem(contexts));
        // Stands before InputSwipeEndSystem, so the direction is already written when the end
        // event of the swipe is raised.
        Add(new InputSwipeSystem(contexts));
        Add(new CleanupSwipeEventsSystem(contexts));
        Add(new InputSwipeBeganSystem(contexts));
        Add(new InputSwipeProcessSystem(contexts));
        Add(new InputSwipeEndSystem(contexts));
        Add(new InputEventSystems(contexts));
    }
}

public sealed class CleanupEventsSystem(Contexts contexts) : ClearComponentsSystem<InputEntity>(contexts.input,
    [InputTouchBeganEvent, InputTouchEndedEvent]);

/// <summary>Begins to follow touches when the program has started up.</summary>
public sealed class BootstrapInputSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> started = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in started)
        {
            var provider = Scene.Current.Find<InputEventProvider>() ?? throw new InvalidOperationException("InputEventProvider was not found!");
            var touch = provider.Ctor(contexts.input);
            touch.isTouchData = true;
            // InputSwipeSystem's filter turns Canceled down, and the zero delta below gives the
            // swipe systems a value to read before the first touch.
            touch.AddTouchPhase(Engine.TouchPhase.Canceled);
            touch.AddTouchDeltaPosition(default);
            touch.AddTouchDownPosition(default);
            touch.AddTouchUpPosition(default);
            touch.AddTouchMovePosition(default);
            touch.isTouchEnabled = true;
        }
    }
}

/// <summary>Notes what the only finger on the screen does. While there are several, nothing is noted.</summary>
public sealed class TouchDetectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> touches = contexts.input.AllOf(TouchData, UiEventDispatcher, TouchEnabled);

    public void Execute()
    {
        if (Touches.Count != 1) return;
        var finger = Touches.Get(0);
        foreach (var touch in touches)
            switch (finger.Phase)
            {
                case Engine.TouchPhase.Began: BeginTouch(touch, finger.Position); break;
                case Engine.TouchPhase.Stationary: StationaryTouch(touch, finger.Position); break;
                case Engine.TouchPhase.Moved: MovedTouch(touch, finger.Position, finger.Delta); break;
                case Engine.TouchPhase.Ended: EndedTouch(touch, finger.Position); break;
            }
    }

    static void BeginTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(Engine.TouchPhase.Began);
        touch.ReplaceTouchDownPosition(position);
        touch.uiPointerData.value.Position = position;
        touch.isInputTouchBeganEvent = true;
    }

    static void StationaryTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(Engine.TouchPhase.Stationary);
        touch.ReplaceTouchMovePosition(position);
        // A finger held still raises no more move events, while its swipe stays open.
        touch.ReplaceTouchDeltaPosition(default);
    }

    static void MovedTouch(InputEntity touch, Vector2 position, Vector2 delta)
    {
        touch.ReplaceTouchPhase(Engine.TouchPhase.Moved);
        touch.ReplaceTouchMovePosition(position);
        touch.ReplaceTouchDeltaPosition(delta);
    }

    static void EndedTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(Engine.TouchPhase.Ended);
        touch.ReplaceTouchUpPosition(position);
        // With the last delta left in place, InputSwipeBeganSystem would begin a new swipe in the
        // next run, when the finger is already gone.
        touch.ReplaceTouchDeltaPosition(default);
        touch.uiPointerData.value.Position = position;
        touch.isPointerOverUiElement = touch.uiEventDispatcher.value.IsOverInterface(position);
        touch.isInputTouchEndedEvent = true;
    }
}

/// <summary>Names the direction of a touch that ended far from where it began.</summary>
public sealed class InputSwipeSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    const float MinSwipeDist = 100;

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == Engine.TouchPhase.Ended;

    protected override void Execute(List<InputEntity> touches)
    {
        foreach (var touch in touches)
        {
            // Points from the end back to the start, against the finger's movement: down at (500,
            // 300) and up at (350, 280) give (150, 20), so the result is Right.
            var way = touch.touchDownPosition.value - touch.touchUpPosition.value;
            var (across, up) = (MathF.Abs(way.X), MathF.Abs(way.Y));
            // One axis must exceed 100 units; exactly 100 is too short, and then the direction of
            // an earlier swipe stays in place.
            if (across <= MinSwipeDist && up <= MinSwipeDist) continue;
            // The longer axis decides, and a tie counts as horizontal.
            touch.ReplaceTouchSwipeDirection(up > across
                ? way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down
                : way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left);
        }
    }
}

public sealed class CleanupSwipeEventsSystem(Contexts contexts) : ClearComponentsSystem<InputEntity>(contexts.input,
    [InputSwipeBeganEvent, InputSwipeMovedEvent, InputSwipeEndedEvent]);

public sealed class InputSwipeBeganSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> resting = contexts.input.GetGroup(
        AllOf(TouchData, TouchEnabled, TouchDeltaPosition)
            .NoneOf(TouchSwipe, InputTouchBeganEvent, InputTouchEndedEvent));

    public void Execute()
    {
        foreach (var touch in resting)
        {
            // The length is compared as a square: a delta of (1, 0) gives 1 and is passed over,
            // (1, 1) gives 2 and begins a swipe.
            if (touch.touchDeltaPosition.value.LengthSquared() <= 1) continue;
            touch.isTouchSwipe = true;
            touch.isInputSwipeBeganEvent = true;
        }
    }
}

public sealed class InputSwipeProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> swiping = contexts.input.AllOf(TouchData, TouchEnabled, TouchSwipe, TouchDeltaPosition);

    /// <summary>
    /// Runs after InputSwipeBeganSystem, so the run that begins a swipe also raises its first move
    /// event.
    /// </summary>
    public void Execute()
    {
        foreach (var touch in swiping)
            if (touch.touchDeltaPosition.value.LengthSquared() > 0) touch.isInputSwipeMovedEvent = true;
    }
}

public sealed class InputSwipeEndSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The touch's end event is raised earlier in the same run and cleared at the start of the
    /// next, so a swipe ends in the run in which its finger lifts.
    /// </summary>
    readonly IGroup<InputEntity> ending = contexts.input.AllOf(TouchData, TouchEnabled, TouchSwipe, InputTouchEndedEvent);

    public void Execute()
    {
        foreach (var touch in ending)
        {
            touch.isTouchSwipe = false;
            touch.isInputSwipeEndedEvent = true;
        }
    }
}
