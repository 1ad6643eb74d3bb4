using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>From the files to units and a campaign that can be played: the whole configuration with 60 stages, each on an island of its own.</summary>
public static partial class CampaignBench
{
    const int Copies = 10;

    public static void Run()
    {
        var content = Directory.CreateTempSubdirectory("bench-campaign").FullName;
        try
        {
            Write(content);
            var said = Played.With("--bench-campaign", content);
            if (Played.Number(Stages(), said) != 60) throw new InvalidOperationException("The campaign is not complete");
            Measure.Report("campaign: all files read beside the opening window", Played.Number(Read(), said), 50);
            Measure.Report("campaign: all units and 60 stages built from them", Played.Number(Built(), said), 50);
            Measure.Report("campaign: both, warm", Played.Number(Again(), said), 50);
        }
        finally
        {
            Directory.Delete(content, recursive: true);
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
            Put($"config/provinces/{copy}.json", Text("provinces/skerries").Replace("\"stages/", $"\"stages/{copy}/"));
            foreach (var island in (string[])["landfall", "greywatch"])
                Put($"config/stages/{copy}/{island}.json", Text($"stages/{island}").Replace("\"islandMapData\": \"", $"\"islandMapData\": \"{copy}/"));
        }
        Put("config/campaign.json", $$"""{ "provinces": {{Json.Write(Enumerable.Range(0, Copies).Select(static copy => $"provinces/{copy}").ToArray())}} }""");

        static string Text(string asset) => File.ReadAllText(ContentFolder.PathOf($"config/{asset}.json"));

        void Put(string name, string text)
        {
            var path = Path.Combine(content, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }

    [GeneratedRegex(@"(\d+) stages")] private static partial Regex Stages();
    [GeneratedRegex(@"read ([\d.]+) ms")] private static partial Regex Read();
    [GeneratedRegex(@"built ([\d.]+) ms")] private static partial Regex Built();
    [GeneratedRegex(@"again: ([\d.]+) ms")] private static partial Regex Again();
}
