using Engine;

namespace GameMonetization.Runtime;

public enum AdsUnitType { Rewarded, Interstitial }

/// <summary>The ids of advertisement placements and real-money products, in the order in which they are listed.</summary>
public static class LocalDataBase
{
    public static readonly IReadOnlyList<(string Id, AdsUnitType Type)> Placements =
    [
        ("daily_reward_ad", AdsUnitType.Rewarded),
        ("win_ad", AdsUnitType.Rewarded),
        ("energy_ad", AdsUnitType.Rewarded),
        ("perk_choose_ad", AdsUnitType.Rewarded),
        ("perk_swap_ad", AdsUnitType.Rewarded),
        ("consumable_ad", AdsUnitType.Rewarded),
        ("end_level_interstitial", AdsUnitType.Interstitial),
    ];

    public static readonly IReadOnlyList<string> Products =
    [
        "morvik.brenn.crystals.tier.1",
        "morvik.brenn.crystals.tier.2",
        "morvik.brenn.crystals.tier.3",
        "morvik.brenn.crystals.tier.4",
        "morvik.brenn.crystals.tier.5",
        "morvik.brenn.crystals.tier.6",
        "morvik.brenn.consumable.starter_pack_0",
    ];

    public static string GetStarterPack() => Products[^1];
}

/// <summary>The field names a placement, or nothing.</summary>
public sealed class PlacementIdAttribute : RuleAttribute
{
    public override string? Explain(object? value) =>
        value is null or "" || LocalDataBase.Placements.Any(placement => placement.Id == (string)value) ? null : $"there is no placement \"{value}\"";
}

/// <summary>The field names a real-money product, or nothing.</summary>
public sealed class ProductIdAttribute : RuleAttribute
{
    public override string? Explain(object? value) =>
        value is null or "" || LocalDataBase.Products.Contains((string)value) ? null : $"there is no product \"{value}\"";
}
