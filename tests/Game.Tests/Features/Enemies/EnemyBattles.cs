using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;

namespace Game.Tests.Features.Enemies;

/// <summary>What the tests of enemies ask of a battle.</summary>
static class EnemyBattles
{
    public static GameEntity Monastery(this Scenario battle) => battle.All(GameMatcher.BuildingMonastery).Single();

    public static GameEntity Shrine(this Scenario battle) => battle.All(GameMatcher.BuildingShrine).Single();

    public static float Damage(this GameEntity building) => building.buildingHealthMaximum.value - building.buildingHealthCurrent.value;

    public static float DistanceTo(this GameEntity entity, GameEntity other) => System.Numerics.Vector3.Distance(entity.Position, other.Position);

    /// <summary>Runs the battle and tells the seconds of Game time, from now, of the frames after which the condition held.</summary>
    public static List<float> Times(this Scenario battle, float seconds, Func<bool> holds)
    {
        var times = new List<float>();
        for (float time = 0; time < seconds;)
        {
            battle.Frames();
            time += Time.deltaTimeGame;
            if (holds()) times.Add(time);
        }
        return times;
    }

    public static void WipeOut(this Scenario battle, GameEntity hero)
    {
        while (hero.isUnitAlive)
        {
            var target = battle.RegularsOf(hero).FirstOrDefault(hero);
            battle.Contexts.game.CreateHit(0, target.id.value, 100_000, DamageType.Pure);
            battle.Frames();
        }
    }

    /// <summary>The unit stays in the fight whatever hits it.</summary>
    public static GameEntity Toughened(this GameEntity enemy)
    {
        enemy.ReplaceUnitHealthMaximum(100_000);
        enemy.ReplaceUnitHealth(100_000);
        return enemy;
    }
}
