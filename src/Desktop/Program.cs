/*
 * Sets the culture, parses the arguments and picks one job: a benchmark, the sound tool, the
 * content check or the window. An exception that escapes the job ends in one handler, which logs
 * it, may show a dialog and returns 1. OpenWindow chooses between gallery and game, and its result
 * becomes the exit code like that of the other jobs.
 */
using System.Globalization;
using System.Xml;
using Content;
using Content.Islands;
using Desktop.Shell;
using Engine;

// An environment variable can switch on the system's culture. Some write another minus sign than drawings are read with.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (OperatingSystem.IsWindows()) CallersConsole.Join();
return Options.Run(args, static options =>
{
    try
    {
        // The first option that is set wins, so a world benchmark runs even if a campaign is named
        // too.
        if (options.BenchWorld is { } wishes) return WorldBench.Run(wishes);
        if (options.BenchCampaign is { } campaign) return CampaignBench.Run(campaign);
        if (options.Sounds is { } sounds) return Engine.Sound.SoundTool.Run(sounds);
        return options.ChecksContent ? FullContentCheck.Run() : OpenWindow(options);
    }
    catch (Exception error)
    {
        // Null means that the error is not one told in words: the log then gets the whole trace,
        // and the dialog points to the log file if there is one.
        var explanation = Explain(error);
        Log.Error(explanation ?? error.ToString());
        var log = Log.File is StreamWriter { BaseStream: FileStream file } ? $"\nMore is in {file.Name}" : "";
        if (!options.IsScripted && !options.ChecksContent && !Options.IsUnseen)
            Window.Alert(explanation ?? $"Skerryhold has stopped: {error.Message}{log}");
        return 1;
    }
});

static int OpenWindow(Options options)
{
    StartTimes.Mark("program");
    Heaps.TightenNative();
    var hasFailed = false;
    // Subscribed before gallery, profile and window are made, so that an error logged by any of
    // them counts for a script's exit code.
    Log.Written += (level, _) => hasFailed |= level == LogLevel.Error;
    if (options.Seed is { } seed) RandomSource.SeedAll(seed);
    if (options.IsScripted) LandGrowth.Mode = LandGrowthMode.Blocking;
    if (options.Timings) Ecs.SystemTimings.Current = new();

    Exhibit[] exhibits = [];
    if (options.Gallery is { } wanted)
    {
        Gallery.Collect(typeof(Gallery).Assembly);
        exhibits = Gallery.Find(wanted);
        // "list" ends here too if no exhibit is found by that name. It returns 0, an unknown name
        // 2.
        if (exhibits.Length == 0) return ListExhibits(wanted);
    }

    // Null with exhibits, which also selects the runner below. Declared before the host, it is
    // disposed after it.
    using var profile = exhibits.Length > 0 ? null : new Profile(options.Profile);
    profile?.StartLog();
    using var host = new WindowHost(options.Size);
    if (profile == null) new GalleryRunner(host, options).Run(exhibits);
    else new GameRunner(host, options, profile.Folder).Run();
    if (options.Timings) host.Costs.Print();
    // A person has seen what went wrong; a build machine needs the exit code.
    return options.IsScripted && hasFailed ? 1 : 0;
}

static int ListExhibits(string wanted)
{
    if (wanted != "list") Console.Error.WriteLine($"The gallery does not show \"{wanted}\", but:");
    foreach (var exhibit in Gallery.Exhibits) Console.WriteLine(exhibit.Name);
    return wanted == "list" ? 0 : 2;
}

// Mistakes in files and what a machine lacks are told in words; anything else is our own fault and is logged with its trace.
static string? Explain(Exception error) => error switch
{
    AggregateException many => Explain(many.Flatten().InnerExceptions[0]),
    TypeInitializationException { InnerException: { } inner } => Explain(inner),
    XmlException { SourceUri: { Length: > 0 } file } xml => $"{new Uri(file).LocalPath}:{xml.LineNumber}: {xml.Message}",
    FormatException or IOException or UnauthorizedAccessException or AssetException => error.Message,
    _ => null,
};
