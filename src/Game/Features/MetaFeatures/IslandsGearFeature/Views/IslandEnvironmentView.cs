/*
 * Turns the biome colours and light set on the linked entity into fades of the scene, each linear
 * and lasting the configured move time. Init hands the entity the colours shown at the start and
 * registers the view as listener; the callbacks then start the fades. They read the configuration,
 * so Inject has to run before the first of them arrives.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>Sky, clouds, sun and sea of the map. They fade to the selected island's biome while it moves to the front.</summary>
public sealed class IslandEnvironmentView : MetaEntityLinker,
    IIslandsGearIslandBiomeSkyColorListener, IIslandsGearIslandBiomeCloudColorListener, IIslandsGearIslandBiomeLightListener
{
    internal static readonly ShaderProperty SkyTopColor = "_Top_Color", SkyBottomColor = "_Bottom_Color";
    internal static readonly ShaderProperty CloudColor1 = "_Color_1", CloudColor2 = "_Color_2";

    IslandsGearConfig config = null!;
    ColorFade sky = null!, clouds = null!;
    Tween? lightFade;

    public Renderer[] SkyRenderers { get; set; } = [];
    public Renderer[] CloudRenderers { get; set; } = [];
    public Surroundings Surroundings { get; set; } = null!;

    public IslandEnvironmentView Inject(IslandsGearConfig value)
    {
        config = value;
        return this;
    }

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        // The order of the properties must match the order of the colours in the callbacks: top
        // before bottom here, first before second for the clouds.
        sky = new(SkyRenderers, SkyTopColor, SkyBottomColor);
        clouds = new(CloudRenderers, CloudColor1, CloudColor2);
        // Reads the first renderer of each group, so neither array may be empty.
        entity.TakeHeavenColors(SkyRenderers[0].Material!, CloudRenderers[0].Material!, Surroundings.Light);
        entity.AddIslandsGearIslandBiomeSkyColorListener(this);
        entity.AddIslandsGearIslandBiomeCloudColorListener(this);
        entity.AddIslandsGearIslandBiomeLightListener(this);
        return entity;
    }

    public void OnIslandsGearIslandBiomeSkyColor(MetaEntity entity, Color topColor, Color bottomColor) =>
        sky.To(config.islandsMoveTime, topColor, bottomColor);

    public void OnIslandsGearIslandBiomeCloudColor(MetaEntity entity, Color color1, Color color2) => clouds.To(config.islandsMoveTime, color1, color2);

    public void OnIslandsGearIslandBiomeLight(MetaEntity entity, WorldLight value)
    {
        // Stopped before the comparison, or an older fade would go on pulling the light away from
        // a value that it happens to show already.
        lightFade.Kill();
        // Taken from what shows now, so a fade cut off halfway continues from there without a
        // jump.
        var start = Surroundings.Light;
        if (start == value) return;
        lightFade = Tweens.Run(0, 1, config.islandsMoveTime, share => Surroundings.Light = WorldLight.Lerp(start, value, share))
            .Ease(Ease.Linear).Target(this);
    }
}
