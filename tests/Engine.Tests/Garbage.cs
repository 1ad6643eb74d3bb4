namespace Engine.Tests;

static class Garbage
{
    /// <summary>Bytes left behind in the best of three rounds: a collection caused elsewhere counts against this thread.</summary>
    public static long Of(Action round) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        round();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
