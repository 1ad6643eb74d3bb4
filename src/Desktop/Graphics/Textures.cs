namespace Desktop.Graphics;

/// <summary>Pictures in the memory of the graphics card, smooth and clamped unless told otherwise.</summary>
public static unsafe class Textures
{
    /// <summary>How many have been created and not deleted.</summary>
    public static int Count { get; private set; }

    /// <param name="laterLevels">Smaller levels that the caller will add. A driver that knows of them need not move the picture then.</param>
    public static uint Create(
        int width, int height, uint format, uint layout, uint kind, void* pixels, bool repeat = false, bool mipmaps = false, int laterLevels = 0)
    {
        uint made;
        Gl.GenTextures(1, &made);
        Count++;
        Gl.ActiveTexture(Gl.Texture0);
        Gl.BindTexture(Gl.Texture2D, made);
        if (laterLevels > 0) Gl.TexParameteri(Gl.Texture2D, Gl.TextureMaxLevel, laterLevels);
        Gl.TexImage2D(Gl.Texture2D, 0, (int)format, width, height, 0, layout, kind, pixels);
        if (mipmaps) Gl.GenerateMipmap(Gl.Texture2D);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMinFilter, (int)(mipmaps || laterLevels > 0 ? Gl.LinearMipmapLinear : Gl.Linear));
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMagFilter, (int)Gl.Linear);
        var wrap = (int)(repeat ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapS, wrap);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapT, wrap);
        return made;
    }

    public static void Bind(int unit, uint texture)
    {
        Gl.ActiveTexture(Gl.Texture0 + (uint)unit);
        Gl.BindTexture(Gl.Texture2D, texture);
    }

    public static void Delete(uint texture)
    {
        if (texture == 0) return;
        Gl.DeleteTextures(1, &texture);
        Count--;
    }
}
