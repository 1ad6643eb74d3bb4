/*
 * Spreads a random grid of 64 by 64 values into a picture of 512 by 512 pixels, one parallel task
 * per row, and uploads it as a repeating texture whose handle goes to the caller.
 */
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>Smooth noise that repeats after 64 cells, kept as a picture because shaders ask for it many times a pixel.</summary>
static unsafe class NoiseMap
{
    const int Cells = 64, Size = 512;

    public static uint Create()
    {
        // The fixed seed gives the same noise at each run.
        var random = new Random(7);
        var grid = new float[Cells * Cells];
        for (var i = 0; i < grid.Length; i++) grid[i] = random.NextSingle();
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, row =>
        {
            for (var column = 0; column < Size; column++)
            {
                float x = column * (float)Cells / Size, y = row * (float)Cells / Size;
                var at = (row * Size + column) * 4;
                pixels[at] = (byte)(At(x, y) * 255);
                pixels[at + 1] = (byte)(Cloud(x, y) * 255);
                pixels[at + 2] = (byte)(At(x + 23, y + 41) * 255);
                pixels[at + 3] = (byte)(Cloud(x + 18, y + 31) * 255);
            }
        });
        fixed (byte* data = pixels) return Textures.Create(Size, Size, Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, data, repeat: true, mipmaps: true);

        // The weights add up to 1, so the result still fits a byte, and the whole factors 2 and 4
        // keep the repeat after 64 cells.
        float Cloud(float x, float y) => .55f * At(x, y) + .3f * At(x * 2 + 7.1f, y * 2 + 7.1f) + .15f * At(x * 4 + 3.7f, y * 4 + 3.7f);

        float At(float x, float y)
        {
            int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
            float fx = Maths.Smooth(x - ix), fy = Maths.Smooth(y - iy);
            // The remainder joins opposite edges: x = 63.875 in the last column blends cell 63
            // with cell 0. Coordinates must not be negative.
            float Corner(int dx, int dy) => grid[(iy + dy) % Cells * Cells + (ix + dx) % Cells];
            return float.Lerp(float.Lerp(Corner(0, 0), Corner(1, 0), fx), float.Lerp(Corner(0, 1), Corner(1, 1), fx), fy);
        }
    }
}
