using System.Numerics;

namespace Engine;

/// <summary>From which side a picture fills up.</summary>
public enum FillMethod { None, LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise, CounterClockwise }

/// <summary>A picture, or a plain rectangle without one. A picture with borders keeps them when it is stretched.</summary>
public sealed class Image : Graphic
{
    Sprite? sprite;
    Sprite? standIn;
    FillMethod fill;
    float fillAmount = 1;
    bool preservesAspect;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value)) return;
            sprite = value;
            MarkContentChanged();
        }
    }

    /// <summary>Shown for a while instead of the picture that was set.</summary>
    internal Sprite? StandIn
    {
        get => standIn;
        set => Change(ref standIn, value);
    }

    Sprite? Shown => standIn ?? sprite;

    public FillMethod Fill
    {
        get => fill;
        set => Change(ref fill, value);
    }

    /// <summary>How much is shown, always from 0 to 1 whatever is set.</summary>
    public float FillAmount
    {
        get => fillAmount;
        // Written so that "not a number" ends at 0.
        set => Change(ref fillAmount, value > 0 ? MathF.Min(value, 1) : 0);
    }

    /// <summary>Shows the picture undistorted, as large as fits.</summary>
    public bool PreservesAspect
    {
        get => preservesAspect;
        set => Change(ref preservesAspect, value);
    }

    public override float ContentWidth => sprite == null ? 0 : sprite.Width / sprite.PixelsPerUnit;

    public override float ContentHeight(float width) => sprite == null ? 0 : sprite.Height / sprite.PixelsPerUnit;

    /// <summary>A picture with borders has nine parts, and a round fill up to two quads in each quarter.</summary>
    protected override int UsualQuads => sprite != null && sprite.Border != default ? 9 : fill >= FillMethod.Clockwise ? 8 : 1;

    protected override void Build(CanvasMesh into, in Rect rect, IGlyphAtlas? glyphs)
    {
        if (fill != FillMethod.None && fillAmount <= 0 || rect.Width <= 0 || rect.Height <= 0) return;
        if (Shown is not { } sprite)
        {
            Add(into, rect, rect, new(0, 0, 1, 1));
            return;
        }
        var box = rect;
        if (preservesAspect && sprite.Aspect > 0)
        {
            var size = rect.Width > rect.Height * sprite.Aspect
                ? new Vector2(rect.Height * sprite.Aspect, rect.Height)
                : new Vector2(rect.Width, rect.Width / sprite.Aspect);
            box = new(rect.Center.X - size.X / 2, rect.Center.Y - size.Y / 2, size.X, size.Y);
        }

        // Left, bottom, right, top, narrowed evenly where the rectangle is too small for two opposite borders.
        var border = sprite.Border / sprite.PixelsPerUnit;
        var (wide, high) = (border.X + border.Z, border.Y + border.W);
        if (wide > box.Width) border = border with { X = border.X * box.Width / wide, Z = border.Z * box.Width / wide };
        if (high > box.Height) border = border with { Y = border.Y * box.Height / high, W = border.W * box.Height / high };
        Span<float> x = [box.X, box.X + border.X, box.Right - border.Z, box.Right];
        Span<float> y = [box.Y, box.Y + border.Y, box.Top - border.W, box.Top];
        // Divided, not multiplied: the edge of a whole picture is exactly 1, by which the drawing side knows it.
        var (area, cut, texture) = (sprite.Area, sprite.Border, sprite.Texture);
        Span<float> u = [area.X / texture.Width, (area.X + cut.X) / texture.Width, (area.Right - cut.Z) / texture.Width, area.Right / texture.Width];
        Span<float> v = [area.Top / texture.Height, (area.Top - cut.Y) / texture.Height, (area.Y + cut.W) / texture.Height, area.Y / texture.Height];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part.Width > 0 && part.Height > 0) Add(into, box, part, new(u[column], v[row + 1], u[column + 1] - u[column], v[row] - v[row + 1]));
            }
    }

    void Add(CanvasMesh into, in Rect whole, in Rect part, in Rect uv)
    {
        var texture = Shown?.Texture;
        if (fill == FillMethod.None || fillAmount >= 1)
        {
            into.Add(part, uv, texture);
            return;
        }
        if (fill >= FillMethod.Clockwise)
        {
            AddRound(into, whole.Center, part, uv);
            return;
        }
        Span<MeshCorner> outline = stackalloc MeshCorner[Clipper.Room];
        (outline[0], outline[1], outline[2], outline[3]) = MeshCorner.Of(part, uv);
        var count = fill switch
        {
            FillMethod.LeftToRight => Clipper.Cut(outline, 4, -Vector2.UnitX, -(whole.X + whole.Width * fillAmount)),
            FillMethod.RightToLeft => Clipper.Cut(outline, 4, Vector2.UnitX, whole.Right - whole.Width * fillAmount),
            FillMethod.BottomToTop => Clipper.Cut(outline, 4, -Vector2.UnitY, -(whole.Y + whole.Height * fillAmount)),
            _ => Clipper.Cut(outline, 4, Vector2.UnitY, whole.Top - whole.Height * fillAmount),
        };
        into.AddOutline(outline[..count], texture);
    }

    /// <summary>Begins at the top. Cut into wedges of at most half a turn, since each of those is convex.</summary>
    void AddRound(CanvasMesh into, Vector2 center, in Rect part, in Rect uv)
    {
        var direction = fill == FillMethod.Clockwise ? 1 : -1;
        Span<MeshCorner> outline = stackalloc MeshCorner[Clipper.Room];
        for (var done = 0f; done < fillAmount; done += .5f)
        {
            var from = direction * done * 360;
            var to = direction * MathF.Min(done + .5f, fillAmount) * 360;
            if (direction < 0) (from, to) = (to, from);
            (outline[0], outline[1], outline[2], outline[3]) = MeshCorner.Of(part, uv);
            var count = CutBehind(outline, 4, center, from, 1);
            if (count > 2) count = CutBehind(outline, count, center, to, -1);
            if (count > 2) into.AddOutline(outline[..count], Shown?.Texture);
        }

        static int CutBehind(Span<MeshCorner> outline, int count, Vector2 center, float degrees, int side)
        {
            var (sin, cos) = MathF.SinCos(degrees * Maths.ToRadians);
            // Clockwise from the top the ray points to (sin, cos); what follows it lies to its right.
            var normal = new Vector2(cos, -sin) * side;
            return Clipper.Cut(outline, count, normal, Vector2.Dot(normal, center));
        }
    }
}
