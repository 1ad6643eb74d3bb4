using Desktop.Graphics;
using Engine;

namespace Desktop.Shell;

/// <summary>Answers a script's step "memory": what the program holds now, and the most that it has held since the step before.</summary>
sealed class MemoryWatch : IDisposable
{
    const int MillisecondsBetweenLooks = 20;

    readonly Lock gate = new();
    volatile bool isEnding;
    long most;
    TimeSpan paused = GC.GetTotalPauseDuration(), longestPause;

    // A thread of its own: those of the pool are all busy just when the most is held.
    public MemoryWatch() => new Thread(Watch) { IsBackground = true }.Start();

    public void Print(string name)
    {
        lock (gate)
        {
            var resident = Look();
            var (peak, pause) = (most, longestPause);
            // Only what outlives a collection is held. The size of the heap also tells how long ago the last one was.
            var managed = GC.GetTotalMemory(forceFullCollection: true);
            // This collection is no pause of the game.
            Look();
            var all = Contexts.sharedInstance;
            var entities = all.appState.count + all.input.count + all.meta.count + all.game.count + all.ui.count + all.camera.count
                + all.feedback.count + all.monetization.count;
            var objects = Scene.Current.Roots.Sum(static root => CountObjects(root.Transform));
            Console.WriteLine($"{name}: {resident >> 20} MB resident, {peak >> 20} MB at most, {managed >> 20} MB managed, "
                + $"{(int)pause.TotalMilliseconds} ms longest collection, "
                + $"{entities} entities, {objects} scene objects, {Textures.Count} textures, {Buffers.Count} buffers");
            (most, longestPause) = (resident, default);
        }
    }

    public void Dispose() => isEnding = true;

    static int CountObjects(Transform tree) => 1 + tree.Children.Sum(CountObjects);

    void Watch()
    {
        for (; !isEnding; Thread.Sleep(MillisecondsBetweenLooks)) Look();
    }

    long Look()
    {
        lock (gate)
        {
            var resident = Environment.WorkingSet;
            most = Math.Max(most, resident);
            var pause = GC.GetTotalPauseDuration() - paused;
            paused += pause;
            if (pause > longestPause) longestPause = pause;
            return resident;
        }
    }
}
