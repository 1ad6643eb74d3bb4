/*
 * Makes the sound of one layer at a time. Strike chooses between a struck body and a held source,
 * then applies movement, filters and level in that order. The stages share four buffers that are
 * kept between strikes, so one striker must not be used by two threads at once. Whoever needs a
 * sound for longer must copy it before striking again.
 */
namespace Engine.Sound.Synthesis;

/// <summary>Plays single strikes of layers. The sound it hands out lasts until its next strike.</summary>
public sealed class Striker(IReadOnlyDictionary<string, Body> bodies)
{
    /// <summary>The level of every strike before its own gain.</summary>
    const double Level = 0.25;

    /// <summary>
    /// Scratch space that only grows. The buffer extra serves in turn for the air of a note, the
    /// bend of an Fm layer and the line in Move; each use is over before the next begins.
    /// </summary>
    float[] sound = [], level = [], hertz = [], extra = [];

    /// <param name="ring">Samples of the loop for which the strike is meant, or 0.</param>
    /// <param name="longest">Samples after which nobody hears the rest anyway.</param>
    public Span<float> Strike(Layer layer, Take take, Note? note = null, int ring = 0, int longest = int.MaxValue)
    {
        // Only a steady layer can fill a loop. Any other is made as a single strike with its own
        // length.
        if (!layer.Steady) ring = 0;
        // A source that names a body is struck. All other names go to Held, and unknown ones fail
        // in Swing.
        var x = bodies.TryGetValue(layer.Source, out var body) ? Struck(layer, body, take, note, longest) : Held(layer, take, note, ring);
        Move(layer, x, take, note, ring);
        foreach (var filter in layer.Chain) filter.Run(x, take, note, ring > 0);
        var loudest = Signal.Loudest(x);
        // Levelling comes after movement and filters, so what they take away does not make the
        // layer quieter. A peak of 0.5 is halved to 0.25 before the layer's gain. Silence is left
        // alone, as it would divide by zero.
        if (loudest > 0) Signal.Scale(x, Level / loudest * Signal.Gain(layer.Gain));
        return x;
    }

    /// <summary>
    /// The body decides how long it rings, but no more than longest samples are made.
    /// </summary>
    Span<float> Struck(Layer layer, Body body, Take take, Note? note, int longest)
    {
        // A relative pitch is a factor on the start of the note. Without a note, or with a fixed
        // pitch, the factor is the take's.
        var pitch = layer.Pitch.First * (layer.Pitch.Relative && note != null ? note.HertzAt(0) : take.Pitch);
        // Of the notes of an instrument, the high ones fade sooner.
        var decay = layer.Decay * take.Time * (note == null ? 1 : Math.Pow(294 / pitch, 0.45));
        var x = Room(ref sound, Math.Min(Signal.Samples(body.Length(decay)), longest));
        body.Strike(x, pitch, decay, layer.Hard * take.Tone, layer.Pitch.Steady ? null : layer.Pitch, take);
        // With no attack the loop does not run, so nothing is divided by zero.
        var attack = Math.Min(x.Length, Signal.Samples(layer.Attack));
        for (var i = 0; i < attack; i++) x[i] *= (float)Signal.Ease(i / (double)attack);
        Signal.Soften(x, 0, Signal.Rate / 100);
        return x;
    }

    /// <summary>Oscillators and noises: what sounds as long as it is driven.</summary>
    Span<float> Held(Layer layer, Take take, Note? note, int ring)
    {
        var sustained = layer.Sustain && note != null;
        var attack = layer.Attack * take.Time;
        // A sustained note keeps its written length. Only a hold from the recipe stretches with
        // the take.
        var held = sustained ? note!.Length / (double)Signal.Rate : layer.Hold * take.Time;
        var decay = layer.Decay * take.Time;
        // The envelope falls to a thousandth in one decay, so after 1.2 of them about 0.00025 is
        // left and the end is hardly heard.
        var length = ring > 0 ? ring : Signal.Samples(attack + held + decay * 1.2 + 0.06);
        var x = Room(ref sound, length);
        var strength = Room(ref level, length);
        // A loop has full strength throughout, since an attack or a fade would be heard at each
        // return.
        if (ring > 0) strength.Fill(1);
        else Envelope(strength, attack, held, decay);
        if (sustained && !note!.Steady)
        {
            var air = Room(ref extra, length);
            Slow.Fill(air, note.AirAt);
            Signal.Multiply(strength, air);
        }

        switch (layer.Source)
        {
            case "white": Noise.White(x, strength, take.Chance); break;
            case "pink": Noise.Pink(x, strength, take.Chance, ring > 0); break;
            case "brown": Noise.Brown(x, strength, take.Chance, ring > 0); break;
            case "crackle": Noise.Crackle(x, strength, layer.Density, take.Time, take.Chance, ring > 0); break;
            default: Swing(layer, x, strength, take, note, ring > 0); break;
        }
        // What is too low to be heard would still count when the layer is levelled.
        if (layer.Source is "pink" or "brown" || layer.Fm != null) Rumble.Run(x, Take.Plain, ring: ring > 0);
        return x;
    }

    static readonly Filter Rumble = Filter.Parse("high 20");

    /// <summary>
    /// Fills x with running phases, turns these into the waveform in place and applies the strength
    /// last. The phases come from the line of frequencies, so Pitch has to run first.
    /// </summary>
    void Swing(Layer layer, Span<float> x, Span<float> strength, Take take, Note? note, bool ring)
    {
        var line = Room(ref hertz, x.Length);
        Pitch(layer, line, take, note, ring);
        Oscillator.Run(line, x, 1, ring);
        switch (layer.Source)
        {
            case "sine":
                if (layer.Fm is { } fm)
                {
                    // The bend must get its phases before line is overwritten with the depth.
                    // Depth is divided by 2π because phases count in whole turns: a depth of 2
                    // becomes 0.318 of a turn.
                    var bend = Room(ref extra, x.Length);
                    Oscillator.Run(line, bend, fm.Ratio, ring);
                    Oscillator.Sine(bend);
                    Slow.Fill(line, i => fm.Depth.At(i / (double)Signal.Rate / take.Time) / (2 * Math.PI));
                    Signal.Multiply(bend, line);
                    Signal.Add(x, bend);
                }
                Oscillator.Sine(x);
                break;
            case "triangle": Oscillator.Triangle(x); break;
            case "saw": Oscillator.Saw(x, line); break;
            case "pulse": Oscillator.Pulse(x, line, (float)layer.Width); break;
            case "tone":
                Span<float> harmonics = stackalloc float[layer.Harmonics.Count];
                for (var k = 0; k < harmonics.Length; k++) harmonics[k] = (float)Signal.Gain(layer.Harmonics[k]);
                Oscillator.Tone(x, line, strength, harmonics, layer.Bright);
                break;
            default: throw new InvalidOperationException($"no source or material is called '{layer.Source}'");
        }
        Signal.Multiply(x, strength);
    }

    static void Pitch(Layer layer, Span<float> line, Take take, Note? note, bool ring)
    {
        var curve = layer.Pitch;
        // Null for a curve that is not relative, which then follows the pitch of the take and not
        // the note.
        var played = curve.Relative ? note : null;
        var vibrato = layer.Vibrato == null ? null : new Swaying(layer.Vibrato, note, ring ? line.Length : 0);
        var drift = layer.Wander is { Pitch: > 0 } ? new Drift(line.Length, layer.Wander.Rate, take.Chance, ring) : null;
        Slow.Fill(line, i =>
        {
            // Dividing by the take's time stretches the curve: with a time of 2, the sample at one
            // second reads the curve at half a second.
            var value = curve.HertzAt(i / (double)Signal.Rate / take.Time) * (played?.HertzAt(i) ?? take.Pitch);
            var away = (vibrato?.At(i) ?? 0) + (drift?.At(i) ?? 0) * (layer.Wander?.Pitch ?? 0);
            return away == 0 ? value : value * Signal.Interval(away);
        });
    }

    /// <summary>Shape, tremolo and wandering level.</summary>
    void Move(Layer layer, Span<float> x, Take take, Note? note, int ring)
    {
        // A missing Wander counts as no wandering here, so a layer without any movement costs
        // nothing.
        if (layer.Shape == null && layer.Tremolo == null && layer.Wander is not { Level: > 0 }) return;
        var tremolo = layer.Tremolo == null ? null : new Swaying(layer.Tremolo, note, ring);
        var drift = layer.Wander is { Level: > 0 } ? new Drift(x.Length, layer.Wander.Rate, take.Chance, ring > 0) : null;
        var line = Room(ref extra, x.Length);
        // The shape is a factor, while tremolo and drift are added up first and become one gain
        // together.
        Slow.Fill(line, i => (layer.Shape?.At(i / (double)Signal.Rate / take.Time) ?? 1)
            * Signal.Gain((tremolo?.At(i) ?? 0) + (drift?.At(i) ?? 0) * (layer.Wander?.Level ?? 0)));
        Signal.Multiply(x, line);
    }

    /// <summary>
    /// Rises in half a cosine, holds at 1, then falls away exponentially.
    /// </summary>
    static void Envelope(Span<float> level, double attack, double held, double decay)
    {
        // At least one sample of rise keeps the division below valid and lets the level begin at
        // 0. Both marks stay within the buffer, however short it is.
        int rise = Math.Min(level.Length, Math.Max(1, Signal.Samples(attack))), fall = Math.Min(level.Length, rise + Signal.Samples(held) + 1);
        for (var i = 0; i < rise; i++) level[i] = (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / rise));
        level[rise..].Fill(1);
        // The factor for one sample, which comes to 0.001 over a whole decay. The floor of a
        // millisecond avoids dividing by zero.
        Signal.Fade(level[fall..], Math.Pow(10, -3 / (Math.Max(decay, 0.001) * Signal.Rate)));
        Signal.Soften(level, 0, Signal.Rate / 200);
    }

    /// <summary>
    /// Lengths are rounded up to a power of two, 5000 to 8192, so slightly longer sounds need no
    /// new array. Old contents are not cleared.
    /// </summary>
    static Span<float> Room(ref float[] buffer, int length)
    {
        if (buffer.Length < length) buffer = new float[(int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)length)];
        return buffer.AsSpan(0, length);
    }
}
