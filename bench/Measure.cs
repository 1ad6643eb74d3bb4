using System.Diagnostics;
using System.Runtime.InteropServices;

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

    /// <summary>Processor time of this thread alone, without what grows in the background. Where the system does not tell it, the clock's.</summary>
    public static double ThreadMilliseconds(Action action)
    {
        if (!OperatingSystem.IsLinux()) return Milliseconds(action);
        var start = ThreadTime();
        action();
        return ThreadTime() - start;
    }

    static unsafe double ThreadTime()
    {
        const int ThreadClock = 3;
        var time = stackalloc long[2];
        _ = ReadClock(ThreadClock, time);
        return time[0] * 1e3 + time[1] / 1e6;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern unsafe int ReadClock(int clock, long* secondsAndNanoseconds);

    /// <summary>The median of many runs after some that only warm up.</summary>
    public static double Typical(Action action, int runs = 50)
    {
        for (var i = 0; i < runs; i++) action();
        // The compiler puts the optimised code in place in a pause.
        Thread.Sleep(200);
        for (var i = 0; i < runs; i++) action();
        var times = new double[runs];
        for (var i = 0; i < runs; i++) times[i] = Milliseconds(action);
        Array.Sort(times);
        return times[runs / 2];
    }

    /// <summary>
    /// Bytes that a call leaves behind, in the best of six rounds: a collection caused elsewhere counts against this thread, and so does a
    /// buffer that still finds its size.
    /// </summary>
    public static double Garbage(Action frame, int frames = 100)
    {
        frame();
        return Enumerable.Range(0, 6).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < frames; i++) frame();
            return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames;
        });
    }

    /// <summary>
    /// Nanoseconds of one call of each action, for ratios between them. They take turns, and the best of many short
    /// rounds counts, so that other work on the machine favours none.
    /// </summary>
    public static double[] Compare(int calls, params Action[] actions)
    {
        var best = new double[actions.Length];
        Array.Fill(best, double.MaxValue);
        for (var round = 0; round < 400; round++)
        {
            for (var i = 0; i < actions.Length; i++)
            {
                var start = Stopwatch.GetTimestamp();
                for (var call = 0; call < calls; call++) actions[i]();
                best[i] = Math.Min(best[i], Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls);
            }
            // Early pauses let the compiler put the optimised code in place.
            if (round < 100) Thread.Sleep(1);
        }
        return best;
    }

    public static void Report(string what, double value, double limit, string unit = "ms")
    {
        var kept = value <= limit;
        if (!kept) broken++;
        Console.WriteLine(FormattableString.Invariant($"{(kept ? "  " : "! ")}{what,-64} {value,10:0.###} {unit} (limit {limit:0.###})"));
    }

    public static void End() => Environment.ExitCode = broken > 0 ? 1 : 0;
}
