using System.Globalization;

namespace Desktop.Shell;

/// <summary>One line of a pilot's script: a word and what belongs to it.</summary>
public readonly record struct PilotStep(int Line, string Word, string[] Values)
{
    public float Number(int index) => float.Parse(Values[index], CultureInfo.InvariantCulture);
}

/// <summary>
/// A text script that plays the game. One step a line; "#" begins a remark.
/// <code>
/// wait SECONDS        lets the game run
/// shot NAME           takes a picture
/// </code>
/// </summary>
public static class PilotScript
{
    // How many values a word takes at least and at most, and how many of the first ones are numbers.
    static readonly Dictionary<string, (int Least, int Most, int Numbers)> Words = new()
    {
        ["wait"] = (1, 1, 1),
        ["shot"] = (1, 1, 0),
    };

    public static IReadOnlyList<PilotStep> Read(string path) => Parse(File.ReadAllText(path), path);

    public static IReadOnlyList<PilotStep> Parse(string text, string name)
    {
        var steps = new List<PilotStep>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var parts = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 0) continue;
            var values = parts[1..];
            if (!Words.TryGetValue(parts[0], out var rule))
                throw Mistake($"\"{parts[0]}\" is no step; expected one of {string.Join(", ", Words.Keys)}");
            if (values.Length < rule.Least || values.Length > rule.Most)
                throw Mistake($"{parts[0]} takes {(rule.Least == rule.Most ? rule.Least : $"{rule.Least} to {rule.Most}")} values, not {values.Length}");
            for (var i = 0; i < Math.Min(rule.Numbers, values.Length); i++)
                if (!float.TryParse(values[i], NumberStyles.Float, CultureInfo.InvariantCulture, out _))
                    throw Mistake($"{parts[0]} needs a number, not \"{values[i]}\"");
            steps.Add(new(number, parts[0], values));
        }
        return steps;

        FormatException Mistake(string what) => new($"{name}:{number}: {what}");
    }
}
