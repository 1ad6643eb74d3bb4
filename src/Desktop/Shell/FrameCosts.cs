using System.Diagnostics;

namespace Desktop.Shell;

enum FramePart { Game, World, Interface }

/// <summary>What frames cost our own code: each part on average, and the recent frames one by one.</summary>
sealed class FrameCosts
{
    // The first frames load and compile.
    const int Skipped = 30;

    readonly double[] milliseconds = new double[3];
    readonly long[] bytes = new long[3];
    readonly Frame[] recent = new Frame[1024];
    long begun, time, allocated, drawingBytes;
    int frames, recorded;
    double gameMilliseconds;

    public void Begin()
    {
        frames++;
        begun = time = Stopwatch.GetTimestamp();
        allocated = GC.GetAllocatedBytesForCurrentThread();
        drawingBytes = 0;
    }

    public void Mark(FramePart part)
    {
        var (now, all) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        if (part == FramePart.Game) gameMilliseconds = Stopwatch.GetElapsedTime(time, now).TotalMilliseconds;
        else drawingBytes += all - allocated;
        if (frames > Skipped)
        {
            milliseconds[(int)part] += Stopwatch.GetElapsedTime(time, now).TotalMilliseconds;
            bytes[(int)part] += all - allocated;
        }
        (time, allocated) = (now, all);
    }

    /// <summary>Milliseconds since the frame began.</summary>
    public float SoFar => (float)Stopwatch.GetElapsedTime(begun).TotalMilliseconds;

    /// <param name="prepared">Milliseconds that world and interface took before the graphics card came into it.</param>
    public void End(double prepared, int calls) =>
        recent[recorded++ % recent.Length] = new(gameMilliseconds + prepared, SoFar, drawingBytes, calls);

    /// <summary>Forgets the recent frames. Each picture does it, so that a script can say where the measuring begins.</summary>
    public void Restart() => recorded = 0;

    public void Print()
    {
        // A script draws few of its frames, and a short one too few for an average.
        if (frames > Skipped) PrintAverages();
        var managed = GC.GetGCMemoryInfo().TotalCommittedBytes >> 20;
        var process = Environment.WorkingSet >> 20;
        Console.WriteLine($"{process} MB in memory, {managed} MB of them for managed objects, of which {GC.GetTotalMemory(true) >> 20} MB are in use");
        if (recorded > 0) PrintRecent(recent[..Math.Min(recorded, recent.Length)]);
        foreach (var line in Ecs.SystemTimings.Current?.Slowest(12) ?? []) Console.WriteLine(line);
    }

    void PrintAverages()
    {
        var counted = frames - Skipped;
        for (var i = 0; i < milliseconds.Length; i++)
            Console.WriteLine(FormattableString.Invariant($"{milliseconds[i] / counted,8:0.000} ms {bytes[i] / counted,8} bytes a frame  {(FramePart)i}"));
    }

    static void PrintRecent(Frame[] drawn)
    {
        Console.WriteLine($"The last {drawn.Length} drawn frames since a picture, with at most {drawn.Max(static frame => frame.Calls)} draw calls:");
        Line(Median(static frame => frame.Own), "ms  typical own code");
        Line(drawn.Max(static frame => frame.Own), "ms  longest own code");
        Line(Median(static frame => frame.Whole), "ms  typical whole frame");
        Line(100d * drawn.Count(static frame => frame.DrawingBytes > 0) / drawn.Length, "%   of them allocate for drawing");

        double Median(Func<Frame, double> value) => drawn.Select(value).Order().ElementAt(drawn.Length / 2);
        static void Line(double value, string what) => Console.WriteLine(FormattableString.Invariant($"{value,8:0.000} {what}"));
    }

    readonly record struct Frame(double Own, double Whole, long DrawingBytes, int Calls);
}
