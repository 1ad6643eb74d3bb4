using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;

namespace Game.Tests.Features.Combat;

/// <summary>Sets up single rules of a fight in a real battle.</summary>
static class Arena
{
    /// <summary>Two levels joined by a ladder.</summary>
    public const string Terraces = """
        1M 1  1  1  1
        1  1  1  1  1
        0  0^ 0  0  0
        0  0  0  0  0
        """;

    static readonly string[] Kinds = ["swords", "bows", "spears", "mages"];

    public static UnitsBundleConfig Units => RootConfig.Instance.unitsBundleConfig;

    /// <summary>A player who has bought so many upgrades of a kind; every third brings a star.</summary>
    public static PreferenceStore WithUpgrades(string kind, int count)
    {
        var profile = Profiles.AfterStages(1);
        profile.SetInt($"UnitMetaUpgrade-{Array.IndexOf(Kinds, kind)}", count - 1);
        return profile;
    }

    public static PreferenceStore WithStars(string kind, int stars) => WithUpgrades(kind, (stars - 1) * 3);

    /// <summary>A squad in the middle of the field, all of it standing at its places.</summary>
    public static GameEntity Post(this Scenario battle, string kind, GameEntity? tile = null)
    {
        var hero = battle.Squad(kind, tile ?? battle.Tile(3, 3));
        battle.Run(.5f);
        return hero;
    }

    /// <summary>An enemy that neither walks nor fights, and outlasts the test.</summary>
    public static GameEntity Dummy(this Scenario battle, Vector3 position, string kind = "sword", float health = 1000)
    {
        GameFeaturesTool.TryGetNearestTile(position, out var tile);
        var earlier = battle.Enemies;
        battle.Contexts.game.CreateEntity().AddRequestSpawnUnitEnemyOne($"id_unit_enemy_{kind}", 0, position);
        var enemy = battle.Frames().Enemies.Except(earlier).Single();
        enemy.isUnitFightIgnore = true;
        enemy.isUnitBuildingIgnore = true;
        if (enemy.hasFlatMovementSpeed) enemy.RemoveFlatMovementSpeed();
        enemy.ReplaceUnitMaxSpeed(0);
        enemy.aiSimpleNavigator.value.Teleport(position);
        enemy.ReplaceCurrentTileId(tile!.id.value);
        enemy.ReplaceUnitHealthMaximum(health);
        enemy.ReplaceUnitHealth(health);
        return enemy;
    }

    /// <summary>Hits a unit from nowhere and runs the frame that serves the hit.</summary>
    public static void Hit(this Scenario battle, GameEntity unit, float damage, DamageType type = DamageType.Pure, bool isCritical = false)
    {
        battle.Contexts.game.CreateHit(0, unit.id.value, damage, type).isHitCritical = isCritical;
        battle.Frames();
    }

    /// <summary>Runs until a hit on the unit has been asked for; it is served in the next frame.</summary>
    public static GameEntity NextHitOn(this Scenario battle, GameEntity unit)
    {
        battle.Frames().Until(() => Find() != null, 15);
        return Find()!;

        GameEntity? Find() => battle.All(GameMatcher.RequestHit).FirstOrDefault(hit => hit.requestHit.targetId == unit.id.value);
    }

    public static GameEntity? TargetOf(this Scenario battle, GameEntity unit) =>
        battle.All(GameMatcher.FightPair).SingleOrDefault(pair => pair.fightPair.sourceUnitId == unit.id.value) is { } pair
            ? battle.Contexts.game.AllOf(GameMatcher.Unit).Find(pair.fightPair.targetUnitId)
            : null;

    /// <summary>Wounds a squad and runs until it is inside the monastery.</summary>
    public static void Shelter(this Scenario battle, GameEntity hero)
    {
        battle.Hit(hero, hero.unitRegularHealth.value);
        battle.Contexts.game.CreateEntity().AddRequestSendUnitToBuilding(hero.id.value, battle.All(GameMatcher.BuildingMonastery)[0].id.value);
        battle.Until(() => hero.hasUnitInBuilding);
    }

    public static void Promote(this Scenario battle, GameEntity hero)
    {
        battle.Contexts.game.CreateEntity().AddRequestUpgradePlayerSquad(hero.id.value);
        battle.Frames(2);
    }

    public static Vector3 East(this GameEntity of, float distance) => of.Position + Vector3.UnitX * distance;
}
