using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>An island on the map: it glides between the gear's points, looks locked or open, and takes the colours of the biome in front.</summary>
public sealed class MetaIslandView : MetaEntityLinker, IIslandsGearIslandLevelTargetPathPositionListener, IIslandsGearIslandLevelUpdateRendererListener,
    IIslandsGearIslandBiomeModuleColorListener, IIslandsGearIslandBiomeBuildingColorListener, IIslandsGearIslandBiomeTreeColorListener
{
    internal static readonly ShaderProperty DisabledInMap = "_Disabled_In_Map", DisabledColor = "_Disabled_Color";
    internal static readonly ShaderProperty FogColorDistance = "_FogColor_Distance", FogColorHeight = "_FogColor_Height";

    IslandsGearConfig config = null!;
    ColorFade modules = null!, buildings = null!, trees = null!;
    Tween? move, freeing;
    Vector3 destination;
    bool isShownLocked;

    /// <summary>The banners' parent; its origin is the middle of the island's grid, on the highest ground.</summary>
    public Transform BannersContent { get; set; } = null!;
    public BuildingView[] Buildings { get; set; } = [];
    public LadderView[] Ladders { get; set; } = [];

    /// <summary>What shows the locked look, apart from buildings and ladders.</summary>
    public Renderer[] Renderers { get; set; } = [];

    /// <summary>Glows that are out while the island is locked.</summary>
    public SceneObject[] Lights { get; set; } = [];

    // The groups whose colours fade. Only the trees' may be empty.
    public Renderer[] ModuleRenderers { get; set; } = [];
    public Renderer[] BuildingRenderers { get; set; } = [];
    public Renderer[] TreeRenderers { get; set; } = [];

    public MetaIslandView Inject(IslandsGearConfig value)
    {
        config = value;
        return this;
    }

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        modules = new(ModuleRenderers, FogColorDistance, FogColorHeight, DisabledColor);
        buildings = new(BuildingRenderers, FogColorDistance, FogColorHeight, DisabledColor);
        trees = new(TreeRenderers, FogColorDistance, FogColorHeight, DisabledColor);
        entity.isIslandsGearIslandLevel = true;
        entity.TakeLandColors(ModuleRenderers[0].Material!, BuildingRenderers[0].Material!, TreeRenderers.FirstOrDefault()?.Material);
        entity.AddIslandsGearIslandLevelTargetPathPositionListener(this);
        entity.AddIslandsGearIslandLevelUpdateRendererListener(this);
        entity.AddIslandsGearIslandBiomeModuleColorListener(this);
        entity.AddIslandsGearIslandBiomeBuildingColorListener(this);
        entity.AddIslandsGearIslandBiomeTreeColorListener(this);
        foreach (var building in Buildings) building.MetaInit();
        return entity;
    }

    public void OnIslandsGearIslandLevelTargetPathPosition(MetaEntity entity, Vector3[] value, Vector3 eulerRotation, bool isActive)
    {
        // The strip repeats the request for a move that it follows. Easing in anew would make the island stumble.
        if (move is { IsRunning: true } && destination == value[^1]) return;
        move.Kill();
        destination = value[^1];
        move = Tweens.Sequence()
            .Append(Transform.MoveAlong(value, config.islandsMoveTime).Ease(config.islandsMoveCurve))
            .Join(Transform.Rotate(eulerRotation, config.islandsMoveTime).Ease(config.islandsMoveCurve))
            .Target(this).OnComplete(() => SceneObject.SetActive(isActive));
    }

    public void OnIslandsGearIslandLevelUpdateRenderer(MetaEntity entity, bool enabled)
    {
        freeing.Kill();
        // The flash of the bursting lock covers the change.
        if (enabled && isShownLocked) freeing = Tweens.DelayedCall(UiIslandsMenuLockPanelView.BurstTime, () => ShowUnlocked(true)).Target(this);
        else ShowUnlocked(enabled);
    }

    public void OnIslandsGearIslandBiomeModuleColor(MetaEntity entity, Color fogColorDistance, Color fogColorHeight, Color disabledColor) =>
        modules.To(config.islandsMoveTime, fogColorDistance, fogColorHeight, disabledColor);

    public void OnIslandsGearIslandBiomeBuildingColor(MetaEntity entity, Color fogColorDistance, Color fogColorHeight, Color disabledColor) =>
        buildings.To(config.islandsMoveTime, fogColorDistance, fogColorHeight, disabledColor);

    public void OnIslandsGearIslandBiomeTreeColor(MetaEntity entity, Color fogColorDistance, Color fogColorHeight, Color disabledColor) =>
        trees.To(config.islandsMoveTime, fogColorDistance, fogColorHeight, disabledColor);

    void ShowUnlocked(bool enabled)
    {
        isShownLocked = !enabled;
        BannersContent.SceneObject.SetActive(enabled);
        Renderers.SetOwn(DisabledInMap, enabled ? 0 : 1);
        foreach (var building in Buildings) building.UpdateRenderer(enabled);
        foreach (var ladder in Ladders) ladder.UpdateRenderer(enabled);
        foreach (var light in Lights) light.SetActive(enabled);
    }
}
