using Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>The catalogue of units: built once at the start, changed by what the player buys.</summary>
public sealed class UnitsDataSystems : Feature
{
    public UnitsDataSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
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
        Add(new UnitMetaUpgradeCleanupEventsSystem(contexts));
        Add(new UnitMetaUpgradeSetCurrentStateSystem(contexts));
        Add(new UnitMetaUpgradeSetFollowingStateSystem(contexts));
        Add(new SetUnitStarsSystem(contexts));
        Add(new SwordsPassiveAbilityUpgradeManaCostSystem(contexts));
    }
}
