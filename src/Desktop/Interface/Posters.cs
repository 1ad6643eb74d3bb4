using System.Numerics;

namespace Desktop.Interface;

/// <summary>Large pictures, each on a texture of its own for as long as it is shown.</summary>
sealed class Posters : IDisposable
{
    const float Large = 400 * 400;

    // A screen that opens again at once finds its picture still there.
    const int KeptFrames = 120;

    // Within what a stamp accepts as a cut of nearly its size.
    const float NearShare = .25f;

    sealed record Poster(PictureStamp Original, StampSheet Sheet, PictureStamp Stamp)
    {
        public int Shown { get; set; }
    }

    readonly List<Poster> hung = [];
    int frame;

    public static bool Needs(PictureStamp stamp, Vector2 scale) => stamp.Box.Width * scale.X * stamp.Box.Height * scale.Y > Large;

    /// <summary>The picture's sheet, and its stamp there.</summary>
    public (StampSheet Sheet, PictureStamp Stamp) Get(PictureStamp stamp, Vector2 scale, bool isSteady)
    {
        int width = (int)MathF.Ceiling(stamp.Box.Width * scale.X) + 3, height = (int)MathF.Ceiling(stamp.Box.Height * scale.Y) + 3;
        // One picture can be shown at several sizes in a frame. While its size is changing, the nearest poster will do.
        Poster? poster = null;
        var leastOff = isSteady ? 1 : int.MaxValue;
        foreach (var other in hung)
        {
            var off = Math.Abs(other.Sheet.Width - width) + Math.Abs(other.Sheet.Height - height);
            if (other.Original == stamp && off < leastOff && off < (width + height) * NearShare) (poster, leastOff) = (other, off);
        }
        if (poster == null) hung.Add(poster = new(stamp, new(width, height), stamp.Copy()));
        poster.Shown = frame;
        return (poster.Sheet, poster.Stamp);
    }

    public void NextFrame()
    {
        frame++;
        for (var i = hung.Count - 1; i >= 0; i--)
        {
            if (frame - hung[i].Shown <= KeptFrames) continue;
            hung[i].Sheet.Dispose();
            hung.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var poster in hung) poster.Sheet.Dispose();
    }
}
