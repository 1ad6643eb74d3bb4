/*
 * Draws a figure as a vector picture with an ink contour and keeps the result in the cache. Record
 * builds a key from the sprite's name, its box, the rigs and the figure's art, and hands Draw to
 * the cache as the way to make what is missing. Draw places the painted parts by the bones of a
 * newly made skeleton, then stacks glow, contour and body in that order.
 */
using Engine;
using SkiaSharp;

namespace Desktop.Figures;

/// <summary>Still pictures of figures for the interface: "face-swords-hero" for a card, "figure-swords-hero" from head to foot.</summary>
static class FigurePictures
{
    // Grows with every change to how figures are pictured.
    const string Version = "2";

    const float Contour = 2.6f;

    static readonly PartDrawings Drawings = new();

    /// <summary>Stands for all rigs, as one may build on another.</summary>
    static readonly Lazy<string> RigsKey = new(static () =>
        DerivedCache.KeyOf([.. Directory.EnumerateFiles(Skeletons.Folder, "*.rig").Order(StringComparer.Ordinal).Select(File.ReadAllText)]));

    /// <summary>Drawn from its upper left corner, a unit for each unit of the picture.</summary>
    public static SKPicture Record(Picture picture)
    {
        var isFace = picture.Sprite.Name.StartsWith(Pictures.Face, StringComparison.Ordinal);
        var figure = picture.Model.Data;
        var key = DerivedCache.KeyOf([Version, picture.Sprite.Name, picture.Box.ToString(), RigsKey.Value, .. figure.Art.Select(PartDrawings.TextOf)]);
        using var data = SKData.CreateCopy(DerivedCache.Get("portraits", key, () => Draw(figure, picture, isFace).Serialize().ToArray()));
        return SKPicture.Deserialize(data);
    }

    static SKPicture Draw(SkeletonData figure, Picture picture, bool isFace)
    {
        var shown = new SkeletonAnimation(figure);
        // Cloth and emblem slots stay out, and a face also drops the slots named in Without. Parts
        // that have no drawing, or that their bone squashes flat (a determinant near 0), are
        // skipped.
        var parts = figure.Slots.Where(slot => slot.Use is SlotUse.Part or SlotUse.Glow && !(isFace && figure.Face.Without.Contains(slot.Name)))
            .Select(slot => (Slot: slot, File: Drawings.Find(figure, slot.Part), Matrix: shown.BoneMatrix(slot.Bone)))
            .Where(part => part.File != null && MathF.Abs(part.Matrix.GetDeterminant()) > 1e-4f)
            .Select(part => (part.Slot, part.Matrix, Text: Drawings.Extract(part.File!, part.Slot.Part)))
            .Select(part => (part.Slot, part.Matrix, Drawing: PartDrawings.Parse(SquadPaint.Paint(part.Text, picture.Model.Paint))))
            .ToArray();
        using var body = Together(SlotUse.Part);
        using var glow = Together(SlotUse.Glow);

        var from = picture.Figure!.Value;
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(0, 0, picture.Box.Width, picture.Box.Height));
        canvas.ClipRect(new(0, 0, picture.Box.Width, picture.Box.Height));
        // The widths alone set the scale for both axes, so nothing is distorted: a box 200 wide
        // over a figure area 50 wide gives 4. The translation below acts on points first and
        // brings the area's upper left corner to (0, 0).
        canvas.Scale(picture.Box.Width / from.Width);
        canvas.Translate(-from.X, -from.Y);
        canvas.DrawPicture(glow);

        // The whole figure's contour: its shape in ink, shifted round a circle. A filter does that with pixels, in one go.
        const int Steps = 16;
        var shifts = new SKImageFilter[Steps];
        for (var i = 0; i < Steps; i++)
        {
            // Steps lie 22.5 degrees apart; step 4 shifts by (0, 2.6).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Steps);
            shifts[i] = SKImageFilter.CreateOffset(cos * Contour, sin * Contour);
        }
        using var ink = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateColorFilter(SKColorFilter.CreateBlendMode(PartAtlas.Ink, SKBlendMode.SrcIn), SKImageFilter.CreateMerge(shifts)),
        };
        // The layer gathers the body, and Restore runs the filter on it: SrcIn keeps the alpha and
        // swaps the colour for ink. Drawing the body again on top leaves only the rim in sight.
        canvas.SaveLayer(ink);
        canvas.DrawPicture(body);
        canvas.Restore();
        canvas.DrawPicture(body);
        return recorder.EndRecording();

        SKPicture Together(SlotUse use)
        {
            using var together = new SKPictureRecorder();
            var into = together.BeginRecording(SKRect.Inflate(PartDrawings.Room, 200, 200));
            foreach (var (slot, matrix, drawing) in parts)
            {
                if (slot.Use != use) continue;
                into.Save();
                // Matrix3x2 works on row vectors and SKMatrix on column vectors, so M21 comes
                // before M12 and the shift M31, M32 fills the last column.
                into.Concat(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
                into.DrawPicture(drawing);
                into.Restore();
            }
            return together.EndRecording();
        }
    }
}
