using System.Buffers;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using SkiaSharp;

namespace Desktop.Interface;

/// <summary>
/// The cuts that have a place on their sheet and no pixels there yet. A few small ones, such as a digit or a health bar, are drawn by
/// the frame's own thread, which allocates nothing. The many of a new screen are drawn by several threads while the frame is gathered.
/// </summary>
sealed unsafe class NewCuts
{
    const int Few = 16, FewTexels = 160 * 160;

    // Wide enough for a bar across a dense screen.
    const int ScratchWidth = 768, ScratchHeight = 160;

    // The pool would hold the megabytes of a screen's large pictures all through the next battle.
    const int MostPooledBytes = 128 << 10;

    // Only the frame's thread uses these.
    static readonly SKSurface Scratch = SKSurface.Create(InfoOf(ScratchWidth, ScratchHeight));
    static readonly SKCanvas ScratchCanvas = Scratch.Canvas;
    static readonly byte[] ScratchPixels = new byte[FewTexels * 4];

    readonly List<(Stamp Stamp, Cut Cut)> few = new(Few);
    readonly List<(Cut Cut, Lazy<byte[]> Pixels)> sharedOut = [];
    int texels;

    /// <summary>No other thread is still drawing, so <see cref="Upload"/> would not wait.</summary>
    public bool AreDrawn => sharedOut.TrueForAll(static cut => cut.Pixels.IsValueCreated);

    public void Add(Stamp stamp, in Cut cut)
    {
        texels += cut.Width * cut.Height;
        var fitsScratch = cut.Width <= ScratchWidth && cut.Height <= ScratchHeight;
        if (fitsScratch && few.Count < Few && texels <= FewTexels) few.Add((stamp, cut));
        else ShareOut(stamp, cut);
    }

    public void Upload(uint texture)
    {
        if (texels == 0) return;
        Textures.Bind(0, texture);
        foreach (var (stamp, cut) in few) Upload(cut, DrawOnScratch(stamp, cut));

        // The other threads work from the front.
        for (var i = sharedOut.Count - 1; i >= 0; i--)
        {
            var (cut, pixels) = sharedOut[i];
            Upload(cut, pixels.Value);
            if (pixels.Value.Length <= MostPooledBytes) ArrayPool<byte>.Shared.Return(pixels.Value);
        }
        few.Clear();
        sharedOut.Clear();
        texels = 0;
    }

    /// <summary>Whichever thread comes first draws it, so a busy thread pool never holds the frame up.</summary>
    void ShareOut(Stamp stamp, Cut cut)
    {
        var pixels = new Lazy<byte[]>(() => DrawAlone(stamp, cut));
        sharedOut.Add((cut, pixels));
        Task.Run(() => pixels.Value);
    }

    static void Upload(in Cut cut, byte[] pixels)
    {
        fixed (byte* start = pixels) Gl.TexSubImage2D(Gl.Texture2D, 0, cut.X, cut.Y, cut.Width, cut.Height, Gl.Rgba, Gl.UnsignedByte, start);
    }

    static byte[] DrawOnScratch(Stamp stamp, in Cut cut)
    {
        Draw(stamp, cut, ScratchCanvas);
        fixed (byte* start = ScratchPixels) Scratch.ReadPixels(InfoOf(cut.Width, cut.Height), (nint)start, cut.Width * 4, 0, 0);
        if (stamp.FillsBox) Extend(ScratchPixels, cut.Width, cut.Height);
        return ScratchPixels;
    }

    static byte[] DrawAlone(Stamp stamp, in Cut cut)
    {
        var pixels = ArrayPool<byte>.Shared.Rent(cut.Width * cut.Height * 4);
        fixed (byte* start = pixels)
        {
            using var surface = SKSurface.Create(InfoOf(cut.Width, cut.Height), (nint)start, cut.Width * 4);
            Draw(stamp, cut, surface.Canvas);
        }
        if (stamp.FillsBox) Extend(pixels, cut.Width, cut.Height);
        return pixels;
    }

    static void Draw(Stamp stamp, in Cut cut, SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(new(0, 0, cut.Width, cut.Height));
        canvas.Clear();
        canvas.Translate(cut.Shift - cut.Left, -cut.Top);
        canvas.Scale(cut.Scale.X, cut.Scale.Y);
        stamp.Draw(canvas);
        canvas.Restore();
    }

    static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>Repeats the edge outwards: a picture that ends in the middle of a pixel does not fade there.</summary>
    static void Extend(byte[] pixels, int width, int height)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(0, width * height * 4));
        if (width < 3 || height < 3) return;
        for (var y = 0; y < height; y++)
        {
            all[y * width] = all[y * width + 1];
            all[y * width + width - 1] = all[y * width + width - 2];
        }
        all.Slice(width, width).CopyTo(all);
        all.Slice((height - 2) * width, width).CopyTo(all[((height - 1) * width)..]);
    }
}
