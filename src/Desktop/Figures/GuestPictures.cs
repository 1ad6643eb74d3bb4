using Desktop.Art;
using Desktop.Graphics;
using Engine;
using SkiaSharp;

namespace Desktop.Figures;

/// <summary>
/// Pictures that the game hangs on figures, such as a squad's cloth and sign. They move into a free strip of the atlas when
/// they are first shown, so that figures stay one draw call.
/// </summary>
sealed unsafe class GuestPictures(PictureBook pictures, PartAtlas atlas, uint parts)
{
    readonly Dictionary<(Texture, Part), Part> known = [];
    int next;
    bool stale;

    /// <summary>The picture in place of one of the figure's own parts, as large as that.</summary>
    public Part Get(Texture texture, in Part place)
    {
        if (!known.TryGetValue((texture, place), out var guest)) known[(texture, place)] = guest = Move(texture, place);
        return guest;
    }

    /// <summary>Call when all of a frame have been asked for.</summary>
    public void Finish()
    {
        if (!stale) return;
        stale = false;
        Textures.Bind(0, parts);
        Gl.GenerateMipmap(Gl.Texture2D);
    }

    Part Move(Texture texture, in Part place)
    {
        if (pictures.Find(texture.Name) is not { } drawing) return place;
        var box = new SKRect(place.Box.X, place.Box.Y, place.Box.Z, place.Box.W);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(box);
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / texture.Width, box.Height / texture.Height);
        canvas.DrawPicture(drawing);
        using var picture = recorder.EndRecording();
        var cut = PartCut.Make(picture, box, glow: false, atlas.Kind);
        if (next + cut.Width > PartAtlas.Width || cut.Height > atlas.Kind.GuestHeight)
        {
            Log.Warning($"Figures have no room for the picture {texture}");
            return place;
        }
        var top = atlas.Height - atlas.Kind.GuestHeight;
        Textures.Bind(0, parts);
        fixed (byte* start = cut.Pixels) Gl.TexSubImage2D(Gl.Texture2D, 0, next, top, cut.Width, cut.Height, Gl.Rgba, Gl.UnsignedByte, start);
        stale = true;
        var guest = new Part(cut.Box, new(next - cut.Left, top - cut.Top));
        next += cut.Width;
        return guest;
    }
}
