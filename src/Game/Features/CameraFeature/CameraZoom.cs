/*
 * Moves the camera along its forward direction between 0, fully out, and the zoom distance, fully
 * in. ZoomSystem adds the pinch to the zoom and glides the camera's local position there;
 * ZoomStateSystem then marks the rig as zoomed in or out for the panorama systems. Some time after
 * a pinch the counter system sends the zoom to the nearer end, and ZoomStateResetSystem speeds up
 * the way. Slow motion leaves the zoom alone and tweens a modifier that ZoomSystem adds in, along
 * with the sound's low-pass filter.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static CameraMatcher;
using static Engine.Sound.AudioMixer;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>A while after a pinch the zoom goes all the way, in or out.</summary>
public sealed class ZoomResetDelayCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> pinched = contexts.camera.AllOf(
        CameraZoomResetDelayCounter, CameraZoom,
        CameraZoomDistance, CameraZoomResetThreshold);

    public void Execute()
    {
        foreach (var rig in pinched)
        {
            rig.cameraZoomResetDelayCounter.value -= Time.deltaTimeCamera;
            if (rig.cameraZoomResetDelayCounter.value > 0) continue;
            rig.RemoveCameraZoomResetDelayCounter();
            // Brings the rig into ZoomStateResetSystem's group, which pulls the camera towards the
            // zoom chosen below.
            rig.isCameraZoomResetState = true;
            var full = rig.cameraZoomDistance.value;
            // With a distance of 20 and a threshold of 0.5, a zoom of 10 goes on to 20 and one of
            // 9 returns to 0. If the distance is 0, 0 / 0 is not a number, the comparison fails
            // and the zoom stays 0.
            rig.ReplaceCameraZoom(rig.cameraZoom.value / full >= rig.cameraZoomResetThreshold.value ? full : 0);
        }
    }
}

/// <summary>Zooms in and applies the low-pass filter during slow motion.</summary>
public sealed class SlowMotionCameraDistanceMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changes = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.TimeState).AnyOf(GameMatcher.SlowMotionStartEvent, GameMatcher.SlowMotionStopEvent));
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.Camera, CameraZoomDistance, CameraZoomDistanceOffset);

    public void Execute()
    {
        foreach (var time in changes)
            foreach (var rig in rigs)
                Move(rig, time.isSlowMotionStartEvent);
    }

    /// <summary>
    /// Both tweens start from the present value, so a transition that is interrupted turns round
    /// without a jump. They share duration and ease, which keeps picture and sound together.
    /// </summary>
    static void Move(CameraEntity rig, bool isEntering)
    {
        var config = RootConfig.Instance.timeControlConfig;
        var (seconds, ease) = isEntering
            ? (config.timeScaleOnSelectedSquadTransitionDuration, config.timeScaleOnSelectedSquadEase)
            : (config.timeScaleOnDeselectedSquadTransitionDuration, config.timeScaleOnDeselectedSquadEase);

        // A tween left running would go on writing the modifier, and its completion would remove
        // the component that holds the new one.
        if (rig.hasCameraZoomDistanceOffsetTween) rig.cameraZoomDistanceOffsetTween.value.Kill();
        rig.ReplaceCameraZoomDistanceOffsetTween(
            Tweens.To(() => rig.cameraZoomDistanceOffsetModifier.value, rig.ReplaceCameraZoomDistanceOffsetModifier, isEntering ? config.ZoomScale : 1, seconds)
                .Ease(ease).OnComplete(rig.RemoveCameraZoomDistanceOffsetTween));

        var mixer = rig.audioMixer.value;
        if (rig.hasAudioLowPassFilterTween) rig.audioLowPassFilterTween.value.Kill();
        rig.ReplaceAudioLowPassFilterTween(
            Tweens.To(() => mixer[Lowpass], value => mixer[Lowpass] = value, isEntering ? config.CutoffFrequencyOn : config.CutoffFrequencyOff, seconds)
                .Ease(ease).OnComplete(rig.RemoveAudioLowPassFilterTween));
    }
}

/// <summary>Resets the slow-motion zoom and filter when a battle ends.</summary>
public sealed class SlowMotionCameraResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.Camera, CameraZoomDistance, CameraZoomDistanceOffset);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var rig in rigs)
        {
            // The tweens must stop first, or they would overwrite the values that are set at once
            // below.
            if (rig.hasCameraZoomDistanceOffsetTween) rig.cameraZoomDistanceOffsetTween.value.Kill();
            if (rig.hasAudioLowPassFilterTween) rig.audioLowPassFilterTween.value.Kill();
            rig.ReplaceCameraZoomDistanceOffsetModifier(1);
            rig.audioMixer.value[Lowpass] = RootConfig.Instance.timeControlConfig.CutoffFrequencyOff;
        }
    }
}

public sealed class ZoomSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraZoom, CameraYAxisMove, CameraZoomSense, CameraZoomDistance);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            var full = rig.cameraZoomDistance.value;
            rig.ReplaceCameraZoom(Math.Clamp(rig.cameraZoom.value + rig.cameraYAxisMove.value * rig.cameraZoomSense.value, 0, full));
            // The modifier adds a share of the full distance: with 20, a modifier of 0.8 and a
            // zoom of 5 the depth is 20 - 16 + 5 = 9. A modifier of 1 leaves the zoom as it is.
            // The sum isn't clamped, so slow motion can go beyond the full distance.
            var depth = full - full * rig.cameraZoomDistanceOffsetModifier.value + rig.cameraZoom.value;
            var camera = rig.cameraTransform.value;
            camera.LocalPosition = Maths.Lerp(camera.LocalPosition, rig.cameraForward.value * depth, rig.cameraZoomSpeed.value * Time.deltaTimeCamera);
        }
    }
}

/// <summary>
/// Runs after ZoomSystem on the same transform, so both steps add up within a frame and the camera
/// arrives sooner. The target here leaves out the slow-motion modifier.
/// </summary>
public sealed class ZoomStateResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraTransform, CameraZoom, CameraZoomResetSpeed, CameraZoomResetState);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            var camera = rig.cameraTransform.value;
            camera.LocalPosition = Maths.Lerp(
                camera.LocalPosition, rig.cameraForward.value * rig.cameraZoom.value, rig.cameraZoomResetSpeed.value * Time.deltaTimeCamera);
        }
    }
}

/// <summary>
/// Keeps the two flags opposite. The zoom is scaled before it is compared: a zoom of 10 with a
/// scale of 0.05 gives 0.5 and just reaches a threshold of 0.5.
/// </summary>
public sealed class ZoomStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraZoom, CameraZoomScale, CameraZoomResetThreshold);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            rig.isCameraZoomInState = rig.cameraZoom.value * rig.cameraZoomScale.value >= rig.cameraZoomResetThreshold.value;
            // The out flag still holds the last run's value here, so this applies on a first run
            // zoomed out and whenever the rig has just left the zoomed-in state. Setting the flag
            // first would make the condition impossible.
            if (!rig.isCameraZoomOutState && !rig.isCameraZoomInState) rig.ReplaceCameraPan(0);
            rig.isCameraZoomOutState = !rig.isCameraZoomInState;
        }
    }
}
