using System.Numerics;

namespace Engine;

/// <summary>
/// Sees the scene along its transform's forward axis. Screen points are units from the lower left corner, with the distance
/// from the camera as z. A camera that is switched off still answers questions.
/// </summary>
public sealed class Camera : Component
{
    readonly List<Camera> stack = [];

    public bool Orthographic { get; set; }

    /// <summary>Vertical angle in degrees that a perspective camera sees before its lens enlarges the picture.</summary>
    public float FieldOfView { get; set; } = 30;

    /// <summary>How much larger the lens shows everything.</summary>
    public float Lens { get; set; } = 1;

    /// <summary>The lens grows up to this with the width of the picture, where that no longer limits what can be seen.</summary>
    public float WideLens { get; set; } = 1;

    /// <summary>Half the height of a perspective picture, in world units at a distance of one.</summary>
    public float HalfHeight => MathF.Tan(FieldOfView * Maths.ToRadians / 2) / (Lens * Maths.Lerp(1, WideLens, Screen.Wideness));

    /// <summary>Half the height of the view in world units, for an orthographic camera.</summary>
    public float OrthographicSize { get; set; } = Screen.Height / 2;

    public float Near { get; set; } = .3f;
    public float Far { get; set; } = 1000;

    public int CullingMask { get; set; } = Layers.All;

    /// <summary>Among cameras that are on: lower draws first.</summary>
    public int Order { get; set; }

    /// <summary>Draws only as part of another camera's stack.</summary>
    public bool IsOverlay { get; set; }

    /// <summary>Overlay cameras drawn on top whenever this one is on, in order. One camera may be in several stacks.</summary>
    public IReadOnlyList<Camera> Stack => stack;

    public void AddToStack(Camera overlay)
    {
        if (!stack.Contains(overlay)) stack.Add(overlay);
    }

    public Matrix4x4 View
    {
        get
        {
            var at = Transform.Position;
            return Matrix4x4.CreateLookAtLeftHanded(at, at + Transform.Forward, Transform.Up);
        }
    }

    /// <summary>Depth from -1 (near) to 1 (far), for row vectors.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (Orthographic)
                return new(
                    1 / (OrthographicSize * Screen.Aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / depth, 0,
                    0, 0, -(Far + Near) / depth, 1);
            var scale = 1 / HalfHeight;
            return new(
                scale / Screen.Aspect, 0, 0, 0,
                0, scale, 0, 0,
                0, 0, (Far + Near) / depth, 1,
                0, 0, -2 * Far * Near / depth, 0);
        }
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var clip = Vector4.Transform(new Vector4(point, 1), View * Projection);
        var w = clip.W == 0 ? 1e-6f : clip.W;
        var depth = Vector3.Dot(point - Transform.Position, Transform.Forward);
        return new((clip.X / w + 1) / 2 * Screen.Width, (clip.Y / w + 1) / 2 * Screen.Height, depth);
    }

    /// <summary>The point of the world seen at a screen point, as far from the camera's plane as z says.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var x = point.X / Screen.Width * 2 - 1;
        var y = point.Y / Screen.Height * 2 - 1;
        var half = Orthographic ? OrthographicSize : HalfHeight * point.Z;
        return Transform.Position + Transform.Right * (x * half * Screen.Aspect) + Transform.Up * (y * half) + Transform.Forward * point.Z;
    }

    public Ray ScreenPointToRay(Vector2 point)
    {
        var from = ScreenToWorld(new(point, Near));
        return new(from, Orthographic ? Transform.Forward : Maths.Normalise(from - Transform.Position));
    }
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
