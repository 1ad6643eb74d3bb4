using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using Engine;
using SkiaSharp;

namespace Desktop.Figures;

/// <param name="Box">Left, top, right, bottom of what is drawn, in the drawing's units.</param>
/// <param name="Origin">Where the drawing's point (0, 0) lies in the atlas, in texels.</param>
readonly record struct Part(Vector4 Box, Vector2 Origin)
{
    public bool IsEmpty => Box == default;
}

/// <param name="Name">Its folder in the cache.</param>
/// <param name="Density">Texels for one unit of a drawing.</param>
/// <param name="Outside">How far the distance reaches beyond a part, in units: enough for the widest contour.</param>
/// <param name="GuestHeight">This many of the lowest rows are free for pictures that come while the game runs.</param>
public sealed record AtlasKind(string Name, float Density, float Outside, int GuestHeight)
{
    public static readonly AtlasKind Usual = new("figures", 1.6f, 17, 128);

    /// <summary>For a few figures that are seen large. They carry no flag, and their contour is narrow beside them.</summary>
    public static readonly AtlasKind CloseUp = new("close-ups", 3.6f, 4, 0);
}

/// <summary>
/// All parts of all figures in one picture. Colour lies over ink; alpha tells how far a texel lies from the part's outline, so
/// that contours can be drawn at any width. Glows keep plain alpha. A second picture says how much of the squad's colour comes
/// on top.
/// </summary>
public sealed class PartAtlas
{
    public const int Width = 2048;

    /// <summary>How far the distance reaches into a part, in units, for the light on edges.</summary>
    public const float Inside = 7;

    public static readonly SKColor Ink = SKColor.Parse("#1C1926");

    // Grows with every change to how parts are drawn.
    const string Version = "5";

    readonly Dictionary<string, Part[]> partsOf = [];

    public AtlasKind Kind { get; private init; } = AtlasKind.Usual;

    public int Height { get; private init; }

    public ReadOnlyMemory<byte> Pixels { get; private set; }

    /// <summary>Share of the squad's colour, one byte a texel.</summary>
    public ReadOnlyMemory<byte> Squad { get; private set; }

    /// <summary>Of the pixels and of the squad's shares, once <see cref="Reduce"/> has made them.</summary>
    public (Mipmaps Pixels, Mipmaps Squad)? Reductions { get; private set; }

    /// <summary>The parts of a figure, slot by slot.</summary>
    internal Part[] Of(SkeletonData figure) => partsOf[figure.Name];

    /// <summary>Lets go of the texels once they are on the graphics card.</summary>
    public void DropTexels()
    {
        Pixels = Squad = default;
        Reductions = null;
    }

    /// <summary>Does the driver's part of the loading, for an atlas that is read in the background.</summary>
    public PartAtlas Reduce()
    {
        const int Levels = 3;
        Reductions = (new(Pixels.Span, Width, Height, Levels), new(Squad.Span, Width, Height, Levels));
        return this;
    }

    /// <summary>Renders the atlas into the cache unless it is there, so that <see cref="Load"/> is quick.</summary>
    public static void Cache(IEnumerable<string> figures, AtlasKind kind)
    {
        var all = figures.Select(Skeletons.Get).ToArray();
        if (!DerivedCache.Has(kind.Name, KeyOf(all, kind))) Read(all, kind);
    }

    public static PartAtlas Load(IEnumerable<string> figures, AtlasKind kind)
    {
        var all = figures.Select(Skeletons.Get).ToArray();
        var bytes = Read(all, kind);

        // Height, parts slot by slot, pixels, shares.
        var height = BitConverter.ToInt32(bytes);
        var squad = bytes.Length - Width * height;
        var atlas = new PartAtlas
        {
            Kind = kind,
            Height = height,
            Pixels = bytes.AsMemory((squad - Width * height * 4)..squad),
            Squad = bytes.AsMemory(squad),
        };
        var parts = MemoryMarshal.Cast<byte, Part>(bytes.AsSpan(4..(squad - Width * height * 4)));
        foreach (var figure in all)
        {
            atlas.partsOf[figure.Name] = parts[..figure.Slots.Count].ToArray();
            parts = parts[figure.Slots.Count..];
        }
        return atlas;
    }

    static byte[] Read(SkeletonData[] figures, AtlasKind kind) => DerivedCache.Get(kind.Name, KeyOf(figures, kind), () => Build(figures, kind));

    static string KeyOf(SkeletonData[] figures, AtlasKind kind)
    {
        var sources = figures.SelectMany(figure => figure.Art).Distinct().Order(StringComparer.Ordinal).Select(PartDrawings.TextOf);
        var asked =
            from figure in figures
            let slots = figure.Slots.Select(slot => $"{slot.Part}/{slot.Use == SlotUse.Glow}")
            select $"{figure.Name}: {string.Join(' ', figure.Art)}: {string.Join(' ', slots)}";
        return DerivedCache.KeyOf([Version, FormattableString.Invariant($"{kind.Density} {kind.Outside} {kind.GuestHeight}"), .. asked, .. sources]);
    }

    static byte[] Build(SkeletonData[] figures, AtlasKind kind)
    {
        var drawings = new PartDrawings();
        var numbers = new Dictionary<(string File, string Part, bool Glow), int>();
        var slots = (from figure in figures
                     from slot in figure.Slots
                     select drawings.Find(figure, slot.Part) is { } file ? Number((file, slot.Part, slot.Use == SlotUse.Glow)) : -1).ToArray();
        var keys = numbers.Keys.ToArray();
        var cuts = new PartCut?[keys.Length];
        Parallel.For(0, keys.Length, i => cuts[i] = PartCut.Make(drawings.Extract(keys[i].File, keys[i].Part), keys[i].Glow, kind));

        var parts = new Part[keys.Length];
        var places = new (int X, int Y)[keys.Length];
        int x = 0, y = 0, row = 0;
        foreach (var i in Enumerable.Range(0, cuts.Length).Where(i => cuts[i] != null).OrderByDescending(i => cuts[i]!.Height))
        {
            var cut = cuts[i]!;
            if (x + cut.Width > Width) (x, y, row) = (0, y + row, 0);
            places[i] = (x, y);
            parts[i] = new(cut.Box, new(x - cut.Left, y - cut.Top));
            x += cut.Width;
            row = Math.Max(row, cut.Height);
        }
        var height = (y + row + 63) / 64 * 64 + kind.GuestHeight;

        var header = 4 + slots.Length * Marshal.SizeOf<Part>();
        var made = new byte[header + Width * height * 5];
        BitConverter.TryWriteBytes(made, height);
        var shown = MemoryMarshal.Cast<byte, Part>(made.AsSpan(4..header));
        for (var i = 0; i < slots.Length; i++) shown[i] = slots[i] < 0 ? default : parts[slots[i]];
        var pixels = MemoryMarshal.Cast<byte, uint>(made.AsSpan(header, Width * height * 4));
        var squad = made.AsSpan(header + Width * height * 4);
        pixels.Fill((uint)(Ink.Red | Ink.Green << 8 | Ink.Blue << 16));
        for (var i = 0; i < cuts.Length; i++)
        {
            if (cuts[i] is not { } cut) continue;
            var from = MemoryMarshal.Cast<byte, uint>(cut.Pixels);
            for (var line = 0; line < cut.Height; line++)
            {
                var to = (places[i].Y + line) * Width + places[i].X;
                from.Slice(line * cut.Width, cut.Width).CopyTo(pixels[to..]);
                cut.Squad?.AsSpan(line * cut.Width, cut.Width).CopyTo(squad[to..]);
            }
        }
        return made;

        int Number((string, string, bool) part)
        {
            if (!numbers.TryGetValue(part, out var number)) numbers[part] = number = numbers.Count;
            return number;
        }
    }
}
