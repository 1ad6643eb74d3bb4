using Engine;

namespace Desktop.Figures;

/// <summary>Areas that take the squad's colour are drawn in magenta: #f0f, its shade #c0c, its light #f9f.</summary>
static class SquadPaint
{
    const float ShadeShare = .26f, LightShare = .34f;
    static readonly Color Shade = Color.Parse("2A1C4A"), Light = Color.Parse("FFF0C8");

    public static bool IsIn(string drawing) => drawing.Contains("#f0f", StringComparison.Ordinal)
        || drawing.Contains("#c0c", StringComparison.Ordinal) || drawing.Contains("#f9f", StringComparison.Ordinal);

    public static string Paint(string drawing, Color squad) => drawing
        .Replace("#f0f", squad.ToString()[..7], StringComparison.Ordinal)
        .Replace("#c0c", Color.Lerp(squad, Shade, ShadeShare).ToString()[..7], StringComparison.Ordinal)
        .Replace("#f9f", Color.Lerp(squad, Light, LightShare).ToString()[..7], StringComparison.Ordinal);
}
