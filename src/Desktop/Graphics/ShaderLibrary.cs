using Engine;

namespace Desktop.Graphics;

/// <summary>Shaders by the name of their file. While <see cref="Watch"/> is on, a changed file is taken over at once.</summary>
public static class ShaderLibrary
{
    static readonly Dictionary<(string Name, int Detail, int Shadows), Shader> Known = [];
    static long nextLook;

    // Told once; the next change is another try.
    static DateTime refused;

    public static bool Watch { get; set; } = Environment.GetEnvironmentVariable("SKERRYHOLD_WATCH") == "1";

    /// <summary>What shaders read as DETAIL (0 to 2) and SHADOWS (0 to 3). Each setting has programs of its own, as branches save nothing everywhere.</summary>
    public static (int Detail, int Shadows) Quality { get; set; } = (2, 3);

    /// <summary>Every shader that the game draws with. The other files of the folder are included by these.</summary>
    public static IReadOnlyList<string> Names { get; } =
    [
        "blur", "depth", "effects", "figures", "figures-depth", "figures-ink", "figures-soft", "finish",
        "glow", "interface", "land", "mark", "sea", "shore", "sky",
    ];

    public static Shader Get(string name)
    {
        var key = (name, Quality.Detail, Quality.Shadows);
        if (Known.TryGetValue(key, out var program)) return program;
        // Most shaders are the same at every quality, and each program costs a software renderer a megabyte.
        foreach (var other in Known.Values)
            if (other.Source.Name == name && !other.Source.UsesQuality) program = other;
        return Known[key] = program ?? Load(key);
    }

    static Shader Load((string Name, int Detail, int Shadows) key) =>
        new(new ShaderSource(key.Name, $"#define DETAIL {key.Detail}\n#define SHADOWS {key.Shadows}\n"));

    /// <summary>Call once a frame.</summary>
    public static void Refresh()
    {
        if (!Watch || Environment.TickCount64 < nextLook) return;
        nextLook = Environment.TickCount64 + 500;
        foreach (var (key, old) in Known.ToArray())
        {
            var changed = old.Source.Changed;
            if (changed == old.Source.Written || changed == refused) continue;
            try
            {
                Known[key] = Load(key);
                Log.Info($"Shader {key.Name} is new");
            }
            catch (Exception error) when (error is FormatException or IOException)
            {
                Log.Error(error.Message);
                refused = changed;
            }
        }
    }
}
