/*
 * Turns the command line into typed values and starts the program with them. The static fields
 * describe the options, and Run registers them with a root command, parses the arguments and
 * either prints the mistakes or invokes the action, which wraps the parse result in an Options and
 * passes it to the program. The properties hold no copies: they ask the parse result, and some add
 * a default or combine others, so that a gallery of pictures also makes the run scripted and fixes
 * its size.
 */
using System.CommandLine;
using System.CommandLine.Invocation;
using System.CommandLine.Parsing;

namespace Desktop.Shell;

/// <summary>What the command line asks for.</summary>
public sealed class Options(ParseResult parsed)
{
    /// <summary>
    /// One object serves twice: Run registers it, and the property below looks its value up by it.
    /// </summary>
    static readonly Option<string> PilotOption = Text("--pilot", "FILE", "Play by a text script, at a fixed frame time");
    static readonly Option<string> ShotsOption = Text("--shots", "DIR", "Where pictures land (out)");
    static readonly Option<string> ProfileOption = Text("--profile", "DIR", "Keep progress and the log in this folder");
    static readonly Option<int?> SeedOption = new("--seed") { HelpName = "N", Description = "Repeat the same random numbers", CustomParser = ParseSeed };
    /// <summary>
    /// Nullable, so that Size can tell a missing option and choose its own fallback. The arity
    /// rejects a bare --size before ParseSize reads its first token.
    /// </summary>
    static readonly Option<(int, int)?> SizeOption = new("--size")
    {
        HelpName = "WxH",
        Description = "Size of the window in pixels; scripts and pictures have 1280x720",
        CustomParser = ParseSize,
        Arity = ArgumentArity.ExactlyOne,
    };
    static readonly Option<string> GalleryOption =
        Text("--gallery", "NAME", "Open one exhibit; \"list\" names them, \"all\" takes a picture of each, \"map-*\" of those that begin so");
    static readonly Option<string[]> SoundsOption = Words("--sounds", "NAME FILE.wav writes a sound or an event; other words measure the sounds that begin so");
    static readonly Option<bool> CheckContentOption = new("--check-content") { Description = "Name mistakes in the folder \"content\", with file and line" };
    static readonly Option<bool> TimingsOption = new("--timings") { Description = "Print what the start took, what frames cost, and the slowest systems" };
    static readonly Option<bool> DevToolsOption =
        new("--dev-tools") { Description = "Add a developer's overlay to battles: the island's name, freeze, kill the enemies" };
    /// <summary>
    /// Hidden options are left out of --help but parsed like the others.
    /// </summary>
    static readonly Option<string[]> BenchWorldOption = Words("--bench-world", "Measure the drawing of islands", isHidden: true);
    static readonly Option<string> BenchCampaignOption = new("--bench-campaign") { Hidden = true };

    public string? Pilot => parsed.GetValue(PilotOption);
    public string Shots => parsed.GetValue(ShotsOption) ?? "out";
    public string? Profile => parsed.GetValue(ProfileOption);
    public int? Seed => parsed.GetValue(SeedOption);

    /// <summary>A person's window takes its size from the screen. Pictures are as wide, but alike on every machine.</summary>
    public (int Width, int Height)? Size => parsed.GetValue(SizeOption) ?? (IsScripted ? (1280, 720) : null);

    /// <summary>
    /// "all" becomes "*", which TakesPictures recognises by its ending, as it does "map-*". Without
    /// the option this stays null.
    /// </summary>
    public string? Gallery => parsed.GetValue(GalleryOption) is var name && name == "all" ? "*" : name;
    public string[]? Sounds => WordsOf(SoundsOption);
    public bool ChecksContent => parsed.GetValue(CheckContentOption);
    public bool Timings => parsed.GetValue(TimingsOption);
    public bool HasDevTools => parsed.GetValue(DevToolsOption);
    public string[]? BenchWorld => WordsOf(BenchWorldOption);
    public string? BenchCampaign => parsed.GetValue(BenchCampaignOption);

    /// <summary>Pictures of exhibits are wanted instead of one to look at: of many, or because nobody sees the screen.</summary>
    public bool TakesPictures => Gallery != null && (Gallery.EndsWith('*') || Pilot == null && IsUnseen);

    /// <summary>No person takes part: frames have a fixed time, and an error ends the program with a failure.</summary>
    public bool IsScripted => Pilot != null || TakesPictures;

    /// <summary>Set by ./play when it has started a virtual screen.</summary>
    public static bool IsUnseen => Environment.GetEnvironmentVariable("SKERRYHOLD_UNSEEN") == "1";

    /// <summary>Reads the arguments and runs the program with them; answers --help and mistakes itself.</summary>
    public static int Run(string[] arguments, Func<Options, int> program)
    {
        // A new option has to be listed here as well, or its name is reported as a mistake.
        var command = new RootCommand($"A strategy game: hold small islands against what drifts in.\n\nSteps of a pilot's script:\n{PilotScript.Words}")
        {
            PilotOption, ShotsOption, ProfileOption, SeedOption, SizeOption, GalleryOption, SoundsOption, CheckContentOption, TimingsOption,
            DevToolsOption, BenchWorldOption, BenchCampaignOption,
        };
        // What the program returns comes back through Invoke as the result of Run.
        command.SetAction(parsed => program(new(parsed)));
        var read = command.Parse(arguments);
        // Help has an action of its own and is invoked here too. With the library's handler off,
        // exceptions from the program reach Run's caller; without a timeout, the library leaves
        // termination signals alone.
        if (read.Action is not ParseErrorAction) return read.Invoke(new() { EnableDefaultExceptionHandler = false, ProcessTerminationTimeout = null });
        foreach (var mistake in read.Errors) Console.Error.WriteLine($"{mistake.Message} See --help.");
        // The program has not been called.
        return 2;
    }

    /// <summary>
    /// Null means that the option was not given, an empty array that it came without words. The
    /// value alone would not tell these apart.
    /// </summary>
    string[]? WordsOf(Option<string[]> option) => parsed.GetResult(option) is { Implicit: false } ? parsed.GetValue(option) ?? [] : null;

    static Option<string> Text(string name, string valueName, string description) => new(name) { HelpName = valueName, Description = description };

    /// <summary>
    /// One option takes all words that follow it: "--sounds a b" gives two, "--sounds" none.
    /// </summary>
    static Option<string[]> Words(string name, string description, bool isHidden = false) => new(name)
    {
        HelpName = "WORDS",
        Description = description,
        Hidden = isHidden,
        Arity = ArgumentArity.ZeroOrMore,
        AllowMultipleArgumentsPerToken = true,
    };

    static int? ParseSeed(ArgumentResult argument)
    {
        if (int.TryParse(argument.Tokens[0].Value, out var seed)) return seed;
        // The null below never reaches the program, since an added error makes Run stop with 2.
        argument.AddError($"--seed needs a whole number, not \"{argument.Tokens[0].Value}\".");
        return null;
    }

    static (int, int)? ParseSize(ArgumentResult argument)
    {
        var text = argument.Tokens[0].Value;
        // A side that is no number becomes 0 and fails the minimum of 64 below. "1280x" gives 1280
        // and 0 and is refused; "1x2x3" fails for having three sides.
        var sides = text.Split('x').Select(static side => int.TryParse(side, out var pixels) ? pixels : 0).ToArray();
        if (sides is [>= 64 and var width, >= 64 and var height]) return (width, height);
        argument.AddError($"--size needs a width and a height like 780x1688, not \"{text}\".");
        return null;
    }
}
