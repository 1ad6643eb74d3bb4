/*
 * Takes each catapult through a cycle of ready, charging, shot and reload, with its state kept in
 * components. Detection raises a charge request; serving it hangs a sphere on the catapult and
 * starts a counter; when the counter runs out, a shoot request follows. The shot turns the sphere
 * into a projectile with its own copy of all it needs and starts the reload, whose end makes the
 * catapult ready again. From then on the move and explosion systems deal with the sphere alone.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;

/// <summary>
/// The anti-infantry catapult charges a sphere and lobs it at the tile of the nearest hero, however far. The tile is marked while
/// the sphere flies, so a squad that moves in time escapes.
/// </summary>
public sealed class UnitAntiInfantryCatapultSystems : Feature
{
    public UnitAntiInfantryCatapultSystems(Contexts contexts)
    {
        // The order follows the cycle, so a request raised by one system can be taken up by a
        // later one in the same frame. Detection comes before the reload system, so a catapult
        // that finishes reloading is first seen as ready in the next frame.
        Add(new UnitCatapultDetectEnemySystem(contexts));
        Add(new UnitCatapultStartChargingProjectileSystem(contexts));
        Add(new UnitCatapultChargingProjectileSystem(contexts));
        Add(new UnitCatapultCreateProjectileSystem(contexts));
        Add(new UnitCatapultProjectileReloadSystem(contexts));
        Add(new UnitCatapultProjectileMoveSystem(contexts));
        Add(new CreateUnitCatapultProjectileExplosionSystem(contexts));
    }
}

public sealed class UnitCatapultDetectEnemySystem(Contexts contexts) : IExecuteSystem
{
    // The end of a combat link makes a catapult idle in the middle of a charge, too; its sphere tells that it is busy.
    readonly IGroup<GameEntity> ready = contexts.game.GetGroup(
        AllOf(UnitEnemy, UnitAlive, UnitAntiInfantryCatapult, UnitCatapultRangeAttackReady).AnyOf(EnemyIdleState, EnemyCombatState)
        .NoneOf(UnitCatapultProjectileVisualEffect, StunTimerCounter));
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive, CurrentTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, TileWalkable);

    public void Execute()
    {
        foreach (var catapult in ready)
        {
            if (IsSilenced(catapult) || heroes.FindNearest(catapult.Position) is not { } hero) continue;
            // If the hero stands on no enabled, walkable tile, the position from an earlier aim is
            // kept and used below. A catapult that has none makes no request and is looked at
            // again in the next frame.
            if (tiles.Find(hero.currentTileId.value) is { } tile) catapult.ReplaceUnitCatapultTargetPosition(tile.Position);
            if (catapult.hasUnitCatapultTargetPosition)
                catapult.ReplaceSelfRequestUnitCatapultChargeProjectile(hero.id.value, catapult.unitCatapultTargetPosition.value);
        }
    }

    /// <summary>A squad silences the catapult by fighting it. One that only stands beside it does not, or neither would ever fall.</summary>
    public static bool IsSilenced(GameEntity catapult) =>
        catapult.isEnemyCombatState && catapult.hasLastGetDamageTime && catapult.lastGetDamageTime.value < catapult.unitCatapultChargeProjectileReload.value;
}

public sealed class UnitCatapultStartChargingProjectileSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(
    contexts.game, SelfRequestUnitCatapultChargeProjectile, Unit, UnitEnemy, UnitAntiInfantryCatapult, UnitAlive, UnitCatapultChargeTime)
{
    readonly BattleObjectPool spheres = new(contexts.game);

    protected override void Serve(GameEntity catapult)
    {
        catapult.ReplaceUnitCatapultTargetPosition(catapult.selfRequestUnitCatapultChargeProjectile.targetPosition);
        catapult.isEnemyIdleState = false;
        catapult.isUnitCatapultChargeState = true;
        // The head start shortens the charge: a charge time of 2 with a head start of 0.1 leaves
        // 1.9 to count.
        catapult.ReplaceUnitCatapultChargeTimeCounter(catapult.unitCatapultChargeTime.value - catapult.HeadStart);
        catapult.isUnitAttackStartEvent = true;

        var start = catapult.shotPoints.values[0].Position;
        // Fixed here for the whole charge. The shot starts its arc from this value and does not
        // read the shot point again.
        catapult.ReplaceUnitCatapultProjectileStartPosition(start);
        // The sphere's entity becomes the projectile at the shot. Its template lets it grow from nothing.
        var sphere = spheres.TakeLinked(catapult.unitCatapultProjectilePrefab.value, start).sceneObject.value;
        sphere.Transform.LocalScale = Vector3.Zero;
        // From here on the catapult is busy: detection passes it over until the shot or its death
        // takes the sphere away.
        catapult.AddUnitCatapultProjectileVisualEffect(sphere);
    }
}

public sealed class UnitCatapultChargingProjectileSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A stunned catapult drops out of this group and its counter stands still, so a charge with
    /// 1.2 left goes on from 1.2 after the stun.
    /// </summary>
    readonly IGroup<GameEntity> charging = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAntiInfantryCatapult, UnitAlive, UnitCatapultChargeState, UnitCatapultChargeTimeCounter).NoneOf(StunTimerCounter));
    /// <summary>
    /// Matches only catapults that die with the sphere still on them. A sphere in flight has the
    /// visual effect component too, but not the catapult's tag, and is left alone.
    /// </summary>
    readonly IGroup<GameEntity> wrecked = contexts.game.AllOf(UnitAntiInfantryCatapult, UnitDead, UnitCatapultProjectileVisualEffect);

    public void Execute()
    {
        foreach (var catapult in charging)
        {
            if (!Countdown.RunsOut(ref catapult.unitCatapultChargeTimeCounter.value)) continue;
            catapult.isUnitCatapultChargeState = false;
            catapult.isSelfRequestUnitCatapultShootProjectile = true;
        }
        // Unloading also takes the component off the catapult, so each wreck is dealt with once.
        foreach (var catapult in wrecked) catapult.Unload().Destroy();
    }
}

/// <summary>Aims anew at the moment of the shot. With no hero left on the field the sphere flies to where the charge was aimed.</summary>
public sealed class UnitCatapultCreateProjectileSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Room above the land under the arc, before the catapult's own rise height is added.</summary>
    const float Clearance = 3;

    readonly IGroup<GameEntity> charged = contexts.game.AllOf(Unit, UnitEnemy, UnitAntiInfantryCatapult, UnitAlive, SelfRequestUnitCatapultShootProjectile);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, CurrentTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, TileWalkable);
    /// <summary>
    /// Unlike the tiles to aim at, these need not be walkable, so the arc also clears land that
    /// nobody can stand on.
    /// </summary>
    readonly IGroup<GameEntity> land = contexts.game.AllOf(Tile, TileEnabled);

    public void Execute()
    {
        foreach (var catapult in charged)
        {
            var tile = Aim(catapult);
            // Without a target the shoot request and the sphere both stay, so the catapult holds
            // its fire and aims again in each frame until it gets a position.
            if (!catapult.hasUnitCatapultTargetPosition) continue;
            var projectile = Fire(catapult);
            // Taken from this aim and not from the catapult, which may still have the tile id of
            // an earlier shot. A sphere without a tile id hides no mark when it lands.
            if (tile != null) projectile.AddUnitCatapultTargetTileId(tile.id.value);
            StartReload(catapult);
        }
    }

    /// <summary>
    /// Returns the tile that was marked, or null in two cases that differ in effect: with no hero
    /// the old target position stays and the shot goes ahead; with the nearest hero off the
    /// walkable tiles the position is removed and the shot waits.
    /// </summary>
    GameEntity? Aim(GameEntity catapult)
    {
        if (heroes.FindNearest(catapult.Position) is not { } hero) return null;
        if (tiles.Find(hero.currentTileId.value) is not { } tile)
        {
            if (catapult.hasUnitCatapultTargetPosition) catapult.RemoveUnitCatapultTargetPosition();
            return null;
        }
        catapult.ReplaceUnitCatapultTargetPosition(tile.Position);
        catapult.ReplaceUnitCatapultTargetTileId(tile.id.value);
        tile.isUnitCatapultProjectileTileShowTarget = true;
        return tile;
    }

    /// <summary>
    /// Needs a target position and a loaded sphere. Everything the flight and the blast read is
    /// copied over, since the catapult may be dead by the time the sphere lands.
    /// </summary>
    GameEntity Fire(GameEntity catapult)
    {
        var start = catapult.unitCatapultProjectileStartPosition.value;
        var target = catapult.unitCatapultTargetPosition.value;

        // Must happen at the shot: a sphere still on the catapult would be destroyed with it, and
        // would keep detection from choosing the catapult again.
        var projectile = catapult.Unload();
        projectile.isUnitCatapultProjectile = true;
        projectile.AddUnitCatapultProjectileVisualEffect(projectile.sceneObject.value);
        projectile.AddUnitCatapultProjectileSourceId(catapult.id.value);
        projectile.AddUnitCatapultProjectileStartPosition(start);
        projectile.AddUnitCatapultProjectileTargetPosition(target);
        projectile.AddUnitCatapultProjectileRiseHeight(GetArcHeight(start, target) + catapult.unitCatapultProjectileRiseHeight.value);
        projectile.AddUnitCatapultProjectileDamage(catapult.unitRangeDamage.damageValue, catapult.unitRangeDamage.damageType);
        projectile.AddUnitCatapultProjectileRiseSpeed(catapult.unitCatapultProjectileRiseSpeed.value);
        projectile.AddUnitCatapultProjectileFallSpeed(catapult.unitCatapultProjectileFallSpeed.value);
        projectile.AddUnitCatapultBlowRadius(catapult.unitCatapultBlowRadius.value);
        projectile.AddUnitCatapultProjectileBlowVisualEfectPrefab(catapult.unitCatapultProjectileBlowVisualEfectPrefab.value);
        projectile.AddInterpolant(0);
        return projectile;
    }

    /// <summary>From the middle of the straight line up to the highest place on the way.</summary>
    float GetArcHeight(Vector3 start, Vector3 target)
    {
        var highest = MathF.Max(start.Y, target.Y + Clearance);
        foreach (var tile in GameFeaturesTool.GetTilesOnLine(start, target, land)) highest = MathF.Max(highest, tile.Position.Y + Clearance);
        // With the start at height 2, the target at 0 and a tile of height 4 between them, the
        // highest place is 4 + 3 = 7 and the middle of the line is 1, which gives 6. On flat
        // ground at height 0 the result is the clearance, 3.
        return highest - (start.Y + target.Y) / 2;
    }

    static void StartReload(GameEntity catapult)
    {
        // Left set, this would call for another shot in the next frame, when the catapult has no
        // sphere to unload.
        catapult.isSelfRequestUnitCatapultShootProjectile = false;
        catapult.isEnemyIdleState = true;
        catapult.isUnitCatapultRangeAttackReady = false;
        // The charge counter goes in as it stood when it ran out, together with the full reload
        // time.
        catapult.ReplaceUnitCatapultChargeProjectileReloadCounter(
            Countdown.Follow(catapult.unitCatapultChargeTimeCounter.value, catapult.unitCatapultChargeProjectileReload.value));
    }
}

public sealed class UnitCatapultProjectileReloadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> reloading = contexts.game.AllOf(UnitEnemy, UnitAlive, UnitAntiInfantryCatapult, UnitCatapultChargeProjectileReloadCounter);

    public void Execute()
    {
        foreach (var catapult in reloading)
        {
            if (!catapult.FinishesReload(ref catapult.unitCatapultChargeProjectileReloadCounter.value)) continue;
            // Removing the counter takes the catapult out of this group, so it is made ready once
            // per shot.
            catapult.RemoveUnitCatapultChargeProjectileReloadCounter();
            catapult.isUnitCatapultRangeAttackReady = true;
        }
    }
}
