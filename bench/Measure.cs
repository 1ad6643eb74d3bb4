using System.Diagnostics;

namespace Bench;

/// <summary>Prints what was measured beside its limit; a limit that is not kept makes the program fail.</summary>
static class Measure
{
    static int broken;

    public static double Milliseconds(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Processor time of the whole program, for what can be measured only once and would suffer from a busy machine.</summary>
    public static double ProcessorMilliseconds(Action action)
    {
        var start = Environment.CpuUsage.TotalTime;
        action();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
    }

    /// <summary>The median of many runs after some that only warm up.</summary>
    public static double Typical(Action action, int runs = 50)
    {
        for (var i = 0; i < runs; i++) action();
        var times = new double[runs];
        for (var i = 0; i < runs; i++) times[i] = Milliseconds(action);
        Array.Sort(times);
        return times[runs / 2];
    }

    public static void Report(string what, double value, double limit, string unit = "ms")
    {
        var kept = value <= limit;
        if (!kept) broken++;
        Console.WriteLine(FormattableString.Invariant($"{(kept ? "  " : "! ")}{what,-64} {value,10:0.###} {unit} (limit {limit:0.###})"));
    }

    public static void End() => Environment.ExitCode = broken > 0 ? 1 : 0;
}
