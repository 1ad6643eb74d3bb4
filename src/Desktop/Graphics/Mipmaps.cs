namespace Desktop.Graphics;

/// <summary>
/// A picture's smaller levels, made on any thread. A software renderer would take several frames for them.
/// </summary>
public sealed unsafe class Mipmaps
{
    readonly byte[][] levels;
    readonly int width, height;

    /// <param name="count">How often it is halved. Width and height must be divisible that often.</param>
    public Mipmaps(ReadOnlySpan<byte> texels, int width, int height, int count)
    {
        (this.width, this.height) = (width, height);
        levels = new byte[count][];
        var channels = texels.Length / (width * height);
        for (var i = 0; i < count; i++) texels = levels[i] = Halve(texels, (width >> i) * channels, channels);
    }

    /// <summary>Makes a texture of the picture and its levels.</summary>
    public uint Upload(ReadOnlySpan<byte> picture, uint format, uint layout)
    {
        uint texture;
        fixed (byte* texels = picture) texture = Textures.Create(width, height, format, layout, Gl.UnsignedByte, texels, laterLevels: levels.Length);
        for (var level = 1; level <= levels.Length; level++)
            fixed (byte* texels = levels[level - 1])
                Gl.TexImage2D(Gl.Texture2D, level, (int)format, width >> level, height >> level, 0, layout, Gl.UnsignedByte, texels);
        return texture;
    }

    static byte[] Halve(ReadOnlySpan<byte> texels, int rowBytes, int channels)
    {
        var half = new byte[texels.Length / 4];
        var next = 0;
        for (var row = 0; row < texels.Length; row += 2 * rowBytes)
            for (var texel = row; texel < row + rowBytes; texel += 2 * channels)
                for (var at = texel; at < texel + channels; at++)
                    half[next++] = (byte)((texels[at] + texels[at + channels] + texels[at + rowBytes] + texels[at + rowBytes + channels] + 2) / 4);
        return half;
    }
}
