using System.Text.RegularExpressions;

namespace Bench;

/// <summary>What the program holds, with its window and with sound, and how soon a stage is ready there. It takes some minutes.</summary>
public static partial class MemoryBench
{
    const int Limit = 450;

    /// <summary>The last island has the most land and the longest battles.</summary>
    static readonly int[] LastStages = [130200, 130201, 130202];

    const string ToMap = """
        until BattleButton/Battle
        gone LoadingApp
        wait 2
        dismiss Unlocked
        settle

        """;

    /// <summary>The last stage as a player comes to it. Every 20 s the developer's button kills the enemies, so any tuning is won.</summary>
    static readonly string LastStand = $"""
        {ToMap}
        tap Navigation/Barracks
        wait 2
        tap Navigation/Store
        wait 2
        tap Navigation/Isles
        wait 1
        tap BattleButton/Battle
        until Monastery
        gone LoadingGame
        memory before
        tap DevToggle
        {string.Concat(Enumerable.Repeat("wait 20\ndismiss Perk1\ntap 175 160\n", 20))}
        expect Victory
        memory battle
        """;

    static string folder = "";

    public static void Run()
    {
        folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            LastBattle();
            ThirtyBattles();
            StagesWithoutLight();
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    static void LastBattle()
    {
        // The cache begins empty, and the first run fills it.
        foreach (var run in (string[])["first run", "second run"])
        {
            var said = Play(LastStand, Played.Upright, "--dev-tools");
            Measure.Report($"memory: the most in the last stage, {run}", Read(said, "battle", "MB at most"), Limit, "MB");
            Console.WriteLine($"   on the way there {Read(said, "before", "MB at most")} MB");
        }
        Measure.Report("memory: the same at 1600 x 900", Read(Play(LastStand, "1600x900", "--dev-tools"), "battle", "MB at most"), Limit, "MB");
    }

    static void ThirtyBattles()
    {
        var three = string.Concat(LastStages.Select(static stage => $"""
            stage {stage}
            until LoadingGame
            gone LoadingGame
            settle
            wait 15
            dismiss Perk1
            wait 1
            tap Pause
            wait 0.5
            tap Paused/Exit
            wait 4
            dismiss Advertisement/Close
            until BattleButton/Battle

            """));
        // A script draws few frames, and the battle's land goes from the graphics card only after a second of them.
        var said = Play($"{ToMap}{three}wait 90\nmemory early\n{string.Concat(Enumerable.Repeat(three, 9))}wait 90\nmemory late", Played.Upright);
        foreach (var what in (string[])["MB resident", "MB managed", "entities", "scene objects", "textures", "buffers"])
            Measure.Report($"memory: {what} after 30 battles against three", Read(said, "late", what) / Read(said, "early", what), 1.1, "times");
    }

    /// <summary>As when a stage is played for the first time, and as the first battle of its process.</summary>
    static void StagesWithoutLight()
    {
        var slowest = LastStages.Max(stage =>
        {
            Directory.Delete(Path.Combine(folder, "cache", "light"), true);
            return Played.Number(Ready(), Play($"{ToMap}stage {stage}\nuntil Monastery\ngone LoadingGame", Played.Upright, "--timings"));
        });
        Measure.Report("stage: the slowest of the last island is ready", slowest, 1000);
    }

    /// <summary>Plays with all stages but the last one won.</summary>
    static string Play(string steps, string size, params string[] options)
    {
        var profile = Path.Combine(folder, Path.GetRandomFileName());
        var script = Path.Combine(folder, "script.txt");
        string[] common = ["--pilot", script, "--profile", profile, "--shots", folder, "--seed", "1", "--size", size];
        // In a process of its own, which leaves nothing behind in the one that is measured.
        File.WriteAllText(script, "won 35\nwait 0.1");
        Played.With(common);
        File.WriteAllText(script, steps);
        Dictionary<string, string> variables = new()
        {
            ["SDL_AUDIO_DRIVER"] = "dummy",
            ["SKERRYHOLD_CACHE"] = Path.Combine(folder, "cache"),
            ["MESA_SHADER_CACHE_DIR"] = Path.Combine(folder, "driver"),
        };
        return Played.With(variables, [.. common, .. options]);
    }

    static double Read(string said, string step, string what) => Played.Number(new($@"(?m)^{step}:.*?(\d+) {what}"), said);

    [GeneratedRegex(@"(\d+) ms  stage ready")] private static partial Regex Ready();
}
