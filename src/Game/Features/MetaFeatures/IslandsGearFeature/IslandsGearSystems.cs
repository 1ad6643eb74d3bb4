/*
 * Sets the order in which the map's systems run and builds the map's contents. A change of
 * application state enables or disables the parts; the selection of a province replaces the levels
 * and banners, and a request created at the end of that work puts the new levels on their points
 * in the same pass. Cleanup systems stand ahead of the systems that raise their events, so an
 * event lives until the same place in the next pass. Colours come last, once the moves have marked
 * the level that is now selected.
 */
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>
/// The island map of the main screen. The gear has five points, slots -2 to 2; each island of the selected province stands on
/// one of them as an island level, the selected one on slot 0, with a banner for each of its stages.
/// </summary>
public sealed class IslandsGearSystems : Feature
{
    public IslandsGearSystems(Contexts contexts)
    {
        Add(new EnabledStateEventCleanupSystem(contexts));
        Add(new ActivationSystem(contexts));
        Add(new CameraActivationSystem(contexts));
        Add(new IslandsGearSkipAnimationEventCleanupSystem(contexts));
        // Must follow the skip event's cleanup and precede the moves:
        // MoveNavigationBetweenIslandSystem needs the flag set on new levels in this pass.
        Add(new CreateIslandsSystem(contexts));

        Add(new OnIslandUnlockedStateSystem(contexts));
        Add(new AnimationUnlockEventsCleanupSystem(contexts));
        Add(new AnimationUnlockStateSystem(contexts));
        Add(new AnimationUnlockProcessDelaySystem(contexts));
        Add(new AnimationUnlockProcessStateBegunSystem(contexts));

        Add(new IslandsGearIslandLevelMoveEventCleanupSystem(contexts));
        Add(new IslandLevelEndMoveSystem(contexts));
        Add(new MoveNavigationBetweenIslandSystem(contexts));
        Add(new LevelUpdateSystem(contexts));

        Add(new BannerDisplayCleanupSystem(contexts));
        // Display grants the animation event, the next two systems withdraw or grant it, and
        // BannerUpdateSystem at the end acts on the result.
        Add(new BannerDisplaySystem(contexts));
        Add(new BannerDeactivationAnimationSystem(contexts));
        Add(new BannerActivateAnimationSystem(contexts));
        // Taps come before the value updates, so a tap is judged by what the banner showed until
        // now.
        Add(new BannerSelectSystem(contexts));
        Add(new BunnerUpdateOnIslandStageStateSystem(contexts));
        Add(new BannerUpdateSystem(contexts));

        Add(new CameraRigSetTargetDistanceSystem(contexts));
        Add(new CameraRigTargetDistanceSystem(contexts));
        Add(new UpdateBiomeMaterialsSystem(contexts));
    }
}

/// <summary>
/// No owner is named, so the events go from the gear, camera rig, levels and banners alike.
/// </summary>
public sealed class EnabledStateEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<MetaEntity>(contexts.meta, [IslandsGearEnableStateEvent, IslandsGearDisableStateEvent]);

/// <summary>The map is enabled exactly while the application is in Main.</summary>
public sealed class ActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> changes = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState).AnyOf(AppStateMatcher.AppStateStartEvent, AppStateMatcher.AppStateEndEvent));
    /// <summary>
    /// A Main that is ending no longer counts, so the map goes off in the pass that sees the end
    /// event.
    /// </summary>
    readonly IGroup<AppStateEntity> main = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateMain).NoneOf(AppStateMatcher.AppStateEndEvent));
    readonly IGroup<MetaEntity> parts = contexts.meta.AnyOf(IslandsGear, IslandsGearCameraRig, IslandsGearIslandLevel, IslandsGearBanner);

    public void Execute()
    {
        if (changes.IsEmpty) return;

        // Main need not be the state that changes: a loading state ends half a second after it was left.
        foreach (var part in parts) part.SetGearEnabled(!main.IsEmpty);
    }
}

public sealed class IslandsGearSkipAnimationEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<MetaEntity>(contexts.meta, [IslandsGearSkipUnlockIslandAnimationStateEvent]);

/// <summary>Replaces all island levels and banners when a province becomes the selected one.</summary>
public sealed class CreateIslandsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id, SelectedEvent);
    readonly IGroup<MetaEntity> gears = contexts.meta.AllOf(IslandsGear, IslandsGearData);
    readonly IGroup<MetaEntity> rigs = contexts.meta.AllOf(IslandsGearCameraRig);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId, IslandMetaPrefab, IslandMapData);
    readonly IGroup<MetaEntity> selectedIslands = contexts.meta.SelectedIsland;
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, Id, IslandProvinceId, IslandId, IslandStageMetaId);
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(IslandsGearIslandLevel);
    readonly IGroup<MetaEntity> banners = contexts.meta.AllOf(IslandsGearBanner);
    readonly BannerValues values = new(contexts.meta);

    public void Execute()
    {
        if (provinces.First is not { } province || gears.First is not { } gear) return;
        // Banner views hang inside level views, so they go before their parents.
        foreach (var banner in banners) banner.Destroy();
        foreach (var level in levels) level.Destroy();

        gear.isIslandsGearSkipUnlockIslandAnimationState = gear.islandsGearData.config.skipUnlockIslandAnimationState;
        // Gives the new levels their lock states in this pass, before the banners ask for them.
        gear.isRequestSelfIslandsGearLevelUpdate = true;
        // With no island selected, 0 serves as the middle, but the move system then ignores the
        // request below and the levels stay where they were created.
        var selectedId = selectedIslands.First?.id.value ?? 0;
        foreach (var island in islands)
            if (island.islandProvinceId.value == province.id.value) CreateLevel(gear.islandsGearData, island, selectedId);
        // Places the levels and sets their selected flags and events, which in turn bring out the
        // banners and the biome's colours.
        contexts.meta.CreateEntity().AddRequestSelectIslandsGearIslandPointTargetId(selectedId);
    }

    void CreateLevel(IslandsGearDataComponent gear, MetaEntity island, int selectedId)
    {
        var config = gear.config;
        var view = island.islandMetaPrefab.value.Instantiate(gear.islandsContent).Inject(config);
        var level = view.Ctor(contexts.meta);
        level.AddIslandId(island.id.value);
        level.AddIslandProvinceId(island.islandProvinceId.value);
        level.AddIslandBiomeId(island.islandBiomeId.value);
        // Turns the config's shares of a move done into shares left: 0.25 becomes 0.75. The move
        // time must be above 0 for the ratio.
        level.AddIslandsGearIslandLevelMoveTime(
            config.islandsMoveTime, 1 / config.islandsMoveTime, 1 - config.islandsBeginMoveTimeThreshold, 1 - config.islandsEndMoveTimeThreshold);
        // May lie outside the points, as 4 does for island 7 with 3 selected; the first move
        // clamps it.
        level.AddIslandsGearIslandPointCurrentId(island.id.value - selectedId);
        // Without this the first move would glide in from wherever the view was created.
        level.isIslandsGearSkipUnlockIslandAnimationStateEvent = true;
        foreach (var stage in stages)
            if (stage.IsInIsland(island.islandProvinceId.value, island.id.value)) CreateBanner(gear, view, island.islandMapData, stage);
    }

    void CreateBanner(IslandsGearDataComponent gear, MetaIslandView island, IslandMapDataComponent map, MetaEntity stage)
    {
        var view = gear.bannerTemplate.Instantiate(island.BannersContent).Inject(gear.config);
        var banner = view.Ctor(contexts.meta);
        // Stage ids count from 0, the numbers on banners and in the map data from 1.
        var number = stage.id.value + 1;
        banner.AddIslandProvinceId(stage.islandProvinceId.value);
        banner.AddIslandId(stage.islandId.value);
        banner.AddIslandStageId(stage.id.value);
        banner.AddIslandStageMetaId(stage.islandStageMetaId.value);
        banner.AddIslandsGearBannerStageNumber(number);
        // Written directly, so stars won earlier appear without a star event.
        banner.AddIslandsGearBannerState(values.Of(stage));
        banner.isIslandsGearSkipUnlockIslandAnimationStateEvent = true;
        banner.islandsGearBanner.canvas.WorldCamera = rigs.First?.islandsGearCameraRig.value;
        // IndexOf gives -1 for a number that the map lacks, and the banner then keeps the place it
        // was created in. In a map 4 cells wide, index 6 is column 2 of row 1, both counted from
        // 0.
        if (Array.IndexOf(map.banners, number) is >= 0 and var cell) view.Transform.LocalPosition = map.TopOf(cell);
    }
}

/// <summary>Everything on the map takes the colours of the selected island's biome.</summary>
public sealed class UpdateBiomeMaterialsSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Looks at the level's event, not the island's: the move system raises it earlier in this
    /// pass.
    /// </summary>
    readonly IGroup<MetaEntity> selected = contexts.meta.AllOf(IslandsGearIslandLevel, IslandBiomeId, SelectedEvent);
    readonly IGroup<MetaEntity> biomes = contexts.meta.AllOf(IslandBiome, IslandBiomeMaterials, Id);
    readonly IGroup<MetaEntity> environments = contexts.meta.AllOf(IslandsGearIslandBiomeSkyColor, IslandsGearIslandBiomeCloudColor);
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(IslandsGearIslandBiomeModuleColor, IslandsGearIslandBiomeBuildingColor);

    public void Execute()
    {
        if (selected.First is not { } front) return;
        foreach (var biome in biomes)
        {
            // If no biome matches, the old colours stay.
            if (biome.id.value != front.islandBiomeId.value) continue;
            var materials = biome.islandBiomeMaterials.value;
            foreach (var environment in environments) environment.TakeHeavenColors(materials.SkyMaterial, materials.CloudMaterial, materials.Light);
            foreach (var level in levels)
                level.TakeLandColors(
                    materials.IslandMaterial, materials.BuildingMaterial, level.hasIslandsGearIslandBiomeTreeColor ? materials.TreeMaterial : null);
        }
    }
}
