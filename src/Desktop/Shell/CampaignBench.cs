using System.Diagnostics;
using Content;
using Content.Islands;
using Content.Map;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;

namespace Desktop.Shell;

/// <summary>
/// Prints how long the configuration of a content folder takes to read, which happens beside the opening window, and how long
/// its units and stages then take to build: first in a fresh process, then again.
/// </summary>
static class CampaignBench
{
    public static int Run(string content)
    {
        AuthoredTemplates.Install();
        LandGrowth.Mode = LandGrowthMode.None;
        StorageData.Preferences = new(null);
        // As in the game, the title has brought pictures and fonts by then.
        TitleScreen.Show();
        var (read, built, stages) = Measure(content);
        Console.WriteLine(FormattableString.Invariant($"{stages} stages, first: read {read:0.0} ms, built {built:0.0} ms"));
        var again = Enumerable.Range(0, 20).Select(_ => Measure(content)).Select(static times => times.Read + times.Built).Order().ElementAt(10);
        Console.WriteLine(FormattableString.Invariant($"again: {again:0.0} ms"));
        return 0;
    }

    static (double Read, double Built, int Stages) Measure(string content)
    {
        Scene.Current = new();
        MapScene.Template.Instantiate();
        var contexts = new Contexts();
        var systems = new MetaSystems(contexts);
        systems.Execute();

        // What the lines above and earlier rounds have allocated would be collected in the measured time.
        GC.Collect();
        var start = Stopwatch.GetTimestamp();
        RootConfig.Instance = RootConfig.Load(new(Path.Combine(content, "config")), content);
        var read = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        contexts.meta.CreateEntity().isRequestMetaDataInitialize = true;
        systems.Execute();
        return (read, Stopwatch.GetElapsedTime(start).TotalMilliseconds - read, contexts.meta.GetGroup(MetaMatcher.IslandStage).count);
    }
}
