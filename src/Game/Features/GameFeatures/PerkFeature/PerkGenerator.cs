using System.Globalization;
using Engine;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.GameFeatures.PerkFeature;

/// <summary>One drawn card.</summary>
public sealed record PerkCardData(string modifierId, Sprite? icon, Sprite background, string rarity, string label, string tooltip, ModifierAssignment source);

/// <summary>Draws the cards of an offer and counts its rerolls. Every fresh offer starts both anew.</summary>
public sealed class PerkGenerator
{
    /// <summary>What the rerolls of this offer have shown. The offer's first cards are not among them.</summary>
    readonly HashSet<string> shownPerkIds = [];
    int remainingRerolls;

    public int GetRemainingRerolls() => remainingRerolls;

    public List<PerkCardData> GetRandomPerks(PerkConfig config, IReadOnlySet<string> unlockedIds)
    {
        shownPerkIds.Clear();
        remainingRerolls = config.RerollCount;
        return GeneratePerks(config, [], unlockedIds);
    }

    /// <summary>Never refuses. When too few perks are left unshown it makes a fresh offer, with its rerolls.</summary>
    public List<PerkCardData> RerollPerks(PerkConfig config, IReadOnlySet<string> unlockedIds)
    {
        var unshown = config.Sections.Sum(section => section.perks.Count(perk => perk.ModifierId is { } id && !shownPerkIds.Contains(id)));
        if (unshown < PerkConfig.SlotCount) return GetRandomPerks(config, unlockedIds);
        remainingRerolls = Math.Max(remainingRerolls - 1, 0);
        return GeneratePerks(config, shownPerkIds, unlockedIds);
    }

    /// <summary>A slot whose rarity has no perk to give stays out, and the later cards move up.</summary>
    /// <param name="excludedIds">The drawn ids are added to it, so no modifier comes twice.</param>
    static List<PerkCardData> GeneratePerks(PerkConfig config, HashSet<string> excludedIds, IReadOnlySet<string> unlockedIds)
    {
        var cards = new List<PerkCardData>();
        for (var slot = 0; slot < PerkConfig.SlotCount; slot++)
        {
            if (GetRandomWeighted([.. config.Sections.Select(section => (section, GetSlotChance(section, slot)))]) is not { } rarity) continue;
            var candidates = Array.FindAll(rarity.perks, IsCandidate);
            if (candidates.Length == 0) continue;

            var perk = candidates[RandomSource.Shared.Range(0, candidates.Length)];
            var definition = perk.modifier.definition;
            excludedIds.Add(definition.id);
            var tooltip = GenerateTooltip(definition, perk.modifier.values);
            cards.Add(new(definition.id, definition.icon, rarity.background, rarity.rarityName, perk.PerkName, tooltip, perk.modifier));
        }
        return cards;

        bool IsCandidate(PerkData perk) =>
            perk.ModifierId is { } id && !excludedIds.Contains(id) && (perk.UnclockId == "" || unlockedIds.Contains(perk.UnclockId));
    }

    public static float GetSlotChance(PerkRaritySection section, int slot) => slot switch
    {
        0 => section.slot1Chance,
        1 => section.slot2Chance,
        2 => section.slot3Chance,
        _ => 0,
    };

    static PerkRaritySection? GetRandomWeighted((PerkRaritySection Section, float Weight)[] options)
    {
        var total = options.Sum(static option => option.Weight);
        if (total <= 0) return null;
        var threshold = total * RandomSource.Shared.Value;
        var running = 0f;
        foreach (var (section, weight) in options)
        {
            running += weight;
            if (running >= threshold) return section;
        }
        return options[^1].Section;
    }

    public static string GenerateTooltip(ModifierDefinition definition, float[] values) => definition.description
        .Replace("%label%", GetLabel(values.ElementAtOrDefault(0), definition.labelPrefix, definition.labelSuffix))
        .Replace("%label2%", GetLabel(values.ElementAtOrDefault(1), definition.labelPrefix, definition.labelSuffix));

    /// <summary>A half rounds to the even neighbour.</summary>
    static string GetLabel(float value, string prefix, string suffix) =>
        string.Create(CultureInfo.InvariantCulture, $"{prefix}{(int)MathF.Round(value)}{suffix}");
}
