/*
 * Builds one set of quads for the figures in sight and draws it for the camera, for the sun's
 * depth map, or for both. Prepare must come first: it turns the cards, collects and sorts the
 * figures, and uploads parts and glows to two separate buffers. A vertex holds the figure's foot
 * and its offset on the card apart, so Draw and DrawShadows can stand the same quads on different
 * axes without building them again. Both go through Begin and End, which set and restore the
 * render state. The constructor already loads textures, so the graphics context must exist by
 * then.
 */
using System.Numerics;
using Desktop.Graphics;
using Engine;
using Raylib_cs;
using Color = Engine.Color;

namespace Desktop.Figures;

/// <summary>
/// Draws all figures of a frame together. Each stands on a card that shares the camera's yaw, so no two ever cut into each
/// other; from far to near come its contour, which is the outline of all its parts widened in ink, and then the parts.
/// </summary>
public sealed unsafe class FigureBatch : IDisposable
{
    /// <summary>Contour in the drawings' units, and at least so many units of the interface.</summary>
    const float Contour = 2.6f, LeastContour = 1.5f, SelectedContour = 1.5f;

    /// <summary>Share of the camera's pitch by which cards lean back.</summary>
    const float Lean = .2f;

    static readonly ShaderProperty IsFlag = "_Is_Flag", Enabled = "_Enabled", IsSelected = "_Is_Selected", SelectionColor = "_Selection_Color",
        Damaged = "_Highlight_As_Damaged", CritDamaged = "_Highlight_As_Crit_Damaged";

    readonly PartAtlas atlas;
    readonly ShaderProgram program;
    readonly uint texture, squadTexture;
    readonly FigureQuads parts, glows;
    readonly List<SkeletonAnimation> seen = [];
    /// <summary>
    /// Sort keys, of which only the first seen.Count are valid; the array is kept between frames
    /// and only grows.
    /// </summary>
    long[] order = [];
    Vector3 eye, right, up;
    int layer;
    Matrix4x4 view;

    public FigureBatch()
    {
        // Comes first, as Load below needs the atlas's height for both textures.
        atlas = PartAtlas.Load(Skeletons.Names);
        program = new("figures");
        parts = new(program);
        glows = new(program);
        texture = Load(atlas.Pixels, PixelFormat.UncompressedR8G8B8A8);
        squadTexture = Load(atlas.Squad, PixelFormat.UncompressedGrayscale);

        uint Load(byte[] pixels, PixelFormat format)
        {
            uint id;
            // The array is pinned only for this call, which uploads the pixels. The smaller levels
            // are made right after it, because the minifying filter chosen below reads them.
            fixed (byte* start = pixels) id = Rlgl.LoadTexture(start, PartAtlas.Width, atlas.Height, format, 1);
            int mipmaps;
            Rlgl.GenTextureMipmaps(id, PartAtlas.Width, atlas.Height, format, &mipmaps);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            return id;
        }
    }

    /// <summary>Figures in the last prepared picture.</summary>
    public int Count => seen.Count;

    /// <summary>Puts together what the camera sees of the figures.</summary>
    /// <param name="density">Pixels of the target for one unit of the interface.</param>
    public void Prepare(IReadOnlyList<SkeletonAnimation> figures, Camera camera, float density)
    {
        var forward = camera.Transform.Forward;
        eye = camera.Transform.Position;
        view = camera.View * camera.Projection;
        TurnCards(forward);
        Collect(figures, camera, forward);
        parts.Clear();
        glows.Clear();
        for (var i = 0; i < seen.Count; i++)
        {
            // The low 16 bits of a key are the figure's index in seen, which holds for up to 65536
            // figures.
            var figure = seen[(int)(order[i] & 0xFFFF)];
            // Finds how many units of the screen's height one world unit covers. Without
            // perspective it is the same everywhere, so a height of 1080 and a size of 5 give 108;
            // with it, the value shrinks as the figure's depth grows.
            var height = camera.Orthographic
                ? Engine.Screen.Height / 2 / camera.OrthographicSize
                : Engine.Screen.Height / 2 / (MathF.Tan(camera.FieldOfView * Maths.ToRadians / 2) * Vector3.Dot(figure.Transform.Position - eye, forward));
            Add(figure, height);
        }
        parts.Upload();
        glows.Upload();
    }

    void TurnCards(Vector3 forward)
    {
        var flat = Maths.Normalise(forward with { Y = 0 });
        // A camera that looks straight down has no heading, so the cards take a fixed one.
        if (flat == Vector3.Zero) flat = Vector3.UnitZ;
        right = Vector3.Cross(Vector3.UnitY, flat);
        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        // Cards lean by a fifth of the pitch, and the rest is made up by stretching: at 30 degrees
        // they lean 6, and dividing by the cosine of the other 24 makes them about 1.09 times as
        // high. The floor of .3 limits this when the view is steep.
        var (sin, cos) = MathF.SinCos(pitch * Lean);
        // Stretched, so that the drawing's proportions survive the view from above.
        up = (Vector3.UnitY * cos + flat * sin) / MathF.Max(MathF.Cos(pitch * (1 - Lean)), .3f);
        // Shared with the effects: EffectQuads stands its standing particles on these axes.
        SkeletonAnimation.Card = (right, up);
    }

    void Collect(IReadOnlyList<SkeletonAnimation> figures, Camera camera, Vector3 forward)
    {
        seen.Clear();
        if (order.Length < figures.Count) order = new long[figures.Count * 2];
        for (var i = 0; i < figures.Count; i++)
        {
            var figure = figures[i];
            if ((camera.CullingMask & 1 << figure.SceneObject.Layer) == 0) continue;
            var at = figure.Transform.Position;
            // Tests a point two card units above the foot, nearer the figure's middle than its
            // feet are.
            var middle = Vector4.Transform(new Vector4(at + up * 2, 1), view);
            // A golem with raised arms reaches five units to every side.
            var reach = 5 * camera.Projection.M22;
            // In clip space the picture ends where X or Y equals W. The reach is turned into the
            // same units and widens that border, so figures whose middle is outside but whose
            // limbs may show are kept. A W of zero or less lies behind the camera.
            if (middle.W <= 0 || MathF.Abs(middle.X) > middle.W + reach / Engine.Screen.Aspect || MathF.Abs(middle.Y) > middle.W + reach) continue;
            // Kept from going negative, because only the bits of floats from zero up sort like
            // their values. Inverting those bits makes the farthest figure the smallest key, and
            // the index below them settles ties.
            var depth = MathF.Max(Vector3.Dot(at - eye, forward), 0);
            // Far figures first; equal ones in a fixed order, or they would flicker.
            order[seen.Count] = (long)~BitConverter.SingleToUInt32Bits(depth) << 16 | (uint)seen.Count;
            seen.Add(figure);
        }
        Array.Sort(order, 0, seen.Count);
    }

    void Add(SkeletonAnimation figure, float pixelsPerWorldUnit)
    {
        var data = figure.Data;
        var drawn = atlas.Of(data);
        var scale = figure.Transform.LossyScale;
        var size = SkeletonData.WorldUnits * data.Scale * scale.Y;
        // Widths are divided by this size further down, so a figure scaled to nothing, or turned
        // upside down by its scale, is left out before that.
        if (size <= 0) return;

        // Starts again for each figure, as the layers only have to separate the quads of one card.
        layer = 0;
        var look = Read(figure);
        // Works in the drawing's units. With a scale of 1 and half a screen unit to each drawing
        // unit, the least contour becomes 1.5 / .5 = 3 and beats 2.6.
        var line = MathF.Min(MathF.Max(Contour / data.Scale, LeastContour / (size * pixelsPerWorldUnit)), PartAtlas.Outside - 1);
        // Goes in before the ink and is wider, so the ink covers all but its rim. Its limit lies
        // half a unit above the ink's, which leaves a rim even when both are at their limits.
        if (look.Selected)
            AddPass(figure, drawn, FigurePass.Ink, look.Outline, MathF.Min(line + SelectedContour / (size * pixelsPerWorldUnit), PartAtlas.Outside - .5f), look.Flag);
        for (var i = 0; i < drawn.Length; i++)
            if (data.Slots[i].Use == SlotUse.Glow && figure.IsShown(i)) AddQuad(figure, drawn, i, FigurePass.Glow, look.Paint, 0);
        AddPass(figure, drawn, FigurePass.Ink, InkPaint, line, look.Flag);
        AddPass(figure, drawn, data.IsFoe ? FigurePass.Foe : FigurePass.Own, look.Paint, 0, look.Flag);
    }

    static readonly uint InkPaint = Pack(new(PartAtlas.Ink.Red / 255f, PartAtlas.Ink.Green / 255f, PartAtlas.Ink.Blue / 255f));

    readonly record struct Look(uint Paint, uint Outline, bool Selected, bool Flag);

    /// <summary>
    /// Merges the figure's materials into one look. A single material is enough to select it or
    /// show its flag, the last one with a claimed colour sets the squad, and the strongest flash
    /// wins, so .6 never replaces .9. The flash travels as the alpha of the paint.
    /// </summary>
    static Look Read(SkeletonAnimation figure)
    {
        var squad = figure.Data.Tint;
        bool selected = false, flag = false;
        float flash = 0;
        for (var i = 0; i < figure.Materials.Length; i++)
        {
            if (figure.ReadFloat(IsFlag, i) > 0) flag |= figure.ReadFloat(Enabled, i) > 0;
            var given = figure.ReadVector(SelectionColor, i);
            // White says that no squad has claimed the figure.
            if (given.W > 0 && given != Vector4.One) squad = Color.FromVector(given);
            selected |= figure.ReadFloat(IsSelected, i) > 0;
            if (figure.ReadFloat(CritDamaged, i) > 0) flash = .9f;
            else if (figure.ReadFloat(Damaged, i) > 0) flash = MathF.Max(flash, .6f);
        }
        return new(Pack(squad.WithAlpha(flash)), Pack(Color.Lerp(squad, Color.White, .45f)), selected, flag);
    }

    /// <summary>
    /// Red goes into the lowest byte and alpha into the highest.
    /// </summary>
    static uint Pack(Color color) => Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

    /// <summary>
    /// Adding a half rounds to the nearest step, so .5 becomes 128.
    /// </summary>
    static uint Byte(float part) => (uint)(Maths.Clamp01(part) * 255 + .5f);

    void AddPass(SkeletonAnimation figure, Part[] drawn, FigurePass pass, uint paint, float line, bool flag)
    {
        for (var i = 0; i < drawn.Length; i++)
        {
            var slot = figure.Data.Slots[i];
            // Glows have their own buffer and are added by Add. Slots that are neither parts nor
            // glows show only while the flag is on.
            if (slot.Use == SlotUse.Glow || !figure.IsShown(i) || !flag && slot.Use != SlotUse.Part) continue;
            if (pass == FigurePass.Ink && slot.Line <= 0) continue;
            // The slot's own factor scales the contour; the paint passes come with a line of 0 and
            // stay at the part's edge.
            AddQuad(figure, drawn, i, pass, paint, line * slot.Line);
        }
    }

    void AddQuad(SkeletonAnimation figure, Part[] drawn, int slot, FigurePass pass, uint paint, float line)
    {
        ref readonly var part = ref drawn[slot];
        if (part.IsEmpty) return;
        var bone = figure.Data.Slots[slot].Bone;
        ref readonly var matrix = ref figure.BoneMatrix(bone);
        // A bone squashed to a line or a point has almost no determinant, and its quad would cover
        // no area.
        if (MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21) < 1e-4f) return;
        var opacity = (byte)(Maths.Clamp01(figure.BoneOpacity(bone)) * 255);
        if (opacity == 0) return;

        // Taken only after all the tests above, since each quad that is added must have its four
        // corners filled.
        var corner = (pass == FigurePass.Glow ? glows : parts).Add();
        var scale = SkeletonData.WorldUnits * figure.Data.Scale * figure.Transform.LossyScale;
        // Y is turned over because the drawings count downwards and the card upwards; ScaleX
        // mirrors the figure.
        var stretch = new Vector2(scale.X * figure.ScaleX, -scale.Y);
        // Half a pixel of air for the soft edge.
        var margin = line + 1;
        var box = part.Box + new Vector4(-margin, -margin, margin, margin);
        // These values are the same at all four corners. The line is stored with 32 units as 255,
        // so 4 becomes 31. Layers stop at 255, and further quads of the figure share that last
        // one.
        var made = new FigureVertex
        {
            Foot = figure.Transform.Position, Paint = paint, Pass = pass, Line = (byte)(line * (255f / 32)), Opacity = opacity,
            // Each quad a hair before the last one, or their equal depths would fight.
            Layer = pass == FigurePass.Glow ? (byte)0 : (byte)Math.Min(++layer, 255),
        };
        for (var i = 0; i < 4; i++)
        {
            var point = new Vector2(i is 0 or 3 ? box.X : box.Z, i < 2 ? box.Y : box.W);
            made.Card = Vector2.Transform(point, matrix) * stretch;
            // The place in the atlas moves with the corner, so a box widened for the contour also
            // reads that much more around the part.
            made.Place = part.Origin + point * PartAtlas.Density;
            corner[i] = made;
        }
    }

    /// <summary>Draws what was prepared into the current target, tested against its depth.</summary>
    public void Draw(in FigureLight light)
    {
        if (parts.Count == 0) return;
        Begin(view, right, up, shadow: false);
        program.Set("uEye", eye);
        program.Set("uSun", light.Sun);
        program.Set("uSunColor", new Vector4(light.SunColor, light.EdgeLight));
        program.Set("uShadeColor", new Vector4(light.ShadeColor, 0));
        // A fourth part of 0 makes this a direction, which the camera's position does not shift.
        // The aspect then undoes the squeeze of clip space, so that the angle is right on the
        // screen.
        var sun = Vector4.Transform(new Vector4(light.Sun, 0), view);
        program.Set("uSunOnScreen", Maths.Normalise(new Vector2(sun.X * Engine.Screen.Aspect, sun.Y)));
        program.Set("uHaze", Vector4.Zero);
        // A map id of 0 means that there is none; the shader is told so, and neither its view nor
        // its texture is set.
        program.Set("uSunMapUse", new Vector2(light.SunMap == 0 ? 0 : 1, light.SunMapBias));
        if (light.SunMap != 0)
        {
            program.Set("uSunView", light.SunView);
            Bind("uSunMap", 2, light.SunMap);
        }
        parts.Draw();
        // Light lies behind the figures that have been drawn, and hides nothing.
        Rlgl.DisableDepthMask();
        glows.Draw();
        // Must be switched on again, or whatever is drawn later would leave no depth.
        Rlgl.EnableDepthMask();
        End();
    }

    /// <summary>Draws the prepared figures as the sun sees them, turned towards it, into the current depth map.</summary>
    public void DrawShadows(in Matrix4x4 sunView, Vector3 sun)
    {
        if (parts.Count == 0) return;
        // The cards stand upright here and face the sun instead of the camera. Only the parts are
        // drawn, so glows cast no shadow.
        Begin(sunView, Maths.Normalise(Vector3.Cross(Vector3.UnitY, -sun)), Vector3.UnitY, shadow: true);
        parts.Draw();
        End();
    }

    void Begin(in Matrix4x4 seen, Vector3 across, Vector3 above, bool shadow)
    {
        // Raylib collects its own shapes and draws them later; they are sent off now, before the
        // state they were meant for changes.
        Rlgl.DrawRenderBatchActive();
        // Mirrored figures wind the other way.
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        program.Use();
        program.Set("uView", seen);
        program.Set("uRight", across);
        program.Set("uUp", above);
        program.Set("uShadowPass", shadow ? 1f : 0f);
        program.Set("uAtlas", new Vector3(1f / PartAtlas.Width, 1f / atlas.Height, 1 / PartAtlas.Density));
        program.Set("uUnit", new Vector2(PartAtlas.Width, atlas.Height) / PartAtlas.Density);
        program.Set("uField", new Vector2(PartAtlas.Outside, PartAtlas.Outside + PartAtlas.Inside));
        Bind("uParts", 0, texture);
        Bind("uSquad", 1, squadTexture);
    }

    /// <summary>
    /// Sets a value of the program, so the program must be in use, as it is after Begin.
    /// </summary>
    void Bind(string name, int slot, uint id)
    {
        program.Set(name, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
    }

    static void End()
    {
        // Counts down so that slot 0 is the active one at the end, ready for the drawing that
        // follows. Slot 2 is cleared whether or not a sun map was bound.
        for (var slot = 2; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>
    /// The textures are plain ids that no collector would free, so they are unloaded by hand, while
    /// the graphics context still exists.
    /// </summary>
    public void Dispose()
    {
        parts.Dispose();
        glows.Dispose();
        Rlgl.UnloadTexture(texture);
        Rlgl.UnloadTexture(squadTexture);
        program.Dispose();
    }
}
