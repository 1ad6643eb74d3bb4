using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Art;
using Desktop.Effects;
using Engine;

namespace Desktop.Interface;

/// <param name="Color">Multiplied with its opacity; an opacity of 0 adds light.</param>
/// <param name="Look">Lowest byte: share of grey. Next: the texture's greys stand for tones.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
record struct InterfaceVertex(Vector2 Position, Vector2 Uv, uint Color, uint Look);

/// <summary>Quads with one texture.</summary>
readonly record struct InterfaceRun(uint Texture, int Start, int Count);

/// <summary>
/// Gathers a frame's interface as quads in pixels. They come with names of letters and pictures; this finds those in the sheet of stamps
/// at the size at which they are seen, and puts what stands still onto whole pixels.
/// </summary>
sealed class CanvasBatch(StampSheet sheet, Letters letters, PictureBook book) : ICanvasSink, IDisposable
{
    readonly PictureStamps pictures = new(book);
    readonly BlankStamp blank = new();
    readonly List<InterfaceRun> runs = [];
    readonly SteadySizes sizes = new();
    readonly Posters posters = new();

    InterfaceVertex[] vertices = new InterfaceVertex[4096];
    CanvasVertex[] incoming = new CanvasVertex[1024];
    Vector2[] corners = new Vector2[1024];
    int count;
    int pending;
    Texture? texture;
    bool isAdditive;
    uint look;
    bool isRestless, isCel, isAhead;
    Matrix4x4? toScreen;
    Vector3 right, up;

    /// <summary>Null until the world is opened.</summary>
    public EffectAtlas? Effects { get; set; }

    public ReadOnlySpan<InterfaceVertex> Vertices => vertices.AsSpan(0, count);

    public ReadOnlySpan<InterfaceRun> Runs => CollectionsMarshal.AsSpan(runs);

    public void Begin()
    {
        count = pending = 0;
        runs.Clear();
        sizes.NextFrame();
        posters.NextFrame();
    }

    /// <summary>What follows stands in the world and is seen by this camera; without one it is given in screen units.</summary>
    public void SeeThrough(Camera? camera)
    {
        Resolve();
        toScreen = camera == null ? null : camera.View * camera.Projection;
        (right, up) = camera == null ? (Vector3.UnitX, Vector3.UnitY) : (camera.Transform.Right, camera.Transform.Up);
    }

    public void End()
    {
        Resolve();
        sheet.Finish();
        posters.Finish();
    }

    /// <summary>Has the stamps and posters of closed screens drawn, and shows nothing of them. Call first in a frame.</summary>
    public void DrawAhead(DrawnAhead ahead, CanvasPainter painter)
    {
        SeeThrough(null);
        isAhead = true;
        foreach (var screen in ahead.Screens) painter.PaintClosed(screen, this, ahead.HasHiddenParts);
        Resolve();
        isAhead = false;
        count = 0;
        runs.Clear();

        foreach (var picture in ahead.Pictures)
        {
            var stamp = pictures.Of(picture.Texture);
            var scale = new Vector2(MathF.Min(Screen.Density, stamp.Detail));
            if (Posters.Needs(stamp, scale)) posters.Keep(stamp, scale);
        }
    }

    /// <inheritdoc cref="Posters.Release"/>
    public void ReleasePosters() => posters.Release();

    public void Dispose() => posters.Dispose();

    public Span<CanvasVertex> AddQuads(int quads, Texture? picture, Material? material)
    {
        Resolve();
        pending = quads * 4;
        texture = picture;
        isAdditive = material == CanvasMaterials.Additive;
        look = material == CanvasMaterials.Grey ? 0xFFu : isCel ? 0xFF00u : 0;
        if (incoming.Length < pending)
        {
            incoming = new CanvasVertex[pending * 2];
            corners = new Vector2[pending * 2];
        }
        return incoming.AsSpan(0, pending);
    }

    /// <summary>Effects that hang in the interface; their particles are never still enough for pictures of their own size.</summary>
    public void AddRenderer(Renderer renderer, float alpha)
    {
        Resolve();
        isRestless = true;
        isCel = EffectQuads.IsCel(renderer);
        EffectQuads.Write(renderer, right, up, alpha, this);
        Resolve();
        isRestless = isCel = false;
    }

    void Resolve()
    {
        if (pending == 0) return;
        var needed = count + pending;
        if (vertices.Length < needed) Array.Resize(ref vertices, Math.Max(needed, vertices.Length * 2));
        var start = count / 4;
        var number = sheet.Texture;
        if (ToPixels())
        {
            if (texture == null) FillPlain();
            else if (texture == letters.Texture) FillLetters();
            else if (isRestless && Effects != null && Effects.TryFind(texture, out var place)) number = FillEffect(place, Effects);
            else number = FillPicture(pictures.Of(texture));
        }
        pending = 0;
        var added = count / 4 - start;
        if (added == 0) return;
        if (runs.Count > 0 && runs[^1] is var last && last.Texture == number) runs[^1] = last with { Count = last.Count + added };
        else runs.Add(new(number, start, added));
    }

    /// <summary>False for what lies behind the camera.</summary>
    bool ToPixels()
    {
        var density = Screen.Density;
        if (toScreen is not { } matrix)
        {
            for (var i = 0; i < pending; i++) corners[i] = new(incoming[i].Position.X * density, incoming[i].Position.Y * density);
            return true;
        }
        var half = Screen.Size * (density / 2);
        for (var i = 0; i < pending; i++)
        {
            var clip = Vector4.Transform(new Vector4(incoming[i].Position, 1), matrix);
            if (clip.W <= .01f) return false;
            corners[i] = new Vector2(clip.X / clip.W + 1, clip.Y / clip.W + 1) * half;
        }
        return true;
    }

    void FillPlain()
    {
        if (!sheet.TryGet(blank, Vector2.One, 0, true, out var cut)) return;
        var middle = cut.Texel(new(2, 2)) * sheet.PerTexel;
        for (var i = 0; i < pending; i += 4) AddQuad(i, middle, middle, middle, middle);
    }

    uint FillEffect(AtlasPlace place, EffectAtlas atlas)
    {
        for (var i = 0; i < pending; i += 4) AddQuad(i, At(i), At(i + 1), At(i + 2), At(i + 3));
        return atlas.Texture;

        Vector2 At(int corner) => place.At(incoming[corner].Uv);
    }

    void FillLetters()
    {
        for (var i = 0; i < pending; i += 4)
        {
            var middle = (incoming[i].Uv + incoming[i + 1].Uv + incoming[i + 2].Uv + incoming[i + 3].Uv) / 4;
            var stamp = letters.Of(middle, out var cell);
            var box = stamp.Box;
            var perUv = new Vector2(box.Width, box.Height) / Letters.CellSize;
            var upperLeft = new Vector2(box.Left, box.Top);
            if (!Plane.TryFit(corners.AsSpan(i, 4), incoming.AsSpan(i, 4), out var plane)) continue;
            plane = plane.In(cell, upperLeft, perUv);

            var scale = plane.Scale;
            var isSteady = isAhead || sizes.IsSteady(scale.Y);
            var shift = 0f;
            var moved = Vector2.Zero;
            if (isSteady && plane.IsUpright)
            {
                // Quarters of a pixel across keep the distances even; the base line keeps to whole ones.
                var quarters = (int)MathF.Round(plane.Origin.X * 4);
                shift = (quarters & 3) / 4f;
                moved = new Vector2(quarters / 4f, MathF.Round(plane.Origin.Y)) - plane.Origin;
                plane = plane with { Origin = plane.Origin + moved };
            }
            if (!sheet.TryGet(stamp, scale, shift, isSteady, out var cut)) continue;

            var (near, far) = (incoming[i + 1].Uv, incoming[i + 3].Uv);
            var isWhole = near == cell && far.X - cell.X > Letters.CellSize * .9999f && far.Y - cell.Y > Letters.CellSize * .9999f;
            if (isWhole)
            {
                // The whole cut, whose soft edge reaches beyond the outline.
                Vector2 a = cut.UpperLeft, b = cut.LowerRight;
                corners[i] = plane.At(new(a.X, b.Y));
                corners[i + 1] = plane.At(a);
                corners[i + 2] = plane.At(new(b.X, a.Y));
                corners[i + 3] = plane.At(b);
                Vector2 from = cut.Texel(a) * sheet.PerTexel, to = cut.Texel(b) * sheet.PerTexel;
                AddQuad(i, new(from.X, to.Y), from, new(to.X, from.Y), to);
                continue;
            }
            for (var corner = i; corner < i + 4; corner++) corners[corner] += moved;
            AddQuad(i, Texel(i), Texel(i + 1), Texel(i + 2), Texel(i + 3));

            Vector2 Texel(int corner) => cut.Texel(upperLeft + (incoming[corner].Uv - cell) * perUv) * sheet.PerTexel;
        }
    }

    /// <summary>Returns the texture that it is on.</summary>
    uint FillPicture(PictureStamp stamp)
    {
        var size = new Vector2(stamp.Box.Width, stamp.Box.Height);
        var (scale, isLevel) = (new Vector2(float.MaxValue), true);
        var stretched = scale;
        for (var i = 0; i < pending; i += 4)
        {
            if (!Plane.TryFit(corners.AsSpan(i, 4), incoming.AsSpan(i, 4), out var plane)) continue;
            plane = plane.In(Vector2.Zero, Vector2.Zero, size);
            isLevel &= plane.IsLevel;
            // Of a stretched picture only the borders keep the size at which it was meant to be seen.
            var middle = (incoming[i].Uv + incoming[i + 2].Uv) / 2;
            var seen = plane.Scale;
            stretched = Vector2.Min(stretched, seen);
            if (stamp.IsBorder(middle.X, 0)) scale.X = MathF.Min(scale.X, seen.X);
            if (stamp.IsBorder(middle.Y, 1)) scale.Y = MathF.Min(scale.Y, seen.Y);
        }
        if (scale.X == float.MaxValue) scale.X = stretched.X;
        if (scale.Y == float.MaxValue) scale.Y = stretched.Y;
        if (scale.X == float.MaxValue) return sheet.Texture;

        var isSteady = isAhead || !isRestless && sizes.IsSteady(scale.Y);
        if (isSteady && isLevel)
        {
            for (var i = 0; i < pending; i++)
                if (IsEdge(incoming[i].Uv)) corners[i] = new(ToWhole(corners[i].X), ToWhole(corners[i].Y));
            if (pending == 4 && incoming[1].Uv == Vector2.Zero && incoming[3].Uv == Vector2.One)
                scale = Vector2.Max(Vector2.Abs(corners[3] - corners[1]), Vector2.One) / size;
        }
        scale = Vector2.Min(scale, new(stamp.Detail));
        var on = sheet;
        if (Posters.Needs(stamp, scale))
        {
            if (isAhead)
            {
                posters.Keep(stamp, scale);
                return sheet.Texture;
            }
            var poster = posters.Get(stamp, scale, isSteady);
            (on, stamp, scale) = (poster.Sheet, poster.Stamp, poster.Scale);
        }
        if (!on.TryGet(stamp, scale, 0, isSteady, out var cut)) return sheet.Texture;
        for (var i = 0; i < pending; i += 4) AddQuad(i, Texel(i), Texel(i + 1), Texel(i + 2), Texel(i + 3));
        return on.Texture;

        Vector2 Texel(int corner) => cut.Texel(incoming[corner].Uv * size) * on.PerTexel;

        // Where a fill or a mask has cut, the picture ends between pixels.
        bool IsEdge(Vector2 uv) => pending > 4 || uv.X is 0 or 1 && uv.Y is 0 or 1;

        // Two pictures that meet halfway between pixels may differ in their last digits; they still have to go to the same side.
        static float ToWhole(float place) => MathF.Round(MathF.Round(place * 256) / 256);
    }

    void AddQuad(int from, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var color = Multiply(incoming[from].Color, isAdditive);
        var other = incoming[from + 2].Color == incoming[from].Color ? color : Multiply(incoming[from + 2].Color, isAdditive);
        vertices[count++] = new(corners[from], a, color, look);
        vertices[count++] = new(corners[from + 1], b, color, look);
        vertices[count++] = new(corners[from + 2], c, other, look);
        vertices[count++] = new(corners[from + 3], d, other, look);
    }

    /// <summary>Colours are blended multiplied with their opacity; those without any left add light.</summary>
    public static uint Multiply(uint color, bool isAdditive)
    {
        var alpha = color >> 24;
        uint red = (color & 0xFF) * alpha / 255, green = (color >> 8 & 0xFF) * alpha / 255, blue = (color >> 16 & 0xFF) * alpha / 255;
        return red | green << 8 | blue << 16 | (isAdditive ? 0 : alpha) << 24;
    }
}
