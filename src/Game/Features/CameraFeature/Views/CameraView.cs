/*
 * Publishes the battle's camera and fills its entity with the parts that the camera systems work
 * on.
 */
using Engine;
using Engine.Sound;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>The camera of the battle. Whoever needs it before it is there listens to <see cref="OnCameraInit"/>.</summary>
public abstract class CameraView : CameraEntityLinker
{
    public Engine.Camera _camera = null!;
    public Transform _pivot = null!;

    public static Engine.Camera? Camera { get; private set; }

    public static event Action<Engine.Camera>? OnCameraInit;

    protected override CameraEntity Init(CameraContext context, CameraEntity entity)
    {
        // Set before the event, so a listener that reads the property finds the new camera. The
        // entity has none of the components below at that moment.
        Camera = _camera;
        OnCameraInit?.Invoke(_camera);
        // The camera has been announced but is switched off when Init ends.
        _camera.Enabled = false;
        entity.AddCamera(_camera);
        entity.AddCameraTransform(_camera.Transform);
        entity.AddCameraPivotPoint(_pivot);
        entity.AddAudioMixer(AudioService.Current.Mixer);
        return entity;
    }
}
