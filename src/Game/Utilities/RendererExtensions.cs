using Engine;

namespace GameUtilities.Runtime;

public static class RendererExtensions
{
    static readonly PropertyBlock Block = new();

    /// <summary>Sets one property of the renderers alone and leaves whatever else they have of their own.</summary>
    public static void SetOwn(this Renderer[] renderers, ShaderProperty property, float value)
    {
        foreach (var renderer in renderers)
        {
            renderer.GetPropertyBlock(Block);
            Block.SetFloat(property, value);
            renderer.SetPropertyBlock(Block);
        }
    }
}
