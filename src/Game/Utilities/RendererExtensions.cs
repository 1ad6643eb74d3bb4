using Engine;

namespace GameUtilities.Runtime;

public static class RendererExtensions
{
    static readonly PropertyBlock Block = new();

    /// <summary>Sets one property in each renderer's property block and keeps the others.</summary>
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
