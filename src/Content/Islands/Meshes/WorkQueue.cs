namespace Content.Islands.Meshes;

/// <summary>Does one thing after another in the background: the highest rank first, and of equal rank what was asked for first.</summary>
sealed class WorkQueue
{
    readonly List<(Task Task, int Rank, CancellationToken Abandoned)> waiting = [];
    bool isRunning;

    /// <param name="abandoned">Tells the work to return at once. It then comes first, so that what it holds is let go.</param>
    public Task<T> Add<T>(Func<T> work, int rank, CancellationToken abandoned = default)
    {
        var task = new Task<T>(work);
        lock (waiting)
        {
            waiting.Add((task, rank, abandoned));
            // A thread of its own: those of the pool are busy growing land.
            if (!isRunning) new Thread(Run) { IsBackground = true }.Start();
            isRunning = true;
        }
        return task;
    }

    void Run()
    {
        while (Next() is { } task) task.RunSynchronously();
    }

    Task? Next()
    {
        lock (waiting)
        {
            isRunning = waiting.Count > 0;
            if (!isRunning) return null;
            var next = waiting.MaxBy(static entry => entry.Abandoned.IsCancellationRequested ? long.MaxValue : entry.Rank);
            waiting.Remove(next);
            return next.Task;
        }
    }
}
