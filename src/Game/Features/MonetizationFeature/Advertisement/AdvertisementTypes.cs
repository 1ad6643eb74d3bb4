/*
 * Gives the advertisement systems one way to mark, compare and look up entities by type, and to
 * ask a unit for another load after a failure.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Units, placements and answers of one type belong together.</summary>
static class AdvertisementTypes
{
    /// <summary>
    /// An entity with neither flag counts as an interstitial.
    /// </summary>
    public static AdsUnitType GetAdsType(this MonetizationEntity entity) =>
        entity.isMonetizationAdsTypeRewarded ? AdsUnitType.Rewarded : AdsUnitType.Interstitial;

    public static MonetizationEntity SetAdsType(this MonetizationEntity entity, AdsUnitType type)
    {
        // Both flags are written, so exactly one stands for either type, whatever was set before.
        entity.isMonetizationAdsTypeRewarded = type == AdsUnitType.Rewarded;
        entity.isMonetizationAdsTypeInterstitial = type == AdsUnitType.Interstitial;
        return entity;
    }

    /// <summary>Counts a failure, which lengthens the wait, and asks the unit to load again.</summary>
    public static void RetryLater(this MonetizationEntity unit)
    {
        // AdLoadSystem squares the count, so this limits the wait to 36 seconds.
        const int MaxAttempt = 6;
        unit.ReplaceMonetizationAdsLoadingAttempt(Math.Min(unit.monetizationAdsLoadingAttempt.value + 1, MaxAttempt));
        unit.isRequestSelfMonetizationAdsLoad = true;
    }

    /// <summary>
    /// Returns null if the type is absent, which callers must handle.
    /// </summary>
    public static MonetizationEntity? FirstOfType(this IGroup<MonetizationEntity> group, AdsUnitType type)
    {
        foreach (var entity in group)
            if (entity.GetAdsType() == type) return entity;
        return null;
    }
}
