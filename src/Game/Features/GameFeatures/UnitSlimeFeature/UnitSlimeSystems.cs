/*
 * Gives slimes their walking and melee behaviour and carries out their siege. A besieging slime is
 * sent towards its building until it is near enough or can get no nearer. Take-off then fixes the
 * start and end of the leap and sets the jump state, which hands the slime from the siege system
 * to the move system. That system moves it along the arc and, at the end, takes its health and
 * requests a hit on the building.
 */
using System.Numerics;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSlimeFeature;

/// <summary>A slime's siege is one leap at the building, which ends the slime.</summary>
public sealed class UnitSlimeSystems : Feature
{
    public UnitSlimeSystems(Contexts contexts)
    {
        Add(new SlimeCrowdPositionSystem(contexts));
        Add(new EnemySlimeMoveToPairTargetSystem(contexts));
        Add(new SlimeInMeleeFightFollowTargetSystem(contexts));
        // Taking off comes before flying, so a slime can make the first step of its leap in the
        // pass in which it takes off.
        Add(new OnEnemySlimeSiegeStateSystem(contexts));
        Add(new EnemySlimeSiegeMoveSystem(contexts));
    }
}

public sealed class SlimeCrowdPositionSystem(Contexts contexts) : CrowdPositionSystem(contexts, UnitSlime);

public sealed class EnemySlimeMoveToPairTargetSystem(Contexts contexts) : MoveToPairTargetSystem(contexts, UnitSlime);

public sealed class SlimeInMeleeFightFollowTargetSystem(Contexts contexts) : MeleeFollowTargetSystem(contexts, [UnitSlime]);

/// <summary>A besieging slime closes in on its building and takes off.</summary>
public sealed class OnEnemySlimeSiegeStateSystem(Contexts contexts) : IExecuteSystem
{
    const float TakeOffDistance = 7.5f;

    // Shares of the way to the building, and of the leap's height.
    const float ClosingShare = .7f;
    const float LeapShare = .6f;
    const float EndHeightShare = .75f;

    /// <summary>
    /// The jump state shuts a slime out of this group, so the ends of its leap are not set again in
    /// mid-air.
    /// </summary>
    readonly IGroup<GameEntity> slimes = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, UnitSlime, EnemySiegeState, CurrentTileId, UnitBuildingTargetId)
        .NoneOf(SlimeJumpAttackBuildingState, StunTimerCounter));
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;

    public void Execute()
    {
        foreach (var slime in slimes)
        {
            slime.DropPath();
            // With no such building in the group the slime stays without a path, and the search is
            // made again in the next pass.
            if (buildings.Find(slime.unitBuildingTargetId.value) is not { } building) continue;

            // Measured anew from where the slime now stands. From 20 away the goal lies 14 ahead
            // and 6 from the building, inside the take-off distance, so the slime leaps before it
            // gets there.
            var closer = Vector3.Lerp(slime.Position, building.Position, ClosingShare);
            // Below a cliff, or at the corner of a large monastery, the land ends before the take-off distance.
            if (GameFeaturesTool.InRadius(slime, building, TakeOffDistance) || slime.HasComeAsNearAsItCan(closer)) TakeOff(slime, building.Position);
            else slime.ReplaceRequestAiSetDestination(closer);
        }
    }

    static void TakeOff(GameEntity slime, Vector3 building)
    {
        var start = slime.Position;
        // The leap ends in the air short of the building, and the building's own height plays no
        // part. With a start height of 1 and a maximum height of 4, the end height is 1 + .75 * 4
        // = 4.
        var end = Vector3.Lerp(start, building, LeapShare) with { Y = start.Y + EndHeightShare * slime.slimeJumpAttackBuildingMaxHeight.value };
        slime.isSlimeJumpAttackBuildingState = true;
        slime.ReplaceSlimeJumpAttackBuildingStartPoint(start);
        slime.ReplaceSlimeJumpAttackBuildingEndPoint(end);
        slime.ReplaceSlimeJumpAttackBuildingInterpolant(0);
        // From here on Fly writes the position itself, and the navigator must not move the slime
        // as well.
        slime.aiSimpleNavigator.value.CanMove = false;
        // The animation lasts as long as the straight way takes at leap speed: 6 at a speed of 12
        // gives 0.5.
        slime.ReplacePlayInfectingAnimation(Vector3.Distance(start, end) / slime.slimeJumpAttackBuildingSpeed.value);
    }
}

/// <summary>Flies the leap to its end, whatever becomes of the slime's state or of the building meanwhile.</summary>
public sealed class EnemySlimeSiegeMoveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Neither the siege state nor the absence of a stun is asked for, so losing the one or getting
    /// the other does not stop a leap. Death does.
    /// </summary>
    readonly IGroup<GameEntity> leaping = contexts.game.AllOf(Unit, Id, UnitEnemy, UnitAlive, UnitBuildingTargetId, SlimeJumpAttackBuildingState);
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;

    public void Execute()
    {
        foreach (var slime in leaping)
        {
            // Tested before the step, so the slime is first placed at the end of its arc and lands
            // in the pass after.
            if (slime.slimeJumpAttackBuildingInterpolant.value >= 1) Land(slime);
            else Fly(slime);
        }
    }

    static void Fly(GameEntity slime)
    {
        var (start, end) = (slime.slimeJumpAttackBuildingStartPoint.value, slime.slimeJumpAttackBuildingEndPoint.value);
        // A reference into the component: the assignment below is what stores the progress for the
        // next pass.
        ref var progress = ref slime.slimeJumpAttackBuildingInterpolant.value;
        progress = Flight.Advance(progress, start, end, slime.slimeJumpAttackBuildingSpeed.value);
        slime.transform.value.Position = Flight.OnArc(start, end, slime.slimeJumpAttackBuildingMaxHeight.value, progress);
    }

    void Land(GameEntity slime)
    {
        // Comes before the search for the building, so the slime is spent even if its target is
        // gone.
        slime.ReplaceUnitHealth(0);
        // Takes the slime out of the leaping group, so one leap makes one hit.
        slime.isSlimeJumpAttackBuildingState = false;
        if (buildings.Find(slime.unitBuildingTargetId.value) is not { } building) return;
        var damage = slime.unitBuildingDamage.value;
        contexts.game.CreateEntity().AddRequestBuildingHit(slime.id.value, building.id.value, damage, damage);
    }
}
