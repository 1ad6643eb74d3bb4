/*
 * Times nothing itself: it asks Played.With once for the text that belongs to --bench-campaign and
 * picks three figures out of it by pattern.
 */
using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>From the files to units and a campaign that can be played.</summary>
public static partial class CampaignBench
{
    public static void Run()
    {
        var said = Played.With("--bench-campaign", ContentFolder.Root);
        Measure.Report("campaign: all files read beside the opening window", Played.Number(Read(), said), 50);
        Measure.Report("campaign: all units and stages built from them", Played.Number(Built(), said), 50);
        Measure.Report("campaign: both, warm", Played.Number(Again(), said), 50);
    }

    /// <summary>
    /// The wording is a contract with whatever prints it: "read 12.3 ms" yields 12.3, and a changed
    /// word there needs the same change here.
    /// </summary>
    [GeneratedRegex(@"read ([\d.]+) ms")] private static partial Regex Read();
    [GeneratedRegex(@"built ([\d.]+) ms")] private static partial Regex Built();
    [GeneratedRegex(@"again: ([\d.]+) ms")] private static partial Regex Again();
}
