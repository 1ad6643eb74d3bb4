using Engine;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

// Hits are rolled in the frame in which they are made, and land in the next. A booster's hits have landed before, so they are never rolled.

/// <summary>Rolls whether a hit sets its target on fire. The chances of several modifiers add up.</summary>
public sealed class ApplyIgniteModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(RequestHit).NoneOf(DamageOverTimeTick));
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitType, Id);
    readonly IGroup<GameEntity> modifiers = contexts.game.AllOf(Modifier, ModifierIgniteChance);

    public void Execute()
    {
        if (modifiers.IsEmpty) return;
        foreach (var hit in hits)
        {
            if (units.Find(hit.requestHit.sourceId) is not { } source) continue;
            var chance = 0f;
            foreach (var modifier in modifiers)
                if (modifier.Reaches(source)) chance += modifier.modifierIgniteChance.value;
            if (RandomSource.Shared.Rolls(chance))
                contexts.game.CreateEntity().AddRequestApplyFireDamageOverTime(hit.requestHit.sourceId, hit.requestHit.targetId);
        }
    }
}

/// <summary>Rolls critical and deadly strikes. Every modifier rolls for itself, and successes multiply.</summary>
public sealed class ApplyCriticalStrikeModifierSystem(Contexts contexts) : IExecuteSystem
{
    public const float DeadlyStrikeFactor = 999999;

    readonly IGroup<GameEntity> hits = contexts.game.AllOf(RequestHit);
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitType, Id);
    readonly IGroup<GameEntity> criticals = contexts.game.AllOf(Modifier, ModifierCriticalStrike);
    readonly IGroup<GameEntity> deadlies = contexts.game.AllOf(Modifier, ModifierDeadlyStrike);

    public void Execute()
    {
        if (criticals.IsEmpty && deadlies.IsEmpty) return;
        foreach (var hit in hits)
            if (units.Find(hit.requestHit.sourceId) is { } source) Roll(hit, source);
    }

    void Roll(GameEntity hit, GameEntity source)
    {
        var factor = 1f;
        foreach (var modifier in criticals)
            if (modifier.Reaches(source) && RandomSource.Shared.Rolls(modifier.modifierCriticalStrike.chance))
                factor *= modifier.modifierCriticalStrike.multiplier;

        var isDeadly = false;
        foreach (var modifier in deadlies)
            if (modifier.Reaches(source) && RandomSource.Shared.Rolls(modifier.modifierDeadlyStrike.value))
            {
                isDeadly = true;
                factor *= DeadlyStrikeFactor;
            }

        if (factor <= 1) return;
        hit.requestHit.finalDamage *= factor;
        hit.isHitCritical = !isDeadly;
        hit.isHitDeadlyCritical = isDeadly;
    }
}
