using Engine;

namespace Desktop.Graphics;

/// <summary>Brings the engine's textures to the graphics card when they are first shown, and again when they have changed.</summary>
public sealed unsafe class TextureUploads : IDisposable
{
    readonly Dictionary<Texture, (uint Id, int Version)> uploaded = [];

    /// <summary>The number by which the graphics card knows the texture; 0 for one without pixels of its own.</summary>
    public uint Get(Texture texture)
    {
        if (texture.Pixels is not { } pixels) return 0;
        if (uploaded.TryGetValue(texture, out var known) && known.Version == texture.Version) return known.Id;
        var id = known.Id;
        fixed (byte* start = pixels)
        {
            if (id == 0) id = Textures.Create(texture.Width, texture.Height, Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, start);
            else
            {
                Textures.Bind(0, id);
                Gl.TexSubImage2D(Gl.Texture2D, 0, 0, 0, texture.Width, texture.Height, Gl.Rgba, Gl.UnsignedByte, start);
            }
        }
        uploaded[texture] = (id, texture.Version);
        return id;
    }

    public void Dispose()
    {
        foreach (var (id, _) in uploaded.Values) Textures.Delete(id);
        uploaded.Clear();
    }
}
