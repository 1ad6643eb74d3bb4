using Simulator;
using Simulator.Players;

namespace Bench;

/// <summary>The campaign's last stage, played by the keen player: what tuning waits for.</summary>
public static class SimulationBench
{
    const int Battles = 8;

    public static void Run()
    {
        var campaign = new Campaign();
        // The first battles run while the compiler is still at work.
        var best = Enumerable.Range(1, Battles).Min(seed => MillisecondsPerSecond(campaign, seed));
        Measure.Report($"simulation: a second of the last stage in {Battle.FrameRate} frames ({1000 / best:0} x)", best, 1000 / 200f);
    }

    /// <summary>Processor time for a second of the battle's own time, the player's thinking included.</summary>
    static double MillisecondsPerSecond(Campaign campaign, int seed)
    {
        using var game = Battle.Start(campaign, new(campaign.Stages.Count, Skill.Keen, seed), isWatched: false);
        float seconds = 0;
        return Measure.ProcessorMilliseconds(() => seconds = Battle.Fight(game, Skill.Keen, seed).Seconds) / seconds;
    }
}
