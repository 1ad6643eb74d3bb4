/*
 * Lets a random player order, wound and upgrade three squads for 150 steps, then checks that
 * nothing was left half done. Meddle does one step: it picks a hero, an active building and a
 * tile, acts on one of them and lets some frames pass. Afterwards the squads are deselected, the
 * enemies killed and 45 seconds run, so that healing and walking can end. Only then does the test
 * look for occupied buildings, units still inside, and heroes whose tile or count of regulars
 * disagrees with the rest.
 */
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static GameMatcher;

namespace Game.Tests.Features.Buildings;

[Trait("Category", "Slow")]
public class HealingStressTests
{
    [Theory]
    [InlineData("landfall/terraces", 1)]
    [InlineData("landfall/crown", 2)]
    [InlineData("greywatch/saddle", 3)]
    [InlineData("greywatch/watch", 4)]
    [InlineData("proving", 5)]
    public void No_squad_and_no_building_gets_stuck_whatever_the_player_taps(string island, int seed)
    {
        using var battle = new Scenario(Profiles.With(), seed).Start(island);
        battle.Game.FrameTime = 1 / 30f;
        foreach (var kind in (string[])["swords", "bows", "mages"]) battle.Squad(kind);
        // The seed of the case feeds both the scenario and the taps, so a failing row can be run
        // again with the same choices.
        var random = new Random(seed);
        for (var step = 0; step < 150; step++) Meddle(battle, random);

        battle.Contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
        foreach (var enemy in battle.Enemies) enemy.isRequestSelfUnitKill = true;
        battle.Run(45);
        Assert.Empty(battle.All(BuildingOccupied).Concat(battle.All(UnitInBuilding)).Concat(battle.All(UnitPlayer, UnitAlive, UnitFightIgnore)));
        Assert.Empty(battle.All(TileDestinationPoint));
        foreach (var hero in battle.Heroes)
        {
            Assert.True(hero is { isIdle: true, hasUnitHeroMoveToBuilding: false }, hero.ToString());
            Assert.Equal(hero.unitSquadAliveUnitsCount.value, battle.RegularsOf(hero).Length);
            // Exactly one tile may name the hero: none would leave the squad without a place, two
            // would keep a tile taken that it has left.
            Assert.Single(battle.All(Tile, UnitHeroId), tile => tile.unitHeroId.value == hero.id.value);
            Assert.All(battle.RegularsOf(hero), regular => Assert.Equal(hero.currentTileId.value, regular.currentTileId.value));
        }
    }

    static void Meddle(Scenario battle, Random random)
    {
        // Pick cannot draw from an empty array, so a step without living heroes ends here.
        if (battle.Heroes.Length == 0) return;
        var world = battle.Contexts.game;
        var hero = Pick(battle.Heroes);
        var building = Pick(battle.All(Building, BuildingActiveState));
        var tile = Pick(battle.All(Tile, TileEnabled, TileWalkable));
        // Of 20 numbers, 6 send a squad to a building, 3 to a tile and 7 hurt a unit. The rest are
        // rarer events with conditions; when none fits, as with 19, the step only lets time pass.
        switch (random.Next(20))
        {
            case < 6:
                Select();
                world.CreateEntity().AddRequestBuildingSelect(building.id.value);
                break;
            case < 9:
                Select();
                world.CreateEntity().AddRequestSelectTile(tile.id.value);
                break;
            case < 16:
                world.CreateHit(0, Pick([hero, .. battle.RegularsOf(hero)]).id.value, 15, default);
                break;
            case 16 when building.isBuildingShrine:
                world.CreateEntity().AddRequestBuildingHit(0, building.id.value, 100, 100);
                break;
            case 17 when hero.unitTier.value < 2:
                world.CreateEntity().AddRequestUpgradePlayerSquad(hero.id.value);
                break;
            case 18 when battle.Enemies.Length < 2:
                battle.Spawn("sword", tile);
                break;
        }
        // Between 1 and 39 frames pass, up to 1.3 seconds, so the next tap can interrupt a squad
        // while it walks, enters, heals or leaves.
        battle.Frames(random.Next(1, 40));

        GameEntity Pick(GameEntity[] entities) => entities[random.Next(entities.Length)];

        void Select()
        {
            if (!hero.isSelected) battle.Contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hero.id.value);
            // The selection is itself a request, so it gets frames to be served before the tap
            // that relies on it.
            battle.Frames(3);
        }
    }
}
