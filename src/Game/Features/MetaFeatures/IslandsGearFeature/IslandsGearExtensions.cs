/*
 * Gathers helpers that the map's systems share: requests to turn the map, lookups between entities
 * that stand for the same island or stage, the enabled state of a part, and the copying of
 * material colours into components. The lookups give the first match, or null, which callers must
 * handle. The colour methods replace whole components, so a level or environment can be recoloured
 * repeatedly.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static Game.Runtime.Core.GlobalConstants;
using static Game.Runtime.Features.MetaFeatures.IslandsGearFeature.IslandEnvironmentView;
using static Game.Runtime.Features.MetaFeatures.IslandsGearFeature.MetaIslandView;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

public static class IslandsGearExtensions
{
    /// <summary>Selects an island of the selected province and brings it to the front of the map.</summary>
    public static void TurnMapTo(this MetaContext meta, int islandId)
    {
        meta.CreateEntity().AddRequestSelectIslandById(islandId);
        // MoveNavigationBetweenIslandSystem reads the islands' Selected flags when it serves this,
        // so the selection asked for above has to be carried out first.
        meta.CreateEntity().AddRequestSelectIslandsGearIslandPointTargetId(islandId);
    }

    /// <summary>Turns the map to a newly opened island, which loses its locked look as it arrives.</summary>
    public static void UnlockOnMap(this MetaContext meta, int islandId)
    {
        // The level stays locked during the turn, because lock states reach levels through
        // LevelUpdateSystem, which is asked again when the unlock's move ends.
        meta.TurnMapTo(islandId);
        meta.CreateEntity().isRequestIslandsGearStartAnimationUnlock = true;
    }

    /// <summary>The middle of a cell's ground, with the grid centred on the origin and its highest level at 0.</summary>
    public static Vector3 TopOf(this IslandMapDataComponent map, int cell) => new(
        cell % map.width * WorldData.BlockScaleX - (map.width - 1) * WorldData.BlockHalfScaleX,
        (1 - map.heights[cell]) * WorldData.BlockScaleY,
        cell / map.width * WorldData.BlockScaleZ - (map.length - 1) * WorldData.BlockHalfScaleZ);

    /// <summary>The island that an island level shows.</summary>
    internal static MetaEntity? FindIslandOf(this IGroup<MetaEntity> islands, MetaEntity level)
    {
        // Province and id must both match. Without a match the move system leaves the level where
        // it is, and LevelUpdateSystem treats it as locked.
        foreach (var island in islands)
            if (level.IsInIsland(island.islandProvinceId.value, island.id.value)) return island;
        return null;
    }

    /// <summary>
    /// Links banners, stages and difficulties by the stage meta id that they share; the group's
    /// matcher has to include that component.
    /// </summary>
    internal static MetaEntity? FindByStage(this IGroup<MetaEntity> group, MetaEntity ofSameStage)
    {
        foreach (var entity in group)
            if (entity.islandStageMetaId.value == ofSameStage.islandStageMetaId.value) return entity;
        return null;
    }

    internal static void SetGearEnabled(this MetaEntity part, bool isEnabled)
    {
        // The events compare with the old flags, so they come before the writes below. A part that
        // has neither flag yet gets an event whichever way it is set.
        if (isEnabled && !part.isIslandsGearEnableState) part.isIslandsGearEnableStateEvent = true;
        if (!isEnabled && !part.isIslandsGearDisableState) part.isIslandsGearDisableStateEvent = true;
        part.isIslandsGearEnableState = isEnabled;
        part.isIslandsGearDisableState = !isEnabled;
    }

    public static void TakeHeavenColors(this MetaEntity environment, Material sky, Material cloud, WorldLight light)
    {
        environment.ReplaceIslandsGearIslandBiomeSkyColor(sky.GetColor(SkyTopColor), sky.GetColor(SkyBottomColor));
        environment.ReplaceIslandsGearIslandBiomeCloudColor(cloud.GetColor(CloudColor1), cloud.GetColor(CloudColor2));
        environment.ReplaceIslandsGearIslandBiomeLight(light);
    }

    /// <param name="tree">None for an island without tree renderers.</param>
    internal static void TakeLandColors(this MetaEntity level, Material module, Material building, Material? tree)
    {
        level.ReplaceIslandsGearIslandBiomeModuleColor(
            module.GetColor(FogColorDistance), module.GetColor(FogColorHeight), module.GetColor(DisabledColor));
        level.ReplaceIslandsGearIslandBiomeBuildingColor(
            building.GetColor(FogColorDistance), building.GetColor(FogColorHeight), building.GetColor(DisabledColor));
        // Leaving the component off is what later tells UpdateBiomeMaterialsSystem that this level
        // has no trees.
        if (tree != null)
            level.ReplaceIslandsGearIslandBiomeTreeColor(tree.GetColor(FogColorDistance), tree.GetColor(FogColorHeight), tree.GetColor(DisabledColor));
    }
}
