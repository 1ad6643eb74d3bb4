/*
 * When slow motion starts or stops, begins two tweens on each rig, one for the zoom's offset
 * modifier and one for the mixer's low-pass filter. ZoomSystem turns the modifier into depth.
 * SlowMotionCameraResetSystem cuts both tweens short when the battle ends.
 */
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>In slow motion the camera comes closer and the sound grows dull.</summary>
public sealed class SlowMotionCameraDistanceMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changes = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.TimeState).AnyOf(GameMatcher.SlowMotionStartEvent, GameMatcher.SlowMotionStopEvent));
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.Camera, CameraMatcher.CameraZoomDistance, CameraMatcher.CameraZoomDistanceOffset));

    public void Execute()
    {
        foreach (var time in changes.GetEntities())
            foreach (var rig in rigs.GetEntities())
                Move(rig, time.isSlowMotionStartEvent);
    }

    static void Move(CameraEntity rig, bool isEntering)
    {
        var config = RootConfig.Instance.timeControlConfig;
        var (seconds, ease) = isEntering
            ? (config.timeScaleOnSelectedSquadTransitionDuration, config.timeScaleOnSelectedSquadEase)
            : (config.timeScaleOnDeselectedSquadTransitionDuration, config.timeScaleOnDeselectedSquadEase);

        // A change can come while the last one is still running. Without the Kill two tweens would
        // write the same value.
        if (rig.hasCameraZoomDistanceOffsetTween) rig.cameraZoomDistanceOffsetTween.value.Kill();
        // A modifier of 1 means no shift, and a smaller one brings the camera closer. The tween
        // reads the present value through its getter, so a change halfway does not need to know
        // where the last one stopped. On completion the component goes, and the next change finds
        // nothing to kill.
        rig.ReplaceCameraZoomDistanceOffsetTween(
            Tweens.To(() => rig.cameraZoomDistanceOffsetModifier.value, rig.ReplaceCameraZoomDistanceOffsetModifier, isEntering ? config.ZoomScale : 1, seconds)
                .Ease(ease).OnComplete(rig.RemoveCameraZoomDistanceOffsetTween));

        var mixer = rig.audioMixer.value;
        if (rig.hasAudioLowPassFilterTween) rig.audioLowPassFilterTween.value.Kill();
        // The cutoff lives in the mixer and not in a component, so the tween writes it there
        // directly.
        rig.ReplaceAudioLowPassFilterTween(
            Tweens.To(() => mixer[AudioMixer.Lowpass], value => mixer[AudioMixer.Lowpass] = value, isEntering ? config.CutoffFrequencyOn : config.CutoffFrequencyOff, seconds)
                .Ease(ease).OnComplete(rig.RemoveAudioLowPassFilterTween));
    }
}
