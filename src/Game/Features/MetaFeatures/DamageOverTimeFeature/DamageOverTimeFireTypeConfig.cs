/*
 * Holds the settings of burning and turns them into one meta entity that carries them as
 * components.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;

/// <summary>What it means to be on fire.</summary>
public sealed class DamageOverTimeFireTypeConfig : ConfigurationAsset
{
    [Positive] public float duration = 6;

    /// <summary>The damage of every tick, before resistance.</summary>
    [Range(0)] public float periodicDamage = 3;
    /// <summary>
    /// The defaults fit three intervals into the duration: 6 / 2.
    /// </summary>
    [Positive] public float tickInterval = 2;
    public Template? burningVisualEffect;

    public MetaEntity CreateEntity(MetaContext context)
    {
        var fire = context.CreateEntity();
        fire.isDamageOverTime = true;
        fire.isDamageOverTimeFireType = true;
        fire.AddDamageOverTimeTickDamage(periodicDamage);
        fire.AddDamageOverTimeTickInterval(tickInterval);
        fire.AddDamageOverTimeDuration(duration);
        // Without an effect the component is left off, so a reader has to check for it first.
        if (burningVisualEffect != null) fire.AddDamageOverTimeVisualEffect(burningVisualEffect);
        return fire;
    }
}
