using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Engine;

/// <summary>A named drawing in a file: one of its groups, or the whole of it.</summary>
/// <param name="Box">What of the file's space the picture shows; y points down there.</param>
/// <param name="Detail">The most pixels for one unit that are worth drawing.</param>
public sealed record Picture(string File, string? Group, Rect Box, float Detail, Sprite Sprite)
{
    /// <summary>Shows a figure instead of a drawing's group: what of the figure's own space.</summary>
    public Rect? Figure { get; init; }

    /// <summary>The figure that is shown, and the colour that it wears.</summary>
    public (SkeletonData Data, Color Paint) Model { get; init; }
}

/// <summary>
/// The interface's pictures by name. Names, sizes and borders are read from the drawings' outlines alone, so that layouts come
/// out the same with and without a window; the drawing side makes the pixels when it shows them.
/// <para>
/// A file in art/ui with groups at its top is a sheet: each group with an id is a picture of that name. "data-box" (x y width
/// height) says which part of the sheet it shows when that is not all, "data-border" (left bottom right top) which borders keep
/// their size, "data-detail" the most pixels a unit that it is worth, for soft things of a screen's size, "data-drop" how far a
/// pressed button's face lies below the one at rest. A file without such groups is one picture, named like the file.
/// </para>
/// <para>Figures have theirs too: "face-swords-hero" for a card, "figure-swords-hero" from head to foot.</para>
/// </summary>
public static class Pictures
{
    /// <summary>What the names of figures' pictures begin with.</summary>
    public const string Face = "face-", Figure = "figure-";

    static Dictionary<string, Picture>? all;
    static readonly Dictionary<string, Sprite> Missing = [];
    static readonly Dictionary<string, Picture> Repainted = [];
    static readonly Lock Gate = new();

    public static string Folder => ContentFolder.PathOf("art/ui");

    public static IReadOnlyDictionary<string, Picture> All
    {
        get
        {
            lock (Gate) return all ??= ReadAll();
        }
    }

    public static Sprite? Find(string name) => All.GetValueOrDefault(name)?.Sprite;

    /// <summary>The picture, or a loud placeholder and a line in the log where none has that name.</summary>
    public static Sprite Get(string name)
    {
        if (Find(name) is { } found) return found;
        lock (Gate)
            if (!Missing.ContainsKey(name)) Log.Warning($"There is no picture \"{name}\" in {Folder}");
        return Placeholder(name);
    }

    /// <summary>What stands in for a missing picture, for those who report it themselves.</summary>
    public static Sprite Placeholder(string name)
    {
        lock (Gate)
        {
            if (!Missing.TryGetValue(name, out var known)) Missing[name] = known = MakeSprite(name, new(0, 0, 48, 48), default);
            return known;
        }
    }

    /// <summary>A figure's picture in another colour than its own. Any other picture stays as it is.</summary>
    public static Sprite Painted(Sprite sprite, Color paint)
    {
        if (Of(sprite.Texture) is not { Figure: not null } plain || plain.Model.Paint == paint) return sprite;
        var name = $"{sprite.Name}{paint}";
        lock (Gate)
        {
            if (!Repainted.TryGetValue(name, out var painted))
                Repainted[name] = painted = plain with { Sprite = MakeSprite(name, plain.Box, default), Model = (plain.Model.Data, paint) };
            return painted.Sprite;
        }
    }

    /// <summary>Among the authored pictures and those that have been painted.</summary>
    public static Picture? Named(string name)
    {
        lock (Gate) return All.GetValueOrDefault(name) ?? Repainted.GetValueOrDefault(name);
    }

    /// <summary>Whether the texture is a drawing's, to be made by the drawing side, and which.</summary>
    public static Picture? Of(Texture texture) => Named(texture.Name) is { } picture && picture.Sprite.Texture == texture ? picture : null;

    static Sprite MakeSprite(string name, in Rect box, Vector4 border, float drop = 0)
    {
        var texture = new Texture(name, (int)MathF.Round(box.Width), (int)MathF.Round(box.Height));
        return new(name, texture, new(0, 0, texture.Width, texture.Height)) { Border = border, Drop = drop };
    }

    static Dictionary<string, Picture> ReadAll()
    {
        var found = new Dictionary<string, Picture>();
        foreach (var file in Directory.EnumerateFiles(Folder, "*.svg").Order(StringComparer.Ordinal))
            try
            {
                Read(file, found);
            }
            catch (XmlException error)
            {
                throw new AssetException([new(Title(file), error.LineNumber, error.Message.Split(" Line ")[0])]);
            }
        foreach (var name in Skeletons.Names)
        {
            var figure = Skeletons.Get(name);
            Add(Face, figure.Face.Area);
            Add(Figure, figure.Stance);

            void Add(string kind, Rect area)
            {
                if (area == default) return;
                var box = new Rect(0, 0, MathF.Round(area.Width), MathF.Round(area.Height));
                var sprite = MakeSprite(kind + name, box, default);
                found[kind + name] = new(Skeletons.Folder, null, box, float.MaxValue, sprite) { Figure = area, Model = (figure, figure.Tint) };
            }
        }
        return found;
    }

    static string Title(string file) => $"content/art/ui/{Path.GetFileName(file)}";

    static void Read(string file, Dictionary<string, Picture> into)
    {
        using var xml = XmlReader.Create(file);
        xml.MoveToContent();
        var whole = Numbers(xml, "viewBox") is [var x, var y, var width, var height]
            ? new Rect(x, y, width, height)
            : throw Mistake("the drawing needs a viewBox of four numbers");
        var (border, detail) = (BorderOf(xml), DetailOf(xml));
        var isSheet = false;
        if (!xml.IsEmptyElement)
        {
            xml.Read();
            while (xml.NodeType != XmlNodeType.EndElement && !xml.EOF)
            {
                if (xml.NodeType == XmlNodeType.Element && xml.LocalName == "g" && xml.GetAttribute("id") is { } id)
                {
                    isSheet = true;
                    var box = Numbers(xml, "data-box") is [var left, var top, var wide, var high] ? new(left, top, wide, high) : whole;
                    Add(id, id, box, BorderOf(xml), DetailOf(xml), Numbers(xml, "data-drop", 1) is [var drop] ? drop : 0);
                }
                if (xml.NodeType == XmlNodeType.Element) xml.Skip();
                else xml.Read();
            }
        }
        if (!isSheet) Add(Path.GetFileNameWithoutExtension(file), null, whole, border, detail);

        void Add(string name, string? group, in Rect box, Vector4 edges, float detail, float drop = 0)
        {
            if (!into.TryAdd(name, new(file, group, box, detail, MakeSprite(name, box, edges, drop))))
                throw Mistake($"the name \"{name}\" is taken already, in {Title(into[name].File)}");
        }

        AssetException Mistake(string what) => new([new(Title(file), ((IXmlLineInfo)xml).LineNumber, what)]);

        Vector4 BorderOf(XmlReader at) => Numbers(at, "data-border") is [var l, var b, var r, var t] ? new(l, b, r, t) : default;

        float DetailOf(XmlReader at) => Numbers(at, "data-detail", 1) is [var most] ? most : float.MaxValue;

        float[]? Numbers(XmlReader at, string attribute, int count = 4)
        {
            if (at.GetAttribute(attribute) is not { } text) return null;
            var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
            var numbers = new float[parts.Length];
            for (var i = 0; i < parts.Length; i++)
                if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                    throw Mistake($"{attribute} holds \"{parts[i]}\", which is no number");
            return numbers.Length == count ? numbers : throw Mistake($"{attribute} needs {count} numbers, not {numbers.Length}");
        }
    }
}
