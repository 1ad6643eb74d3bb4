using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.DamageOverTimeFeature;

/// <summary>A burning unit takes a small hit at fixed intervals. Its fire is a status entity that names it as the target.</summary>
public sealed class DamageOverTimeSystems : Feature
{
    public DamageOverTimeSystems(Contexts contexts)
    {
        Add(new ApplyFireDamageOverTimeToTargetSystem(contexts));
        Add(new DamageOverTimeTickDamageSystem(contexts));
        Add(new DamageOverTimeVisualEffectMoveSystem(contexts));
        Add(new DamageOverTimeDestroyStatusSystem(contexts));
        Add(new DamageOverTimeDestroyStatusByUnitDeathSystem(contexts));
    }
}

/// <summary>Sets a unit on fire. One that burns already starts over.</summary>
public sealed class ApplyFireDamageOverTimeToTargetSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestApplyFireDamageOverTime)
{
    readonly IGroup<MetaEntity> settings = contexts.meta.AllOf(MetaMatcher.DamageOverTime, MetaMatcher.DamageOverTimeFireType);
    readonly IGroup<GameEntity> fires = contexts.game.AllOf(DamageOverTime, DamageOverTimeFireType, DamageOverTimeTargetId);
    readonly IGroup<GameEntity> living = contexts.game.LivingUnits;
    readonly BattleObjectPool flames = new(contexts.game);

    protected override void Serve(GameEntity request)
    {
        var targetId = request.requestApplyFireDamageOverTime.targetId;
        // The last hit of a battle is answered when its island has gone; a flame made then would stay on the map.
        if (settings.First is not { } fire || living.Find(targetId) == null) return;
        foreach (var earlier in fires)
            if (earlier.damageOverTimeTargetId.value == targetId) earlier.EndStatus();

        var status = contexts.game.CreateEntity();
        status.isDamageOverTime = true;
        status.isDamageOverTimeFireType = true;
        status.AddDamageOverTimeTargetId(targetId);
        status.AddDamageOverTimeSourceId(request.requestApplyFireDamageOverTime.sourceId);
        status.AddDamageOverTimeTickDamage(fire.damageOverTimeTickDamage.value);
        status.AddDamageOverTimeTickInterval(fire.damageOverTimeTickInterval.value);
        // The first tick is due at once.
        status.AddDamageOverTimeTickIntervalCounter(0);
        status.AddDamageOverTimeDuration(fire.damageOverTimeDuration.value);
        status.AddDamageOverTimeDurationCounter(fire.damageOverTimeDuration.value);
        if (fire.hasDamageOverTimeVisualEffect) status.AddDamageOverTimeVisualEffect(flames.Take(fire.damageOverTimeVisualEffect.value, default));
    }
}

/// <summary>Hits what burns. A tick that falls due as the fire ends is not dealt.</summary>
public sealed class DamageOverTimeTickDamageSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Two timers that count down to one moment differ by less than this.</summary>
    const float RoundingError = 0.001f;

    readonly IGroup<GameEntity> statuses = contexts.game.AllOf(DamageOverTime, DamageOverTimeTickIntervalCounter, DamageOverTimeDurationCounter);

    public void Execute()
    {
        foreach (var status in statuses)
        {
            var counter = status.damageOverTimeTickIntervalCounter;
            if (counter.value <= 0 && status.damageOverTimeDurationCounter.value > RoundingError)
            {
                var hit = contexts.game.CreateHit(
                    status.damageOverTimeSourceId.value, status.damageOverTimeTargetId.value, status.damageOverTimeTickDamage.value, DamageType.Physical);
                hit.isDamageOverTimeTick = true;
                counter.value += status.damageOverTimeTickInterval.value;
            }
            counter.value -= Time.deltaTimeGame;
        }
    }
}

public sealed class DamageOverTimeVisualEffectMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> statuses = contexts.game.AllOf(DamageOverTime, DamageOverTimeVisualEffect);
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, Id, GameMatcher.Transform);

    public void Execute()
    {
        foreach (var status in statuses)
            if (units.Find(status.damageOverTimeTargetId.value) is { } target)
                status.damageOverTimeVisualEffect.value.Transform.Position = target.FigurePosition;
    }
}

public sealed class DamageOverTimeDestroyStatusSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> statuses = contexts.game.AllOf(DamageOverTime, DamageOverTimeDurationCounter);

    public void Execute()
    {
        foreach (var status in statuses)
            if (status.damageOverTimeDurationCounter.value <= 0) status.EndStatus();
            else status.damageOverTimeDurationCounter.value -= Time.deltaTimeGame;
    }
}

/// <summary>Ends the statuses of dead units. This also clears them after a battle.</summary>
public sealed class DamageOverTimeDestroyStatusByUnitDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> statuses = contexts.game.AllOf(DamageOverTime, DamageOverTimeTargetId);
    readonly IGroup<GameEntity> living = contexts.game.LivingUnits;

    public void Execute()
    {
        foreach (var status in statuses)
            if (living.Find(status.damageOverTimeTargetId.value) == null) status.EndStatus();
    }
}

static class DamageOverTimeExtensions
{
    public static void EndStatus(this GameEntity status)
    {
        // Hiding frees the flame for the next fire. After a battle it has gone with its pool.
        if (status.hasDamageOverTimeVisualEffect && status.damageOverTimeVisualEffect.value.Exists()) status.damageOverTimeVisualEffect.value.SetActive(false);
        status.Destroy();
    }
}
