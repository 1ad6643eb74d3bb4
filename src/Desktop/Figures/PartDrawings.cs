using System.Collections.Concurrent;
using System.Xml.Linq;
using Engine;
using SkiaSharp;
using Svg.Skia;

namespace Desktop.Figures;

/// <summary>The parts of figures as vector drawings: groups with an id in the files that a figure names.</summary>
sealed class PartDrawings
{
    /// <summary>Room in which every part of every figure lies, in its own units.</summary>
    public static readonly SKRect Room = new(-200, -300, 200, 100);

    readonly ConcurrentDictionary<string, Lazy<XDocument>> files = [];

    static string PathOf(string file) => ContentFolder.PathOf($"art/figures/{file}.svg");

    public static string TextOf(string file) => File.ReadAllText(PathOf(file));

    /// <summary>The drawing that holds a figure's part; none if the part is empty there or nowhere to be found.</summary>
    public string? Find(SkeletonData figure, string part)
    {
        foreach (var file in figure.Art)
            if (GroupOf(file, part) is { } group) return group.HasElements ? file : null;
        return null;
    }

    /// <summary>A part alone, as a drawing of its own with the whole room around it.</summary>
    public string Extract(string file, string part)
    {
        var root = files[file].Value.Root!;
        var alone = new XElement(root.Name, root.Attributes(), root.Elements(root.Name.Namespace + "defs"), GroupOf(file, part));
        alone.SetAttributeValue("viewBox", $"{Room.Left} {Room.Top} {Room.Width} {Room.Height}");
        alone.SetAttributeValue("width", Room.Width);
        alone.SetAttributeValue("height", Room.Height);
        return alone.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>The part's picture in the figure's own space.</summary>
    public static SKPicture Parse(string drawing)
    {
        // The picture lives as long as the drawing that made it, so that one is never disposed of.
        var parsed = new SKSvg().FromSvg(drawing) ?? throw new InvalidDataException($"This cannot be drawn: {drawing}");
        using var recorder = new SKPictureRecorder();
        // The drawing came out with its upper left corner at 0, 0.
        var canvas = recorder.BeginRecording(Room);
        canvas.Translate(Room.Left, Room.Top);
        canvas.DrawPicture(parsed);
        return recorder.EndRecording();
    }

    XElement? GroupOf(string file, string part)
    {
        var root = files.GetOrAdd(file, name => new(() => XDocument.Load(PathOf(name)))).Value.Root!;
        foreach (var group in root.Elements(root.Name.Namespace + "g"))
            if ((string?)group.Attribute("id") == part) return group;
        return null;
    }
}
