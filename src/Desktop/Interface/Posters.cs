using System.Numerics;

namespace Desktop.Interface;

/// <summary>Large pictures, each on a texture of its own for as long as it is shown.</summary>
sealed class Posters : IDisposable
{
    const float Large = 400 * 400;

    // A screen that opens again at once finds its picture still there.
    const int KeptFrames = 120;

    readonly Dictionary<PictureStamp, (StampSheet Sheet, int Frame)> hung = [];
    readonly List<PictureStamp> gone = [];
    int frame;

    public static bool Needs(PictureStamp stamp, Vector2 scale) => stamp.Box.Width * scale.X * stamp.Box.Height * scale.Y > Large;

    public StampSheet Get(PictureStamp stamp, Vector2 scale, bool isSteady)
    {
        int width = (int)MathF.Ceiling(stamp.Box.Width * scale.X) + 3, height = (int)MathF.Ceiling(stamp.Box.Height * scale.Y) + 3;
        if (hung.TryGetValue(stamp, out var found) && isSteady && (found.Sheet.Width, found.Sheet.Height) != (width, height))
        {
            Take(stamp, found.Sheet);
            found.Sheet = null!;
        }
        var sheet = found.Sheet ?? new(width, height);
        hung[stamp] = (sheet, frame);
        return sheet;
    }

    public void NextFrame()
    {
        frame++;
        foreach (var (stamp, (_, last)) in hung)
            if (frame - last > KeptFrames) gone.Add(stamp);
        foreach (var stamp in gone) Take(stamp, hung[stamp].Sheet);
        gone.Clear();
    }

    public void Dispose()
    {
        foreach (var (sheet, _) in hung.Values) sheet.Dispose();
    }

    void Take(PictureStamp stamp, StampSheet sheet)
    {
        sheet.Dispose();
        stamp.Forget();
        hung.Remove(stamp);
    }
}
