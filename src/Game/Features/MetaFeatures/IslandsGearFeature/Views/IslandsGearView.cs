using Engine;
using Game.Runtime.Core;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>The root of the island map in the scene. There is one.</summary>
public sealed class IslandsGearView : MetaEntityLinker, IIslandsGearEnableStateEventListener, IIslandsGearDisableStateEventListener
{
    Tween? hiding;

    public IslandsGearConfig Config { get; set; } = null!;
    public IslandsGearCameraRigView CameraRig { get; set; } = null!;

    /// <summary>The parent of all that only the main screen shows.</summary>
    public Transform IslandsContent { get; set; } = null!;
    public Template<MetaIslandLevelBannerView> BannersTemplate { get; set; } = null!;

    /// <summary>In the order of their slots.</summary>
    public IslandsGearPointView[] Points { get; set; } = [];
    public IslandEnvironmentView[] Environments { get; set; } = [];

    /// <summary>Makes the template of an island that has no authored one from its first stage's drawing.</summary>
    public Func<IslandMapData, IslandBiomeConfig, Template<MetaIslandView>> IslandTemplateOf { get; set; } = null!;
    public Func<IslandBiomeConfig, IBiomeMaterials> MaterialsOf { get; set; } = null!;

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        entity.isIslandsGear = true;
        entity.AddIslandsGearData(IslandsContent, BannersTemplate, Config);
        entity.AddIslandsGearEnableStateEventListener(this);
        entity.AddIslandsGearDisableStateEventListener(this);
        CameraRig.Ctor(context);
        foreach (var environment in Environments) environment.Inject(Config).Ctor(context);
        foreach (var point in Points) point.Ctor(context);
        return entity;
    }

    public void OnIslandsGearEnableStateEvent(MetaEntity entity)
    {
        hiding.Kill();
        IslandsContent.SceneObject.SetActive(true);
    }

    /// <summary>The islands stay until the loading screen has faded in over them.</summary>
    public void OnIslandsGearDisableStateEvent(MetaEntity entity)
    {
        hiding.Kill();
        hiding = Tweens.DelayedCall(GlobalConstants.GameLoadingScreenDisplayDelay, () => IslandsContent.SceneObject.SetActive(false)).Target(this);
    }
}

/// <summary>A place for an island. The five points are the only children of one parent, from slot -2 to slot 2.</summary>
public sealed class IslandsGearPointView : MetaEntityLinker
{
    const int FirstSlot = -2;

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        entity.isIslandsGearPoint = true;
        entity.AddIndex(FirstSlot + Transform.SiblingIndex);
        return entity;
    }
}
