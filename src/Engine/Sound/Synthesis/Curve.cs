using System.Text.Json.Serialization;

namespace Engine.Sound.Synthesis;

/// <summary>
/// A value that may move over time: a plain number, a note ("D4"), or points "0:440 0.1:220" (seconds:value).
/// Values that start with x are multiples of the note being played.
/// </summary>
[JsonConverter(typeof(WrittenConverter<Curve>))]
public sealed class Curve : IWritten<Curve>
{
    readonly double[] times, values;

    Curve(double[] times, double[] values, bool relative) => (this.times, this.values, Relative) = (times, values, relative);

    public bool Relative { get; }

    public bool Steady => values.Length == 1;

    public double First => values[0];

    public static implicit operator Curve(double value) => new([0], [value], false);

    public static Curve Parse(string text)
    {
        var points = Numbers.Words(text);
        if (points.Length == 0) throw new FormatException("expected a number, a note or points");
        var times = new double[points.Length];
        var values = new double[points.Length];
        var relative = false;
        for (var i = 0; i < points.Length; i++)
        {
            var colon = points[i].IndexOf(':');
            if (colon > 0) times[i] = Numbers.Number(points[i][..colon]);
            else if (points.Length > 1) throw new FormatException($"'{text}': write points as seconds:value");
            if (i > 0 && times[i] <= times[i - 1]) throw new FormatException($"'{text}': times must grow");
            var value = points[i][(colon + 1)..];
            if (value.StartsWith('x')) (relative, value) = (true, value[1..]);
            values[i] = value != "" && char.IsLetter(value[0]) ? Pitch.Hertz(Pitch.Parse(value)) : Numbers.Number(value);
        }
        return new Curve(times, values, relative);
    }

    /// <summary>A straight line between points, as suits levels.</summary>
    public double At(double time)
    {
        var (i, part) = Find(time);
        return part == 0 ? values[i] : values[i] + (values[i + 1] - values[i]) * part;
    }

    /// <summary>Equal steps in pitch between points, as suits frequencies.</summary>
    public double HertzAt(double time)
    {
        var (i, part) = Find(time);
        return part == 0 ? values[i] : values[i] * Math.Pow(values[i + 1] / values[i], part);
    }

    (int Point, double Part) Find(double time)
    {
        var i = 0;
        while (i < times.Length && times[i] <= time) i++;
        return i == 0 ? (0, 0) : i == times.Length ? (i - 1, 0) : (i - 1, (time - times[i - 1]) / (times[i] - times[i - 1]));
    }
}
