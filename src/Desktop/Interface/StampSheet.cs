using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using Engine;

namespace Desktop.Interface;

/// <summary>
/// One texture for all that the interface shows. Letters and pictures are drawn into it when they first appear, at exactly the
/// size at which they are seen, so that they are sharp at any density and nearly everything is one draw call.
/// </summary>
sealed unsafe class StampSheet : IDisposable
{
    // Above this share a new start is due: it costs a few milliseconds, while a full sheet leaves gaps in the picture.
    const float Full = .8f;

    const int Largest = 8192;
    const float SoonAgain = 5;

    // The cuts of all stamps share one list, made large enough at the start; a list for each stamp would grow in the middle of a battle.
    const int TexelsPerCut = 1024;

    readonly List<(Stamp Stamp, Cut Cut, int Earlier)> cuts;
    readonly NewCuts unfinished = new();
    Skyline room;
    double started;

    public StampSheet(int width, int height)
    {
        (Width, Height) = (width, height);
        room = new(width, height);
        cuts = new(width * height / TexelsPerCut);
        Texture = CreateTexture();
    }

    public uint Texture { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>How often all cuts have been forgotten.</summary>
    public int Starts { get; private set; }

    public bool IsHalfFull => room.Reach > Height / 2;

    /// <summary>No cut is still being drawn, so <see cref="Finish"/> would not wait.</summary>
    public bool IsDrawn => unfinished.AreDrawn;

    /// <summary>From texels to places between 0 and 1.</summary>
    public Vector2 PerTexel => new(1f / Width, 1f / Height);

    /// <summary>The stamp at this scale. While its size is changing, a near one is shown in place of many new ones.</summary>
    public bool TryGet(Stamp stamp, Vector2 scale, float shift, bool isExact, out Cut cut) =>
        TryFind(stamp, scale, shift, isExact, out cut) || TryMake(stamp, scale, shift, out cut) || TryFind(stamp, scale, shift, false, out cut);

    /// <summary>Call before the sheet is shown, to take in the new cuts.</summary>
    public void Finish() => unfinished.Upload(Texture);

    /// <summary>Call between frames.</summary>
    public void MakeRoom()
    {
        if (room.Reach < Height * Full) return;
        // What is shown at one time does not fit: starting anew would only fill it again.
        if (Clock.UnscaledNow < started + SoonAgain)
        {
            if (Height >= Largest) return;
            Textures.Delete(Texture);
            (Width, Height) = Width < Height ? (Width * 2, Height) : (Width, Height * 2);
            room = new(Width, Height);
            Texture = CreateTexture();
        }
        StartAnew();
    }

    /// <summary>Forgets all cuts. Call before a frame has asked for any.</summary>
    public void StartAnew()
    {
        foreach (var made in cuts) made.Stamp.LatestCut = Stamp.NoCut;
        cuts.Clear();
        room.Clear();
        started = Clock.UnscaledNow;
        Starts++;
    }

    public void Dispose() => Textures.Delete(Texture);

    uint CreateTexture() => Textures.Create(Width, Height, Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, null);

    /// <param name="isExact">False while the size is changing: a cut of nearly that size will do.</param>
    bool TryFind(Stamp stamp, Vector2 scale, float shift, bool isExact, out Cut found)
    {
        found = default;
        var best = isExact ? .002f : .3f;
        var all = CollectionsMarshal.AsSpan(cuts);
        for (var i = stamp.LatestCut; i != Stamp.NoCut; i = all[i].Earlier)
        {
            ref readonly var cut = ref all[i].Cut;
            if (isExact && cut.Shift != shift) continue;
            var off = MathF.Max(MathF.Abs(cut.Scale.X / scale.X - 1), MathF.Abs(cut.Scale.Y / scale.Y - 1));
            if (off >= best) continue;
            (best, found) = (off, cut);
        }
        return found.Width > 0;
    }

    bool TryMake(Stamp stamp, Vector2 scale, float shift, out Cut cut)
    {
        cut = default;
        var box = stamp.Box;
        // One more texel on each side keeps neighbours apart.
        int left = (int)MathF.Floor(box.Left * scale.X + shift) - 1, top = (int)MathF.Floor(box.Top * scale.Y) - 1;
        int width = (int)MathF.Ceiling(box.Right * scale.X + shift - .01f) + 1 - left, height = (int)MathF.Ceiling(box.Bottom * scale.Y - .01f) + 1 - top;
        if (!room.TryPlace(width, height, out var x, out var y)) return false;

        cut = new(scale, shift, x, y, left, top, width, height);
        cuts.Add((stamp, cut, stamp.LatestCut));
        stamp.LatestCut = cuts.Count - 1;
        unfinished.Add(stamp, cut);
        return true;
    }
}
