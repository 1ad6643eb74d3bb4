using Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

/// <summary>The stock of boosters, and their use in battle.</summary>
public sealed class ConsumablesSystems : Feature
{
    public ConsumablesSystems(Contexts contexts)
    {
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));
        Add(new BoosterSubSystems(contexts));
        Add(new SaveDataSystem(contexts));
        // Energy and wallets have taken theirs before.
        Add(new UnknownRequestSystem(contexts));
    }
}

public sealed class BoosterSubSystems : Ecs.Systems
{
    public BoosterSubSystems(Contexts contexts)
    {
        Add(new RequestHandlerSystem(contexts));
        Add(new QuantityIncreaseSystem(contexts));
        Add(new QuantityIncreaseLoadSystem(contexts));
        Add(new QuantityDecreaseSystem(contexts));
        // UseEventCleanupSystem
        // ConsumableBoosterActivateSelectSystem
        // ConsumableBoosterTryUseSystem
        // TheStaffOfFrostSystem
        // ManaAmuletUseSystem
        // ThunderlordUseSystem
        // ConsumableCooldownTickSystem
        // ConsumableStartCooldownOnUsedSystem
        // ConsumableBoosterDeactivateSelectSystem
    }
}
