using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// A mesh that is grown in the background and can be shown before its light has been measured: plain at first, or at once
/// in full when the cache knows its light.
/// </summary>
public class LitMesh
{
    /// <param name="Others">Faces around it that shade it and throw light on it.</param>
    private protected sealed record Grown(Face[] Faces, Face[] Others, float Lift = 0, ShoreField? Shore = null);

    // What is to be seen at all comes before what only looks better.
    static readonly WorkQueue Measuring = new();

    readonly Task<(Mesh Plain, Task<Mesh> Lit)> made;
    ShoreField? shore;

    /// <param name="rank">Those of a higher rank get their light first.</param>
    private protected LitMesh(string name, WorldLight light, Func<Grown> grow, int rank = int.MaxValue, Task? after = null)
    {
        made = Task.Run(async () =>
        {
            if (after != null) await after;
            var (faces, others, lift, sea) = grow();
            shore = sea;
            var key = LightBaker.KeyOf(faces, others, light);
            var known = LightBaker.Known(key, faces.Length * 3);
            var mesh = MeshWriter.Write(name, faces, lift, known);
            return (mesh, known != null ? Task.FromResult(mesh) : Measuring.Add(() => MeshWriter.Relight(mesh, LightBaker.Bake(key, faces, others, light)), rank));
        });
        Finished = Finish();
    }

    /// <summary>True when asking for the mesh costs no time.</summary>
    public bool IsGrown => made.IsCompleted;

    internal Task Ready => made;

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
    public Mesh Mesh => made.GetAwaiter().GetResult() is var (plain, lit) && lit.IsCompletedSuccessfully ? lit.Result : plain;

    async Task Finish() => await (await made).Lit;
}
