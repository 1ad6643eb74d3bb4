using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

/// <summary>The figure's part in an enemy's ability.</summary>
static class AbilityAnimation
{
    /// <summary>The enemy drops what it is doing, a siege too, and plays its ability for this long.</summary>
    public static void StartCasting(this GameEntity enemy, float seconds)
    {
        enemy.isRequestSelfEnemyIdleState = true;
        enemy.CancelLocomotion();
        if (enemy.hasPlayAttackAnimation) enemy.RemovePlayAttackAnimation();
        enemy.ReplacePlayAbilityAnimation(seconds);
    }

    public static void EndAbilityAnimation(this GameEntity enemy)
    {
        if (enemy.hasPlayAbilityAnimation) enemy.RemovePlayAbilityAnimation();
        enemy.PlayLocomotion();
    }
}
