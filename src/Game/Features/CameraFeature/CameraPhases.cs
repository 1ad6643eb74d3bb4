/*
 * Leads the camera along as the island grows, and to the result view at the end.
 * UpdateBoundsSystem frames the first chunk and creates a phase entity, with start and target of
 * the view, for a later chunk that comes near. CameraPhaseActivateSystem picks the phase to
 * follow, MoveSystem turns the chunk's progress into target positions on the rig, and the phase is
 * destroyed when its chunk joins. The result view is a separate move entity, played by time in
 * MoveFinalScreenSystem. CameraPhaseResetSystem removes leftover phases and moves.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static Game.Runtime.Features.GameFeatures.IslandFeature.IslandChunkExtensions;
using static GameMatcher;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>Moves the camera to a view of the whole island once the battle is decided.</summary>
public sealed class FinalScreenUpdateBoundsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateDefeat, AppStateMatcher.AppStateVictory);
    readonly IGroup<GameEntity> chunks = contexts.game.AllOf(IslandChunk, IslandChunkBounds);
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraPivotPointPosition);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        var island = CameraTools.GetIslandBox(chunks);
        foreach (var rig in rigs)
        {
            var move = contexts.camera.CreateEntity();
            move.AddCameraPivotPositionSwitchTimer(0);
            // Starts from the pivot's target, so the move carries on from where the camera was
            // being led. The distance of the slider point is not part of the move.
            move.AddCameraPivotPositionSwitchStartPoint(rig.cameraPivotPointPosition.value);
            move.AddCameraPivotPositionSwitchEndPoint(CameraTools.GetFramingPoint(island, rig.cameraHeightOffsetFinalScreen.value));
        }
    }
}

/// <summary>
/// Frames the first chunk at once, and begins a phase for every chunk that comes near. Land can also appear at its place: then
/// the camera glides to the wider view by itself.
/// </summary>
public sealed class UpdateBoundsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(
        AllOf(IslandChunk, IslandChunkNumber)
            .AnyOf(ActivateEvent, IslandChunkInfluenceEvent, IslandChunkConnectedStateEvent));
    /// <summary>
    /// Chunks under influence count too, so the box already has the size that the island will have
    /// once they arrive.
    /// </summary>
    readonly IGroup<GameEntity> counting = contexts.game.GetGroup(
        AllOf(IslandChunk, IslandChunkBounds)
            // Land that has arrived joins a frame later.
            .AnyOf(IslandChunkConnectedState, IslandChunkInfluence, RequestSelfSetIslandChunkConnected));
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraSliderPoint);

    public void Execute()
    {
        if (!results.IsEmpty) return;
        foreach (var chunk in coming)
        {
            var number = chunk.islandChunkNumber.value;
            // A later chunk that was merely activated changes nothing yet: chunk FirstChunk + 1
            // must be under influence or have just joined to get past this line.
            if (number > FirstChunk && !chunk.isIslandChunkInfluence && !chunk.isIslandChunkConnectedStateEvent) continue;
            var island = CameraTools.GetIslandBox(counting);
            foreach (var rig in rigs)
            {
                var point = CameraTools.GetFramingPoint(island, rig.cameraHeightOffset.value);
                var distance = CameraTools.GetDistance(island, rig);
                // The first chunk snaps into view, a chunk under influence gets a phase, and one
                // that joined without influence just moves the targets.
                if (number == FirstChunk) Frame(rig, point, distance);
                else if (chunk.isIslandChunkInfluence) BeginPhase(rig, number, point, distance);
                else Aim(rig, point, distance);
            }
        }
    }

    void BeginPhase(CameraEntity rig, int number, Vector3 point, float distance)
    {
        var phase = contexts.camera.CreateEntity();
        phase.isCameraPhase = true;
        phase.AddCameraPhaseNumber(number);
        // The start comes from the transforms, not from the rig's target components, so the phase
        // sets out from where the camera stands.
        phase.AddCameraPivotPointPosition(rig.cameraPivotPoint.value.LocalPosition);
        phase.AddCameraPivotPointPositionTarget(point);
        phase.AddCameraSliderPointDistance(rig.cameraSliderPoint.value.LocalPosition.Z);
        // Negated to match the start value, which is a local z behind the pivot.
        phase.AddCameraSliderPointDistanceTarget(-distance);
    }

    static void Aim(CameraEntity rig, Vector3 point, float distance)
    {
        // Sets the targets and leaves the transforms alone, so the camera does not jump.
        rig.ReplaceCameraPivotPointPosition(point);
        rig.ReplaceCameraSliderPointPosition(new(0, 0, -distance));
    }

    static void Frame(CameraEntity rig, Vector3 point, float distance)
    {
        rig.cameraTransform.value.LocalPosition = Vector3.Zero;
        rig.ReplaceCameraPan(0);
        rig.ReplaceCameraZoom(0);
        // With an offset of 4 and a distance of 30 this is |4 - 15| = 11. The scale in the next
        // step reads the new value, so the order matters.
        rig.ReplaceCameraZoomDistance(MathF.Abs(rig.cameraZoomDistanceOffset.value - distance / 2));
        rig.ReplaceCameraZoomScale(1 / rig.cameraZoomDistance.value);
        // The transforms are written directly, and Aim then gives the targets the same values,
        // which leaves no way to glide.
        rig.cameraPivotPoint.value.LocalPosition = point;
        rig.cameraSliderPoint.value.LocalPosition = new(0, 0, -distance);
        Aim(rig, point, distance);
        rig.camera.value.FieldOfView = rig.cameraFieldOfView.value;
    }
}

/// <summary>The camera follows the chunk that came near last.</summary>
public sealed class CameraPhaseActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> coming = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkInfluenceEvent);
    readonly IGroup<CameraEntity> phases = contexts.camera.AllOf(CameraMatcher.CameraPhase, CameraMatcher.CameraPhaseNumber);

    public void Execute()
    {
        // Sets the flag on the matching phase and clears it on the others: when chunk 3 comes
        // while phase 2 is active, phase 2 stops leading the camera. The phase has to exist by the
        // time of the event, so UpdateBoundsSystem must run earlier.
        foreach (var chunk in coming)
            foreach (var phase in phases)
                phase.isActivated = phase.cameraPhaseNumber.value == chunk.islandChunkNumber.value;
    }
}

/// <summary>A phase ends when its chunk has joined; the camera stays where it was led.</summary>
public sealed class CameraPhaseDestroySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joined = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedStateEvent);
    readonly IGroup<CameraEntity> phases = contexts.camera.AllOf(CameraMatcher.CameraPhase, CameraMatcher.CameraPhaseNumber);

    public void Execute()
    {
        // Phases of other chunks are left in place, so one chunk can join while another is still
        // drifting in.
        foreach (var chunk in joined)
            foreach (var phase in phases)
                if (phase.cameraPhaseNumber.value == chunk.islandChunkNumber.value) phase.Destroy();
    }
}

/// <summary>Phases and moves of a battle end with its result screen, or with the battle itself when it is left.</summary>
public sealed class CameraPhaseResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(
        AppStateMatcher.AppStateDefeat, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateGameRestartEvent, AppStateMatcher.AppStateGameAbortEvent);
    /// <summary>
    /// AnyOf catches both kinds of entity, phases by their marker and result-screen moves by their
    /// timer.
    /// </summary>
    readonly IGroup<CameraEntity> moves = contexts.camera.AnyOf(CameraMatcher.CameraPhase, CameraMatcher.CameraPivotPositionSwitchTimer);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var move in moves) move.Destroy();
    }
}

/// <summary>Widens the view in step with the chunk that drifts in.</summary>
public sealed class MoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> phases = contexts.camera.AllOf(CameraMatcher.CameraPhase, CameraMatcher.Activated);
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.CameraRig);
    readonly IGroup<GameEntity> coming = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkInfluence, IslandChunkInfluenceProgress);

    public void Execute()
    {
        foreach (var phase in phases)
        {
            // Without a matching chunk under influence the rig's targets stay as they are.
            if (Find(phase.cameraPhaseNumber.value) is not { } chunk) continue;
            // Progress comes from the chunk, not from a clock, so the view widens no faster than
            // the chunk advances.
            var progress = chunk.islandChunkInfluenceProgress.value;
            // Both ends are negative z values: from -20 to -30, a progress of 0.5 gives -25.
            var distance = Maths.Lerp(phase.cameraSliderPointDistance.value, phase.cameraSliderPointDistanceTarget.value, progress);
            var pivot = Maths.Slerp(phase.cameraPivotPointPosition.value, phase.cameraPivotPointPositionTarget.value, progress);
            foreach (var rig in rigs)
            {
                rig.ReplaceCameraSliderPointPosition(new(0, 0, distance));
                rig.ReplaceCameraPivotPointPosition(pivot);
            }
        }
    }

    /// <summary>
    /// Gives null when no chunk of that number has both influence and a progress value.
    /// </summary>
    GameEntity? Find(int number)
    {
        foreach (var chunk in coming)
            if (chunk.islandChunkNumber.value == number) return chunk;
        return null;
    }
}

/// <summary>
/// Plays the move to the result view by camera time and writes the pivot's target position; the
/// slider point keeps its distance.
/// </summary>
public sealed class MoveFinalScreenSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.CameraRig);
    readonly IGroup<CameraEntity> moves = contexts.camera.AllOf(CameraMatcher.CameraPivotPositionSwitchTimer);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            // Looked up anew for each rig, since the end of the loop may have destroyed the move.
            if (moves.First is not { } move) return;
            var whole = rig.cameraHeightOffsetSwitchTime.value;
            move.cameraPivotPositionSwitchTimer.value += Time.deltaTimeCamera;
            // With a switch time of 2, a timer of 0.5 puts the pivot a quarter of the way along.
            rig.ReplaceCameraPivotPointPosition(Maths.Lerp(move.cameraPivotPositionSwitchStartPoint.value,
                move.cameraPivotPositionSwitchEndPoint.value, move.cameraPivotPositionSwitchTimer.value / whole));
            // Comes after the position is written, so the last step still reaches the rig before
            // the move goes.
            if (move.cameraPivotPositionSwitchTimer.value >= whole) move.Destroy();
        }
    }
}
