using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.PerkFeature;

/// <summary>The perks of which a battle offers three at its start.</summary>
public sealed class PerkConfig : ConfigurationAsset, IValidated
{
    public const int SlotCount = 3;

    [Range(0)] public int RerollCount = 1;
    [Required] public Price rerollPrice;

    // The first stage whose Normal battle offers perks. Legacy always does.
    [Range(0)] public int ProvinceId;
    [Range(0)] public int IslandId;
    [Range(0)] public int IslandStageId;

    [Required] public PerkRaritySection common = null!;
    [Required] public PerkRaritySection rare = null!;
    [Required] public PerkRaritySection premium = null!;

    public PerkRaritySection[] Sections => [common, rare, premium];

    /// <summary>Holds that every offer has all its cards, whichever rarities are drawn and whatever is still locked.</summary>
    public void Validate(AssetReport report)
    {
        for (var slot = 0; slot < SlotCount; slot++)
        {
            var hasRarity = Sections.Any(section => PerkGenerator.GetSlotChance(section, slot) > 0);
            report.Expect(hasRarity, $"no rarity has a chance on card {slot + 1}", nameof(common));
        }

        // A reroll leaves out what earlier rerolls have shown.
        var needed = SlotCount * Math.Max(RerollCount, 1);
        foreach (var (section, field) in new[] { (common, nameof(common)), (rare, nameof(rare)), (premium, nameof(premium)) })
        {
            var isDrawn = section.slot1Chance + section.slot2Chance + section.slot3Chance > 0;
            var open = section.perks.Where(static perk => perk.UnclockId == "").DistinctBy(static perk => perk.ModifierId).Count();
            report.Expect(!isDrawn || open >= needed, $"expected {needed} different perks that need no unlock, found {open}", field);
        }
    }
}

public sealed class PerkRaritySection
{
    // Weights of this rarity for the first, second and third card.
    [Range(0)] public float slot1Chance;
    [Range(0)] public float slot2Chance;
    [Range(0)] public float slot3Chance;

    [Required] public Sprite background = null!;
    [Required] public string rarityName = "";
    public PerkData[] perks = [];
}

public sealed class PerkData
{
    [Required] public string PerkName = "";
    [Required] public ModifierAssignment modifier = null!;

    /// <summary>The user content that has to be unlocked first; empty for none.</summary>
    [MetaId(Table.UserContent)] public string UnclockId = "";

    /// <summary>Null without a modifier or its definition: such a perk is never offered.</summary>
    public string? ModifierId => modifier?.definition?.id;
}
