/*
 * Marks an entity in the camera context as a request to link the rig.
 */
namespace Game.Runtime.Features.CameraFeature;

[Camera] public sealed class RequestInitializeCameraRigComponent : IComponent;
