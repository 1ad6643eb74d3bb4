using System.Numerics;

namespace Engine;

/// <summary>
/// A ladder between two tiles of different height. It counts while its object is active. The tiles are named by where their
/// middles lie in the world once everything has joined, so the object itself may still be on its way.
/// </summary>
public sealed class NavigationLink : Component
{
    public Vector3 Lower { get; set; }

    public Vector3 Upper { get; set; }

    /// <summary>How far from the wall its foot stands.</summary>
    public float Lean { get; set; } = 1.65f;
}
