using System.Numerics;
using Desktop.Art;
using Desktop.Graphics;
using Desktop.World;
using Engine;

namespace Desktop.Figures;

/// <summary>
/// Draws all figures of a frame together. Each stands on a card that shares the camera's yaw, so no two ever cut into each
/// other. First come the contours, which are the outlines of all parts widened in ink, then the parts.
/// </summary>
public sealed unsafe class FigurePass : IWorldPass, IDisposable
{
    /// <summary>Width of the contour in the drawings' units.</summary>
    const float Contour = 2.6f, CloseUpContour = 1.7f;

    /// <summary>The contour's least width in device pixels and in interface units; a selected squad has a wider one in its colour.</summary>
    const float LeastPixels = 1.5f, LeastUnits = .85f;

    /// <summary>How far figures are drawn before their place: out of the grass, and those who lie out of the ground.</summary>
    const float Before = .45f, LyingBefore = 1.1f;

    /// <summary>A close-up is seen from low down, where the ground would cut off a bow that reaches below the feet.</summary>
    const float CloseUpBefore = 2.2f;

    static readonly ShaderProperty IsFlag = "_Is_Flag", Enabled = "_Enabled", IsSelected = "_Is_Selected", SelectionColor = "_Selection_Color",
        Damaged = "_Highlight_As_Damaged", CritDamaged = "_Highlight_As_Crit_Damaged", FlagPicture = "_MainTex", EmblemPicture = "_Icon_Texture";

    static readonly uint Ink = new Color(PartAtlas.Ink.Red / 255f, PartAtlas.Ink.Green / 255f, PartAtlas.Ink.Blue / 255f).Pack();

    /// <summary>The shape of a figure that is hit: wider, lower, and thrown back at the top.</summary>
    static readonly Matrix3x2 Blow = new(1.06f, 0, .12f, .92f, 0, 0);

    readonly PartAtlas atlas;
    readonly Func<SkeletonAnimation, bool>? draws;
    readonly uint parts, squads;
    readonly GuestPictures guests;
    readonly FigureQuads contours = new(), bodies = new(), lights = new(), grounds = new();
    readonly List<SkeletonAnimation> seen = new(256);
    long[] order = [];
    int layer;
    float before;
    Matrix3x2 toCard;
    Vector3 foot, across, above;

    /// <param name="pictures">Where the squads' cloths and signs are found by name.</param>
    /// <param name="draws">Chooses this pass's figures; without it all are drawn.</param>
    public FigurePass(PartAtlas atlas, PictureBook pictures, Func<SkeletonAnimation, bool>? draws = null)
    {
        this.atlas = atlas;
        this.draws = draws;
        parts = Upload(atlas.Pixels.Span, atlas.Reductions?.Pixels, Gl.Rgba8, Gl.Rgba);
        squads = Upload(atlas.Squad.Span, atlas.Reductions?.Squad, Gl.R8, Gl.Red);
        atlas.DropTexels();
        guests = new(pictures, atlas, parts);
    }

    public void Prepare(WorldFrame frame)
    {
        SkeletonAnimation.Card = SkeletonAnimation.TurnCard(frame.Forward);
        (across, above) = (frame.Right, frame.Up);
        Collect(frame);
        contours.Clear();
        bodies.Clear();
        lights.Clear();
        grounds.Clear();
        var least = MathF.Max(LeastPixels * frame.Quality.Samples / frame.Density, LeastUnits);
        for (var i = 0; i < seen.Count; i++)
        {
            var figure = seen[(int)(order[i] & 0xFFFF)];
            Add(figure, least * frame.UnitAt(figure.Transform.Position));
        }
        guests.Finish();
        contours.Upload();
        bodies.Upload();
        lights.Upload();
        grounds.Upload();
    }

    public void Draw(WorldStage stage, WorldFrame frame)
    {
        if (bodies.Count == 0 || stage is WorldStage.Air or WorldStage.Above) return;
        Gl.Disable(Gl.CullFaceCap);
        var (right, up) = SkeletonAnimation.Card;
        if (stage == WorldStage.Shadow)
        {
            Use("figures-depth", Maths.Normalise(Vector3.Cross(Vector3.UnitY, -frame.Light.ToSun)), Vector3.UnitY);
            bodies.Draw(frame.Count);
            return;
        }
        if (stage == WorldStage.Ground)
        {
            Use("figures-soft", right, Vector3.Cross(right, Vector3.UnitY));
            grounds.Draw(frame.Count);
            return;
        }

        // A near figure's contour keeps what lies behind it from being drawn over it, so all contours can come first.
        Use("figures-ink", right, up);
        contours.Draw(frame.Count);
        var sun = Maths.Normalise(new Vector2(Vector3.Dot(frame.Light.ToSun, frame.Right), Vector3.Dot(frame.Light.ToSun, frame.Up)));
        Use("figures", right, up).Set("toSun", new Vector4(sun, frame.Quality.Glow ? 1 : 0, 0));
        bodies.Draw(frame.Count);
        if (lights.Count == 0) return;
        Use("figures-soft", right, up);
        // Light lies behind the figures that have been drawn, and hides nothing.
        Gl.DepthMask(0);
        lights.Draw(frame.Count);
        Gl.DepthMask(1);
    }

    public void Dispose()
    {
        contours.Dispose();
        bodies.Dispose();
        lights.Dispose();
        grounds.Dispose();
        Textures.Delete(parts);
        Textures.Delete(squads);
    }

    uint Upload(ReadOnlySpan<byte> picture, Mipmaps? reductions, uint format, uint layout)
    {
        if (reductions != null) return reductions.Upload(picture, format, layout);
        fixed (byte* texels = picture) return Textures.Create(PartAtlas.Width, atlas.Height, format, layout, Gl.UnsignedByte, texels, mipmaps: true);
    }

    Shader Use(string name, Vector3 side, Vector3 above)
    {
        var shader = ShaderLibrary.Get(name);
        shader.Use();
        foreach (var (property, unit) in shader.Textures) Textures.Bind(unit, property.Name == "squad" ? squads : parts);
        shader.Set("side", new Vector4(side, 0));
        shader.Set("above", new Vector4(above, 0));
        var kind = atlas.Kind;
        shader.Set("field", new Vector4(PartAtlas.Width / kind.Density, atlas.Height / kind.Density, kind.Outside, kind.Outside + PartAtlas.Inside));
        return shader;
    }

    void Collect(WorldFrame frame)
    {
        var figures = frame.Scene.Live<SkeletonAnimation>();
        seen.Clear();
        if (order.Length < figures.Count) order = new long[figures.Count * 2];
        var high = frame.Camera.HalfHeight;
        for (var i = 0; i < figures.Count; i++)
        {
            var figure = figures[i];
            if (draws?.Invoke(figure) == false || (frame.Camera.CullingMask & 1 << figure.SceneObject.Layer) == 0) continue;
            // A golem with raised arms reaches five units to every side.
            const float reach = 5;
            var way = figure.Transform.Position + Vector3.UnitY * 2 - frame.Eye;
            var depth = Vector3.Dot(way, frame.Forward);
            if (depth < frame.Camera.Near || MathF.Abs(Vector3.Dot(way, frame.Up)) > depth * high + reach
                || MathF.Abs(Vector3.Dot(way, frame.Right)) > depth * high * Screen.Aspect + reach) continue;
            // Far figures first; equal ones in a fixed order, or they would flicker.
            order[seen.Count] = (long)~BitConverter.SingleToUInt32Bits(depth) << 16 | (uint)seen.Count;
            seen.Add(figure);
        }
        Array.Sort(order, 0, seen.Count);
    }

    /// <param name="least">The contour's least width in the world.</param>
    void Add(SkeletonAnimation figure, float least)
    {
        var data = figure.Data;
        var drawn = atlas.Of(data);
        var size = SkeletonData.WorldUnits * data.Scale * figure.DrawnSize * figure.Transform.LossyScale.Y;
        if (size <= 0) return;

        layer = 1;
        foot = figure.Transform.Position;
        var look = Read(figure);
        toCard = Place(figure);
        before = figure.IsCloseUp ? CloseUpBefore : Maths.Lerp(Before, LyingBefore, Lying(figure));
        // A blow presses the figure together for as long as it flashes.
        if (look.Color >> 24 > 0) toCard = Blow * toCard;
        least /= size;
        var line = MathF.Min(MathF.Max((figure.IsCloseUp ? CloseUpContour : Contour) / data.Scale, least), atlas.Kind.Outside - 1);
        if (look.Selected) AddAll(contours, figure, drawn, look.Outline, MathF.Min(line + least * 1.7f, atlas.Kind.Outside - .5f), look.Flag);
        AddAll(contours, figure, drawn, Ink, line, look.Flag);
        AddAll(bodies, figure, drawn, look.Color, 0, look.Flag);
        for (var i = 0; i < drawn.Length; i++)
            if (data.Slots[i].Use == SlotUse.Glow) AddQuad(lights, figure, drawn[i], i, look.Color, 0);
        if (data.Feet != default) AddGround(figure);
    }

    /// <param name="Flag">The material that carries the squad's flag, -1 for those who carry none.</param>
    readonly record struct Look(uint Color, uint Outline, bool Selected, int Flag);

    static Look Read(SkeletonAnimation figure)
    {
        var squad = figure.Data.Tint;
        var selected = false;
        var flag = -1;
        float flash = 0;
        for (var i = 0; i < figure.Materials.Length; i++)
        {
            if (figure.ReadFloat(IsFlag, i) > 0 && figure.ReadFloat(Enabled, i) > 0) flag = i;
            var given = figure.ReadVector(SelectionColor, i);
            // White says that no squad has claimed the figure.
            if (given.W > 0 && given != Vector4.One) squad = Color.FromVector(given);
            selected |= figure.ReadFloat(IsSelected, i) > 0;
            if (figure.ReadFloat(CritDamaged, i) > 0) flash = .9f;
            else if (figure.ReadFloat(Damaged, i) > 0) flash = MathF.Max(flash, .35f);
        }
        return new(squad.WithAlpha(flash).Pack(), Color.Lerp(squad, Color.White, .55f).Pack(), selected, flag);
    }

    void AddAll(FigureQuads into, SkeletonAnimation figure, Part[] drawn, uint color, float line, int flag)
    {
        for (var i = 0; i < drawn.Length; i++)
        {
            var slot = figure.Data.Slots[i];
            if (slot.Use == SlotUse.Glow || flag < 0 && slot.Use != SlotUse.Part) continue;
            if (into == contours && (slot.Line <= 0 || slot.Use == SlotUse.Emblem)) continue;
            var part = drawn[i];
            if (slot.Use is SlotUse.Cloth or SlotUse.Emblem && figure.ReadTexture(slot.Use == SlotUse.Cloth ? FlagPicture : EmblemPicture, flag) is { } given)
                part = guests.Get(given, part);
            AddQuad(into, figure, part, i, color, line * slot.Line);
        }
    }

    void AddQuad(FigureQuads into, SkeletonAnimation figure, in Part part, int slot, uint color, float line)
    {
        if (part.IsEmpty) return;
        var bone = figure.Data.Slots[slot].Bone;
        ref readonly var matrix = ref figure.BoneMatrix(bone);
        if (MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21) < 1e-4f) return;
        var opacity = (byte)(Maths.Clamp01(figure.BoneOpacity(bone)) * 255);
        if (opacity == 0) return;

        var corners = into.Add();
        // Half a pixel of air for the soft edge.
        var margin = line + 1;
        var box = part.Box + new Vector4(-margin, -margin, margin, margin);
        var texel = new Vector2(1f / PartAtlas.Width, 1f / atlas.Height);
        var made = new FigureVertex
        {
            Foot = foot,
            Color = color,
            Kind = into == lights ? FigureKind.Light : figure.Data.IsFoe ? FigureKind.Foe : FigureKind.Own,
            Line = (byte)(line * (255f / 32)),
            Opacity = opacity,
            // Each quad a hair before the last one, or their equal depths would fight.
            Layer = into == lights ? (byte)1 : (byte)Math.Min(++layer, 255),
            Before = before,
        };
        var onCard = matrix * toCard;
        var (origin, step) = (part.Origin * texel, atlas.Kind.Density * texel);
        for (var i = 0; i < 4; i++)
        {
            var point = new Vector2(i is 0 or 3 ? box.X : box.Z, i < 2 ? box.Y : box.W);
            ref var corner = ref corners[i];
            corner = made;
            corner.Card = Vector2.Transform(point, onCard);
            corner.Place = origin + point * step;
        }
    }

    /// <summary>From the drawing to the card, in world units.</summary>
    Matrix3x2 Place(SkeletonAnimation figure)
    {
        var stretch = Stretch(figure);
        if (!figure.Data.Flies) return Matrix3x2.CreateScale(stretch);
        // As long as its direction looks from here, but never thinner.
        var ahead = figure.Transform.Forward;
        var seen = new Vector2(Vector3.Dot(ahead, across), Vector3.Dot(ahead, above));
        var side = seen.LengthSquared() > 1e-6f ? new Vector2(-seen.Y, seen.X) / seen.Length() : Vector2.UnitY;
        var rise = 1 / Vector3.Dot(SkeletonAnimation.Card.Up, above);
        return new(seen.X * stretch.X, seen.Y * rise * stretch.X, side.X * stretch.Y, side.Y * rise * stretch.Y, 0, 0);
    }

    static Vector2 Stretch(SkeletonAnimation figure)
    {
        var scale = SkeletonData.WorldUnits * figure.Data.Scale * figure.DrawnSize * figure.Transform.LossyScale;
        return new(scale.X * figure.ScaleX, -scale.Y);
    }

    /// <summary>0 for one who stands, 1 for one whose head is down.</summary>
    static float Lying(SkeletonAnimation figure) => Maths.Clamp01((HeadOf(figure).Y + 60) / 30);

    static Vector2 HeadOf(SkeletonAnimation figure) => Vector2.Transform(new(0, -70), figure.BoneMatrix(0));

    /// <summary>A soft spot below whatever is near the ground: the feet, or the whole length of one who lies.</summary>
    void AddGround(SkeletonAnimation figure)
    {
        ref readonly var root = ref figure.BoneMatrix(0);
        var back = Vector2.Transform(new(figure.Data.Feet.X, 0), root);
        var front = Vector2.Transform(new(figure.Data.Feet.Y, 0), root);
        var head = HeadOf(figure);
        var middle = (back.X + front.X) / 2;
        head.X = middle + (head.X - middle) * Lying(figure);
        var stretch = Stretch(figure);
        float left = MathF.Min(MathF.Min(back.X, front.X), head.X) * stretch.X, right = MathF.Max(MathF.Max(back.X, front.X), head.X) * stretch.X;
        float wide = MathF.Abs(right - left) / 2 + .55f, deep = MathF.Min(wide, .95f);
        // High above the ground there is nothing to darken.
        var opacity = figure.BoneOpacity(0) * Maths.Clamp01(1 + MathF.Max(back.Y, front.Y) / 60);
        if (opacity <= 0) return;

        var corners = grounds.Add();
        var made = new FigureVertex { Foot = figure.Transform.Position + Vector3.UnitY * .06f, Kind = FigureKind.Ground, Opacity = (byte)(opacity * 255) };
        for (var i = 0; i < 4; i++)
        {
            made.Place = new(i is 0 or 3 ? -1 : 1, i < 2 ? -1 : 1);
            made.Card = new((left + right) / 2 + made.Place.X * wide, made.Place.Y * deep - .16f);
            corners[i] = made;
        }
    }
}
