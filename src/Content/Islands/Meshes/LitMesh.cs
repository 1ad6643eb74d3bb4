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

    // One at a time: what is to be seen at all comes before what only looks better.
    static readonly SemaphoreSlim Measuring = new(1);

    readonly Task<Mesh> rough;
    readonly Task<Mesh?> lit;
    ShoreField? shore;

    private protected LitMesh(string name, WorldLight light, Func<Grown> grow, Task? after = null)
    {
        Grown? grown = null;
        var key = "";
        rough = Task.Run(async () =>
        {
            if (after != null) await after;
            grown = grow();
            shore = grown.Shore;
            key = LightBaker.KeyOf(grown.Faces, grown.Others, light);
            return MeshWriter.Write(name, grown.Faces, grown.Lift, LightBaker.Known(key, grown.Faces.Length * 3));
        });
        lit = Task.Run(async () =>
        {
            var mesh = await rough;
            var (faces, others) = (grown!.Faces, grown.Others);
            grown = null;
            if (MeshWriter.HasLight(mesh)) return null;
            await Measuring.WaitAsync();
            try
            {
                return MeshWriter.Relight(mesh, LightBaker.Bake(key, faces, others, light));
            }
            finally
            {
                Measuring.Release();
            }
        });
    }

    /// <summary>True when asking for the mesh costs no time.</summary>
    public bool IsGrown => rough.IsCompleted;

    internal Task Ready => rough;

    /// <summary>What the sea must know of it; none for what does not stand in the sea.</summary>
    public ShoreField? Shore
    {
        get
        {
            rough.GetAwaiter().GetResult();
            return shore;
        }
    }

    /// <summary>Done when nothing will change any more.</summary>
    public Task Finished => lit;

    /// <summary>The best there is by now; the first call waits until there is any.</summary>
    public Mesh Mesh => lit.IsCompletedSuccessfully && lit.Result is { } done ? done : rough.GetAwaiter().GetResult();
}
