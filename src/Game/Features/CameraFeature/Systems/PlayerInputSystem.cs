/*
 * Turns the touches of this frame into values on the camera: the X move for RotateSystem and
 * PlayerControlSystem, the Y pan for PanoramaSystem and the Y move for ZoomSystem. The end of a
 * pinch starts the delay that ZoomResetDelayCounterSystem counts down.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Reads one finger as turning and panning, two as a pinch.</summary>
public sealed class PlayerInputSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A pinch gives a direction but no strength: ZoomSystem multiplies this fixed step by the
    /// zoom's sense, however fast the fingers go.
    /// </summary>
    const float PinchStep = 100;

    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);

    public void Execute()
    {
        foreach (var rig in cameras.GetEntities())
            switch (Touches.Count)
            {
                case 1:
                    var finger = Touches.Get(0);
                    // A resting finger must write zero, or the last drag would go on turning the
                    // camera.
                    var way = finger.Phase == TouchPhase.Moved ? finger.Delta : Vector2.Zero;
                    rig.ReplaceCameraXAxisMove(way.X);
                    rig.ReplaceCameraYAxisPan(-way.Y);
                    // ZoomSystem's group needs this component.
                    if (!rig.hasCameraYAxisMove) rig.AddCameraYAxisMove(0);
                    break;
                case 2 when Touches.Get(0).Phase == TouchPhase.Moved && Touches.Get(1).Phase == TouchPhase.Moved:
                    rig.ReplaceCameraYAxisMove(IsSpreading(Touches.Get(0), Touches.Get(1)) ? PinchStep : -PinchStep);
                    break;
                case 2 when Touches.Get(0).Phase == TouchPhase.Ended || Touches.Get(1).Phase == TouchPhase.Ended:
                    rig.ReplaceCameraZoomResetDelayCounter(rig.cameraZoomResetDelay.value);
                    break;
                // Reached with no finger, with three or more, and with two when one of them rests
                // and neither has ended.
                default:
                    rig.ReplaceCameraXAxisMove(0);
                    rig.ReplaceCameraYAxisMove(0);
                    rig.ReplaceCameraYAxisPan(0);
                    break;
            }
    }

    /// <summary>
    /// Position minus delta is where a finger was before. Fingers now at 0 and 10 that moved by -1
    /// and 2 were at 1 and 8, and 100 &gt; 49 means spreading. An unchanged distance counts as
    /// closing.
    /// </summary>
    static bool IsSpreading(in Touch a, in Touch b) =>
        Vector2.DistanceSquared(a.Position, b.Position) > Vector2.DistanceSquared(a.Position - a.Delta, b.Position - b.Delta);
}
