using Engine;
using Engine.Sound;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Slow motion ends with its battle: the sound clears up at once, and the next battle is seen from its full distance.</summary>
public sealed class SlowMotionCameraResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.Camera, CameraMatcher.CameraZoomDistance, CameraMatcher.CameraZoomDistanceOffset));

    public void Execute()
    {
        if (ending.count == 0) return;
        foreach (var rig in rigs.GetEntities())
        {
            if (rig.hasCameraZoomDistanceOffsetTween) rig.cameraZoomDistanceOffsetTween.value.Kill();
            if (rig.hasAudioLowPassFilterTween) rig.audioLowPassFilterTween.value.Kill();
            rig.ReplaceCameraZoomDistanceOffsetModifier(1);
            rig.audioMixer.value[AudioMixer.Lowpass] = RootConfig.Instance.timeControlConfig.CutoffFrequencyOff;
        }
    }
}
