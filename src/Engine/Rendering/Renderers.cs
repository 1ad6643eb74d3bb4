using System.Numerics;

namespace Engine;

/// <summary>Something to draw in the world.</summary>
public abstract class Renderer : Component
{
    static readonly PropertyBlock Nothing = new();
    PropertyBlock? block;
    PropertyBlock?[] materialBlocks = [];

    public Material[] Materials { get; set; } = [];

    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value == null ? [] : [value];
    }

    /// <summary>Among what is sorted and not tested for depth (interface, effects, units): higher is drawn later.</summary>
    public int SortingOrder { get; set; }

    protected internal override void OnAttached()
    {
        if (Transform is RectTransform rect) rect.Renderer = this;
    }

    public bool CastsShadow { get; set; } = true;

    /// <summary>Fills the block with this renderer's overrides; a property without one reads as 0.</summary>
    public void GetPropertyBlock(PropertyBlock into) => into.CopyFrom(block ?? Nothing);

    public void SetPropertyBlock(PropertyBlock from) => (block ??= new()).CopyFrom(from);

    public void GetPropertyBlock(PropertyBlock into, int material) =>
        into.CopyFrom(material < materialBlocks.Length ? materialBlocks[material] ?? Nothing : Nothing);

    public void SetPropertyBlock(PropertyBlock from, int material)
    {
        if (material >= materialBlocks.Length) Array.Resize(ref materialBlocks, material + 1);
        (materialBlocks[material] ??= new()).CopyFrom(from);
    }

    /// <summary>What counts for one material: its own override, then the renderer's, then the material's value.</summary>
    public Vector4 ReadVector(ShaderProperty property, int material = 0)
    {
        if (material < materialBlocks.Length && materialBlocks[material] is { } own && own.Has(property)) return own.GetVector(property);
        if (block != null && block.Has(property)) return block.GetVector(property);
        return material < Materials.Length ? Materials[material].GetVector(property) : default;
    }

    public float ReadFloat(ShaderProperty property, int material = 0) => ReadVector(property, material).X;

    public Texture? ReadTexture(ShaderProperty property, int material = 0)
    {
        if (material < materialBlocks.Length && materialBlocks[material]?.GetTexture(property) is { } own) return own;
        return block?.GetTexture(property) ?? (material < Materials.Length ? Materials[material].GetTexture(property) : null);
    }
}

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }
}

/// <summary>A ribbon behind a moving object.</summary>
public sealed class TrailRenderer : Renderer, ILateStep
{
    readonly List<(Vector3 Position, double Time)> points = [];

    public float Seconds { get; set; } = .25f;
    public float Width { get; set; } = .24f;
    public Color Color { get; set; } = Color.White;

    /// <summary>Its cross-section; a soft band without.</summary>
    public Sprite? Sprite { get; set; }

    public float ShortestStep { get; set; } = .1f;

    /// <summary>A factor on the game's time; at 0 the ribbon stays as it is.</summary>
    public float SimulationSpeed { get; set; } = 1;

    /// <summary>The trail's own time, in seconds.</summary>
    public double Now { get; private set; }

    /// <summary>From the oldest point to the newest, with the time at which each was passed.</summary>
    public IReadOnlyList<(Vector3 Position, double Time)> Points => points;

    /// <summary>Drops what is drawn, so that no streak joins the old place with a new one.</summary>
    public void Clear() => points.Clear();

    public void LateStep()
    {
        Now += Clock.Delta * SimulationSpeed;
        var gone = 0;
        while (gone < points.Count && Now - points[gone].Time > Seconds) gone++;
        if (gone > 0) points.RemoveRange(0, gone);
        var at = Transform.Position;
        if (points.Count == 0 || Vector3.DistanceSquared(points[^1].Position, at) > ShortestStep * ShortestStep) points.Add((at, Now));
    }

    protected override void OnDisabled() => Clear();
}
