using Engine;

namespace Desktop.Graphics;

/// <summary>Brings meshes to the graphics card when they are first drawn and lets go of those that nobody draws any more.</summary>
public sealed class MeshUploads
{
    const int KeptFrames = 900;

    readonly Dictionary<Mesh, GpuMesh> meshes = [];
    readonly List<Mesh> unwanted = [];
    long frame;

    public GpuMesh Get(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var known)) meshes[mesh] = known = new(mesh);
        known.Wanted = frame;
        return known;
    }

    /// <summary>Call once a frame.</summary>
    public void Trim()
    {
        if (++frame % 128 != 0) return;
        unwanted.Clear();
        foreach (var (mesh, gpu) in meshes)
            if (frame - gpu.Wanted > KeptFrames) unwanted.Add(mesh);
        foreach (var mesh in unwanted)
        {
            meshes[mesh].Dispose();
            meshes.Remove(mesh);
        }
    }
}
