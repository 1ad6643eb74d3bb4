using System.Numerics;
using Engine;

namespace Content.Exhibits;

static class Viewpoint
{
    /// <summary>Adds a camera that looks at a point from a distance; angles in degrees.</summary>
    public static Camera Look(Vector3 at, float pitch, float yaw, float distance, float fieldOfView = 44)
    {
        var camera = Scene.Current.Create("Camera").AddComponent(new Camera { FieldOfView = fieldOfView, Near = 2, Far = 3000 });
        camera.Transform.Rotation = Maths.Euler(pitch, yaw, 0);
        camera.Transform.Position = at - camera.Transform.Forward * distance;
        return camera;
    }
}
