namespace Content.Islands.Meshes;

/// <summary>Does one thing after another in the background: the highest rank first, and of equal rank what was asked for first.</summary>
sealed class WorkQueue
{
    readonly PriorityQueue<Task, (int, int)> waiting = new();
    int asked;
    bool isRunning;

    public Task<T> Add<T>(Func<T> work, int rank)
    {
        var task = new Task<T>(work);
        lock (waiting)
        {
            waiting.Enqueue(task, (-rank, ++asked));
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
            isRunning = waiting.TryDequeue(out var task, out _);
            return task;
        }
    }
}
