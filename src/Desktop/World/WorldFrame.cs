using System.Numerics;
using Engine;

namespace Desktop.World;

/// <summary>What one camera sees in one frame. The object is reused; keep nothing of it.</summary>
public sealed class WorldFrame
{
    public Scene Scene { get; internal set; } = null!;
    public Camera Camera { get; internal set; } = null!;
    public Surroundings Around { get; internal set; } = null!;
    public WorldLight Light => Around.Light;
    public float SeaLevel => Around.SeaLevel;

    public Vector3 Eye { get; internal set; }
    public Vector3 Right { get; internal set; }
    public Vector3 Up { get; internal set; }
    public Vector3 Forward { get; internal set; }
    public Matrix4x4 ViewProjection { get; internal set; }

    /// <summary>From the world to the shadow map, -1 to 1.</summary>
    public Matrix4x4 Shadow { get; internal set; }

    public float Time { get; internal set; }

    /// <summary>Samples drawn along one unit of the interface: device pixels times supersampling.</summary>
    public float Density { get; internal set; }

    public WorldQuality Quality { get; internal set; }

    /// <summary>A pass sets it while it prepares, to be given <see cref="LandDepth"/>.</summary>
    public bool NeedsLandDepth { get; set; }

    /// <summary>A texture with the picture's depth before anything stands on the land.</summary>
    public uint LandDepth { get; internal set; }

    public FrameCount Count { get; } = new();

    /// <summary>Distance in front of the camera.</summary>
    public float DepthOf(Vector3 point) => Vector3.Dot(point - Eye, Forward);

    /// <summary>World size of one unit of the interface at a point.</summary>
    public float UnitAt(Vector3 point) =>
        DepthOf(point) * Camera.HalfHeight * 2 / Screen.Height;
}

/// <summary>What a frame cost. Passes add their own calls.</summary>
public sealed class FrameCount
{
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>Milliseconds of our own code before the first call to the driver.</summary>
    public double Prepared { get; internal set; }

    /// <summary>Milliseconds that the graphics card has worked on an earlier frame.</summary>
    public float Drawn { get; internal set; }

    public void Add(int triangles, int calls = 1)
    {
        Calls += calls;
        Triangles += triangles;
    }

    internal void Reset() => (Calls, Triangles, Prepared) = (0, 0, 0);
}
