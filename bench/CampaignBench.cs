using Content;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;

namespace Bench;

/// <summary>From the files to units and a campaign that can be played: the whole configuration with 60 stages, each on an island of its own.</summary>
public static class CampaignBench
{
    const int Copies = 10;

    public static void Run()
    {
        AuthoredTemplates.Install();
        StorageData.Preferences = new(null);
        Contexts contexts = null!;
        MetaSystems systems = null!;
        var content = Directory.CreateTempSubdirectory("bench-campaign").FullName;
        try
        {
            Write(content);
            // Other parts of the start need these, too, and are measured there.
            Pictures.Find("coin");
            Prepare();
            Measure.Report("campaign: 60 stages and all units, first load of the process", Measure.ProcessorMilliseconds(Start), 50);
            var times = new double[20];
            for (var i = 0; i < times.Length; i++)
            {
                Prepare();
                times[i] = Measure.Milliseconds(Start);
            }
            Array.Sort(times);
            Measure.Report("campaign: the same, warm", times[times.Length / 2], 50);
        }
        finally
        {
            Directory.Delete(content, recursive: true);
        }

        void Prepare()
        {
            contexts = new();
            systems = new(contexts);
            systems.Execute();
        }

        void Start()
        {
            RootConfig.Instance = RootConfig.Load(new(Path.Combine(content, "config")), content);
            contexts.meta.CreateEntity().isRequestMetaDataInitialize = true;
            systems.Execute();
            if (contexts.meta.GetGroup(MetaMatcher.IslandStage).count != 60) throw new InvalidOperationException("The campaign is not complete");
        }
    }

    /// <summary>The authored configuration with a campaign of copies.</summary>
    static void Write(string content)
    {
        foreach (var path in Directory.EnumerateFiles(ContentFolder.Root, "*", SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(ContentFolder.Root, path);
            if (name.StartsWith("config")) Put(name, File.ReadAllText(path));
            for (var copy = 0; copy < Copies && name.StartsWith("islands"); copy++) Put(Path.Combine("islands", $"{copy}", name["islands/".Length..]), File.ReadAllText(path));
        }
        for (var copy = 0; copy < Copies; copy++)
        {
            Put($"config/provinces/{copy}.json", Read("provinces/skerries").Replace("\"stages/", $"\"stages/{copy}/"));
            foreach (var island in (string[])["landfall", "greywatch"])
                Put($"config/stages/{copy}/{island}.json", Read($"stages/{island}").Replace("\"islandMapData\": \"", $"\"islandMapData\": \"{copy}/"));
        }
        Put("config/campaign.json", $$"""{ "provinces": {{Json.Write(Enumerable.Range(0, Copies).Select(static copy => $"provinces/{copy}").ToArray())}} }""");

        static string Read(string asset) => File.ReadAllText(ContentFolder.PathOf($"config/{asset}.json"));

        void Put(string name, string text)
        {
            var path = Path.Combine(content, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }
}
