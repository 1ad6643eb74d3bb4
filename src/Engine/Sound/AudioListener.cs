namespace Engine.Sound;

/// <summary>Hears for the player. It belongs on the point that a camera looks at, and has the camera's left and right.</summary>
public sealed class AudioListener(Camera camera) : Component, ILateStep
{
    public void LateStep()
    {
        if (camera.IsLive) AudioService.Current.Listen(Transform.Position, camera.Transform.Right);
    }
}
