using Engine;
using Game.Runtime.Features.GameFeatures;

namespace Game.Tests.Features.Combat;

/// <summary>Attacks follow each other as their numbers say, also in long frames that divide none of them.</summary>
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
        Expect(pikeman.unitMeleeAttackDuration.value + pikeman.unitMeleeAttackReloadTime.value, () => pikeman.isUnitAttackStartEvent);
    }

    [Fact]
    public void Arrows()
    {
        Arena.Units.UnitPlayerBowsConfig.range.shootingDelay = 0;
        var hero = battle.Start().Post("bows");
        battle.Dummy(hero.East(12), health: 1e5f);
        Expect(hero.unitRangeAttackReloadTime.value, () => hero.isUnitPlayerArcherAttackEndEvent);
    }

    [Fact]
    public void Spheres()
    {
        var hero = battle.Start().Post("mages");
        battle.Dummy(hero.East(10), health: 1e5f);
        Expect(hero.unitMageChargeTime.value + hero.unitMageChargeProjectileReload.value, () => hero.isUnitPlayerMageProjectileChargeEndEvent);
    }

    [Fact]
    public void Siege_shells()
    {
        var enemy = battle.Start().Spawn("sword", battle.Tile(2, 4))[0];
        Expect(enemy.unitBuildingAttackDuration.value + enemy.unitBuildingAttackCooldown.value, () => enemy.isEnemyAttackBuildingStartEvent);
    }

    void Expect(float period, Func<bool> attacks)
    {
        battle.Game.FrameTime = FrameTime;
        battle.Until(attacks).Frames().Until(attacks);
        var start = Clock.Now;
        for (var i = 0; i < Attacks; i++) battle.Frames().Until(attacks);
        Assert.Equal(period * Attacks, Clock.Now - start, FrameTime * 1.01);
    }
}
