using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// A mesh that is grown in the background and can be shown before its light has been measured: plain at first, or at once
/// in full when the cache knows its light.
/// </summary>
public class LitMesh
{
    /// <param name="Others">Faces around it that shade it and throw light on it.</param>
    private protected sealed record Grown(Face[] Faces, Face[] Others, float Lift = 0);

    readonly Task<Mesh> rough;
    readonly Task<Mesh?> lit;

    private protected LitMesh(string name, WorldLight light, Func<Grown> grow, Task? after = null)
    {
        Grown? grown = null;
        string key = "";
        rough = (after ?? Task.CompletedTask).ContinueWith(_ =>
        {
            grown = grow();
            key = LightBaker.KeyOf(grown.Faces, grown.Others, light);
            return MeshWriter.Write(name, grown.Faces, grown.Lift, LightBaker.Known(key, grown.Faces.Length * 3));
        }, TaskScheduler.Default);
        lit = rough.ContinueWith(done =>
        {
            var faces = Interlocked.Exchange(ref grown, null);
            if (!done.IsCompletedSuccessfully || MeshWriter.HasLight(done.Result)) return null;
            return MeshWriter.Relight(done.Result, LightBaker.Bake(key, faces!.Faces, faces.Others, light));
        }, TaskScheduler.Default);
    }

    /// <summary>True when asking for the mesh costs no time.</summary>
    public bool IsGrown => rough.IsCompleted;

    /// <summary>Done when nothing will change any more.</summary>
    public Task Finished => lit;

    /// <summary>The best there is by now; the first call waits until there is any.</summary>
    public Mesh Mesh => lit.IsCompletedSuccessfully && lit.Result is { } done ? done : rough.GetAwaiter().GetResult();
}
