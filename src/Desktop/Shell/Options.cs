using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Desktop.Shell;

/// <summary>What the command line asks for.</summary>
public sealed record Options
{
    public const string Usage = """
        Skerryhold

          --pilot FILE     plays by the text script FILE, at a fixed frame time
          --shots DIR      where pictures land (out)
          --profile DIR    keeps preferences in DIR
          --seed N         repeats the same chances
          --size WxH       size of the window in pixels
          --gallery NAME   opens one thing alone; "list" names them all, "all" takes a picture of each,
                           "map-*" of those that begin so
          --sounds ...     NAME FILE.wav writes a sound or an event, START ... measures sounds
          --check-content  names mistakes in the folder "content", with file and line
          --timings        prints what the start took, and what frames cost
          --help           this text
        """;

    public string? Pilot { get; private set; }
    public string Shots { get; private set; } = "out";
    public string? Profile { get; private set; }
    public int? Seed { get; private set; }
    public (int Width, int Height)? Size { get; private set; }
    public string? Gallery { get; private set; }

    /// <summary>Pictures of exhibits are wanted instead of one to look at: of many, or because nobody sees the screen.</summary>
    public bool TakesPictures => Gallery != null && (Gallery.EndsWith('*') || Pilot == null && Environment.GetEnvironmentVariable("SKERRYHOLD_UNSEEN") == "1");

    public bool Timings { get; private set; }
    public bool Help { get; private set; }

    public static bool TryParse(ReadOnlySpan<string> arguments, [NotNullWhen(true)] out Options? options, [NotNullWhen(false)] out string? mistake)
    {
        var read = new Options();
        options = null;
        mistake = null;
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            switch (name)
            {
                case "--help" or "-h": read.Help = true; continue;
                case "--timings": read.Timings = true; continue;
            }
            var value = i + 1 < arguments.Length ? arguments[++i] : null;
            mistake = value == null ? $"{name} is unknown or lacks its value; see --help" : read.Set(name, value);
            if (mistake != null) return false;
        }
        options = read;
        return true;
    }

    string? Set(string name, string value)
    {
        switch (name)
        {
            case "--pilot": Pilot = value; return null;
            case "--gallery": Gallery = value == "all" ? "*" : value; return null;
            case "--shots": Shots = value; return null;
            case "--profile": Profile = value; return null;
            case "--seed":
                if (!int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var seed)) return $"--seed needs a whole number, not \"{value}\"";
                Seed = seed;
                return null;
            case "--size":
                if (value.Split('x') is not [var w, var h] || !int.TryParse(w, out var width) || !int.TryParse(h, out var height) || width < 64 || height < 64)
                    return $"--size needs a width and a height like 780x1688, not \"{value}\"";
                Size = (width, height);
                return null;
            default: return $"{name} is unknown; see --help";
        }
    }
}
