using System.Globalization;
using Engine;

namespace GameMonetization.Runtime;

/// <summary>
/// What both analytics services are told of one event: the same keys in the same order, as JSON for the one and as texts for the other.
/// </summary>
public sealed class AnalyticsEvent(string name, params (string Key, object Value)[] values)
{
    public string Name { get; } = name;

    public string Json => Engine.Json.Write(new OrderedDictionary<string, object>(values.Select(pair => KeyValuePair.Create(pair.Key, pair.Value))));

    public IEnumerable<KeyValuePair<string, string>> Texts =>
        values.Select(pair => KeyValuePair.Create(pair.Key, Convert.ToString(pair.Value, CultureInfo.InvariantCulture)!));

    public static AnalyticsEvent LevelStart(in PlayedStage stage) => new("level_start", stage.Values);

    /// <param name="result">"victory", "defeat", "restart" or "abort".</param>
    /// <param name="seconds">Real time since the battle began.</param>
    /// <param name="wave">Completed waves.</param>
    public static AnalyticsEvent LevelFinish(in PlayedStage stage, string result, float seconds, int wave, int totalWaves) =>
        new("level_finish",
        [
            .. stage.Values, ("result", result), ("time", seconds.ToString("G7", CultureInfo.InvariantCulture)),
            ("progress", totalWaves > 0 ? (int)((float)wave / totalWaves * 100) : 0), ("wave", wave),
        ]);

    /// <param name="wave">Its number, from 1.</param>
    public static AnalyticsEvent Wave(bool starts, in PlayedStage stage, int wave, int totalWaves) =>
        new(starts ? "level_wave_start" : "level_wave_end", [.. stage.Values, ("wave", wave), ("total_waves", totalWaves)]);

    public static AnalyticsEvent AdvertisementRequest(string placement, AdsUnitType type) =>
        new("af_ad_request", ("af_placement", placement), ("af_ad_unit", UnitName(type)));

    public static AnalyticsEvent AdvertisementWatched(AdvertisementInfo shown, string reward) =>
        new("rewarded_ad_watched", ("placement", shown.Placement), ("reward_type", reward), ("source", shown.Network));

    public static AnalyticsEvent AdvertisementRevenue(AdvertisementInfo shown, AdsUnitType type, string mediation) => new("af_ad_revenue",
        ("af_revenue", Revenue((decimal)(shown.Revenue ?? -1))), ("af_currency", "USD"), ("af_ad_network", shown.Network),
        ("af_mediation_network", mediation), ("af_ad_unit", UnitName(type)), ("af_placement", shown.Placement));

    public static AnalyticsEvent Purchase(Product product) => new("af_purchase",
        ("af_revenue", Revenue(product.Price)), ("af_currency", product.Currency), ("af_content_id", product.Id),
        ("af_content_type", product.Kind.ToString()), ("af_transaction_id", product.TransactionId ?? ""));

    static string UnitName(AdsUnitType type) => type == AdsUnitType.Rewarded ? "rewarded_video" : "interstitial";

    /// <summary>A negative amount stands for an unknown one.</summary>
    static string Revenue(decimal amount) => amount < 0 ? "0" : amount.ToString("F4", CultureInfo.InvariantCulture);
}

/// <summary>Which stage is played, as reports name it.</summary>
/// <param name="Index">Among the stages of all islands.</param>
/// <param name="Level">The stage's number on its island.</param>
/// <param name="Difficulty">The stage's progress: "locked", "head", "normal", "hard", "insane" or "legacy".</param>
public readonly record struct PlayedStage(int Index, int Province, int Island, int Level, string Difficulty)
{
    internal (string, object)[] Values => [("index", Index), ("province", Province), ("island", Island), ("level", Level), ("difficult", Difficulty)];
}
