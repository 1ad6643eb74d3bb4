using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>Fades colour properties of some renderers, from what they show now. Their materials are only read.</summary>
sealed class ColorFade(Renderer[] renderers, params ShaderProperty[] properties)
{
    readonly PropertyBlock block = new();
    Tween? running;

    /// <param name="targets">One for each property.</param>
    public void To(float seconds, params Color[] targets)
    {
        running.Kill();
        var starts = Array.ConvertAll(properties, property => Color.FromVector(renderers[0].ReadVector(property)));
        running = Tweens.Run(0, 1, seconds, share => Show(starts, targets, share)).Ease(Ease.Linear).Target(renderers[0]);
    }

    void Show(Color[] starts, Color[] targets, float share)
    {
        foreach (var renderer in renderers)
        {
            renderer.GetPropertyBlock(block);
            for (var i = 0; i < properties.Length; i++) block.SetColor(properties[i], Color.Lerp(starts[i], targets[i], share));
            renderer.SetPropertyBlock(block);
        }
    }
}
