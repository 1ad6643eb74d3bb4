/*
 * Carries out the move that FinalScreenUpdateBoundsSystem has prepared, by shifting the pivot's
 * target from start to end. The pivot itself follows in UpdateSystem, so it can still be gliding
 * when the move is over.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class MoveFinalScreenSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.CameraRig);
    readonly IGroup<CameraEntity> moves = contexts.camera.GetGroup(CameraMatcher.CameraPivotPositionSwitchTimer);

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
        {
            // Asked anew for each rig, since the Destroy below may just have removed the last
            // move.
            if (moves.count == 0) return;
            var move = moves.GetEntities()[0];
            var whole = rig.cameraHeightOffsetSwitchTime.value;
            move.cameraPivotPositionSwitchTimer.value += Time.deltaTimeCamera;
            rig.ReplaceCameraPivotPointPosition(Maths.Lerp(move.cameraPivotPositionSwitchStartPoint.value,
                move.cameraPivotPositionSwitchEndPoint.value, move.cameraPivotPositionSwitchTimer.value / whole));
            if (move.cameraPivotPositionSwitchTimer.value >= whole) move.Destroy();
        }
    }
}
