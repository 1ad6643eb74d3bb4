using Game.Runtime.Configs;
using Playtest;
using static GameMatcher;

namespace Bench;

/// <summary>Enemies of all kinds among five buildings, which all choose again once a second, as after a hero's arrival.</summary>
public static class EnemiesBench
{
    const int Frames = 1200, FramesBetweenChoices = 60;
    const float Endless = 1e7f;

    /// <summary>Thirty of all eleven kinds.</summary>
    const string Horde = "sword*9+bow*5+shield*3+slime*3+wolf*3+incorporeal*2+necromancer+shaman+golem+catapult+rootshot";

    const string Island = """
        0S 0  0  0  0  0  0  0  0S
        0  0  0  0  0  0  0  0  0
        0  0  0  1  1  1  0  0  0
        0  0  0> 1  1M 1  0< 0  0
        0  0  0  1  1  1  0  0  0
        0  0  0  0  0^ 0  0  0  0
        0S 0  0  0  0  0  0  0  0S
        """;

    public static void Run()
    {
        using var battle = new Scenario(isWatched: false);
        // The crowd stays as large as it began: nobody dies, no slime ends its leap, and no necromancer summons.
        var units = RootConfig.Instance.unitsBundleConfig;
        units.UnitEnemyNecromancerConfig.spawnCooldown = Endless;
        units.UnitEnemySlimeConfig.buildingAttackSpeed = 1 / Endless;
        battle.Start(Island);
        var hero = battle.Squad("swords", battle.Tile(3, 0));
        foreach (var (x, z) in ((int, int)[])[(4, 0), (4, 6), (1, 3), (7, 3)]) battle.Spawn(Horde, battle.Tile(x, z));
        foreach (var unit in battle.All(UnitHealth)) BattleBench.MakeImmortal(unit);
        foreach (var building in battle.All(BuildingHealthCurrent)) building.buildingHealthCurrent.value = building.buildingHealthMaximum.value = Endless;

        var frames = 0;
        void Choose()
        {
            hero.isReachedTileEvent = true;
            battle.Frames();
        }
        void Frame()
        {
            if (++frames % FramesBetweenChoices == 0) Choose();
            else battle.Frames();
        }

        // Lists of spare components grow by a few hundred bytes whenever more strike at once than ever before; that takes minutes to end.
        for (var i = 0; i < 15 * Frames; i++) Frame();
        if (battle.Enemies.Length != 120) throw new InvalidOperationException($"{battle.Enemies.Length} enemies are left");

        Measure.Report("enemies: a frame of 120 of all kinds among five buildings", Measure.Typical(Frame, Frames), 1);
        Measure.Report("enemies: the frame in which all of them choose again", Measure.Typical(Choose), 1);
        Measure.Report("enemies: garbage of a frame", Measure.Garbage(Frame, Frames), 0.5, "bytes");
    }
}
