/*
 * Copies the state of the one finger on the screen into the touch entity, as phase, positions,
 * delta and events for the swipe systems to read. Execute picks a method by the finger's phase,
 * and each of the four writes its own set of components; a phase without a case changes nothing.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.InputFeature.Systems;

/// <summary>Notes what the only finger on the screen does. While there are several, nothing is noted.</summary>
public sealed class TouchDetectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> touches = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.TouchData, InputMatcher.UiEventDispatcher, InputMatcher.TouchEnabled));

    public void Execute()
    {
        // With no finger or with several, the entity keeps what was last noted.
        if (Touches.Count != 1) return;
        var finger = Touches.Get(0);
        foreach (var touch in touches.GetEntities())
            switch (finger.Phase)
            {
                case TouchPhase.Began: BeginTouch(touch, finger.Position); break;
                case TouchPhase.Stationary: StationaryTouch(touch, finger.Position); break;
                case TouchPhase.Moved: MovedTouch(touch, finger.Position, finger.Delta); break;
                case TouchPhase.Ended: EndedTouch(touch, finger.Position); break;
            }
    }

    static void BeginTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(TouchPhase.Began);
        touch.ReplaceTouchDownPosition(position);
        touch.uiPointerData.value.Position = position;
        touch.isInputTouchBeganEvent = true;
    }

    static void StationaryTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(TouchPhase.Stationary);
        touch.ReplaceTouchMovePosition(position);
        // A finger at rest must clear the delta of its last movement, or the swipe would seem to
        // go on moving.
        touch.ReplaceTouchDeltaPosition(default);
    }

    static void MovedTouch(InputEntity touch, Vector2 position, Vector2 delta)
    {
        touch.ReplaceTouchPhase(TouchPhase.Moved);
        touch.ReplaceTouchMovePosition(position);
        touch.ReplaceTouchDeltaPosition(delta);
    }

    static void EndedTouch(InputEntity touch, Vector2 position)
    {
        touch.ReplaceTouchPhase(TouchPhase.Ended);
        touch.ReplaceTouchUpPosition(position);
        // With the last delta kept, InputSwipeBeganSystem could take the lifted finger for a new
        // swipe once the end event is gone.
        touch.ReplaceTouchDeltaPosition(default);
        touch.uiPointerData.value.Position = position;
        touch.isPointerOverUiElement = touch.uiEventDispatcher.value.IsOverInterface(position);
        touch.isInputTouchEndedEvent = true;
    }
}
