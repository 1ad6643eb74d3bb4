using System.Collections.Concurrent;
using System.Xml.Linq;
using Desktop.Figures;
using Engine;
using SkiaSharp;

namespace Desktop.Art;

/// <summary>All interface pictures, recorded once and kept; reading a recording takes no time beside reading a drawing.</summary>
public sealed class PictureBook
{
    // Grows with every change to how drawings are recorded.
    const string Version = "1";

    readonly Dictionary<string, (int Start, int Length)> places = [];
    readonly Dictionary<string, SKPicture> opened = [];
    readonly byte[] bytes;

    PictureBook(byte[] bytes)
    {
        this.bytes = bytes;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        while (reader.BaseStream.Position < bytes.Length)
        {
            var (name, length) = (reader.ReadString(), reader.ReadInt32());
            places[name] = ((int)reader.BaseStream.Position, length);
            reader.BaseStream.Position += length;
        }
    }

    public static PictureBook Load()
    {
        var files = Pictures.All.Values.Where(picture => picture.Figure == null).Select(picture => picture.File).Distinct().ToArray();
        var key = DerivedCache.KeyOf([Version, .. files, .. files.Select(File.ReadAllText)]);
        return new(DerivedCache.Get("pictures", key, RecordAll));
    }

    /// <summary>Drawn from its upper left corner, a unit for each unit of the drawing.</summary>
    public SKPicture? Find(string name)
    {
        if (opened.TryGetValue(name, out var known)) return known;
        if (Pictures.Named(name) is { Figure: not null } picture) return opened[name] = FigurePictures.Record(picture);
        if (!places.TryGetValue(name, out var place)) return null;
        using var data = SKData.CreateCopy(bytes.AsSpan(place.Start, place.Length));
        return opened[name] = SKPicture.Deserialize(data);
    }

    /// <summary>The picture's pixels in a square, rows from the top, four bytes each; nothing for a missing one, which the log tells of.</summary>
    public byte[]? Draw(string name, int size)
    {
        var sprite = Pictures.Get(name);
        if (Find(name) is not { } drawing) return null;
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(size / sprite.Width, size / sprite.Height);
        canvas.DrawPicture(drawing);
        return bitmap.Bytes;
    }

    static byte[] RecordAll()
    {
        var files = new ConcurrentDictionary<string, XElement>();
        var pictures = Pictures.All.Values.Where(picture => picture.Figure == null).ToArray();
        var recorded = new byte[pictures.Length][];
        Parallel.For(0, pictures.Length, i =>
        {
            using var data = Drawings.Record(pictures[i], file => files.GetOrAdd(file, static path => XElement.Load(path))).Serialize();
            recorded[i] = data.ToArray();
        });
        var made = new MemoryStream();
        using var writer = new BinaryWriter(made);
        for (var i = 0; i < pictures.Length; i++)
        {
            writer.Write(pictures[i].Sprite.Name);
            writer.Write(recorded[i].Length);
            writer.Write(recorded[i]);
        }
        return made.ToArray();
    }
}
