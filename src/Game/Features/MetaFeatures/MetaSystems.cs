using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.MetaFeatures.MetaDataFeature.Systems;
using Game.Runtime.Features.MetaFeatures.RewardFeature;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;

namespace Game.Runtime.Features.MetaFeatures;

/// <summary>What lasts between battles: campaign, economy, units, tutorial.</summary>
public sealed class MetaSystems : Feature
{
    public MetaSystems(Contexts contexts)
    {
        Add(new MetaDataInitializeSystem(contexts));
        Add(new MetaDataInitializeCompletedSystem(contexts));
        // TaskSystems
        // BattleEnergySystems
        Add(new RewardSystems(contexts));
        // WalletSystems
        // ConsumablesSystems
        Add(new IslandSystems(contexts));
        // IslandsGearSystems
        // UserContentSystems
        Add(new UnitsDataSystems(contexts));
        // InitializeTutorialMetaSystem
        // DamageOverTimeSystems
        // BurningTileSystems
        Add(new MetaEventSystems(contexts));
        Add(new MetaCleanupSystems(contexts));
    }
}
