using System.Numerics;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Playtest;

/// <summary>Does whatever a player can do in a battle, without any sense.</summary>
sealed class RandomPlayer(Scenario battle, Random random)
{
    static readonly string[] Buttons =
    [
        "Slot-1", "Slot-2", "Slot-3", "Slot-4", "Summon-swords", "Summon-bows", "Summon-spears", "Summon-mages", "Upgrade", "BuyBack", "LevelUp", "Speed",
    ];

    GameContext Game => battle.Contexts.game;

    public void Act()
    {
        switch (random.Next(10))
        {
            case < 3:
                if (SelectHero() && PickAny(Tile, TileEnabled, Selectable) is { } tile) Game.CreateEntity().AddRequestSelectTile(tile.id.value);
                break;
            case < 5:
                if (SelectHero() && PickAny(Building, BuildingActiveState) is { } building) Game.CreateEntity().AddRequestBuildingSelect(building.id.value);
                break;
            case < 6:
                UseBooster();
                break;
            default:
                string[] shown = [.. Buttons.Where(battle.Game.IsShown)];
                if (shown.Length > 0 && SceneFinder.PlaceOf(battle.Game.Find(random.Pick(shown))!) is { } place) battle.Game.Tap(place);
                break;
        }
    }

    /// <summary>Only ever repairs: heals the wounded and frees fallen shrines, which keeps a battle open for as long as it can be.</summary>
    public void HoldOn()
    {
        if (PickAny(Unit, UnitHero, UnitAlive, Selectable, Idle) is not { } hero) return;
        var isWounded = hero.unitHealth.value < hero.unitHealthMaximum.value * .8f;
        if (isWounded && PickAny(Building, BuildingActiveState, BuildingCleansedState) is { } building)
            Game.CreateEntity().AddRequestSendUnitToBuilding(hero.id.value, building.id.value);
        else if (PickAny(BuildingShrine, BuildingActiveState) is { hasBuildingShrineCleansingTimeCounter: false } shrine
            && (shrine.isBuildingDesecratedState || shrine.isBuildingOnPlayerStay))
            StepToOrFrom(hero, shrine);
    }

    /// <summary>Practice battles offer no perks, so this one is taken without its card.</summary>
    public void PickPerk()
    {
        var perks = RootConfig.Instance.perkConfig;
        var modifier = random.Pick([.. perks.common.perks, .. perks.rare.perks, .. perks.premium.perks]).modifier;
        Game.CreateEntity().AddRequestCreateModifier(modifier.definition.id, [.. modifier.values]);
    }

    /// <summary>Ends the slow motion that a selection holds.</summary>
    public void LetGo() => battle.Contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;

    /// <summary>Cleansing takes an arrival, so a hero who stands beside the shrine steps away. That also makes all enemies choose anew.</summary>
    void StepToOrFrom(GameEntity hero, GameEntity shrine)
    {
        bool IsBeside(GameEntity tile) => tile.hasTileNearBuilding && tile.tileNearBuilding.buildingIds.Contains(shrine.id.value);
        var tiles = battle.All(Tile, TileEnabled, TileWalkable).Where(tile => !tile.hasUnitHeroId && IsBeside(tile) != shrine.isBuildingOnPlayerStay);
        if (tiles.MinBy(tile => Vector3.DistanceSquared(tile.Position, hero.Position)) is { } nearest) battle.Order(hero, nearest);
    }

    bool SelectHero()
    {
        if (PickAny(Unit, UnitHero, UnitAlive, Selectable) is not { } hero) return false;
        if (!hero.isSelected) battle.Contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hero.id.value);
        battle.Frames(2);
        return true;
    }

    /// <summary>What frost and lightning do, without the way through the booster menu.</summary>
    void UseBooster()
    {
        var isFrost = random.Next(2) == 0;
        if (PickAny(Unit, UnitEnemy, UnitAlive) is not { } aim) return;
        foreach (var enemy in battle.Enemies.Where(enemy => GameFeaturesTool.InRadius(enemy, aim, 5)))
        {
            enemy.isUnitFrozen |= isFrost;
            if (isFrost) Game.CreateEntity().AddRequestSetUnitStun(enemy.id.value, 3);
            else Game.CreateEntity().AddRequestHit(0, enemy.id.value, 20, 20, global::Game.Runtime.Data.DamageType.Magical);
        }
    }

    GameEntity? PickAny(params Matcher<GameEntity>[] components) => battle.All(components) is { Length: > 0 } all ? random.Pick(all) : null;
}
