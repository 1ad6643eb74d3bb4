/*
 * Measures the island whenever a chunk's event changes what must be in view, and passes the
 * framing on in one of three ways. The first chunk is framed without a glide, a chunk with
 * influence gets a phase that MoveSystem plays, and one that connects without influence sets new
 * targets for UpdateSystem.
 */
using System.Numerics;
using static Game.Runtime.Features.GameFeatures.IslandFeature.Chunks.IslandChunkExtensions;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>
/// Frames the first chunk at once, and begins a phase for every chunk that comes near. Land can also appear at its place: then
/// the camera glides to the wider view by itself.
/// </summary>
public sealed class UpdateBoundsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber)
            .AnyOf(GameMatcher.ActivateEvent, GameMatcher.IslandChunkInfluenceEvent, GameMatcher.IslandChunkConnectedStateEvent));
    /// <summary>
    /// A chunk that is neither connected nor under influence does not widen the view.
    /// </summary>
    readonly IGroup<GameEntity> counting = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkBounds)
            .AnyOf(GameMatcher.IslandChunkConnectedState, GameMatcher.IslandChunkInfluence));
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraSliderPoint));

    public void Execute()
    {
        // On the result screen MoveFinalScreenSystem moves the pivot's target, and a chunk's event
        // must not overwrite it.
        if (results.count > 0) return;
        foreach (var chunk in coming.GetEntities())
        {
            var number = chunk.islandChunkNumber.value;
            // The activation of a later chunk is not enough: it must have influence or have
            // connected just now. The first chunk passes with any of the three events.
            if (number > FirstChunk && !chunk.isIslandChunkInfluence && !chunk.isIslandChunkConnectedStateEvent) continue;
            var island = CameraTools.GetIslandBox(counting);
            foreach (var rig in rigs.GetEntities())
            {
                var point = CameraTools.GetFramingPoint(island, rig.cameraHeightOffset.value);
                var distance = CameraTools.GetDistance(island, rig);
                if (number == FirstChunk) Frame(rig, point, distance);
                else if (chunk.isIslandChunkInfluence) BeginPhase(rig, number, point, distance);
                else Aim(rig, point, distance);
            }
        }
    }

    /// <summary>
    /// Starts from where the pivot and the slider really are, not from their targets, so a phase
    /// that begins during a glide takes over from the visible place.
    /// </summary>
    void BeginPhase(CameraEntity rig, int number, Vector3 point, float distance)
    {
        var phase = contexts.camera.CreateEntity();
        phase.isCameraPhase = true;
        phase.AddCameraPhaseNumber(number);
        phase.AddCameraPivotPointPosition(rig.cameraPivotPoint.value.LocalPosition);
        phase.AddCameraPivotPointPositionTarget(point);
        phase.AddCameraSliderPointDistance(rig.cameraSliderPoint.value.LocalPosition.Z);
        // The slider sits behind the pivot on negative Z, so a distance of 30 becomes -30.
        phase.AddCameraSliderPointDistanceTarget(-distance);
    }

    static void Aim(CameraEntity rig, Vector3 point, float distance)
    {
        rig.ReplaceCameraPivotPointPosition(point);
        rig.ReplaceCameraSliderPointPosition(new(0, 0, -distance));
    }

    /// <summary>
    /// Sets the transforms and the targets alike. With the transforms alone, UpdateSystem would
    /// pull the camera back towards the old targets.
    /// </summary>
    static void Frame(CameraEntity rig, Vector3 point, float distance)
    {
        rig.cameraTransform.value.LocalPosition = Vector3.Zero;
        rig.ReplaceCameraPan(0);
        rig.ReplaceCameraZoom(0);
        // The deepest zoom: with an offset of 5 and a distance of 40 it is |5 - 20| = 15.
        rig.ReplaceCameraZoomDistance(MathF.Abs(rig.cameraZoomDistanceOffset.value - distance / 2));
        // Must follow the line above, whose result it reads. Zoom times scale then runs from 0 to
        // 1: at a depth of 15, a zoom of 7.5 gives 0.5.
        rig.ReplaceCameraZoomScale(1 / rig.cameraZoomDistance.value);
        rig.cameraPivotPoint.value.LocalPosition = point;
        rig.cameraSliderPoint.value.LocalPosition = new(0, 0, -distance);
        Aim(rig, point, distance);
        rig.camera.value.FieldOfView = rig.cameraFieldOfView.value;
    }
}
