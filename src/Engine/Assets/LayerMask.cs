namespace Engine;

/// <summary>A set of layers, authored as a list of their names.</summary>
public readonly record struct LayerMask(int Value)
{
    public static LayerMask Of(params ReadOnlySpan<string> layers) => new(Layers.Mask(layers));

    public static implicit operator int(LayerMask mask) => mask.Value;
}
