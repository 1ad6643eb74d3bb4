using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;
using static MetaMatcher;

namespace Game.Tests.Features.MainScreen;

/// <summary>
/// The whole game on a small campaign: five islands in the first province and two in the second. Only the very first victory
/// unlocks user content, unless a test says otherwise.
/// </summary>
sealed class MapGame : IDisposable
{
    public const int StagesPerIsland = SmallCampaign.StagesPerIsland;

    static readonly int[] IslandCounts = [5, 2];

    /// <param name="won">Stages won so far, with two stars each.</param>
    /// <param name="change">Changes the configuration before the first frame.</param>
    public MapGame(int won, Action<RootConfig>? change = null)
    {
        var profile = new PreferenceStore(null).WithConsent();
        foreach (var (number, (province, island, stage)) in Stages().Take(won + 1).Index())
        {
            var record = new StorageData.IslandStageData.SaveData(province, island, stage, number < won ? 1 : 0, null, [number < won ? 2 : 0, 0, 0, 0]);
            profile.SetString($"IslandStage.{record.GetKey()}", Json.Write(record));
        }
        Game = new(profile);

        var root = RootConfig.Instance;
        SmallCampaign.PutInto(root, IslandCounts);
        // No advertisement comes between a victory and the map.
        root.adsConfig.ProvinceId = IslandCounts.Length;
        change?.Invoke(root);
        Game.UntilMainScreen().Run(1);
    }

    public HeadlessGame Game { get; }

    MetaContext Meta => Game.Contexts.meta;

    /// <summary>The island that the map has in front.</summary>
    public int Front => Meta.SelectedLevel.First!.islandId.value;

    public int? PlayedStage => Meta.CurrentStage.First?.islandStageMetaId.value;

    public MetaEntity Level(int island) => Meta.AllOf(IslandsGearIslandLevel).Single(level => level.islandId.value == island);

    public Vector3 PlaceOf(int island) => Level(island).transform.value.Position;

    public int[] Banners(int island) =>
        [.. Meta.AllOf(IslandsGearBanner).Where(banner => banner.islandId.value == island).Select(banner => banner.islandsGearBannerState.value)];

    /// <summary>The strip's pictures without their "isle-".</summary>
    public string Strip => string.Join(' ', Game.Find("Strip")!.GetComponentsInChildren<Image>()
        .Where(image => image.IsLive && image.SceneObject.Parent!.Name.StartsWith("Isle-")).Select(image => image.Sprite!.Name["isle-".Length..]));

    public bool Says(string name, string text) => Game.Find(name) is { } shown && SceneFinder.Says(shown, text);

    /// <summary>Wins the battle that is about to start and runs to the main screen's first frame.</summary>
    public HeadlessGame WinAndReturn(int stars = 3)
    {
        Game.Play($"win {stars}").Frames(2);
        Meta.CreateEntity().isRequestGameLevelUnload = true;
        return Game.Until(AppStateMatcher.AppStateMain);
    }

    public void Dispose() => Game.Dispose();

    static IEnumerable<(int Province, int Island, int Stage)> Stages() =>
        from province in IslandCounts.Index()
        from island in Enumerable.Range(0, province.Item)
        from stage in Enumerable.Range(0, StagesPerIsland)
        select (province.Index, island, stage);
}
