/*
 * Measures the average time between attacks for three player squads and one besieging enemy. Each
 * test puts up an attacker and hands Expect a period and a flag that marks an attack. The period
 * comes from the squad's data for player units, and from duration plus cooldown for the siege.
 */
using Engine;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;

namespace Game.Tests.Features.Combat;

/// <summary>Attacks follow each other as the barracks and the numbers say, also in long frames that divide none of them.</summary>
public sealed class CadenceTests : IDisposable
{
    const float FrameTime = .093f;
    const int Attacks = 12;

    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Blows()
    {
        var pikeman = battle.RegularsOf(battle.Start().Post("spears")).MaxBy(static regular => regular.Position.X)!;
        battle.Dummy(pikeman.East(2.5f), health: 1e5f);
        Expect(ToldOf(pikeman), () => pikeman.isUnitAttackStartEvent);
    }

    [Fact]
    public void Arrows()
    {
        Arena.Units.UnitPlayerBowsConfig.range.shootingDelay = 0;
        var hero = battle.Start().Post("bows");
        battle.Dummy(hero.East(12), health: 1e5f);
        Expect(ToldOf(hero), () => hero.isUnitPlayerArcherAttackEndEvent);
    }

    [Fact]
    public void Spheres()
    {
        var hero = battle.Start().Post("mages");
        battle.Dummy(hero.East(10), health: 1e5f);
        Expect(ToldOf(hero), () => hero.isUnitPlayerMageProjectileChargeEndEvent);
    }

    [Fact]
    public void Siege_shells()
    {
        var enemy = battle.Start().Spawn("sword", battle.Tile(2, 4))[0];
        Expect(enemy.unitBuildingAttackDuration.value + enemy.unitBuildingAttackCooldown.value, () => enemy.isEnemyAttackBuildingStartEvent);
    }

    float ToldOf(GameEntity unit) => new SquadKinds(battle.Contexts.meta).Of(unit).GetAttackRate();

    void Expect(float period, Func<bool> attacks)
    {
        battle.Game.FrameTime = FrameTime;
        // Timing starts at the second attack seen, so the wait for the first one is left out.
        // Frames steps off the flagged frame, or the same attack would be counted again.
        battle.Until(attacks).Frames().Until(attacks);
        var start = Clock.Now;
        for (var i = 0; i < Attacks; i++) battle.Frames().Until(attacks);
        // Twelve periods are compared in one go with about .094 of slack, since attacks are seen
        // only at frame ends. Losing half a frame per attack would add up to .56 and fail.
        Assert.Equal(period * Attacks, Clock.Now - start, FrameTime * 1.01);
    }
}
