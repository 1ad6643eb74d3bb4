using Simulator;
using Simulator.Players;

namespace Bench;

/// <summary>The campaign's last stage, played by the keen player: what tuning waits for.</summary>
public static class SimulationBench
{
    const int WarmUps = 3, Battles = 5;

    public static void Run()
    {
        var campaign = new Campaign();
        // The first battles run while the compiler is still at work.
        double[] costs = [.. Enumerable.Range(1, WarmUps + Battles).Select(seed => MillisecondsPerSecond(campaign, seed))];
        var typical = costs[WarmUps..].Order().ElementAt(Battles / 2);
        Measure.Report($"simulation: a second of the last stage in {Battle.FrameRate} frames ({1000 / typical:0} x)", typical, 1000 / 200f);
    }

    /// <summary>Processor time for a second of the battle's own time, the player's thinking included.</summary>
    static double MillisecondsPerSecond(Campaign campaign, int seed)
    {
        using var game = Battle.Start(campaign, new(campaign.Stages.Count, Skill.Keen, seed), isWatched: false);
        float seconds = 0;
        return Measure.ProcessorMilliseconds(() => seconds = Battle.Fight(game, Skill.Keen, seed).Seconds) / seconds;
    }
}
