using System.Numerics;

namespace Engine;

public static class Physics
{
    public static readonly Vector3 Gravity = new(0, -9.81f, 0);
}
