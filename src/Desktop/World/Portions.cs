using Desktop.Graphics;

namespace Desktop.World;

/// <summary>
/// Hands meshes to a software renderer in portions. It would sort all triangles of a frame into its tiles, at 600 bytes each, before it
/// fills the first pixel. This way it holds two portions at most, and fills the one while it sorts the other.
/// </summary>
sealed unsafe class Portions
{
    const int Triangles = 12000;

    int left = Triangles;
    nint earlier;

    /// <summary>Draws the bound mesh.</summary>
    public void Draw(GpuMesh mesh, int instances)
    {
        for (var first = 0; first < mesh.Triangles;)
        {
            var triangles = Math.Clamp(left / instances, 1, mesh.Triangles - first);
            mesh.Draw(first, triangles, instances);
            first += triangles;
            left -= triangles * instances;
            if (left < instances) Send();
        }
    }

    void Send()
    {
        left = Triangles;
        var sent = Gl.FenceSync(Gl.SyncGpuCommandsComplete, 0);
        Gl.Flush();
        if (earlier != 0)
        {
            Gl.ClientWaitSync(earlier, 0, ulong.MaxValue);
            Gl.DeleteSync(earlier);
        }
        earlier = sent;
    }
}
