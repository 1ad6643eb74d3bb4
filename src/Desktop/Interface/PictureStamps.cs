using Desktop.Art;
using Engine;

namespace Desktop.Interface;

/// <summary>The stamps of pictures, by the texture under which the engine knows them.</summary>
sealed class PictureStamps(PictureBook book)
{
    readonly Dictionary<Texture, PictureStamp> known = [];

    public PictureStamp Of(Texture shown)
    {
        if (known.TryGetValue(shown, out var stamp)) return stamp;
        // What is missing has been told where it was asked for.
        return known[shown] = Pictures.Of(shown) is { } picture && book.Find(shown.Name) is { } drawing
            ? new(drawing, picture)
            : new(null, new("", null, new(0, 0, shown.Width, shown.Height), float.MaxValue, new(shown.Name, shown, default)));
    }
}
