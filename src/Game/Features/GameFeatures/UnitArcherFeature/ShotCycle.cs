using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;

namespace Game.Runtime.Features.GameFeatures.UnitArcherFeature;

public enum ShotPhase { Waits, Draws, Aims, Releases }

/// <summary>The steps of one shot. The shooter has DelayBeforeShot and TargetId from its beginning to its end.</summary>
public static class ShotCycle
{
    /// <summary>A reload's end is noticed a frame later, and a shot leaves in the frame after its release.</summary>
    const float LostFrames = 2;

    /// <summary>Seconds since the shooter's reload ended, as far as the length of the frames is to blame for them.</summary>
    public static float GetShotHeadStart(this GameEntity shooter)
    {
        var overdue = shooter.hasLastShotTime ? shooter.lastShotTime.value - shooter.unitRangeAttackReloadTime.value : float.MaxValue;
        return Math.Clamp(overdue, 0, LostFrames * Time.deltaTimeGame);
    }

    public static void BeginShot(this GameEntity shooter, int targetId) => shooter.BeginShot(targetId, shooter.GetShotHeadStart());

    public static void BeginShot(this GameEntity shooter, int targetId, float headStart)
    {
        var delay = RandomSource.Shared.Range(0, shooter.unitRangeShootingDelay.value) - headStart;
        if (shooter.hasAnimationDelayDuration) shooter.RemoveAnimationDelayDuration();
        shooter.ReplaceDelayBeforeShot(delay);
        shooter.ReplaceTargetId(targetId);
        shooter.ReplaceLastShotTime(-delay);
    }

    /// <summary>Counts the shot on by one frame, and starts the attack animation in the frame in which the shooter draws.</summary>
    /// <param name="releaseMoment">The share of that animation after which the projectile leaves.</param>
    public static ShotPhase AdvanceShot(this GameEntity shooter, float releaseMoment)
    {
        if (!shooter.hasAnimationDelayDuration)
        {
            if (!Countdown.RunsOut(ref shooter.delayBeforeShot.value)) return ShotPhase.Waits;
            shooter.ReplacePlayAttackAnimation(shooter.unitRangeAttackDuration.value);
            shooter.isUnitAttackStartEvent = true;
            shooter.ReplaceAnimationDelayDuration(shooter.unitRangeAttackDuration.value * releaseMoment + shooter.delayBeforeShot.value);
            return ShotPhase.Draws;
        }
        return Countdown.RunsOut(ref shooter.animationDelayDuration.value) ? ShotPhase.Releases : ShotPhase.Aims;
    }

    /// <summary>Asks for the arrow, which hits or misses by the archer's accuracy, and ends the shot.</summary>
    public static void Shoot(this GameContext game, GameEntity archer, int targetId)
    {
        var damage = archer.unitRangeDamage;
        var accuracy = archer.unitRangeAccuracy.value;
        var request = game.CreateEntity();
        request.AddRequestCreateProjectile(archer.metaId.value, archer.id.value, targetId,
            damage.damageValue * archer.DamageFactor, damage.damageType, 0, accuracy, archer.unitRangeAccuracyRadius.value);
        request.isUnitPlayer = archer.isUnitPlayer;
        request.isHitConfirm = GameFeaturesTool.IsRandom(accuracy, 0, 1);
        archer.ReplaceLastTargetId(archer.targetId.value);
        archer.EndShot();
    }

    public static void CancelShot(this GameEntity shooter)
    {
        shooter.EndShot();
        shooter.isPlayIdleAnimation = true;
    }

    public static void EndShot(this GameEntity shooter)
    {
        shooter.RemoveDelayBeforeShot();
        shooter.RemoveTargetId();
        if (shooter.hasAnimationDelayDuration) shooter.RemoveAnimationDelayDuration();
    }

    /// <summary>No higher ground stands in the archer's line of fire.</summary>
    public static bool CanSee(this GameEntity archer, GameEntity target) =>
        !GameFeaturesTool.AttackIsBlockedByTile(archer, target, GlobalConstants.Units.ArcherHeightObstacleCoef);
}
