using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>Finds the catalogue's records and makes units of them: an entity with its stats and its linked view, free to move and to strike.</summary>
sealed class UnitFactory(Contexts contexts)
{
    readonly IGroup<MetaEntity> playerUnits = contexts.meta.AllOf(Unit, UnitPlayer, MetaId);
    readonly IGroup<MetaEntity> enemies = contexts.meta.AllOf(Unit, UnitEnemy, MetaId);
    readonly IGroup<MetaEntity> upgrades = contexts.meta.AllOf(UnitUpgrade, UnitMetaId, UnitTier);

    /// <summary>Logs an error if there is none.</summary>
    public MetaEntity? FindPlayerUnit(string metaId) => playerUnits.Find(metaId) ?? Missing("squad", metaId);

    /// <summary>Logs an error if there is none.</summary>
    public MetaEntity? FindEnemy(string metaId) => enemies.Find(metaId) ?? Missing("enemy", metaId);

    public MetaEntity? FindUpgrade(string metaId, int tier)
    {
        foreach (var upgrade in upgrades)
            if (upgrade.unitMetaId.value == metaId && upgrade.unitTier.value == tier) return upgrade;
        return null;
    }

    /// <summary>A tier that the catalogue lacks gives the base unit.</summary>
    public GameEntity CreatePlayerUnit(MetaEntity record, int tier, bool isHero, Vector3 position)
    {
        var unit = contexts.game.CreateEntity();
        unit.isUnitHero = isHero;
        unit.isUnitRegular = !isHero;
        UnitDataGameParser.ParseUnitData(unit, record);
        var upgrade = tier == 0 ? null : FindUpgrade(record.metaId.value, tier);
        if (upgrade != null) UnitDataGameParser.ParseUpgrade(unit, upgrade);
        LinkView(unit, upgrade ?? record, position);
        unit.isAiAllowMovement = true;
        unit.isAttackReady = true;
        return unit;
    }

    public GameEntity CreateEnemy(MetaEntity record, int wave, int chunk, Vector3 position)
    {
        var enemy = contexts.game.CreateEntity();
        enemy.isUnitRegular = true;
        UnitDataGameParser.ParseUnitData(enemy, record);
        LinkView(enemy, record, position);
        enemy.AddUnitHealth(enemy.unitHealthBase.value);
        enemy.AddUnitHealthMaximum(enemy.unitHealthBase.value);
        enemy.AddUnitWaveNumber(wave);
        enemy.AddUnitChunkNumber(chunk);
        enemy.isAiAllowMovement = true;
        enemy.isAttackReady = true;
        enemy.isUnitCatapultRangeAttackReady = enemy.isUnitAntiInfantryCatapult;
        return enemy;
    }

    /// <summary>Gives the unit the view that the record names, and with it a new Id.</summary>
    public void LinkView(GameEntity unit, MetaEntity record, Vector3 position)
    {
        var template = unit.isUnitHero ? record.heroPrefab.value : record.unitPrefab.value;
        template.Instantiate(unit.isUnitPlayer ? PoolParent.UnitsPlayer : PoolParent.Head, position).Ctor(contexts.game, unit);
    }

    static MetaEntity? Missing(string kind, string metaId)
    {
        Log.Error($"There is no {kind} \"{metaId}\" to spawn");
        return null;
    }
}
