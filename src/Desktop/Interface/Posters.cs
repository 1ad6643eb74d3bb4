using System.Numerics;

namespace Desktop.Interface;

/// <summary>Large pictures, each on a texture of its own for as long as it is shown.</summary>
sealed class Posters : IDisposable
{
    const float Large = 400 * 400;

    // A screen that opens again at once finds its picture still there.
    const int KeptFrames = 120;

    sealed record Poster(StampSheet Sheet, PictureStamp Stamp)
    {
        public int Shown { get; set; }
    }

    readonly Dictionary<PictureStamp, Poster> hung = [];
    readonly List<PictureStamp> gone = [];
    int frame;

    public static bool Needs(PictureStamp stamp, Vector2 scale) => stamp.Box.Width * scale.X * stamp.Box.Height * scale.Y > Large;

    /// <summary>The picture's sheet, and its stamp there.</summary>
    public (StampSheet Sheet, PictureStamp Stamp) Get(PictureStamp stamp, Vector2 scale, bool isSteady)
    {
        int width = (int)MathF.Ceiling(stamp.Box.Width * scale.X) + 3, height = (int)MathF.Ceiling(stamp.Box.Height * scale.Y) + 3;
        if (hung.TryGetValue(stamp, out var poster) && isSteady && (poster.Sheet.Width, poster.Sheet.Height) != (width, height))
        {
            poster.Sheet.Dispose();
            poster = null;
        }
        hung[stamp] = poster ??= new(new(width, height), stamp.Copy());
        poster.Shown = frame;
        return (poster.Sheet, poster.Stamp);
    }

    public void NextFrame()
    {
        frame++;
        foreach (var (stamp, poster) in hung)
            if (frame - poster.Shown > KeptFrames) gone.Add(stamp);
        foreach (var stamp in gone)
            if (hung.Remove(stamp, out var poster)) poster.Sheet.Dispose();
        gone.Clear();
    }

    public void Dispose()
    {
        foreach (var poster in hung.Values) poster.Sheet.Dispose();
    }
}
