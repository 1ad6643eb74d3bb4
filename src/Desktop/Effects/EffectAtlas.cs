using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Art;
using Desktop.Graphics;
using Desktop.Interface;
using Engine;
using SkiaSharp;

namespace Desktop.Effects;

/// <summary>Where a picture lies in the atlas, from 0 to 1.</summary>
readonly record struct AtlasPlace(Vector2 Corner, Vector2 Size)
{
    public Vector2 At(Vector2 uv) => Corner + uv * Size;
}

/// <summary>
/// The pictures of all particles and trails in one texture. They are drawn in the background while the game starts, so that no effect
/// waits for its picture, whatever its size on the screen.
/// </summary>
public sealed unsafe class EffectAtlas : IDisposable
{
    const int Width = 2048;

    // Pictures stay apart down to this many halvings, which is as small as a particle is seen.
    const int Halvings = 3, Margin = 1 << Halvings;

    /// <summary>Pixels for a unit of a drawing on the densest screens.</summary>
    const float LargestScale = 2;

    /// <summary>The soft things of effects.svg that are wider or higher than this belong to the screens.</summary>
    const float LargestSoftThing = 96;

    readonly Dictionary<Texture, AtlasPlace> places = [];
    readonly int height;
    readonly Task drawing;
    uint* pixels;
    uint texture;

    public EffectAtlas(PictureBook book)
    {
        var scale = Math.Clamp(Screen.Density, 1, LargestScale);
        var sized = Pictures.All.Values.Where(Belongs).Select(picture => (Picture: picture, Size: SizeOf(picture, scale)));
        List<(SKPicture Drawing, Rect Box, SKRectI Area)> laid = [];
        var room = new Skyline(Width, int.MaxValue);
        foreach (var (picture, size) in sized.OrderByDescending(static entry => entry.Size.Height))
        {
            room.TryPlace(size.Width + 2 * Margin, size.Height + 2 * Margin, out var x, out var y);
            var area = SKRectI.Create(new(x + Margin, y + Margin), size);
            laid.Add((book.Find(picture.Sprite.Name)!, picture.Box, area));
            places[picture.Sprite.Texture] = new(new(area.Left, area.Top), new(area.Width, area.Height));
        }

        height = room.Reach;
        var whole = new Vector2(Width, height);
        foreach (var (key, place) in places) places[key] = new(place.Corner / whole, place.Size / whole);
        pixels = (uint*)NativeMemory.AllocZeroed((nuint)(Width * height), sizeof(uint));
        drawing = Task.Run(() => laid.ForEach(entry => Draw(entry.Drawing, entry.Box, entry.Area)));
    }

    /// <summary>Waits for the drawing if it has to.</summary>
    public uint Texture => texture != 0 ? texture : Upload();

    /// <summary>Call once a frame, so that the texture is there before an effect asks for it.</summary>
    public void UploadWhenDrawn()
    {
        if (texture == 0 && drawing.IsCompleted) Upload();
    }

    internal bool TryFind(Texture picture, out AtlasPlace place) => places.TryGetValue(picture, out place);

    public void Dispose()
    {
        drawing.Wait();
        NativeMemory.Free(pixels);
        Textures.Delete(texture);
    }

    static bool Belongs(Picture picture) => Path.GetFileName(picture.File) switch
    {
        "bursts.svg" => true,
        "effects.svg" => MathF.Max(picture.Box.Width, picture.Box.Height) <= LargestSoftThing,
        _ => false,
    };

    /// <summary>In whole margins, so that each halving finds the picture on whole texels.</summary>
    static SKSizeI SizeOf(Picture picture, float scale)
    {
        var margins = MathF.Min(scale, picture.Detail) / Margin;
        return new((int)MathF.Ceiling(picture.Box.Width * margins) * Margin, (int)MathF.Ceiling(picture.Box.Height * margins) * Margin);
    }

    void Draw(SKPicture picture, Rect box, SKRectI area)
    {
        var info = new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info, (nint)(pixels + area.Top * Width + area.Left), Width * sizeof(uint));
        surface.Canvas.Scale(area.Width / box.Width, area.Height / box.Height);
        surface.Canvas.DrawPicture(picture);

        // A ribbon is its picture many times in a row, and would show a gap wherever that fades into the margin.
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var row = new Span<uint>(pixels + y * Width, Width);
            row.Slice(area.Left - Margin, Margin).Fill(row[area.Left]);
            row.Slice(area.Right, Margin).Fill(row[area.Right - 1]);
        }
    }

    uint Upload()
    {
        drawing.GetAwaiter().GetResult();
        texture = Textures.Create(Width, height, Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, pixels, mipmaps: true);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMaxLevel, Halvings);
        NativeMemory.Free(pixels);
        pixels = null;
        return texture;
    }
}
