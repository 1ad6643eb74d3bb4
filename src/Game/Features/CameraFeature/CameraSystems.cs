using Game.Runtime.Features.CameraFeature.Systems;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>The battle's camera: fingers and events set targets, and at the end everything glides towards them.</summary>
public sealed class CameraSystems : Feature
{
    public CameraSystems(Contexts contexts)
    {
        Add(new BootstrapCameraSystem(contexts));
        Add(new CameraActivationSystem(contexts));
        Add(new ZoomResetDelayCounterSystem(contexts));
        Add(new SlowMotionCameraDistanceMoveSystem(contexts));
        Add(new SlowMotionCameraResetSystem(contexts));
        Add(new PlayerControlSystem(contexts));
        Add(new PlayerInputSystem(contexts));
        Add(new SetCameraStateSystem(contexts));
        Add(new CyclicRotationActivationTimerResetSystem(contexts));
        Add(new CyclicRotationActivationTimerSystem(contexts));
        Add(new FinalScreenUpdateBoundsSystem(contexts));
        Add(new UpdateBoundsSystem(contexts));
        Add(new CameraPhaseActivateSystem(contexts));
        Add(new CameraPhaseDestroySystem(contexts));
        Add(new CameraPhaseResetSystem(contexts));
        Add(new RotateSystem(contexts));
        Add(new CyclicRotationSystem(contexts));
        Add(new ZoomSystem(contexts));
        Add(new ZoomStateResetSystem(contexts));
        Add(new ZoomStateSystem(contexts));
        Add(new MoveSystem(contexts));
        Add(new MoveFinalScreenSystem(contexts));
        Add(new PanoramaSystem(contexts));
        Add(new PanoramaResetSystem(contexts));
        Add(new UpdateSystem(contexts));
        Add(new CameraPositionResetSystem(contexts));
        Add(new CameraEventSystems(contexts));
        Add(new CameraCleanupSystems(contexts));
    }
}
