/*
 * Turns a player kind's upgrade list into meta entities, one per level and one per modifier of a
 * level, and reads taunt lengths from a unit's figure. ApplyMetaUpgrade loads the saved level,
 * marks which level is current and which is on offer, and has AddModifiers write the modifiers of
 * each. The purchase systems later move those marks, so both must agree on what the marks and ids
 * mean. The taunt lookup stands apart from this and touches no entities.
 */
using Engine;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

public static class UnitDataMetaUtils
{
    const string Agro = "agro";
    const float DefaultAgroDuration = 2;

    /// <summary>Adds a kind's upgrade levels, in the states that follow from what the player has bought, and gives the kind its stars.</summary>
    /// <param name="unitMetaId">The kind's slot.</param>
    public static void ApplyMetaUpgrade(MetaContext metaContext, UnitMetaUpgradeData[] metaUpgradesData, UnitPlayerConfig unitConfig, int unitMetaId)
    {
        // A level that is gone from the list leaves the player the last one.
        var bought = Math.Min(StorageData.UnitMetaUpgradeData.Load(unitMetaId), metaUpgradesData.Length - 1);
        // A kind without threshold levels still has one star. SetUnitStarsSystem counts from the
        // same start.
        var stars = 1;
        for (var i = 0; i < metaUpgradesData.Length; i++)
        {
            var data = metaUpgradesData[i];
            var level = metaContext.CreateEntity();
            level.isUnitMetaUpgrade = true;
            level.ReplaceId(i);
            // Two keys are kept: the index is the slot under which the purchase is saved, while
            // UnitMetaId is what levels, modifiers and units are matched by.
            level.ReplaceIndex(unitMetaId);
            level.ReplaceUnitMetaId(unitConfig.metaId);
            level.ReplaceUnitMetaUpgradePrice(data.cost);
            level.isUnitMetaUpgradeThresholdLevel = data.thresholdLevel;
            level.isUnitMetaUpgradeCurrentState = i == bought;
            // With five levels and a saved 1, level 1 is current and level 2 is on offer. With -1
            // nothing is current and level 0 is on offer. With 4 the result is 5, which no level
            // has, so nothing is left to buy.
            level.isUnitMetaUpgradeFollowingState = i == Math.Max(bought, -1) + 1;
            level.isUnitMetaUpgradeLast = i == metaUpgradesData.Length - 1;
            AddModifiers(metaContext, data, unitConfig, i);
            if (data.thresholdLevel && i <= bought) stars++;
        }

        // Only records that already carry Unit, UnitPlayer and MetaId get their stars, so the unit
        // must be described before this runs.
        foreach (var unit in metaContext.AllOf(Unit, UnitPlayer, MetaId).GetEntities())
            if (unit.metaId.value == unitConfig.metaId) unit.ReplaceUnitStars(stars);
    }

    /// <summary>How long the two taunts of a unit last, read from its figure. Where there is but one, it serves as both.</summary>
    public static float[] GetAgroAnimationDurations(SceneObject unit)
    {
        float[] durations = [DefaultAgroDuration, DefaultAgroDuration];
        if (unit.GetComponentInChildren<SkeletonAnimation>() is not { } figure) return durations;

        // A motion called just "agro" is passed over, since something must follow the word. Only
        // the first character after it orders the motions, and anything but a digit sorts as 0,
        // ahead of the digits: "agro2", "agro1" and "agro_x" give the durations of "agro_x" and
        // "agro1".
        var taunts = figure.Data.Animations
            .Where(static motion => motion.Name.Length > Agro.Length && motion.Name.StartsWith(Agro, StringComparison.Ordinal))
            .OrderBy(static motion => char.IsAsciiDigit(motion.Name[Agro.Length]) ? motion.Name[Agro.Length] : 0)
            .Select(static motion => motion.Duration)
            .Take(durations.Length).ToArray();
        return taunts.Length switch
        {
            0 => durations,
            1 => [taunts[0], taunts[0]],
            _ => taunts,
        };
    }

    static void AddModifiers(MetaContext metaContext, UnitMetaUpgradeData data, UnitPlayerConfig unitConfig, int level)
    {
        for (var i = 0; i < data.modifiers.Length; i++)
        {
            // An empty slot is skipped but keeps its number, so modifier ids within a level can
            // have gaps.
            if (data.modifiers[i].modifier is not { } assignment) continue;
            var modifier = metaContext.CreateEntity();
            modifier.isUnitMetaUpgradeModifier = true;
            modifier.ReplaceId(i);
            modifier.ReplaceUnitMetaId(unitConfig.metaId);
            modifier.ReplaceUnitMetaUpgradeId(level);
            modifier.ReplaceUnitMetaUpgradeModifierId(assignment.definition.id);
            modifier.ReplaceUnitMetaUpgradeModifierParameters([.. assignment.values]);
            modifier.ReplaceUnitMetaUpgradeModifierLabelPrefix(assignment.definition.labelPrefix);
            modifier.ReplaceUnitMetaUpgradeModifierLabelSuffix(assignment.definition.labelSuffix);
            // A modifier without parameters gets no value component, so readers must check for it.
            if (assignment.values.Length > 0) modifier.ReplaceUnitMetaUpgradeModifierValue(assignment.values[0]);
        }
    }
}
