using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ManaFeature;

/// <summary>The battle's mana pool, and the orbs that enemies leave behind. All gains of a frame come before its spends.</summary>
public sealed class ManaSystems : Feature
{
    public ManaSystems(Contexts contexts)
    {
        Add(new ChangedEventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new SetLimitSystem(contexts));
        Add(new GainSystem(contexts));
        Add(new SpendSystem(contexts));
        Add(new CleanupManaWorldSystem(contexts));
        Add(new SetEnemyManaCountSystem(contexts));
        Add(new DropEnemyManaSystem(contexts));
        Add(new ManaWorldGainSystem(contexts));
    }
}

public sealed class ChangedEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [ManaChangedEvent, ManaGainEvent]);

/// <summary>Makes the pool, empty and without room. Hard is played without one.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;

    public void Execute()
    {
        if (loading.IsEmpty || difficulties.First?.id.value == (int)GlobalConstants.IslandStageDifficulty.Hard) return;
        var pool = contexts.game.CreateEntity();
        pool.isMana = pool.isGameCleanup = true;
        pool.AddManaCurrent(0);
        pool.AddManaLimit(0);
    }
}

/// <summary>
/// Every shrine of the island counts, also one that is desecrated or has not arrived. A level never lowers a limit that a modifier has raised.
/// </summary>
public sealed class SetLimitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> newLevels = contexts.game.AllOf(BuildingLevel, BuildingLevelData, BuildingActiveStateEvent);
    readonly IGroup<GameEntity> shrines = contexts.game.AllOf(Building, BuildingShrine);
    readonly IGroup<GameEntity> pools = contexts.game.ManaPools;

    public void Execute()
    {
        if (pools.First is not { } pool) return;
        foreach (var level in newLevels)
        {
            var limit = level.buildingLevelData.monasteryManaLimit + level.buildingLevelData.shrineManaLimit * shrines.count;
            pool.ReplaceManaLimit(Math.Max(pool.manaLimit.value, limit));
            pool.isManaChangedEvent = true;
        }
    }
}

public sealed class GainSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestManaGain)
{
    readonly IGroup<GameEntity> pools = contexts.game.ManaPools;

    protected override void Serve(GameEntity request)
    {
        if (pools.First is not { } pool) return;
        var before = pool.manaCurrent.value;
        pool.manaCurrent.value = Math.Clamp(before + request.requestManaGain.value, 0, pool.manaLimit.value);
        pool.isManaChangedEvent = true;
        var gained = pool.manaCurrent.value - before;
        if (gained > 0) pool.ReplaceManaGainEvent((pool.hasManaGainEvent ? pool.manaGainEvent.value : 0) + gained);
    }
}

/// <summary>No spend is refused: whoever asks compares the price with the pool first.</summary>
public sealed class SpendSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestManaSpend)
{
    readonly IGroup<GameEntity> pools = contexts.game.ManaPools;

    protected override void Serve(GameEntity request)
    {
        if (pools.First is not { } pool) return;
        pool.manaCurrent.value -= Math.Clamp(request.requestManaSpend.value, 0, pool.manaCurrent.value);
        pool.isManaChangedEvent = true;
    }
}

/// <summary>A collected orb is hidden again and serves the next drop.</summary>
public sealed class CleanupManaWorldSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [EnabledStateEvent, DisabledStateEvent], owner: ManaWorld);

/// <summary>
/// Draws how many orbs an enemy will leave when it spawns. Hidden orbs are made only if there are too few for all who carry some,
/// a few each frame, so neither the frame of a large wave nor that of a death has much to build.
/// </summary>
public sealed class SetEnemyManaCountSystem(Contexts contexts) : IExecuteSystem
{
    const int OrbsPerFrame = 4;

    readonly IGroup<GameEntity> spawned = contexts.game.AllOf(Unit, UnitEnemy, MetaId, UnitManaDropEnabledState, JustSpawnedEvent);
    readonly IGroup<GameEntity> carriers = contexts.game.AllOf(Unit, UnitEnemy, ManaWorldCount);
    readonly IGroup<GameEntity> hidden = contexts.game.AllOf(ManaWorld, ManaWorldCount, DisabledState);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.UnitEnemy, MetaMatcher.MetaId, MetaMatcher.UnitManaDrops);

    public void Execute()
    {
        foreach (var enemy in spawned)
            if (kinds.Find(enemy.metaId.value) is { } kind && DrawAmount(kind.unitManaDrops.value) is > 0 and var amount) enemy.ReplaceManaWorldCount(amount);

        var carried = 0;
        var dropping = 0;
        foreach (var enemy in carriers)
        {
            carried += enemy.manaWorldCount.value;
            if (enemy.isUnitDeadEvent) dropping += enemy.manaWorldCount.value;
        }
        var needed = Math.Max(dropping, Math.Min(carried, hidden.count + OrbsPerFrame));
        while (hidden.count < needed) CreateOrb();
    }

    /// <summary>The rows are rolled from the largest amount down, and the first that succeeds holds.</summary>
    static int DrawAmount(UnitManaDropChance[] drops)
    {
        for (var amount = LargestBelow(int.MaxValue); amount > 0; amount = LargestBelow(amount))
            foreach (var drop in drops)
                if (drop.Amount == amount && drop.Chance > 0 && GameFeaturesTool.IsRandom(drop.Chance, 0, 100)) return amount;
        return 0;

        int LargestBelow(int limit)
        {
            var largest = 0;
            foreach (var drop in drops)
                if (drop.Amount < limit) largest = Math.Max(largest, drop.Amount);
            return largest;
        }
    }

    void CreateOrb()
    {
        var view = RootConfig.Instance.unitsBundleConfig.ManaDropConfig.Prefab.Instantiate(PoolParent.WorldObjects);
        var orb = view.Ctor(contexts.game);
        orb.isManaWorld = orb.isDisabledState = orb.isGameCleanup = true;
        orb.AddManaWorldCount(1);
        view.SceneObject.SetActive(false);
    }
}

/// <summary>Shows a dead enemy's orbs on a square grid around its middle. Any hidden orb will do.</summary>
public sealed class DropEnemyManaSystem(Contexts contexts) : IExecuteSystem
{
    const float Spacing = .5f, HeightStep = .2f;

    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitEnemy, ManaWorldCount, UnitDeadEvent, HitBoxCollider);
    readonly IGroup<GameEntity> hidden = contexts.game.AllOf(ManaWorld, ManaWorldCount, DisabledState);

    public void Execute()
    {
        foreach (var enemy in dead)
        {
            var count = enemy.manaWorldCount.value;
            enemy.RemoveManaWorldCount();
            var side = (int)MathF.Ceiling(MathF.Sqrt(count));
            var centre = (side - 1) / 2f;
            var middle = enemy.FigurePosition + Vector3.UnitY * GetMiddleHeight(enemy.hitBoxCollider.value);
            for (var i = 0; i < count && hidden.First is { } orb; i++)
            {
                orb.transform.value.Position = middle + new Vector3((i % side - centre) * Spacing, i * HeightStep, (i / side - centre) * Spacing);
                orb.isDisabledState = false;
                orb.isEnabledState = orb.isEnabledStateEvent = true;
            }
        }
    }

    static float GetMiddleHeight(Collider body) => body switch
    {
        CapsuleCollider capsule => capsule.Height / 2,
        SphereCollider sphere => sphere.Radius / 2,
        _ => 0,
    };
}

/// <summary>Collects the orbs whose view has finished rising.</summary>
public sealed class ManaWorldGainSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestActivate, ManaWorld, ManaWorldCount)
{
    protected override void Serve(GameEntity orb)
    {
        orb.isEnabledState = false;
        orb.isDisabledState = orb.isDisabledStateEvent = true;
        contexts.game.CreateEntity().AddRequestManaGain(orb.manaWorldCount.value);
    }
}
