using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Writes one kind of unit into the catalogue when it is asked for.</summary>
public abstract class UnitDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request) : IExecuteSystem where TConfig : UnitConfig
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(request);
    readonly IGroup<MetaEntity> startUps = contexts.meta.GetGroup(MetaMatcher.MetaDataUnitsInitialization);

    protected static UnitsBundleConfig Units => RootConfig.Instance.unitsBundleConfig;

    protected MetaContext Meta { get; } = contexts.meta;

    protected abstract TConfig Config { get; }

    public void Execute()
    {
        foreach (var asked in requests.GetEntities())
        {
            var unit = Meta.CreateEntity();
            unit.isUnit = true;
            unit.ReplaceUnitTier(0);
            unit.ReplaceUnitType(Config.Type);
            unit.ReplaceUnitDamageResistPhysical(Config.physicalResist);
            unit.ReplaceUnitDamageResistMagical(Config.magicalResist);
            Describe(unit, Config);
            if (startUps.count > 0) Complete(startUps.GetEntities()[0]);
            AddRelated(unit, Config);
            asked.Destroy();
        }
    }

    /// <summary>Gives the record what this kind has. What it lacks, units in battle lack, too.</summary>
    protected abstract void Describe(MetaEntity unit, TConfig config);

    protected abstract void Complete(MetaEntity startUp);

    /// <summary>Adds the records that belong to the unit's.</summary>
    protected virtual void AddRelated(MetaEntity unit, TConfig config) { }
}
