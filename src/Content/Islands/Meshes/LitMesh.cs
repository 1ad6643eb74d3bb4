using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// A mesh that is grown in the background and can be shown before its light has been measured: plain at first, or at once
/// in full when the cache knows its light.
/// </summary>
public class LitMesh
{
    /// <param name="Own">The first so many faces are the mesh's. Those after them stand around it, shade it and throw light on it.</param>
    /// <param name="Shores">Its outlines at the height of the sea, if it stands in it.</param>
    private protected sealed record Grown(Solid Solid, int Own, float Lift = 0, List<Vector2[]>? Shores = null) : IDisposable
    {
        public void Dispose() => Solid.Dispose();
    }

    // What is to be seen at all comes before what only looks better.
    static readonly WorkQueue Background = new();

    readonly Task<Task> made;
    readonly CancellationTokenSource abandoned = new();
    volatile Mesh? mesh;
    ShoreField? shore;

    /// <param name="grow">Gives the same faces at every call.</param>
    /// <param name="rank">Those of a higher rank get their light first.</param>
    /// <param name="similar">One with many of the same faces, which the two then share. It must be grown when <paramref name="after"/> is done.</param>
    private protected LitMesh(string name, WorldLight light, Func<Grown> grow, int rank = int.MaxValue, Task? after = null, LitMesh? similar = null)
    {
        // What can wait takes turns with the measuring of light: each of the two needs 20 MB for a moment.
        made = after == null ? Task.Run<Task>(Make) : after.ContinueWith(_ => Background.Add(Make, int.MaxValue), TaskScheduler.Default).Unwrap();
        Finished = made.Unwrap();

        Task Make()
        {
            using var grown = grow();
            if (grown.Shores != null) shore = ShoreMaker.Measure(grown.Shores);
            var key = LightBaker.KeyOf(grown.Solid.Faces, light);
            var known = LightBaker.Known(key, grown.Own);
            mesh = MeshWriter.Write(name, grown.Solid.Faces[..grown.Own], grown.Lift, known == null ? LightBaker.Plain(grown.Own) : known, similar?.Mesh);
            return known != null ? Task.CompletedTask : Background.Add(() => abandoned.IsCancellationRequested ? mesh : Relight(key), rank, abandoned.Token);
        }

        // Growing the faces again takes a twentieth of the time that their light does. Kept in the queue, they would fill 80 MB.
        Mesh Relight(string key)
        {
            using var grown = grow();
            return mesh = MeshWriter.Relight(mesh!, LightBaker.Bake(key, grown.Solid, grown.Own, light));
        }
    }

    /// <summary>True when asking for the mesh costs no time.</summary>
    public bool IsGrown => made.IsCompleted;

    internal Task Ready => made;

    /// <summary>It will not be shown any more: light that is still missing is never measured.</summary>
    internal void Abandon() => abandoned.Cancel();

    /// <summary>Done when nothing will change any more.</summary>
    public Task Finished { get; }

    /// <summary>What the sea must know of it; none for what does not stand in the sea.</summary>
    public ShoreField? Shore
    {
        get
        {
            made.GetAwaiter().GetResult();
            return shore;
        }
    }

    /// <summary>The best there is by now; the first call waits until there is any.</summary>
    public Mesh Mesh
    {
        get
        {
            made.GetAwaiter().GetResult();
            return mesh!;
        }
    }
}
