using System.Numerics;
using Engine;

namespace Desktop.Figures;

/// <summary>The island's light as figures need it. Colours are as seen on the screen.</summary>
public readonly record struct FigureLight
{
    public FigureLight() { }

    /// <summary>Towards the sun.</summary>
    public Vector3 Sun { get; init; } = Vector3.Normalize(new(-.88f, .60f, .04f));

    public Vector3 SunColor { get; init; } = new(1.07f, 1, .89f);

    public Vector3 ShadeColor { get; init; } = new(.60f, .66f, .86f);

    /// <summary>How strongly edges catch the sun.</summary>
    public float EdgeLight { get; init; } = 1;

    /// <summary>A depth map that holds the land alone, and the view it was drawn with; 0 for none.</summary>
    public uint SunMap { get; init; }

    public Matrix4x4 SunView { get; init; }

    public float SunMapBias { get; init; } = .0008f;
}
