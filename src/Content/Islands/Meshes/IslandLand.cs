namespace Content.Islands.Meshes;

/// <summary>
/// All land of an island: each chunk alone, as it comes over the sea, and the whole as it looks after each has joined. What is
/// seen first is made first, the rest in the background.
/// </summary>
public sealed class IslandLand
{
    static int count;
    readonly LandModel[] joined, drifting;

    public IslandLand(IslandShape shape)
    {
        var chunks = shape.Chunks;
        joined = new LandModel[chunks];
        drifting = new LandModel[chunks];
        // An island that is asked for later is the one that is wanted now.
        var rank = Interlocked.Increment(ref count);
        joined[0] = drifting[0] = LandModel.Create(shape, 1, 1, rank);
        for (var chunk = 2; chunk <= chunks; chunk++) drifting[chunk - 1] = LandModel.Create(shape, chunk, chunk, rank);
        for (var chunk = 2; chunk <= chunks; chunk++)
        {
            var before = joined[chunk - 2];
            joined[chunk - 1] = LandModel.Create(shape, 1, chunk, rank, Task.WhenAll(before.Ready, drifting[^1].Ready), before);
        }
    }

    /// <summary>Chunks 1 to this one in one piece.</summary>
    public LandModel Joined(int lastChunk) => joined[lastChunk - 1];

    public LandModel Drifting(int chunk) => drifting[chunk - 1];

    /// <inheritdoc cref="LitMesh.Abandon"/>
    public void Abandon()
    {
        foreach (var model in joined.Concat(drifting)) model.Abandon();
    }
}
