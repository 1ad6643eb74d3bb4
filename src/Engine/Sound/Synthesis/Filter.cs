/*
 * Reads one written filter step and applies it to samples in place. The constructor sorts the
 * words into settings, and Run chooses between a tuned filter (Pass), saturation (Drive) and a
 * bank of vowel bands (Sing). Moving settings are read again every few samples. The running state
 * lives inside each call, so one instance can serve many sounds. In a ring, the end of the sound
 * is heard first to prepare that state.
 */
using System.Text.Json.Serialization;

namespace Engine.Sound.Synthesis;

/// <summary>
/// One step of a chain, written "low 0:4000 0.2:500 q0.8", "peak 300 q1 +6", "vowel 0:o 0.2:a size0.9" or "drive 9".
/// </summary>
[JsonConverter(typeof(WrittenConverter<Filter>))]
public sealed class Filter : IWritten<Filter>
{
    /// <summary>Filters follow moving frequencies in steps of this many samples.</summary>
    const int Step = 16;

    /// <summary>The first four formants of sung vowels, in Hz and dB.</summary>
    static readonly Dictionary<char, (double[] Hertz, double[] Level)> Vowels = new()
    {
        ['a'] = ([730, 1150, 2500, 3400], [0, -4, -14, -22]),
        ['e'] = ([460, 1850, 2550, 3500], [0, -9, -13, -22]),
        ['i'] = ([290, 2250, 3000, 3600], [0, -16, -18, -24]),
        ['o'] = ([450, 800, 2600, 3300], [0, -7, -24, -30]),
        ['u'] = ([320, 640, 2400, 3200], [0, -12, -34, -40]),
    };

    /// <summary>
    /// Null for drive and vowel; Run then takes a curve to mean Drive and its absence to mean Sing.
    /// </summary>
    readonly FilterKind? kind;
    /// <summary>
    /// Frequency for the tuned kinds, but decibels for drive, where just the first value counts.
    /// </summary>
    readonly Curve? curve;
    readonly List<(double Time, char Vowel)> vowels = [];
    readonly double q = 0.71, level, size = 1;

    Filter(string text)
    {
        var words = Numbers.Words(text);
        if (words.Length < 2) throw new FormatException($"'{text}': expected a filter and its frequency");
        if (words[0] == "vowel") q = 7;
        else if (words[0] != "drive")
            kind = Enum.TryParse<FilterKind>(words[0], ignoreCase: true, out var known)
                ? known
                : throw new FormatException($"no filter is called '{words[0]}'");
        var points = new List<string>();
        foreach (var word in words[1..])
        {
            // The first match wins, so a signed number is a level and never a point: "drive +9"
            // leaves no curve and is refused. In "0.2:a" the last two characters are cut off to
            // leave the time 0.2; a bare "a" starts at 0. Vowels must be written in order of time,
            // as Mouth searches them that way.
            if (word[0] == 'q') q = Numbers.Number(word[1..]);
            else if (word.StartsWith("size", StringComparison.Ordinal)) size = Numbers.Number(word[4..]);
            else if (word[0] is '+' or '-') level = Numbers.Number(word);
            else if (words[0] == "vowel" && Vowels.ContainsKey(word[^1])) vowels.Add((word.Length > 1 ? Numbers.Number(word[..^2]) : 0, word[^1]));
            else points.Add(word);
        }
        if (points.Count > 0) curve = Curve.Parse(string.Join(' ', points));
        // Exactly one of curve and vowels must be present; both or neither throws.
        if (curve == null == (vowels.Count == 0)) throw new FormatException($"'{text}': expected {(words[0] == "vowel" ? "vowels a e i o u" : "a frequency")}");
    }

    public static Filter Parse(string text) => new(text);

    /// <param name="ring">The sound closes in a ring: the filter comes in with the state in which the end leaves it.</param>
    public void Run(Span<float> x, Take take, Note? note = null, bool ring = false)
    {
        // Drive reads the last sample in a ring, which an empty span doesn't have.
        if (x.IsEmpty) return;
        if (kind != null) Pass(x, take, note, ring);
        else if (curve != null) Drive(x, curve.First, ring);
        else Sing(x, take, ring);
    }

    void Pass(Span<float> x, Take take, Note? note, bool ring)
    {
        var filter = new StateVariable();
        // Zero or negative, in whole steps: a ring of 1000 samples gives -992. Negative positions
        // stand for the end of the sound.
        var start = LeadIn(x.Length, ring);
        // One tuning is enough when neither the curve nor a note that it multiplies moves.
        if (curve!.Steady && (!curve.Relative || note is not { Steady: false }))
        {
            Tune(ref filter, 0, take, note);
            if (ring) filter.Run(x[^-start..], new float[-start]);
            filter.Run(x, x);
            return;
        }
        // Output of the lead-in is thrown away, so the end is still unfiltered when the main pass
        // reaches it.
        Span<float> unheard = stackalloc float[Step];
        for (var i = start; i < x.Length; i += Step)
        {
            var at = i < 0 ? i + x.Length : i;
            var stretch = x.Slice(at, Math.Min(Step, x.Length - at));
            Tune(ref filter, at, take, note);
            filter.Run(stretch, i < 0 ? unheard : stretch);
        }
    }

    /// <summary>
    /// Dividing by the take's time stretches the curve with the sound: at Time 2, the sample at 1 s
    /// reads the curve at 0.5 s. Relative curves follow the note, or stay as written without one;
    /// others follow the take's tone.
    /// </summary>
    void Tune(ref StateVariable filter, int at, Take take, Note? note) =>
        filter.Tune(kind!.Value, curve!.HertzAt(at / (double)Signal.Rate / take.Time) * (curve.Relative ? note?.HertzAt(at) ?? 1 : take.Tone), q, level);

    /// <summary>Where a filter begins to listen: in a ring, up to two seconds before the start.</summary>
    static int LeadIn(int length, bool ring) => ring ? -(Math.Min(length, 2 * Signal.Rate) / Step * Step) : 0;

    void Sing(Span<float> x, Take take, bool ring)
    {
        Span<StateVariable> formants = stackalloc StateVariable[4];
        Span<double> gains = stackalloc double[4], steps = stackalloc double[4];
        var start = LeadIn(x.Length, ring);
        for (var i = start; i < x.Length; i += Step)
        {
            var at = i < 0 ? i + x.Length : i;
            var (from, to, part) = Mouth(at / (double)Signal.Rate / take.Time);
            for (var f = 0; f < 4; f++)
            {
                var hertz = from.Hertz[f] + (to.Hertz[f] - from.Hertz[f]) * part;
                // A smaller size raises the formants: 730 Hz at size 0.9 becomes 811 Hz. The bands
                // get narrower upwards, q 7, 9, 11 and 13 by default.
                formants[f].Tune(FilterKind.Band, hertz / size * take.Tone, q + f * 2);
                // Alternating signs keep neighbouring bands from cancelling each other between
                // their peaks.
                var gain = Signal.Gain(from.Level[f] + (to.Level[f] - from.Level[f]) * part) * (f % 2 == 0 ? 1 : -1);
                if (i == start) gains[f] = gain;
                // Gains glide to their target over the step, since a jump would be heard as a
                // buzz; the very first step starts on its target.
                steps[f] = (gain - gains[f]) / Step;
            }
            foreach (ref var value in x.Slice(at, Math.Min(Step, x.Length - at)))
            {
                double sum = 0;
                for (var f = 0; f < 4; f++) sum += formants[f].Next(value) * (gains[f] += steps[f]);
                if (i >= 0) value = (float)sum;
            }
        }
    }

    ((double[] Hertz, double[] Level) From, (double[] Hertz, double[] Level) To, double Part) Mouth(double time)
    {
        // -1 means past the last vowel and 0 before the first; both hold the nearest vowel. For
        // "0:o 0.2:a" at 0.1 s, Ease gets 0.5.
        var next = vowels.FindIndex(v => v.Time > time);
        if (next <= 0)
        {
            var still = Vowels[vowels[next < 0 ? ^1 : 0].Vowel];
            return (still, still, 0);
        }
        var (from, to) = (vowels[next - 1], vowels[next]);
        return (Vowels[from.Vowel], Vowels[to.Vowel], Signal.Ease((time - from.Time) / (to.Time - from.Time)));
    }

    /// <summary>Soft saturation. The mean of the curve between two samples keeps it free of false overtones.</summary>
    static void Drive(Span<float> x, double decibels, bool ring)
    {
        var level = Signal.Loudest(x);
        if (level <= 0) return;
        static double Area(double value) => Math.Abs(value) + Math.Log(1 + Math.Exp(-2 * Math.Abs(value)));
        // Scaling by the sound's own level makes the saturation depend on the decibels and not on
        // how loud the input is. Silence has returned before this division.
        var gain = Signal.Gain(decibels) * 0.25 / level;
        // In a ring the sample before the first is the last, read here before the loop overwrites
        // it.
        var last = ring ? x[^1] * gain : 0;
        var lastArea = Area(last);
        foreach (ref var sample in x)
        {
            var value = sample * gain;
            var area = Area(value);
            var step = value - last;
            // Area is the integral of tanh, so the difference over the step is the mean of tanh
            // between two samples: from 0 to 1 it gives 0.43. Tiny steps would lose precision in
            // the division and take tanh at the midpoint.
            sample = (float)((Math.Abs(step) > 1e-4 ? (area - lastArea) / step : Math.Tanh((value + last) / 2)) / gain);
            (last, lastArea) = (value, area);
        }
    }
}
