/*
 * Shows one small hand-drawn island in four states, differing in the level given to building 0 and
 * in whether it has fallen. The island is placed first, then its building views are bound to
 * entities in fresh contexts, the entities get their states, and one run of the event systems
 * passes these on to the views. A few signs are set by calling the handlers of a view directly.
 */
using System.Numerics;
using Content.Islands;
using Engine;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.IslandPackage;

namespace Content.Exhibits;

/// <summary>Buildings with every sign that they can carry, and the monastery at each level.</summary>
static class BuildingExhibits
{
    /// <summary>
    /// Seven tiles carry a letter. Show indexes buildings 0 to 5 and asks for the single one that
    /// starts desecrated, so a new drawing must keep at least six buildings and exactly one of that
    /// kind.
    /// </summary>
    const string Drawing = """
        0  0  0M 0  0
        0  0  0  0  0
        0S 0  0S 0  0C
        0  0  0  0  0
        0  0  0  0  0
        0S 0  0S 0  0S
        """;

    [Exhibits]
    static void Add()
    {
        Gallery.Add("buildings-signs", () => Show(level: 0), .28f);
        // Levels count from zero here, so level 1 gives the picture named level 2.
        Gallery.Add("buildings-level-2", () => Show(level: 1), .6f);
        Gallery.Add("buildings-level-3", () => Show(level: 2), 2);
        Gallery.Add("buildings-fallen", () => Show(level: 0, isFallen: true), 2);
    }

    static void Show(int level, bool isFallen = false)
    {
        // Sorted by building index, so that views[i] and buildings[i] are the same building
        // whatever the order in the scene tree.
        var views = PlaceIsland().GetComponentsInChildren<BuildingView>().OrderBy(static view => view.building.index).ToArray();
        var contexts = new Contexts();
        var events = new GameEventSystems(contexts);
        GameEntity[] buildings = [.. views.Select(view => view.Ctor(contexts.game))];
        foreach (var building in buildings.Where(static building => !building.isBuildingShrineDesecrationAtStart))
        {
            building.isBuildingActiveState = building.isBuildingManaChargingStateStartEvent = true;
            // The charge follows from the id: id 2 gives .3 and id 6 gives .9, while id 7 would
            // pass 1.
            building.AddBuildingManaChargedPercent(.15f * building.id.value);
        }
        buildings[0].AddBuildingActiveLevel(level);
        buildings[0].isBuildingDesecratedStateEvent = isFallen;
        buildings[0].AddBuildingHealthPercent(.75f);
        buildings[1].AddBuildingHealthPercent(.4f);
        buildings[2].isBuildingShrineProtectedStateStartEvent = true;
        buildings[3].AddBuildingHealthPercent(.8f);
        buildings[4].AddBuildingHealthPercent(.05f);
        buildings[5].isBuildingShrineProtectedStateStartEvent = true;
        var cursed = buildings.Single(static building => building.isBuildingShrineDesecrationAtStart);
        cursed.AddBuildingShrineCleansingTimeCounter(1);
        cursed.AddBuildingShrineCleansingPercent(.4f);
        foreach (var lit in (int[])[0, 1])
        {
            buildings[lit].AddBuildingHighlight(true);
            views[lit]._squadHealingItem!.OnSquadHealingMenuItemHealingButtonActive(null!, true);
        }
        events.Execute();

        var badge = views[2]._squadHealingItem!;
        // The handlers get null in place of an entity, so this works only while they don't read
        // that argument.
        badge.OnSquadHealingMenuItemTimerActive(null!, true);
        badge.OnSquadHealingMenuItemTime(null!, 4);
        badge.OnSquadHealingMenuItemTimePercent(null!, .62f);
        Templates.Get<ManaWorldView>("mana-orb")!.Instantiate(position: views[0].Transform.Position + new Vector3(-9, 2, -4)).OnEnabledStateEvent(null!);
        Viewpoint.Look(views[0].Transform.Position + new Vector3(0, 0, -14), 48, 20, 165, 30);
    }

    /// <summary>
    /// Connects chunk 0 alone: a drawing with more chunks would leave the others unconnected.
    /// </summary>
    static SceneObject PlaceIsland()
    {
        AuthoredTemplates.Install();
        var map = IslandMapReader.Read("buildings", "buildings", Drawing);
        var biome = Assets.Current.Load<IslandBiomeConfig>("biomes/golden");
        var island = new BattleIsland(map, biome, IslandLook.Of(map, biome)).Build();
        Scene.Current.Place(island);
        foreach (var zone in island.GetComponentsInChildren<TouchZoneView>()) zone.SceneObject.SetActive(false);
        island.GetComponent<IslandView>()!._chunks[0]!.ConnectChunk(1);
        return island;
    }
}
