using System.Numerics;
using Engine;
using SkiaSharp;

namespace Desktop.Interface;

/// <param name="Scale">Pixels for one unit of the drawing.</param>
/// <param name="Shift">How far right of a whole pixel the origin lies.</param>
/// <param name="X">The upper left texel in the sheet.</param>
/// <param name="Left">The same texel, counted from the drawing's origin.</param>
readonly record struct Cut(Vector2 Scale, float Shift, int X, int Y, int Left, int Top, int Width, int Height)
{
    /// <summary>Where in the sheet a point of the drawing lies.</summary>
    public Vector2 Texel(Vector2 point) => point * Scale + new Vector2(X + Shift - Left, Y - Top);

    /// <summary>The middle of the outermost texel, in the drawing's units: beyond it the next cut would shine through.</summary>
    public Vector2 UpperLeft => new Vector2(Left + .5f - Shift, Top + .5f) / Scale;

    public Vector2 LowerRight => new Vector2(Left + Width - .5f - Shift, Top + Height - .5f) / Scale;
}

/// <summary>Something drawn from outlines, of which a sheet makes one cut for each size at which it is seen.</summary>
abstract class Stamp(SKRect box)
{
    public const int NoCut = -1;

    /// <summary>Its latest cut, in the list of its sheet.</summary>
    public int LatestCut { get; set; } = NoCut;

    /// <summary>What it covers, in its own units, y down.</summary>
    public SKRect Box { get; } = box;

    /// <summary>The drawing reaches up to its box, so that its outermost pixels go on beyond the edge.</summary>
    public virtual bool FillsBox => false;

    public abstract void Draw(SKCanvas canvas);
}

/// <summary>A letter; its unit is the font's size and its origin the pen on the base line.</summary>
sealed class LetterStamp(SKPath outline) : Stamp(outline.TightBounds)
{
    static readonly SKPaint Ink = new() { Color = SKColors.White, IsAntialias = true };

    public override void Draw(SKCanvas canvas) => canvas.DrawPath(outline, Ink);
}

/// <summary>A picture of the book, or what nobody can overlook in place of a missing one. Its origin is its upper left corner.</summary>
sealed class PictureStamp(SKPicture? drawing, Picture picture) : Stamp(new(0, 0, picture.Box.Width, picture.Box.Height))
{
    readonly Vector4 border = picture.Sprite.Border;

    /// <summary>The most pixels for one unit that are worth drawing.</summary>
    public float Detail => picture.Detail;

    public override bool FillsBox => true;

    /// <summary>The same picture for another sheet: the cuts of one are worth nothing on the other.</summary>
    public PictureStamp Copy() => new(drawing, picture);

    /// <summary>Whether a place (0 to 1, from the upper left corner) is in a border along this axis.</summary>
    public bool IsBorder(float place, int axis) => axis == 0
        ? place * Box.Width < border.X || (1 - place) * Box.Width < border.Z
        : place * Box.Height < border.W || (1 - place) * Box.Height < border.Y;

    public override void Draw(SKCanvas canvas)
    {
        if (drawing != null)
        {
            canvas.DrawPicture(drawing);
            return;
        }
        var (half, high) = (Box.Width / 2, Box.Height / 2);
        using var paint = new SKPaint { Color = SKColors.Magenta };
        canvas.DrawRect(Box, paint);
        paint.Color = SKColors.Black;
        canvas.DrawRect(0, 0, half, high, paint);
        canvas.DrawRect(half, high, half, high, paint);
    }
}

/// <summary>A plain white spot.</summary>
sealed class BlankStamp() : Stamp(new(0, 0, 4, 4))
{
    public override void Draw(SKCanvas canvas) => canvas.Clear(SKColors.White);
}
