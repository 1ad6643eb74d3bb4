/*
 * Marks the steps of building the unit catalogue with components that carry no data.
 * InitializeSystem answers the start-up's request by creating one entity per kind with that kind's
 * request flag, and puts MetaDataUnitsInitialization on the entity that asked. The parser of a
 * kind serves its request, writes the record and reports to the marked entity. Once the completed
 * flags of the fifteen kinds have met there, UnitsInitializeCompletedSystem tells the start-up.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>At start: the entity that gathers the answers while the catalogue is built.</summary>
[Meta] public sealed class MetaDataUnitsInitializationComponent : IComponent;

/// <summary>
/// InitializeSystem puts each request flag on a new entity, so every kind is asked for apart from
/// the others. A further kind needs a flag here, a line in InitializeSystem and a parser in
/// UnitsDataSystems.
/// </summary>
[Meta] public sealed class RequestUnitPlayerSwordsmanDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitPlayerArcherDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitPlayerMageDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitPlayerPikemanDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemySwordsmanDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyArcherDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyGolemDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyIncorporealDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyCatapultDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemySlimeDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyWolfDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyAntiInfantryCatapultDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyNecromancerDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyShieldDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyShamanDataInitializeComponent : IComponent;

/// <summary>
/// These meet on the one start-up entity, not on the request entities, because
/// UnitsInitializeCompletedSystem matches them with AllOf. Fourteen of the fifteen are not enough:
/// a flag listed there that is not raised holds back the completion.
/// </summary>
[Meta] public sealed class UnitPlayerSwordsmanDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitPlayerArcherDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitPlayerMageDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitPlayerPikemanDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemySwordsmanDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyArcherDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyGolemDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyIncorporealDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyCatapultDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemySlimeDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyWolfDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyAntiInfantryCatapultDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyNecromancerDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyShieldDataInitializeCompletedComponent : IComponent;
[Meta] public sealed class UnitEnemyShamanDataInitializeCompletedComponent : IComponent;
