using System.Numerics;
using Engine;
using SkiaSharp;

namespace Desktop.Figures;

/// <summary>One part as texels, with the margin that its contour needs.</summary>
/// <param name="Left">The first texel, counted from the drawing's zero.</param>
/// <param name="Pixels">Colour over ink with the distance to the outline in place of alpha; plain colour for a light.</param>
/// <param name="Squad">Share of the squad's colour; none where no area is open.</param>
/// <param name="Box">What is drawn, in the drawing's units.</param>
sealed record PartCut(int Left, int Top, int Width, int Height, byte[] Pixels, byte[]? Squad, Vector4 Box)
{
    /// <param name="drawing">A part alone, as <see cref="PartDrawings.Extract"/> gives it.</param>
    public static PartCut? Make(string drawing, bool glow, AtlasKind kind)
    {
        var open = SquadPaint.IsIn(drawing);
        var picture = PartDrawings.Parse(open ? SquadPaint.Paint(drawing, Color.Black) : drawing);
        if (FindExtent(picture) is not { } extent) return null;
        var cut = Make(picture, extent, glow, kind);
        if (!open) return cut;

        // What a white squad adds to a black one is the squad's share.
        var white = Make(PartDrawings.Parse(SquadPaint.Paint(drawing, Color.White)), extent, glow, kind);
        var squad = new byte[cut.Width * cut.Height];
        for (var i = 0; i < squad.Length; i++) squad[i] = (byte)Math.Max(white.Pixels[i * 4 + 1] - cut.Pixels[i * 4 + 1], 0);
        return cut with { Squad = squad };
    }

    public static PartCut Make(SKPicture picture, SKRect extent, bool glow, AtlasKind kind)
    {
        var density = kind.Density;

        // The margin is where the field reaches out.
        var margin = glow ? 2 : (int)MathF.Ceiling(kind.Outside * density);
        int left = (int)MathF.Floor(extent.Left * density) - margin, top = (int)MathF.Floor(extent.Top * density) - margin;
        int width = (int)MathF.Ceiling(extent.Right * density) + margin - left, height = (int)MathF.Ceiling(extent.Bottom * density) + margin - top;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, glow ? SKAlphaType.Unpremul : SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(-left, -top);
            canvas.Scale(density);
            canvas.DrawPicture(picture);
        }
        var pixels = bitmap.GetPixelSpan().ToArray();
        if (!glow) AddField(pixels, width, height, kind);
        return new(left, top, width, height, pixels, null, new(extent.Left, extent.Top, extent.Right, extent.Bottom));
    }

    static void AddField(byte[] pixels, int width, int height, AtlasKind kind)
    {
        var coverage = new float[width * height];
        for (var i = 0; i < coverage.Length; i++) coverage[i] = pixels[i * 4 + 3] / 255f;
        var distances = DistanceField.Make(coverage, width, height);
        for (var i = 0; i < coverage.Length; i++)
        {
            var pixel = pixels.AsSpan(i * 4, 4);
            pixel[0] = Over(pixel[0], PartAtlas.Ink.Red, coverage[i]);
            pixel[1] = Over(pixel[1], PartAtlas.Ink.Green, coverage[i]);
            pixel[2] = Over(pixel[2], PartAtlas.Ink.Blue, coverage[i]);
            pixel[3] = (byte)Math.Clamp((distances[i] / kind.Density + kind.Outside) / (kind.Outside + PartAtlas.Inside) * 255 + .5f, 0, 255);
        }

        static byte Over(byte own, byte ink, float share) => (byte)MathF.Min(own + ink * (1 - share), 255);
    }

    /// <summary>What a drawing covers of the room, found on a coarse picture.</summary>
    static SKRect? FindExtent(SKPicture picture)
    {
        const int Coarse = 3;
        var room = PartDrawings.Room;
        int width = (int)room.Width / Coarse + 1, height = (int)room.Height / Coarse + 1;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(1f / Coarse);
            canvas.Translate(-room.Left, -room.Top);
            canvas.DrawPicture(picture);
        }
        var covered = bitmap.GetPixelSpan();
        int left = width, right = -1, top = height, bottom = -1;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                if (covered[y * bitmap.RowBytes + x] > 0)
                    (left, right, top, bottom) = (Math.Min(left, x), Math.Max(right, x), Math.Min(top, y), Math.Max(bottom, y));
        return right < 0 ? null : SKRect.Create(room.Left + left * Coarse, room.Top + top * Coarse, (right + 1 - left) * Coarse, (bottom + 1 - top) * Coarse);
    }
}
