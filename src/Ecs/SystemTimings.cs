using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Ecs;

/// <summary>Adds up the time and the allocation of each system's execute step, for whoever hunts a slow frame.</summary>
public sealed class SystemTimings
{
    readonly Dictionary<Type, Cost> costs = [];

    /// <summary>Set it to measure; measuring costs time itself.</summary>
    public static SystemTimings? Current { get; set; }

    /// <summary>A line for each of the systems that took the most time.</summary>
    public IEnumerable<string> Slowest(int count) => Describe(costs.OrderByDescending(static entry => entry.Value.Ticks).Take(count));

    /// <summary>A line for each system that allocated, the worst first.</summary>
    public IEnumerable<string> Allocating() =>
        Describe(costs.Where(static entry => entry.Value.Bytes > 0).OrderByDescending(static entry => entry.Value.Bytes));

    internal void Execute(IExecuteSystem system)
    {
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var started = Stopwatch.GetTimestamp();
        system.Execute();
        // A list's time is that of its members.
        if (system is Systems) return;
        var ticks = Stopwatch.GetTimestamp() - started;
        var bytes = GC.GetAllocatedBytesForCurrentThread() - allocated;
        ref var cost = ref CollectionsMarshal.GetValueRefOrAddDefault(costs, system.GetType(), out _);
        cost = new(cost.Runs + 1, cost.Ticks + ticks, Math.Max(cost.Longest, ticks), cost.Bytes + bytes);
    }

    static IEnumerable<string> Describe(IEnumerable<KeyValuePair<Type, Cost>> entries) =>
        from entry in entries
        let cost = entry.Value
        select $"{Milliseconds(cost.Ticks) / cost.Runs,8:0.0000} ms a frame, {Milliseconds(cost.Longest),7:0.00} at most, "
            + $"{(double)cost.Bytes / cost.Runs,7:0.0} bytes  {SystemFault.NameOf(entry.Key)}";

    static double Milliseconds(long ticks) => ticks * 1000d / Stopwatch.Frequency;

    readonly record struct Cost(long Runs, long Ticks, long Longest, long Bytes);
}
