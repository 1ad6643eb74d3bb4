using System.Buffers;
using System.Numerics;
using Desktop.Graphics;
using SkiaSharp;

namespace Desktop.Interface;

/// <summary>
/// One texture for all that the interface shows. Letters and pictures are drawn into it when they first appear, at exactly the
/// size at which they are seen, so that they are sharp at any density and nearly everything is one draw call.
/// </summary>
sealed unsafe class StampSheet : IDisposable
{
    // Above this share a new start is due: it costs a few milliseconds, while a full sheet leaves gaps in the picture.
    const float Full = .8f;

    const int SoonAgain = 300, Largest = 8192;

    readonly List<Stamp> filled = [];
    readonly List<(Cut Cut, Lazy<byte[]> Pixels)> unfinished = [];
    Skyline room;
    int sinceStart;

    public StampSheet(int width, int height)
    {
        (Width, Height) = (width, height);
        room = new(width, height);
        Texture = CreateTexture();
    }

    public uint Texture { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>How often all cuts have been forgotten.</summary>
    public int Starts { get; private set; }

    public bool IsHalfFull => room.Reach > Height / 2;

    /// <summary>No cut is still being drawn, so <see cref="Finish"/> would not wait.</summary>
    public bool IsDrawn => unfinished.TrueForAll(static cut => cut.Pixels.IsValueCreated);

    /// <summary>From texels to places between 0 and 1.</summary>
    public Vector2 PerTexel => new(1f / Width, 1f / Height);

    /// <summary>The stamp at this scale. While its size is changing, a near one is shown in place of many new ones.</summary>
    public bool TryGet(Stamp stamp, Vector2 scale, float shift, bool isExact, out Cut cut) =>
        stamp.TryFind(scale, shift, isExact, out cut) || TryMake(stamp, scale, shift, out cut) || stamp.TryFind(scale, shift, false, out cut);

    /// <summary>New cuts are drawn by several threads while the frame is gathered. Call before the sheet is shown, to take them in.</summary>
    public void Finish()
    {
        if (unfinished.Count == 0) return;
        Textures.Bind(0, Texture);

        // The other threads work from the front.
        for (var i = unfinished.Count - 1; i >= 0; i--)
        {
            var (cut, pixels) = unfinished[i];
            fixed (byte* start = pixels.Value) Gl.TexSubImage2D(Gl.Texture2D, 0, cut.X, cut.Y, cut.Width, cut.Height, Gl.Rgba, Gl.UnsignedByte, start);
            ArrayPool<byte>.Shared.Return(pixels.Value);
        }
        unfinished.Clear();
    }

    /// <summary>Call between frames.</summary>
    public void MakeRoom()
    {
        sinceStart++;
        if (room.Reach < Height * Full) return;
        // What is shown at one time does not fit: starting anew would only fill it again.
        if (sinceStart < SoonAgain)
        {
            if (Height >= Largest) return;
            Textures.Delete(Texture);
            (Width, Height) = (Width * 2, Height * 2);
            room = new(Width, Height);
            Texture = CreateTexture();
        }
        StartAnew();
    }

    /// <summary>Forgets all cuts. Call before a frame has asked for any.</summary>
    public void StartAnew()
    {
        foreach (var stamp in filled) stamp.Forget();
        filled.Clear();
        room.Clear();
        sinceStart = 0;
        Starts++;
    }

    public void Dispose() => Textures.Delete(Texture);

    uint CreateTexture() => Textures.Create(Width, Height, Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, null);

    bool TryMake(Stamp stamp, Vector2 scale, float shift, out Cut cut)
    {
        cut = default;
        var box = stamp.Box;
        // One more texel on each side keeps neighbours apart.
        int left = (int)MathF.Floor(box.Left * scale.X + shift) - 1, top = (int)MathF.Floor(box.Top * scale.Y) - 1;
        int width = (int)MathF.Ceiling(box.Right * scale.X + shift - .01f) + 1 - left, height = (int)MathF.Ceiling(box.Bottom * scale.Y - .01f) + 1 - top;
        if (!room.TryPlace(width, height, out var x, out var y)) return false;

        var made = cut = new(scale, shift, x, y, left, top, width, height);
        stamp.Add(cut);
        filled.Add(stamp);

        // Whichever thread comes first draws it, so a busy thread pool never holds the frame up.
        var pixels = new Lazy<byte[]>(() => Draw(stamp, made));
        unfinished.Add((cut, pixels));
        Task.Run(() => pixels.Value);
        return true;
    }

    static byte[] Draw(Stamp stamp, Cut cut)
    {
        var bytes = cut.Width * cut.Height * 4;
        var pixels = ArrayPool<byte>.Shared.Rent(bytes);
        Array.Clear(pixels, 0, bytes);
        fixed (byte* start = pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(cut.Width, cut.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (IntPtr)start, cut.Width * 4);
            surface.Canvas.Translate(cut.Shift - cut.Left, -cut.Top);
            surface.Canvas.Scale(cut.Scale.X, cut.Scale.Y);
            stamp.Draw(surface.Canvas);
        }
        if (stamp.FillsBox) Extend(pixels, cut.Width, cut.Height);
        return pixels;
    }

    /// <summary>Repeats the edge outwards: a picture that ends in the middle of a pixel does not fade there.</summary>
    static void Extend(byte[] pixels, int width, int height)
    {
        var all = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(0, width * height * 4));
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
