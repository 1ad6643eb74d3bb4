using Simulator;
using Simulator.Players;

namespace Bench;

/// <summary>The campaign's last stage, played by the keen player: what tuning waits for.</summary>
public static class SimulationBench
{
    // The runtime optimises a method after 30 calls, so it goes on compiling what a battle calls once until the thirtieth battle.
    const int WarmUps = 32, Battles = 9;

    public static void Run()
    {
        var campaign = new Campaign();
        double[] costs = [.. Enumerable.Range(1, WarmUps + Battles).Select(seed => MillisecondsPerSecond(campaign, seed))];
        var typical = costs[WarmUps..].Order().ElementAt(Battles / 2);
        Measure.Report($"simulation: a second of the last stage in {Battle.FrameRate} frames ({1000 / typical:0} x)", typical, 1000 / 200f);
        Console.WriteLine($"   {1000 / costs[..WarmUps].Average():0} x before that, with the compiler's time");
    }

    /// <summary>Processor time for a second of the battle's own time, the player's thinking included.</summary>
    static double MillisecondsPerSecond(Campaign campaign, int seed)
    {
        using var game = Battle.Start(campaign, new(campaign.Stages.Count, Skill.Keen, seed), isWatched: false);
        float seconds = 0;
        return Measure.ProcessorMilliseconds(() => seconds = Battle.Fight(game, Skill.Keen, seed).Seconds) / seconds;
    }
}
