using System.Globalization;
using Values = System.Collections.Generic.OrderedDictionary<string, object>;

namespace GameMonetization.Runtime;

// Both analytics services get the same keys in the same order: one as a JSON object, the other as texts.

public interface IProductAnalyticsEvent
{
    string Name { get; }

    /// <summary>Integers and texts.</summary>
    Values Values { get; }

    string Json => Engine.Json.Write(Values);
}

public interface IAttributionEvent
{
    string Name { get; }

    OrderedDictionary<string, string> Values { get; }
}

/// <summary>The stage that is played, as reports name it.</summary>
/// <param name="Index">Among the stages of all islands.</param>
/// <param name="Level">The stage's number on its island.</param>
/// <param name="Difficulty">The stage's progress: "locked", "head", "normal", "hard", "insane" or "legacy".</param>
public readonly record struct PlayedStage(int Index, int Province, int Island, int Level, string Difficulty);

/// <param name="Result">"victory", "defeat", "restart" or "abort".</param>
/// <param name="Seconds">Real time since the battle began.</param>
public readonly record struct BattleResult(string Result, float Seconds, int CompletedWaves, int TotalWaves);

public readonly record struct ProductAnalyticsEventGameLevelStart(PlayedStage Stage) : IProductAnalyticsEvent
{
    public string Name => "level_start";
    public Values Values => AnalyticsValues.Of(Stage);
}

public readonly record struct AttributionEventGameLevelStart(PlayedStage Stage) : IAttributionEvent
{
    public string Name => "level_start";
    public OrderedDictionary<string, string> Values => AnalyticsValues.Of(Stage).AsTexts();
}

public readonly record struct ProductAnalyticsEventGameLevelEnd(PlayedStage Stage, BattleResult Result) : IProductAnalyticsEvent
{
    public string Name => "level_finish";
    public Values Values => AnalyticsValues.Of(Stage, Result);
}

public readonly record struct AttributionEventGameLevelEnd(PlayedStage Stage, BattleResult Result) : IAttributionEvent
{
    public string Name => "level_finish";
    public OrderedDictionary<string, string> Values => AnalyticsValues.Of(Stage, Result).AsTexts();
}

/// <param name="Wave">Its number, from 1.</param>
public readonly record struct ProductAnalyticsGameStateWaveEvent(string Name, PlayedStage Stage, int Wave, int TotalWaves) : IProductAnalyticsEvent
{
    public Values Values => new(AnalyticsValues.Of(Stage)) { ["wave"] = Wave, ["total_waves"] = TotalWaves };
}

public readonly record struct ProductAnalyticsEventAdRewardedRequest(string Placement, AdsUnitType Type) : IProductAnalyticsEvent
{
    public string Name => "af_ad_request";
    public Values Values => AnalyticsValues.Of(Placement, Type);
}

public readonly record struct AttributionEventPurchaseRequest(string Placement, AdsUnitType Type) : IAttributionEvent
{
    public string Name => "af_ad_request";
    public OrderedDictionary<string, string> Values => AnalyticsValues.Of(Placement, Type).AsTexts();
}

static class AnalyticsValues
{
    public static Values Of(PlayedStage stage) => new()
    {
        ["index"] = stage.Index,
        ["province"] = stage.Province,
        ["island"] = stage.Island,
        ["level"] = stage.Level,
        ["difficult"] = stage.Difficulty,
    };

    public static Values Of(PlayedStage stage, BattleResult battle) => new(Of(stage))
    {
        ["result"] = battle.Result,
        ["time"] = battle.Seconds.ToString("G7", CultureInfo.InvariantCulture),
        ["progress"] = battle.TotalWaves > 0 ? (int)((float)battle.CompletedWaves / battle.TotalWaves * 100) : 0,
        ["wave"] = battle.CompletedWaves,
    };

    public static Values Of(string placement, AdsUnitType type) => new() { ["af_placement"] = placement, ["af_ad_unit"] = UnitName(type) };

    public static OrderedDictionary<string, string> AsTexts(this Values values) =>
        new(values.Select(static pair => KeyValuePair.Create(pair.Key, Convert.ToString(pair.Value, CultureInfo.InvariantCulture)!)));

    public static string UnitName(AdsUnitType type) => type == AdsUnitType.Rewarded ? "rewarded_video" : "interstitial";

    /// <summary>Four decimals; "0" for an unknown or negative amount.</summary>
    public static string Revenue(decimal? amount) => amount is >= 0 and var known ? known.ToString("F4", CultureInfo.InvariantCulture) : "0";
}
