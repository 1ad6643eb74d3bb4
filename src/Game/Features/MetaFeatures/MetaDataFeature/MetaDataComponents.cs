/*
 * Empty flags for the loading handshake at start. RequestMetaDataInitialize is turned into one
 * request for each feature, and each feature's answer is a completed flag. When one entity holds
 * the whole set of completed flags, it is destroyed and the bootstrap is told.
 */
namespace Game.Runtime.Features.MetaFeatures.MetaDataFeature;

// At start one entity carries a request for every feature that has data to load, and gathers their answers.

[Meta] public sealed class RequestMetaDataInitializeComponent : IComponent;
/// <summary>
/// Set in the same pass as the feature requests, so it says that they were made, not that any data
/// has arrived.
/// </summary>
[Meta] public sealed class MetaDataInitializeCompletedComponent : IComponent;

/// <summary>
/// A further feature needs a request here, an answer below, and a place in both the system that
/// asks and the group that waits.
/// </summary>
[Meta] public sealed class RequestWalletInitializeComponent : IComponent;
[Meta] public sealed class RequestConsumablesInitializeComponent : IComponent;
[Meta] public sealed class RequestBattleEnergyInitializeComponent : IComponent;
[Meta] public sealed class RequestIslandsInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataUnitsInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataDamageOverTimeInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataBurningTileInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataTutorialInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataUserContentInitializeComponent : IComponent;
[Meta] public sealed class RequestMetaDataTasksInitializeComponent : IComponent;

/// <summary>
/// An answer counts only on the entity that carried the request, because the waiting group matches
/// flags on a single entity.
/// </summary>
[Meta] public sealed class WalletInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataConsumablesInitializeCompletedComponent : IComponent;
[Meta] public sealed class BattleEnergyInitializeCompletedComponent : IComponent;
[Meta] public sealed class IslandsInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataUnitsInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataDamageOverTimeInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataBurningTileInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataTutorialInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataUserContentInitializeCompletedComponent : IComponent;
[Meta] public sealed class MetaDataTasksInitializeCompletedComponent : IComponent;
