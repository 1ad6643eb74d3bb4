using System.Numerics;
using Engine;

namespace Content.Islands;

/// <summary>A canvas in the world lies parallel to the screen, one of its units as large as one of the screen's, so that it reads at any zoom.</summary>
sealed class FacingAtScreenSize : Component, ILateStep
{
    public void LateStep()
    {
        if (GetComponent<Canvas>()!.SeeingCamera is not { } camera) return;
        var depth = Vector3.Dot(Transform.Position - camera.Transform.Position, camera.Transform.Forward);
        var size = 2 * depth * camera.HalfHeight / Screen.Height;
        Transform.Rotation = camera.Transform.Rotation;
        Transform.LocalScale = new(size / Transform.Parent!.LocalScale.Y);
    }
}
