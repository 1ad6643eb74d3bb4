using Engine;
using Raylib_cs;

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
            if (id == 0) id = Rlgl.LoadTexture(start, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
            else Rlgl.UpdateTexture(id, 0, 0, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, start);
        }
        // Pictures keep their edges; a repeated one asks its shader for the fraction.
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        uploaded[texture] = (id, texture.Version);
        return id;
    }

    public void Dispose()
    {
        foreach (var (id, _) in uploaded.Values) Rlgl.UnloadTexture(id);
        uploaded.Clear();
    }
}
