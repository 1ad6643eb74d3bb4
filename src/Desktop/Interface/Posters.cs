using System.Numerics;
using Engine;

namespace Desktop.Interface;

/// <summary>A large picture at one size, on a sheet of its own.</summary>
sealed class Poster(PictureStamp original, Vector2 scale)
{
    public PictureStamp Original { get; } = original;

    public PictureStamp Stamp { get; } = original.Copy();

    public Vector2 Scale { get; } = scale;

    public StampSheet Sheet { get; } = new((int)MathF.Ceiling(original.Box.Width * scale.X) + 3, (int)MathF.Ceiling(original.Box.Height * scale.Y) + 3);

    /// <summary>Drawn ahead of its screen, and kept while that is closed.</summary>
    public bool IsKept { get; set; }

    /// <summary>The frame in which it was last shown.</summary>
    public int Shown { get; set; } = -1;

    /// <summary>The clock's time then.</summary>
    public double ShownAt { get; set; }
}

/// <summary>Large pictures, each on a texture of its own for as long as it is shown. One picture can hang at several sizes.</summary>
sealed class Posters : IDisposable
{
    const float Large = 360 * 360;

    // A screen that opens again at once finds its picture still there.
    const float KeptSeconds = 2;

    // How far a poster's scale may be off: while the size is changing, and for the pixel by which a kept one may miss its place.
    const float NearEnough = .3f, KeptNearEnough = .01f, Exact = .0001f;

    readonly List<Poster> hung = [];
    int frame;

    public static bool Needs(PictureStamp stamp, Vector2 scale) => stamp.Box.Width * scale.X * stamp.Box.Height * scale.Y > Large;

    /// <summary>The nearest poster of the picture that will do, or a new one.</summary>
    public Poster Get(PictureStamp stamp, Vector2 scale, bool isSteady)
    {
        var poster = Find(stamp, scale, isSteady) ?? Hang(stamp, scale);
        (poster.Shown, poster.ShownAt) = (frame, Clock.UnscaledNow);
        return poster;
    }

    /// <summary>Begins to draw a picture in the background, so that its screen opens without a pause.</summary>
    public void Keep(PictureStamp stamp, Vector2 scale)
    {
        var poster = Find(stamp, scale, isSteady: true) ?? Hang(stamp, scale);
        poster.IsKept = true;
        poster.Sheet.TryGet(poster.Stamp, poster.Scale, 0, isExact: true, out _);
    }

    /// <summary>The kept posters go the way of all others, once they are not shown.</summary>
    public void Release()
    {
        foreach (var poster in hung) poster.IsKept = false;
    }

    /// <summary>Call before the frame is shown. A kept poster is taken in as soon as it is drawn.</summary>
    public void Finish()
    {
        foreach (var poster in hung)
            if (poster.Shown == frame || poster.Sheet.IsDrawn) poster.Sheet.Finish();
    }

    public void NextFrame()
    {
        frame++;
        for (var i = hung.Count - 1; i >= 0; i--)
        {
            if (hung[i].IsKept || IsRecent(hung[i].ShownAt)) continue;
            hung[i].Sheet.Dispose();
            hung.RemoveAt(i);
        }
    }

    /// <summary>A new start of the game has set the clock back, so that earlier times lie ahead.</summary>
    static bool IsRecent(double time) => Clock.UnscaledNow >= time && Clock.UnscaledNow <= time + KeptSeconds;

    public void Dispose()
    {
        foreach (var poster in hung) poster.Sheet.Dispose();
    }

    Poster? Find(PictureStamp stamp, Vector2 scale, bool isSteady)
    {
        Poster? nearest = null;
        var leastOff = NearEnough;
        foreach (var poster in hung)
        {
            if (poster.Original != stamp) continue;
            var off = MathF.Max(MathF.Abs(poster.Scale.X / scale.X - 1), MathF.Abs(poster.Scale.Y / scale.Y - 1));
            var willDo = !isSteady || off < (poster.IsKept ? KeptNearEnough : Exact);
            if (willDo && off < leastOff) (nearest, leastOff) = (poster, off);
        }
        return nearest;
    }

    Poster Hang(PictureStamp stamp, Vector2 scale)
    {
        hung.Add(new(stamp, scale));
        return hung[^1];
    }
}
