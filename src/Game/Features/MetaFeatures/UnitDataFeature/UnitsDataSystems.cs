/*
 * Builds the meta records of the units and sets the order in which the catalogue's systems run. A
 * start-up request makes InitializeSystem ask for each kind, and the parser of that kind writes a
 * record from its config and reports to the start-up entity. When the reports are complete, that
 * entity gets its completed flag. UnitDataParserSystem holds the steps that parsers share and
 * leaves the kind's own components, its report and its related records to subclasses. The purchase
 * systems come last and work on the finished records.
 */
using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>The catalogue of units: built once at the start, changed by what the player buys.</summary>
public sealed class UnitsDataSystems : Feature
{
    public UnitsDataSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        // Stands ahead of the parsers, so it sees the last report only in the pass after it was
        // made. By then that parser's related records have been written too.
        Add(new UnitsInitializeCompletedSystem(contexts));
        Add(new UnitPlayerSwordsDataParserSystem(contexts));
        Add(new UnitPlayerBowsDataParserSystem(contexts));
        Add(new UnitPlayerSpearsDataParserSystem(contexts));
        Add(new UnitPlayerMagesDataParserSystem(contexts));
        Add(new UnitEnemySwordsmanDataParserSystem(contexts));
        Add(new UnitEnemyArcherDataParserSystem(contexts));
        Add(new UnitEnemyGolemDataParserSystem(contexts));
        Add(new UnitEnemyIncorporealDataParserSystem(contexts));
        Add(new UnitEnemyCatapultDataParserSystem(contexts));
        Add(new UnitEnemySlimeDataParserSystem(contexts));
        Add(new UnitEnemyWolfDataParserSystem(contexts));
        Add(new UnitEnemyAntiInfantryCatapultDataParserSystem(contexts));
        Add(new UnitEnemyNecromancerDataParserSystem(contexts));
        Add(new UnitEnemyShieldDataParserSystem(contexts));
        Add(new UnitEnemyShamanDataParserSystem(contexts));
        // From here on the order carries a purchase: clear the old events, sell, move the offer,
        // count the stars, then adjust prices by those stars. Clearing after the sale would take
        // the event away before the others had seen it.
        Add(new UnitMetaUpgradeCleanupEventsSystem(contexts));
        Add(new UnitMetaUpgradeSetCurrentStateSystem(contexts));
        Add(new UnitMetaUpgradeSetFollowingStateSystem(contexts));
        Add(new SetUnitStarsSystem(contexts));
        Add(new SwordsPassiveAbilityUpgradeManaCostSystem(contexts));
    }
}

/// <summary>Asks for every kind of unit when the start-up asks for the catalogue.</summary>
public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestMetaDataUnitsInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        contexts.meta.CreateEntity().isRequestUnitPlayerSwordsmanDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitPlayerArcherDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitPlayerMageDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitPlayerPikemanDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemySwordsmanDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyArcherDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyGolemDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyIncorporealDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyCatapultDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemySlimeDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyWolfDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyAntiInfantryCatapultDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyNecromancerDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyShieldDataInitialize = true;
        contexts.meta.CreateEntity().isRequestUnitEnemyShamanDataInitialize = true;
        // Parsers find the entity to report to by this mark, so it must be set before they serve
        // their requests.
        startUp.isMetaDataUnitsInitialization = true;
    }
}

/// <summary>Tells the start-up when the last kind is in the catalogue.</summary>
public sealed class UnitsInitializeCompletedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Matches only an entity that holds all fifteen flags at once. A kind missing from this list
    /// would not be waited for, and one listed without a parser that reports would keep the group
    /// empty.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.AllOf(
        UnitPlayerSwordsmanDataInitializeCompleted,
        UnitPlayerArcherDataInitializeCompleted,
        UnitPlayerMageDataInitializeCompleted,
        UnitPlayerPikemanDataInitializeCompleted,
        UnitEnemySwordsmanDataInitializeCompleted,
        UnitEnemyArcherDataInitializeCompleted,
        UnitEnemyGolemDataInitializeCompleted,
        UnitEnemyIncorporealDataInitializeCompleted,
        UnitEnemyCatapultDataInitializeCompleted,
        UnitEnemySlimeDataInitializeCompleted,
        UnitEnemyWolfDataInitializeCompleted,
        UnitEnemyAntiInfantryCatapultDataInitializeCompleted,
        UnitEnemyNecromancerDataInitializeCompleted,
        UnitEnemyShieldDataInitializeCompleted,
        UnitEnemyShamanDataInitializeCompleted);

    public void Execute()
    {
        foreach (var startUp in completed) startUp.isMetaDataUnitsInitializeCompleted = true;
    }
}

/// <summary>Writes one kind of unit into the catalogue when it is asked for.</summary>
public abstract class UnitDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request) : RequestSystem<MetaEntity>(contexts.meta, request)
    where TConfig : UnitConfig
{
    /// <summary>
    /// Empty when a kind is asked for outside the start-up. The record is then still written, but
    /// nobody is told.
    /// </summary>
    readonly IGroup<MetaEntity> startUps = contexts.meta.AllOf(MetaDataUnitsInitialization);

    protected static UnitsBundleConfig Units => RootConfig.Instance.unitsBundleConfig;

    protected MetaContext Meta { get; } = contexts.meta;

    /// <summary>
    /// Read several times while one request is served, so it should give the same config each time.
    /// </summary>
    protected abstract TConfig Config { get; }

    protected override void Serve(MetaEntity request)
    {
        var unit = Meta.CreateEntity();
        unit.isUnit = true;
        // The record itself stands for tier 0, the unit before any promotion.
        unit.ReplaceUnitTier(0);
        unit.ReplaceUnitType(Config.Type);
        unit.ReplaceUnitDamageResistPhysical(Config.physicalResist);
        unit.ReplaceUnitDamageResistMagical(Config.magicalResist);
        // Comes after the shared components, so a kind can still replace one of them, and before
        // AddRelated, which may rely on the finished record.
        Describe(unit, Config);
        if (startUps.First is { } startUp) Complete(startUp);
        // Runs last because related records can need the unit's own components: ApplyMetaUpgrade,
        // for one, gives stars only to units that already have their MetaId.
        AddRelated(unit, Config);
    }

    /// <summary>Adds this kind's components to the record. Battle units copy exactly these.</summary>
    protected abstract void Describe(MetaEntity unit, TConfig config);

    /// <summary>
    /// Must raise this kind's completed flag on the entity passed in. If it does not,
    /// UnitsInitializeCompletedSystem finds no match and the start-up is not told that the
    /// catalogue is ready.
    /// </summary>
    protected abstract void Complete(MetaEntity startUp);

    /// <summary>Adds the records that belong to the unit's.</summary>
    protected virtual void AddRelated(MetaEntity unit, TConfig config) { }
}
