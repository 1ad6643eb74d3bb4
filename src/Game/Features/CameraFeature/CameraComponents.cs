/*
 * Defines the camera's data as components, through which its systems pass values to each other.
 * Phases and the move to the result screen are entities apart from the rig, so one component can
 * play two parts: CameraPivotPointPosition is a target on the rig but a starting point on a phase.
 * Target positions are also kept apart from the transforms, which hold where the rig stands now.
 */
using System.Numerics;
using Engine;
using Engine.Sound;

namespace Game.Runtime.Features.CameraFeature;

public enum CameraMoveStates { None, PlayerControl, CyclicRotation }

/// <summary>
/// Filed by BootstrapStartSystem in the same step as the requests for campaign data and interface.
/// </summary>
[Camera] public sealed class RequestInitializeCameraRigComponent : IComponent;
/// <summary>
/// Filed with CyclicRotation when the player has left the camera alone for long enough on a result
/// screen.
/// </summary>
[Camera] public sealed class RequestSetCameraStateComponent : IComponent { public CameraMoveStates value; }

// The rig: the camera sits on a slider point behind the pivot that it turns about.
[Camera] public sealed class CameraRigComponent : IComponent;
[Camera] public sealed class CameraComponent : IComponent { public Engine.Camera value; }
/// <summary>
/// Its local position is set to zero when the first chunk is framed, which puts the camera right on
/// the slider point.
/// </summary>
[Camera] public sealed class CameraTransformComponent : IComponent { public Transform value; }
/// <summary>
/// Its local position is the point that frames the island; phases read it as their start.
/// </summary>
[Camera] public sealed class CameraPivotPointComponent : IComponent { public Transform value; }
/// <summary>
/// Its local position is (0, 0, -distance), so a wider view means a smaller z.
/// </summary>
[Camera] public sealed class CameraSliderPointComponent : IComponent { public Transform value; }
[Camera] public sealed class AudioMixerComponent : IComponent { public AudioMixer value; }

// Settings, copied from the configuration and never changed.
[Camera] public sealed class CameraFieldOfViewComponent : IComponent { public float value; }
[Camera] public sealed class CameraAngleComponent : IComponent { public float value; }
[Camera] public sealed class CameraStartDeltaComponent : IComponent { public float value; }
[Camera] public sealed class CameraDeltaSpeedComponent : IComponent { public float value; }
[Camera] public sealed class CameraMoveSpeedComponent : IComponent { public float value; }
/// <summary>
/// Goes into the framing point while the battle runs; the result screen uses the next setting
/// instead.
/// </summary>
[Camera] public sealed class CameraHeightOffsetComponent : IComponent { public float value; }
[Camera] public sealed class CameraHeightOffsetFinalScreenComponent : IComponent { public float value; }
/// <summary>
/// Length of the move to the result view in camera time; the timer divided by it gives the
/// progress.
/// </summary>
[Camera] public sealed class CameraHeightOffsetSwitchTimeComponent : IComponent { public float value; }
[Camera] public sealed class CameraIslandWidthBoundsComponent : IComponent { public float min; public float max; }
[Camera] public sealed class CameraDistanceBoundsComponent : IComponent { public float min; public float max; }
/// <summary>
/// Enters the zoom distance as |offset - distance / 2|: an offset of 4 and a distance of 30 give
/// 11.
/// </summary>
[Camera] public sealed class CameraZoomDistanceOffsetComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomSenseComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomSpeedComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomResetThresholdComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomResetSpeedComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomResetDelayComponent : IComponent { public float value; }
/// <summary>
/// Degrees per second of camera time. The sign gives the direction and is compared with that of the
/// last drag.
/// </summary>
[Camera] public sealed class CameraCyclicRotationSpeedComponent : IComponent { public float value; }
/// <summary>
/// How long the activation timer must run on a result screen before the camera circles.
/// </summary>
[Camera] public sealed class CameraCyclicRotationActivationTimeComponent : IComponent { public float value; }
/// <summary>
/// Time to reach full speed: with 2, the camera turns at a quarter of its speed after 0.5.
/// </summary>
[Camera] public sealed class CameraCyclicRotationAccelerationTimeComponent : IComponent { public float value; }
[Camera] public sealed class CameraPanMaxOffsetComponent : IComponent { public float value; }
[Camera] public sealed class CameraPanSpeedComponent : IComponent { public float value; }

// What the fingers did in this frame.
[Camera] public sealed class CameraXAxisMoveComponent : IComponent { public float value; }
[Camera] public sealed class CameraYAxisMoveComponent : IComponent { public float value; }
[Camera] public sealed class CameraYAxisPanComponent : IComponent { public float value; }

/// <summary>The yaw in degrees that the pivot turns to.</summary>
[Camera] public sealed class CameraDeltaComponent : IComponent { public float value; }

/// <summary>How far the camera has moved from the slider point towards the pivot.</summary>
[Camera] public sealed class CameraZoomComponent : IComponent { public float value; }
/// <summary>
/// Worked out when the first chunk is framed, from the framing distance and the offset setting.
/// </summary>
[Camera] public sealed class CameraZoomDistanceComponent : IComponent { public float value; }
/// <summary>
/// The reciprocal of the zoom distance, so it has to be set after it: 10 gives 0.1.
/// </summary>
[Camera] public sealed class CameraZoomScaleComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomDistanceOffsetModifierComponent : IComponent { public float value; }
[Camera] public sealed class CameraZoomResetDelayCounterComponent : IComponent { public float value; }

/// <summary>The zoom has snapped once; from then on it is pulled to its place a second time.</summary>
[Camera] public sealed class CameraZoomResetStateComponent : IComponent;
[Camera] public sealed class CameraZoomInStateComponent : IComponent;
[Camera] public sealed class CameraZoomOutStateComponent : IComponent;

/// <summary>The zoom direction from the slider point; panning tilts it upwards.</summary>
[Camera] public sealed class CameraForwardComponent : IComponent { public Vector3 value; }
[Camera] public sealed class CameraPanComponent : IComponent { public float value; }

// The target positions of pivot and slider point.
[Camera] public sealed class CameraPivotPointPositionComponent : IComponent { public Vector3 value; }
/// <summary>
/// x and y are zero; z is the negative distance from the pivot.
/// </summary>
[Camera] public sealed class CameraSliderPointPositionComponent : IComponent { public Vector3 value; }

// A phase leads the camera to a wider view while a chunk drifts in.
[Camera] public sealed class CameraPhaseComponent : IComponent;
/// <summary>
/// The number of the chunk that the phase belongs to; activation, movement and removal find their
/// partner by it.
/// </summary>
[Camera] public sealed class CameraPhaseNumberComponent : IComponent { public int value; }
[Camera] public sealed class CameraPivotPointPositionTargetComponent : IComponent { public Vector3 value; }
/// <summary>
/// The slider point's local z at the start of the phase, hence negative like the target below,
/// despite the name.
/// </summary>
[Camera] public sealed class CameraSliderPointDistanceComponent : IComponent { public float value; }
[Camera] public sealed class CameraSliderPointDistanceTargetComponent : IComponent { public float value; }

// The move to the result screen's view.
[Camera] public sealed class CameraPivotPositionSwitchTimerComponent : IComponent { public float value; }
/// <summary>
/// Taken from the rig's target position when the result screen starts, not from the pivot's
/// transform.
/// </summary>
[Camera] public sealed class CameraPivotPositionSwitchStartPointComponent : IComponent { public Vector3 value; }
[Camera] public sealed class CameraPivotPositionSwitchEndPointComponent : IComponent { public Vector3 value; }

[Camera] public sealed class CameraPlayerControlMoveStateComponent : IComponent;
[Camera] public sealed class CameraCyclicRotationMoveStateComponent : IComponent;
/// <summary>
/// Counts up to the activation time; a drag on the result screen sets it back to zero.
/// </summary>
[Camera] public sealed class CameraCyclicRotationActivationTimerComponent : IComponent { public float value; }
/// <summary>
/// Progress along the speed ramp. It can start above zero when the last drag already went the way
/// of the rotation.
/// </summary>
[Camera] public sealed class CameraCyclicRotationElapsedTimeComponent : IComponent { public float value; }

[Camera] public sealed class CameraZoomDistanceOffsetTweenComponent : IComponent { public Tween value; }
[Camera] public sealed class AudioLowPassFilterTweenComponent : IComponent { public Tween value; }
