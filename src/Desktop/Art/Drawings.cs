using System.Xml.Linq;
using Engine;
using SkiaSharp;
using Svg.Skia;

namespace Desktop.Art;

/// <summary>
/// Vector drawings turned into recorded pictures. Beside plain SVG they may say &lt;use href="picture:NAME" x y width&gt;, which
/// puts another picture there.
/// </summary>
public static class Drawings
{
    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    /// <summary>Records a picture with the upper left corner of its box at 0, 0. It is never disposed: the recording belongs to it.</summary>
    public static SKPicture Record(Picture picture, Func<string, XElement> load)
    {
        var alone = Alone(picture, load);
        alone.SetAttributeValue("viewBox", FormattableString.Invariant($"{picture.Box.X} {picture.Box.Y} {picture.Box.Width} {picture.Box.Height}"));
        alone.SetAttributeValue("width", picture.Box.Width);
        alone.SetAttributeValue("height", picture.Box.Height);
        var drawing = new SKSvg();
        return drawing.FromSvg(alone.ToString(SaveOptions.DisableFormatting))
            ?? throw new FormatException($"{picture.File}: {picture.Sprite.Name} cannot be drawn");
    }

    /// <summary>The picture's own elements with everything they refer to, in the sheet's space.</summary>
    static XElement Alone(Picture picture, Func<string, XElement> load)
    {
        var root = load(picture.File);
        var content = picture.Group == null
            ? root.Elements()
            : root.Elements(Svg + "defs").Concat(root.Elements(Svg + "g").Where(group => (string?)group.Attribute("id") == picture.Group));
        var alone = new XElement(root.Name, root.Attributes().Where(attribute => !attribute.Name.LocalName.StartsWith("data-")), content);
        foreach (var use in alone.Descendants(Svg + "use").ToArray())
            if ((string?)use.Attribute("href") is { } target && target.StartsWith("picture:"))
                use.ReplaceWith(Include(use, target["picture:".Length..], picture, load));
        return alone;
    }

    static XElement Include(XElement use, string name, Picture asker, Func<string, XElement> load)
    {
        if (!Pictures.All.TryGetValue(name, out var picture) || picture == asker)
            throw new FormatException($"{asker.File}: {asker.Sprite.Name} shows \"{name}\", which is no other picture");
        var inner = Alone(picture, load);
        var scale = ((float?)use.Attribute("width") ?? picture.Box.Width) / picture.Box.Width;
        float x = (float?)use.Attribute("x") ?? 0, y = (float?)use.Attribute("y") ?? 0;
        var kept = inner.Attributes()
            .Where(attribute => !attribute.IsNamespaceDeclaration && attribute.Name.LocalName is not ("viewBox" or "width" or "height"));
        var placed = new XElement(Svg + "g", kept, inner.Elements());
        placed.SetAttributeValue("transform", FormattableString.Invariant(
            $"{(string?)use.Attribute("transform")} translate({x} {y}) scale({scale}) translate({-picture.Box.X} {-picture.Box.Y})").Trim());
        if (use.Attribute("opacity") is { } opacity) placed.SetAttributeValue("opacity", opacity.Value);
        return placed;
    }
}
