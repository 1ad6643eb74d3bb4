/*
 * Makes the touch entity when the bootstrap state ends: the provider links it to the interface,
 * then this system adds the touch components with neutral values and enables it.
 */
using Engine;
using Game.Runtime.Features.InputFeature.Views;

namespace Game.Runtime.Features.InputFeature.Systems;

/// <summary>Begins to follow touches when the program has started up.</summary>
public sealed class BootstrapInputSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> started = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in started.GetEntities())
        {
            var provider = Scene.Current.Find<InputEventProvider>() ?? throw new InvalidOperationException("InputEventProvider was not found!");
            var touch = provider.Ctor(contexts.input);
            touch.isTouchData = true;
            // InputSwipeSystem reacts to Ended alone, so this starting phase cannot be taken for a
            // finished touch.
            touch.AddTouchPhase(TouchPhase.Canceled);
            touch.AddTouchDeltaPosition(default);
            touch.AddTouchDownPosition(default);
            touch.AddTouchUpPosition(default);
            touch.AddTouchMovePosition(default);
            touch.isTouchEnabled = true;
        }
    }
}
