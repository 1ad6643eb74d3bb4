/*
 * Turns requests for a camera state into the two flags by which other systems pick their cameras.
 * A state that is neither of the two, such as None, clears both.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class SetCameraStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> requests = contexts.camera.GetGroup(CameraMatcher.RequestSetCameraState);
    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);

    public void Execute()
    {
        // Later requests overwrite earlier ones, and PlayerControlSystem counts on this when a
        // battle ends in a result.
        foreach (var request in requests.GetEntities())
        {
            foreach (var rig in cameras.GetEntities())
            {
                rig.isCameraPlayerControlMoveState = request.requestSetCameraState.value == CameraMoveStates.PlayerControl;
                rig.isCameraCyclicRotationMoveState = request.requestSetCameraState.value == CameraMoveStates.CyclicRotation;
            }
            request.Destroy();
        }
    }
}
