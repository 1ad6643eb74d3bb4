using Game.Runtime.Features.InputFeature.Systems;

namespace Game.Runtime.Features.InputFeature;

/// <summary>Touches and swipes of one finger; gestures of two belong to the camera.</summary>
public sealed class InputSystems : Feature
{
    public InputSystems(Contexts contexts)
    {
        Add(new CleanupEventsSystem(contexts));
        Add(new BootstrapInputSystem(contexts));
        Add(new TouchDetectSystem(contexts));
        Add(new InputSwipeSystem(contexts));
        Add(new CleanupSwipeEventsSystem(contexts));
        Add(new InputSwipeBeganSystem(contexts));
        Add(new InputSwipeProcessSystem(contexts));
        Add(new InputSwipeEndSystem(contexts));
        Add(new InputEventSystems(contexts));
    }
}
