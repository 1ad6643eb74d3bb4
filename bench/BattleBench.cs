using Game.Runtime.Core;
using Game.Runtime.Features.FeedbackFeature;
using Playtest;
using static GameMatcher;

namespace Bench;

/// <summary>The whole game in the thick of a fight: everything but drawing, and the first wave of a real start.</summary>
public static class BattleBench
{
    const int Frames = 600;

    /// <summary>Thirty enemies of the kinds that neither summon others nor burst.</summary>
    const string Horde = "sword*16+bow*6+shield*3+wolf*3+shaman+golem";

    const string Wave = "sword*12+bow*8+shield*5+wolf*5+slime*4+golem+shaman*2+necromancer+incorporeal*2";

    static readonly string[] Kinds = ["swords", "bows", "spears", "mages"];
    static readonly (int X, int Z)[] Posts = [(2, 2), (4, 2), (2, 4), (4, 4)];

    public static void Run()
    {
        var (large, garbage) = Fight(squads: 4, hordesEach: 1);
        var (small, _) = Fight(squads: 1, hordesEach: 1);
        var (huge, _) = Fight(squads: 4, hordesEach: 4);
        Measure.Report("battle: a frame of 4 squads against 120 enemies", large, 1);
        Measure.Report("battle: garbage of such a frame", garbage, 0.5, "bytes");
        Measure.Report("battle: cost of four times the units", large / small, 8, "times");
        Measure.Report("battle: cost of 480 enemies against 120", huge / large, 8, "times");
        Measure.Report("battle: longest frame while a wave of 40 appears", Enumerable.Range(0, 5).Min(static _ => LongestFrameOfWave()), 8);
        Measure.Report("battle: the same, cold and drawn, in the real program", Enumerable.Range(0, 3).Min(static _ => LongestFrameOfColdWave()), 8);
    }

    /// <summary>Each squad is beset by its hordes. Nobody can die, so the fight stays as large as it began.</summary>
    internal static (double Milliseconds, double Garbage) Fight(int squads, int hordesEach, bool showsEffects = false)
    {
        using var battle = new Scenario(isWatched: false);
        FeedbackView.ShowsEffects = showsEffects;
        battle.Start();
        for (var i = 0; i < squads; i++) battle.Squad(Kinds[i], battle.Tile(Posts[i].X, Posts[i].Z));
        foreach (var (x, z) in Posts[..squads])
            for (var i = 0; i < hordesEach; i++) battle.Spawn(Horde, battle.Tile(x + i % 2, z < 3 ? z - 1 - i / 2 : z + 1 + i / 2));
        foreach (var unit in battle.All(UnitHealth)) MakeImmortal(unit);
        foreach (var building in battle.All(BuildingHealthCurrent)) building.buildingHealthCurrent.value = building.buildingHealthMaximum.value = 1e6f;
        if (showsEffects) FillPools(battle);
        battle.Run(120);
        if (battle.Enemies.Length != squads * hordesEach * 30) throw new InvalidOperationException($"{battle.Enemies.Length} enemies are left");

        var frame = () => { battle.Frames(); };
        return (Measure.Typical(frame, Frames), Measure.Garbage(frame, Frames));
    }

    internal static void MakeImmortal(GameEntity unit)
    {
        const float health = 1e6f;
        if (unit.isUnitHero) unit.ReplaceUnitRegularHealth(health);
        var maximum = unit.isUnitHero ? health * (unit.unitSquadSize.value + unit.unitHeroHealthMultiplier.value) : health;
        unit.ReplaceUnitHealthMaximum(maximum);
        unit.ReplaceUnitHealth(maximum);
    }

    static double LongestFrameOfWave()
    {
        // A battle begins as if some seconds had passed; an earlier wave would appear behind the loading screen.
        using var battle = new Scenario(isWatched: false) { WaveDelay = 20 }.Start("proving", Wave);
        battle.Squad("swords");
        if (battle.Enemies.Length > 0) throw new InvalidOperationException("The wave came before the measuring");
        var enemies = battle.Contexts.game.AllOf(UnitEnemy, ActiveState);
        var longest = 0.0;
        for (var afterJoining = 0; afterJoining < 60; afterJoining += enemies.IsEmpty ? 0 : 1)
            longest = Math.Max(longest, Measure.Milliseconds(() => battle.Frames()));
        return longest;
    }

    /// <summary>
    /// The wave brings the first of its kinds in the process. Lone swordsmen fill the seconds that a battle skips; under a press
    /// every frame is drawn.
    /// </summary>
    static double LongestFrameOfColdWave() => Played.LongestOwn(Played.Timed($"""
        won 1
        restart
        wait 3
        battle landfall/meadow sword sword sword sword sword {Wave}
        wait 3.3
        absent enemy-golem
        shot begin
        hold 195 700 1.5
        expect enemy-golem
        """, "390x844"));

    /// <summary>Pools grow whenever a fight needs more than ever before; here they are filled at once.</summary>
    static void FillPools(Scenario battle)
    {
        var target = Engine.Scene.Current.Create("Target");
        foreach (var name in PoolParent.FeedbackView._feedbackConfig.Names)
            for (var i = 0; i < 30; i++) PoolParent.FeedbackView.PlayEvent(name, target.Transform, default, soundOnTarget: false);
        battle.Run(3);
        target.Destroy();
    }
}
