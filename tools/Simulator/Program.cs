/*
 * Turns the command line into a list of battle orders, has them played and reports what came of
 * them. Main first checks whether this process was started as a worker, and otherwise lets the
 * parser choose between Simulate and PlayThrough. Simulate plays the orders in this process for a
 * diary or hands them to Workers; both ways lead through its local function Note, which feeds the
 * Report and counts failures. Only then are the table and the curve written. The exit code is 0
 * without failures, 1 after a failed battle and 2 for an unknown stage.
 */
using System.CommandLine;
using System.Diagnostics;
using Simulator.Players;
using static Game.Runtime.Core.GlobalConstants;

namespace Simulator;

static class Program
{
    static readonly Option<string[]> Stages = new("--stages")
    {
        Description = "Such as 2 (a province), 2-1 (an island) or 2-1-3; all by default",
        AllowMultipleArgumentsPerToken = true,
    };
    static readonly Option<Skill[]> Skills = new("--players")
    {
        DefaultValueFactory = static _ => Enum.GetValues<Skill>(),
        AllowMultipleArgumentsPerToken = true,
    };
    static readonly Option<int> Seeds = Number("--seeds", 10, "Battles for each stage and player");
    static readonly Option<int> FirstSeed = Number("--seed", 1, "The first seed");
    static readonly Option<int> Cores = Number("--cores", Environment.ProcessorCount, "Processes that play");
    static readonly Option<int> FrameRate = Number("--frame-rate", Battle.FrameRate, "Frames in a second of the game");
    static readonly Option<IslandStageDifficulty> Difficulty = new("--difficulty") { Description = "Normal by default" };
    static readonly Option<string> OnlyKind = new Option<string>("--only") { Description = "Every squad is of this kind; from 1-2-2 on, where all are open" }
        .AcceptOnlyFromAmong(Campaign.Kinds);
    static readonly Option<int> Pearls = new("--pearls") { Description = "What each battle may spend on lost squads" };
    static readonly Option<string> Picture = new("--curve") { Description = "Where the picture lands", DefaultValueFactory = static _ => "out/curve.svg" };
    static readonly Option<bool> Diary = new("--diary") { Description = "Play in this process and tell every move" };

    static int Main(string[] arguments)
    {
        // Workers starts this same executable with this single argument. It has to be caught
        // before parsing, because it is not among the options of the command.
        if (arguments is [Workers.Argument])
        {
            Workers.Serve();
            return 0;
        }
        var command = new RootCommand("Plays the campaign with simulated players. Fails if a battle logs an error, gets stuck or has idle units.")
        {
            Stages, Skills, Seeds, FirstSeed, Cores, FrameRate, Difficulty, OnlyKind, Pearls, Picture, Diary,
        };
        command.SetAction(Simulate);
        var playthrough = new Command("playthrough", "Play the campaign once, from a fresh profile through every screen") { FirstSeed };
        playthrough.SetAction(PlayThrough);
        command.Add(playthrough);
        return command.Parse(arguments).Invoke();
    }

    static void PlayThrough(ParseResult options)
    {
        var campaign = new Campaign();
        using var playthrough = new Playthrough(campaign, options.GetValue(FirstSeed), Console.WriteLine);
        playthrough.Play();
        Console.WriteLine("The campaign is won.");
    }

    static int Simulate(ParseResult options)
    {
        var campaign = new Campaign();
        var filters = options.GetValue(Stages) ?? [];
        // Looks for the first filter that fits no stage, so that a mistyped one ends the run
        // before any battle is played.
        if (filters.FirstOrDefault(filter => !campaign.Stages.Exists(stage => Matches(stage, filter))) is { } unknown)
        {
            Console.Error.WriteLine($"There is no stage {unknown}; the last one is {campaign.Stages[^1].Label}.");
            return 2;
        }
        // Goes through the stages rather than the filters, so campaign order is kept and a stage
        // that fits two filters is still taken once.
        Stage[] stages = [.. campaign.Stages.Where(stage => filters.Length == 0 || filters.Any(filter => Matches(stage, filter)))];
        // Duplicates would play the same battles twice. The order also matters to the curve:
        // larger dots are drawn first and smaller ones on top.
        Skill[] skills = [.. options.GetValue(Skills)!.Distinct().Order()];
        // The seed is the outermost loop, so every stage and player gets a battle with one seed
        // before the next seed begins. With 10 seeds, 3 stages and 2 players this makes 60 orders.
        BattleOrder[] orders =
        [
            .. from seed in Enumerable.Range(options.GetValue(FirstSeed), options.GetValue(Seeds))
               from stage in stages
               from skill in skills
               select new BattleOrder(
                   stage.Number, skill, seed, (int)options.GetValue(Difficulty), options.GetValue(FrameRate), options.GetValue(OnlyKind),
                   options.GetValue(Pearls)),
        ];

        var report = new Report(campaign, stages, skills);
        var clock = Stopwatch.StartNew();
        int played = 0, failed = 0;
        if (options.GetValue(Diary))
            foreach (var order in orders) Note(order, Battle.Simulate(campaign, order, Console.WriteLine));
        else
            Workers.Run(orders, options.GetValue(Cores), Note);

        Console.WriteLine(report.Table());
        // The full path gives even a bare file name a directory, which CreateDirectory needs.
        var picture = Path.GetFullPath(options.GetValue(Picture)!);
        Directory.CreateDirectory(Path.GetDirectoryName(picture)!);
        File.WriteAllText(picture, report.Curve());
        var outcome = failed == 0 ? "none failed" : $"{failed} FAILED";
        Console.WriteLine($"{played} battles in {clock.Elapsed.TotalSeconds:0} s, {outcome}. The curve is in {picture}");
        return failed == 0 ? 0 : 1;

        // Changes the counters and the report without a lock of its own: Workers.Run calls it
        // under one, and the diary loop runs on a single thread.
        void Note(BattleOrder order, BattleResult result)
        {
            report.Add(order, result);
            ShowProgress(++played, orders.Length, clock.Elapsed);
            // An error takes precedence over idle units, but either makes the battle a failure.
            if ((result.Error ?? result.Idle) is not { } fault) return;
            failed++;
            // Builds the arguments that replay just this battle with a diary. Stage numbers count
            // from 1, list positions from 0.
            var again = $"--stages {campaign.Stages[order.Stage - 1].Label} --players {order.Skill} --seed {order.Seed} --seeds 1"
                + $" --difficulty {(IslandStageDifficulty)order.Difficulty} --frame-rate {order.FrameRate} --diary"
                + (order.OnlyKind is { } kind ? $" --only {kind}" : "") + (order.Pearls > 0 ? $" --pearls {order.Pearls}" : "");
            Console.Error.WriteLine($"\nFAILED: ./simulate {again}\n{fault}");
        }
    }

    /// <summary>A terminal's line is written over; a log gets a line for each tenth.</summary>
    static void ShowProgress(int played, int all, TimeSpan passed)
    {
        // Assumes the remaining battles take as long on average as those before: 20 of 100 in 40 s
        // leaves 40 * 80 / 20 = 160 s. Note counts up before the call, so played is at least 1.
        var line = $"{played} of {all} battles, {passed.TotalSeconds * (all - played) / played:0} s to go";
        // The three spaces cover what a longer previous line left behind, and the last battle
        // blanks the line. In a log, integer division finds the tenths: of 60 battles the 6th
        // writes a line, as 60 / 60 is 1 and 50 / 60 is 0.
        if (!Console.IsErrorRedirected) Console.Error.Write(played < all ? $"{line}   \r" : $"{new string(' ', line.Length + 3)}\r");
        else if (played < all && played * 10 / all > (played - 1) * 10 / all) Console.Error.WriteLine(line);
    }

    /// <summary>
    /// The dash added to both sides makes only whole parts match: 2-1 fits 2-1-3 but not 2-10-3.
    /// </summary>
    static bool Matches(Stage stage, string filter) => $"{stage.Label}-".StartsWith($"{filter}-", StringComparison.Ordinal);

    static Option<int> Number(string name, int byDefault, string description)
    {
        var option = new Option<int>(name) { Description = description, DefaultValueFactory = _ => byDefault };
        option.Validators.Add(result =>
        {
            // Text that is no integer passes here and is left to the parser's own conversion
            // error.
            if (result.Tokens is [var token] && int.TryParse(token.Value, out var number) && number < 1) result.AddError($"{name} must be at least 1.");
        });
        return option;
    }
}
