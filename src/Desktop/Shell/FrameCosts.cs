using System.Diagnostics;

namespace Desktop.Shell;

enum FramePart { Game, World, Interface }

/// <summary>What frames cost our own code, on average.</summary>
sealed class FrameCosts
{
    // The first frames load and compile.
    const int Skipped = 30;

    readonly double[] milliseconds = new double[3];
    readonly long[] bytes = new long[3];
    long time, allocated;
    int frames, mostCalls;
    double gameMilliseconds, longest;

    public void Begin()
    {
        frames++;
        (time, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
    }

    public void Mark(FramePart part)
    {
        var (now, all) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        if (part == FramePart.Game) gameMilliseconds = Stopwatch.GetElapsedTime(time, now).TotalMilliseconds;
        if (frames > Skipped)
        {
            milliseconds[(int)part] += Stopwatch.GetElapsedTime(time, now).TotalMilliseconds;
            bytes[(int)part] += all - allocated;
        }
        (time, allocated) = (now, all);
    }

    /// <summary>Keeps the worst frame since the last picture, so that a script can say where the measuring begins.</summary>
    /// <param name="prepared">Milliseconds that the world took before the graphics card came into it.</param>
    public void EndDrawing(double prepared, int calls, bool isPicture)
    {
        longest = isPicture ? 0 : Math.Max(longest, gameMilliseconds + prepared);
        mostCalls = isPicture ? 0 : Math.Max(mostCalls, calls);
    }

    public void Print()
    {
        // A script draws few of its frames, and a short one too few for an average.
        if (frames > Skipped) PrintAverages();
        var managed = GC.GetGCMemoryInfo().TotalCommittedBytes >> 20;
        var process = Environment.WorkingSet >> 20;
        Console.WriteLine($"{process} MB in memory, {managed} MB of them for managed objects, of which {GC.GetTotalMemory(true) >> 20} MB are in use");
        Console.WriteLine(FormattableString.Invariant($"{longest,8:0.000} ms  longest of game and world since the last picture; at most {mostCalls} draw calls"));
        foreach (var line in Ecs.SystemTimings.Current?.Slowest(12) ?? []) Console.WriteLine(line);
    }

    void PrintAverages()
    {
        for (var i = 0; i < milliseconds.Length; i++)
            Console.WriteLine(FormattableString.Invariant($"{milliseconds[i] / (frames - Skipped),8:0.000} ms {bytes[i] / (frames - Skipped),8} bytes a frame  {(FramePart)i}"));
    }
}
