using System.Xml;
using Content;
using Content.Islands;
using Desktop.Shell;
using Engine;
using Game.Runtime.Configs;

if (args is ["--bench-world", .. var wishes]) return Desktop.World.WorldBench.Run(wishes);
if (args is ["--bench-campaign", var campaign]) return CampaignBench.Run(campaign);
if (args is ["--sounds", .. var sounds]) return Engine.Sound.SoundTool.Run(sounds);
if (args is ["--check-content"])
{
    AuthoredTemplates.Install();
    var findings = ContentCheck.Run(ContentFolder.Root);
    foreach (var finding in findings) Console.WriteLine(finding);
    if (findings.Count == 0) Console.WriteLine("No mistakes found");
    return findings.Count > 0 ? 1 : 0;
}
if (!Options.TryParse(args, out var options, out var mistake))
{
    Console.Error.WriteLine(mistake);
    return 2;
}
if (options.Help)
{
    Console.WriteLine($"{Options.Usage}\n\nSteps of a pilot's script:\n\n{PilotScript.Words}");
    return 0;
}

StartTimes.Mark("program");
var isScripted = options.Pilot != null || options.TakesPictures;
var hasFailed = false;
Log.Written += (level, _) => hasFailed |= level == LogLevel.Error;
if (options.Seed is { } seed) RandomSource.SeedAll(seed);
if (isScripted) LandGrowth.Mode = LandGrowthMode.Blocking;
Exhibit[] exhibits = [];
if (options.Gallery is { } wanted)
{
    Gallery.Collect(typeof(Gallery).Assembly);
    exhibits = Gallery.Find(wanted);
    if (exhibits.Length == 0)
    {
        if (wanted != "list") Console.Error.WriteLine($"The gallery does not show \"{wanted}\", but:");
        foreach (var exhibit in Gallery.Exhibits) Console.WriteLine(exhibit.Name);
        return wanted == "list" ? 0 : 2;
    }
}

try
{
    using var profile = exhibits.Length > 0 ? null : new Profile(options.Profile);
    using var host = new WindowHost(options.Size ?? (isScripted ? ((int)Screen.Width, (int)Screen.Height) : null));
    if (profile == null) new GalleryRunner(host, options).Run(exhibits);
    else new GameRunner(host, options, profile.Folder).Run();
    if (options.Timings) host.Costs.Print();
}
catch (Exception error) when (Explain(error) is { } explanation)
{
    Log.Error(explanation);
    return 1;
}
// A person has seen what went wrong; a machine needs to be told.
return isScripted && hasFailed ? 1 : 0;

// Mistakes in files and a machine that lacks something are told in words; anything else is our own fault and ends with its trace.
static string? Explain(Exception error) => error switch
{
    AggregateException many => Explain(many.Flatten().InnerExceptions[0]),
    TypeInitializationException { InnerException: { } inner } => Explain(inner),
    XmlException { SourceUri: { Length: > 0 } file } xml => $"{new Uri(file).LocalPath}:{xml.LineNumber}: {xml.Message}",
    FormatException or IOException or AssetException => error.Message,
    _ => null,
};
