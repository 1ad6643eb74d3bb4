using Engine;

namespace Game.Runtime.Configs.Units;

/// <summary>The lasting upgrades of each kind in the order in which they are bought.</summary>
public sealed class UnitMetaUpgradeConfig : ConfigurationAsset, IValidated
{
    /// <summary>Plays the upgrade effect before a purchase applies.</summary>
    public bool upgradeEffectEnabled = true;

    public UnitMetaUpgradeData[] swords = [];
    public UnitMetaUpgradeData[] bows = [];
    public UnitMetaUpgradeData[] spears = [];
    public UnitMetaUpgradeData[] mages = [];

    // A battle takes the modifiers of the last level alone.
    public void Validate(AssetReport report)
    {
        Check(swords, nameof(swords));
        Check(bows, nameof(bows));
        Check(spears, nameof(spears));
        Check(mages, nameof(mages));

        void Check(UnitMetaUpgradeData[] levels, string field)
        {
            // The barracks tell health from damage by their places alone.
            var kind = char.ToUpperInvariant(field[0]) + field[1..];
            string[] shown = [$"id_modifier_Player{kind}HealthIncrease", $"id_modifier_Player{kind}DamageIncrease"];
            for (var i = 0; i < levels.Length; i++)
                report.Expect(levels[i].Modifiers.Zip(shown).All(static pair => pair.First.definition.id == pair.Second),
                    $"level {i + 1} has to name the kind's health first and its damage second", field);

            for (var i = 1; i < levels.Length; i++)
                foreach (var before in levels[i - 1].Modifiers)
                    report.Expect(Array.Exists(levels[i].Modifiers, now => now.definition == before.definition && now.values[0] >= before.values[0]),
                        $"level {i + 1} has to bring all that level {i} brought: {before.definition.id} {before.values[0]}", field);
        }
    }
}

public sealed class UnitMetaUpgradeData
{
    /// <summary>Brings the kind a star.</summary>
    public bool thresholdLevel;

    /// <summary>In coins.</summary>
    [Positive] public int cost;

    public UnitMetaUpgradeModifierData[] modifiers = [];

    internal ModifierAssignment[] Modifiers => [.. modifiers.Select(static entry => entry.modifier).OfType<ModifierAssignment>()];

    public sealed class UnitMetaUpgradeModifierData
    {
        public ModifierAssignment? modifier;
    }
}
