/*
 * Writes the fields that enemy kinds share; a kind's Describe calls this one first and then adds
 * its own.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public abstract class UnitEnemyDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request)
    : UnitDataParserSystem<TConfig>(contexts, request) where TConfig : UnitEnemyConfig
{
    const float TauntCooldown = 3, TauntCooldownRadius = 1;

    /// <summary>How far slimes and wolves notice squads.</summary>
    protected const float BeastDetectionRange = 15;

    protected override void Describe(MetaEntity unit, TConfig config)
    {
        unit.isUnitEnemy = true;
        unit.ReplaceMetaId(config.metaId);
        unit.ReplaceUnitPrefab(config.prefab);
        // Taken as it stands, without the squad and hero factors of player units.
        unit.ReplaceUnitHealthBase(config.hp);
        unit.ReplaceEnemyTauntCooldown(TauntCooldown);
        unit.ReplaceEnemyTauntCooldownRadius(TauntCooldownRadius);
        unit.ReplaceTauntDurations(UnitDataMetaUtils.GetAgroAnimationDurations(config.prefab.Prototype.SceneObject));
        // An empty list leaves the component off the record, so readers have to check for it
        // first.
        if (config.manaDrops.Length > 0) unit.ReplaceUnitManaDrops(config.manaDrops);
    }
}
