using Engine;

namespace Desktop.Graphics;

/// <summary>Shaders by the name of their file. While <see cref="Watch"/> is on, a changed file is taken over at once.</summary>
public static class ShaderLibrary
{
    static readonly Dictionary<string, Shader> Known = [];
    static long nextLook;

    public static bool Watch { get; set; }

    public static Shader Get(string name)
    {
        if (!Known.TryGetValue(name, out var program)) Known[name] = program = new(new ShaderSource(name));
        return program;
    }

    /// <summary>Call once a frame.</summary>
    public static void Refresh()
    {
        if (!Watch || Environment.TickCount64 < nextLook) return;
        nextLook = Environment.TickCount64 + 500;
        foreach (var (name, old) in Known.ToArray())
        {
            if (old.Source.Changed == old.Loaded) continue;
            try
            {
                Known[name] = new(new ShaderSource(name));
                Log.Info($"Shader {name} is new");
            }
            catch (Exception error) when (error is FormatException or IOException)
            {
                Log.Error(error.Message);
                nextLook += 2000;
            }
        }
    }
}
