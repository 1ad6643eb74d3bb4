using System.Numerics;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

// The effects only write requests, which the battle serves later in the same frame.

/// <summary>A booster that deals pure damage to every living enemy within its radius of a tile. Height counts in the distance.</summary>
public abstract class AreaBoosterSystem(Contexts contexts, Matcher<MetaEntity> kind)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfConsumableBoosterUse, kind, ConsumableBoosterTargetId)
{
    const int NoUnit = 0;

    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(GameMatcher.Tile, GameMatcher.TileEnabled, GameMatcher.Id);
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;

    protected GameContext Battle { get; } = contexts.game;

    protected override void Serve(MetaEntity booster)
    {
        booster.isConsumableBoosterUseEvent = true;
        booster.HighlightTargets(Battle, false);
        if (tiles.Find(booster.consumableBoosterTargetId.value) is not { } tile) return;

        var radius = booster.consumableBoosterRadius.value;
        foreach (var enemy in enemies)
            if (Vector3.DistanceSquared(enemy.Position, tile.Position) <= radius * radius) Strike(booster, enemy);
    }

    protected virtual void Strike(MetaEntity booster, GameEntity enemy) =>
        Battle.CreateHit(NoUnit, enemy.id.value, booster.consumableBoosterInstantDamage.value, DamageType.Pure);
}

/// <summary>Freezes the enemies that it strikes. They thaw when their stun ends.</summary>
public sealed class TheStaffOfFrostSystem(Contexts contexts) : AreaBoosterSystem(contexts, ConsumableBoosterTheStaffOfFrost)
{
    readonly IGroup<GameEntity> justFrozen = contexts.game.AllOf(GameMatcher.UnitFreezeStartEvent);

    public override void Execute()
    {
        foreach (var unit in justFrozen) unit.isUnitFreezeStartEvent = false;
        base.Execute();
    }

    protected override void Serve(MetaEntity booster)
    {
        base.Serve(booster);
        // The staff's feedback plays at the touch point and needs no target.
        booster.RemoveConsumableBoosterTargetId();
    }

    protected override void Strike(MetaEntity booster, GameEntity enemy)
    {
        Battle.CreateEntity().AddRequestSetUnitStun(enemy.id.value, booster.consumableBoosterDuration.value);
        base.Strike(booster, enemy);
        enemy.isUnitFrozen = true;
        enemy.isUnitFreezeStartEvent = true;
    }
}

/// <summary>Adds whole points of mana, if the target is the active monastery. Otherwise the booster stays ready.</summary>
public sealed class ManaAmuletUseSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfConsumableBoosterUse, ConsumableBoosterManaAmulet, ConsumableBoosterTargetId)
{
    readonly IGroup<GameEntity> monasteries = contexts.game.AllOf(GameMatcher.BuildingMonastery, GameMatcher.BuildingActiveState, GameMatcher.Id);

    protected override void Serve(MetaEntity booster)
    {
        if (monasteries.Find(booster.consumableBoosterTargetId.value) == null) return;
        contexts.game.CreateEntity().AddRequestManaGain((int)booster.consumableBoosterManaAmount.value);
        booster.HighlightTargets(contexts.game, false);
        booster.isConsumableBoosterUseEvent = true;
    }
}

public sealed class ThunderlordUseSystem(Contexts contexts) : AreaBoosterSystem(contexts, ConsumableBoosterThunderlord);
