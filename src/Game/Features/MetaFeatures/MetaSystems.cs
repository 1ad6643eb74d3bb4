/*
 * Builds the long-lived part of the game as one ordered list of systems. A Feature runs its
 * children in the order in which they are added, so data set-up stands first, the features follow,
 * and events and cleanup close the pass. A new feature belongs between those two ends.
 */
using Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;
using Game.Runtime.Features.MetaFeatures.BurningTileFeature;
using Game.Runtime.Features.MetaFeatures.ConsumablesFeature;
using Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.Features.MetaFeatures.MetaDataFeature;
using Game.Runtime.Features.MetaFeatures.RewardFeature;
using Game.Runtime.Features.MetaFeatures.TaskFeature;
using Game.Runtime.Features.MetaFeatures.TutorialFeature;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;
using Game.Runtime.Features.MetaFeatures.UserContentFeature;
using Game.Runtime.Features.MetaFeatures.WalletFeature;

namespace Game.Runtime.Features.MetaFeatures;

/// <summary>What lasts between battles: campaign, economy, units, tutorial.</summary>
public sealed class MetaSystems : Feature
{
    public MetaSystems(Contexts contexts)
    {
        Add(new MetaDataInitializeSystem(contexts));
        Add(new MetaDataInitializeCompletedSystem(contexts));
        Add(new TaskSystems(contexts));
        Add(new BattleEnergySystems(contexts));
        Add(new RewardSystems(contexts));
        // Stands behind RewardSystems, so an income request that RewardSystem creates already
        // exists when the wallet systems run in the same pass.
        Add(new WalletSystems(contexts));
        Add(new ConsumablesSystems(contexts));
        Add(new IslandSystems(contexts));
        Add(new IslandsGearSystems(contexts));
        Add(new UserContentSystems(contexts));
        Add(new UnitsDataSystems(contexts));
        Add(new InitializeTutorialMetaSystem(contexts));
        Add(new DamageOverTimeSystems(contexts));
        Add(new BurningTileSystems(contexts));
        // Events and cleanup stay last, so that they run after the changes made by the features
        // above.
        Add(new MetaEventSystems(contexts));
        Add(new MetaCleanupSystems(contexts));
    }
}
