using Engine;

namespace Game.Runtime.Configs;

/// <summary>A modifier, with the text and icon that players see.</summary>
public sealed class ModifierDefinition : ConfigurationAsset, IValidated
{
    [Required] public string id = "";

    /// <summary>"%label%" and "%label2%" stand for the values with their prefix and suffix.</summary>
    public string description = "";

    /// <summary>For authors.</summary>
    public string techHint = "";

    /// <summary>False for one that no system reads. No stage, perk or upgrade may offer it.</summary>
    public bool hasEffect = true;

    /// <summary>The values that an assignment has to give.</summary>
    public ModifierParameter[] parameters = [];

    public Sprite? icon;

    // Written before and after the first value, as in "+20%".
    public string labelPrefix = "";
    public string labelSuffix = "";

    public void Validate(AssetReport report) =>
        report.Expect(Name.Length == 0 || id == "id_modifier_" + Name, $"expected \"id_modifier_{Name}\", found \"{id}\"", nameof(id));
}

public sealed class ModifierParameter
{
    public string name = "";
    public float defaultValue;
}

/// <summary>A modifier with its values, where something uses it.</summary>
public sealed class ModifierAssignment : IValidated
{
    [Required] public ModifierDefinition definition = null!;
    public float[] values = [];

    public void Validate(AssetReport report)
    {
        report.Expect(definition.hasEffect, $"{definition.id} changes nothing in a battle", nameof(definition));
        // The label shows the first value, so there must be one.
        var needed = Math.Max(definition.parameters.Length, 1);
        report.Expect(values.Length >= needed, $"{definition.id} needs {needed} values, found {values.Length}", nameof(values));
        if (definition.id == "id_modifier_ManaStartingAmountAndLimit" && values is [var start, var limit, ..])
            report.Expect(start <= limit, $"a battle cannot begin with {start} mana and room for {limit}", nameof(values));
    }
}
