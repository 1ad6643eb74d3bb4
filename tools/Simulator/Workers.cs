using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Simulator;

/// <summary>Spreads battles over processes, as the game has static state. An order and its result are a line of JSON each.</summary>
static class Workers
{
    public const string Argument = "--worker";

    /// <summary>A battle takes seconds; a worker that is silent for this long hangs within a frame.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    /// <param name="done">Told each result as it comes, by one thread at a time.</param>
    public static void Run(IEnumerable<BattleOrder> orders, int cores, Action<BattleOrder, BattleResult> done)
    {
        var open = new ConcurrentQueue<BattleOrder>(orders);
        var telling = new Lock();
        Task.WaitAll([.. Enumerable.Range(0, Math.Min(cores, open.Count)).Select(_ => Task.Factory.StartNew(Feed, TaskCreationOptions.LongRunning))]);

        void Feed()
        {
            Process? worker = null;
            while (open.TryDequeue(out var order))
            {
                worker ??= Start();
                worker.StandardInput.WriteLine(JsonSerializer.Serialize(order));
                var answer = worker.StandardOutput.ReadLineAsync();
                var result = answer.Wait(Patience) && answer.Result is { } line ? JsonSerializer.Deserialize<BattleResult>(line) : null;
                if (result == null)
                {
                    worker.Kill();
                    worker.Dispose();
                    worker = null;
                }
                lock (telling) done(order, result ?? new(0, 0, 0, 0, 0, "The worker crashed or hung"));
            }
            worker?.StandardInput.Close();
            worker?.Dispose();
        }
    }

    /// <summary>The worker's side; ends when its input does.</summary>
    public static void Serve()
    {
        var answers = Console.Out;
        Console.SetOut(Console.Error);
        var campaign = new Campaign();
        while (Console.ReadLine() is { } line)
            answers.WriteLine(JsonSerializer.Serialize(Battle.Simulate(campaign, JsonSerializer.Deserialize<BattleOrder>(line)!)));
    }

    static Process Start() => Process.Start(
        new ProcessStartInfo(Environment.ProcessPath!, [Argument]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
}
