/*
 * Plays scripted battles against two long-range enemies: "catapult", which damages the monastery
 * from a distance, and "rootshot", which throws a sphere at a tile where heroes stand. A test
 * starts a Scenario, places squads and enemies on tiles, lets frames pass until a condition holds,
 * and then reads the entities' components. Two tests also execute a single system by hand, so that
 * its output is read before another frame runs. Settings in RootConfig are changed before Start,
 * and the sphere is found through the UnitCatapultProjectile flag, which it carries only while it
 * flies.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;
using static GameMatcher;

namespace Game.Tests.Features.Enemies;

public sealed class CatapultTests
{
    [Fact]
    public void A_siege_catapult_shells_the_monastery_from_afar_also_after_a_push()
    {
        using var battle = new Scenario().Start();
        var catapult = battle.Spawn("catapult", battle.Tile(6, 0))[0];
        var shell = catapult.unitBuildingDamage.value;

        // The comparison is exact: the wait ends only on a total of one shell, so a first hit of
        // another size would never satisfy it. The unchanged tile id below then shows that the
        // shot was fired without walking closer.
        battle.Until(() => battle.Monastery().Damage() == shell);
        Assert.Equal(battle.Tile(6, 0).id.value, catapult.currentTileId.value);

        // Writing the position directly stands for a push by one tile. The next shell must bring
        // the total to twice the damage of one.
        catapult.transform.value.Position = battle.Tile(5, 0).Position;
        battle.Until(() => battle.Monastery().Damage() == 2 * shell);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_sphere_marks_the_nearest_heros_tile_and_misses_a_squad_that_leaves_it(bool leaves)
    {
        using var battle = new Scenario().Start();
        var far = battle.Squad("spears", battle.Tile(0, 5));
        var near = battle.Squad("swords", battle.Tile(2, 5));
        var catapult = battle.Spawn("rootshot", battle.Tile(6, 0))[0];

        battle.Until(() => battle.All(UnitCatapultProjectile).Length > 0);
        var sphere = battle.All(UnitCatapultProjectile)[0];
        // From tile (6, 0) the swords at (2, 5) are about 6.4 tiles away and the spears at (0, 5)
        // about 7.8, so the swords' tile is the target.
        Assert.Equal(battle.Tile(2, 5).id.value, sphere.unitCatapultTargetTileId.value);
        Assert.True(sphere.transform.value.LocalScale.X >= 1);
        battle.Frames();
        Assert.Equal(battle.Tile(2, 5).Position.X, battle.Game.Find("Landing Sign")!.Transform.Position.X, .01f);
        // The order is given while the sphere is already in the air, so the squad can escape only
        // if the target stays the tile and does not follow the heroes.
        if (leaves) battle.Order(near, battle.Tile(5, 5));
        battle.Until(() => battle.All(UnitCatapultProjectile).Length == 0).Frames(2);

        // When the squad leaves, its health must still be full; when it stays, the two values must
        // differ. One comparison with the flag covers both cases.
        Assert.Equal(leaves, near.unitHealth.value == near.unitHealthMaximum.value);
        Assert.Equal(far.unitHealthMaximum.value, far.unitHealth.value);
        var reload = catapult.unitCatapultChargeProjectileReload.value;
        // The sign is checked during the next charge, to show that it is gone after the landing
        // and does not return before a new sphere flies.
        battle.Until(() => catapult.isUnitCatapultChargeState, reload).Frames();
        Assert.False(battle.Game.IsShown("Landing Sign"));
    }

    [Theory]
    [InlineData(0, 1, 4, 1)]
    [InlineData(0, 4, 4, 3)]
    public void A_sphere_flies_over_low_land_and_over_hills_not_through_them(int fromX, int fromZ, int toX, int toZ)
    {
        using var battle = new Scenario().Start("proving");
        battle.Squad("swords", battle.Tile(toX, toZ));
        battle.Spawn("rootshot", battle.Tile(fromX, fromZ));
        battle.Until(() => battle.All(UnitCatapultProjectile).Length > 0);
        var sphere = battle.All(UnitCatapultProjectile)[0];

        // The catapult's arm may reach over the edge of its tile.
        battle.Until(() => sphere.interpolant.value > .1f);
        // The flag is tested before each reading, so the height is compared only while the sphere
        // flies, and the loop ends with the landing.
        for (; sphere.isUnitCatapultProjectile; battle.Frames())
            Assert.True(sphere.Position.Y >= GameFeaturesTool.GetGroundHeight(sphere.Position), $"{sphere.Position} after {sphere.interpolant.value:P0} of the flight");
    }

    [Fact]
    public void A_tile_stays_marked_until_the_last_sphere_aimed_at_it_has_landed()
    {
        using var battle = new Scenario().Start();
        battle.Squad("spears", battle.Tile(1, 5));
        battle.Spawn("rootshot", battle.Tile(6, 0));
        battle.Spawn("rootshot", battle.Tile(6, 3));
        var unmarked = battle.Contexts.game.AllOf(UnitCatapultProjectileTileHideTarget);
        var flight = new UnitCatapultProjectileMoveSystem(battle.Contexts);
        // Both catapults have just one squad to aim at, so the two spheres share the target tile
        // (1, 5).
        battle.Until(() => battle.All(UnitCatapultProjectile).Length == 2);

        Land();
        Assert.True(unmarked.IsEmpty);
        Land();
        Assert.Same(battle.Tile(1, 5), unmarked.First);

        // An interpolant of 1 is the end of the flight. Executing the move system directly lands
        // one sphere with no frame in between, so the request to hide the mark can still be seen.
        // The second call finds the other sphere at index 0, because the landed one has lost its
        // flag.
        void Land()
        {
            battle.All(UnitCatapultProjectile)[0].ReplaceInterpolant(1);
            flight.Execute();
        }
    }

    /// <summary>
    /// Each hit carries the damage still left when it reaches a regular. With regulars of 100 and a
    /// pool of 350, one regular has only 50: 250 hits it and leaves 200, the next takes 100 and
    /// leaves 100, and the third uses up the rest. In the last case 50 kills the wounded one
    /// exactly, and no further hit is made.
    /// </summary>
    [Theory]
    [InlineData(350, 250, new float[] { 250, 200, 100 })]
    [InlineData(400, 150, new float[] { 150, 50 })]
    [InlineData(350, 50, new float[] { 50 })]
    public void An_explosion_spills_from_regular_to_regular_and_spares_the_hero(float pool, float damage, float[] expected)
    {
        using var battle = new Scenario().Start();
        var hero = battle.Squad("swords", battle.Tile(3, 3));
        hero.ReplaceUnitRegularHealth(100);
        hero.ReplaceUnitHealth(pool);
        var blast = RootConfig.Instance.unitsBundleConfig.UnitEnemyAntiInfantryCatapultConfig.sphere.sphereExplosionPrefab;

        battle.Contexts.game.CreateEntity().AddRequestCreateUnitCatapultProjectileExplosion(0, hero.Position, 5, damage, DamageType.Pure, blast);
        // Only this system runs, so the hit requests are still there to be counted.
        new CreateUnitCatapultProjectileExplosionSystem(battle.Contexts).Execute();

        var hits = battle.All(RequestHit).Select(request => request.requestHit).ToArray();
        Assert.Equal(expected, hits.Select(hit => hit.finalDamage));
        Assert.DoesNotContain(hero.id.value, hits.Select(hit => hit.targetId));
    }

    [Fact]
    public void A_catapult_charges_one_sphere_at_a_time_which_goes_when_it_dies()
    {
        using var battle = new Scenario().Start();
        battle.Squad("swords", battle.Tile(1, 5));
        var catapult = battle.Spawn("rootshot", battle.Tile(6, 0))[0];
        battle.Until(() => catapult.isUnitCatapultChargeState).Run(.5f);
        var sphere = catapult.unitCatapultProjectileVisualEffect.value;

        // Asking for the idle state in the middle of a charge must not create a second sphere; the
        // same object has to be in place afterwards.
        catapult.isRequestSelfEnemyIdleState = true;
        battle.Frames(3);
        Assert.Same(sphere, catapult.unitCatapultProjectileVisualEffect.value);

        catapult.isRequestSelfUnitKill = true;
        Assert.False(battle.Frames(2).Game.IsShown(sphere.Name));
    }

    [Fact]
    public void A_flying_sphere_does_not_land_in_the_next_battle()
    {
        using var battle = new Scenario();
        // The low speed keeps the sphere in the air until the second Start, which has to clear it
        // away.
        RootConfig.Instance.unitsBundleConfig.UnitEnemyAntiInfantryCatapultConfig.sphere.Speed1 = 1;
        battle.Start().Squad("swords", battle.Tile(1, 5));
        battle.Spawn("rootshot", battle.Tile(6, 0));
        battle.Until(() => battle.All(UnitCatapultProjectile).Length > 0);
        var sphere = battle.All(UnitCatapultProjectile)[0].sceneObject.value;

        battle.Start();

        Assert.Empty(battle.All(UnitCatapultProjectile));
        Assert.False(battle.Game.IsShown(sphere.Name));
    }

    [Fact]
    public void A_squad_silences_a_catapult_only_by_fighting_it()
    {
        using var battle = new Scenario().Start();
        battle.Squad("spears", battle.Tile(3, 3));
        var beside = battle.Spawn("rootshot", battle.Tile(4, 2))[0];
        battle.Squad("swords", battle.Tile(0, 0));
        // This catapult shares a tile with the swords, while the other stands diagonally next to
        // the spears. It is toughened to outlive the eight seconds in which it must not charge.
        var fought = battle.Spawn("rootshot", battle.Tile(0, 0))[0].Toughened();
        battle.Run(4);

        battle.Until(() => beside is { isEnemyCombatState: true, isUnitAttackStartEvent: true }, 10);
        Assert.Empty(battle.Times(8, () => fought.isUnitCatapultChargeState));
    }
}
