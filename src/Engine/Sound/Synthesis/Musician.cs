/*
 * Renders the events of one part into a recording. Legato instruments join adjacent notes into
 * breaths played by Blow; others strike each event by itself through Strike. Both add their sound
 * through Record, and the instrument's chain then runs over the whole recording, so the buffer
 * should hold nothing but this part. Timing, level and pitch vary by draws from one Chance seeded
 * with the name, so the order of draws decides the result.
 */
namespace Engine.Sound.Synthesis;

/// <summary>Plays one part of a score with a human hand.</summary>
public sealed class Musician(IReadOnlyDictionary<string, Body> bodies, Instrument instrument, Part part, Song song, Timing timing, string name)
{
    readonly Striker striker = new(bodies);
    readonly Chance hand = new(name);
    /// <summary>
    /// Seconds carried from stroke to stroke by Hand: 10 ms late leaves 7 ms at the next stroke,
    /// plus a new random push.
    /// </summary>
    double late;

    /// <summary>Adds the whole part to the recording.</summary>
    public void Play(List<Event> events, float[] recording)
    {
        if (instrument.Legato)
            for (var i = 0; i < events.Count;)
            {
                // Events must come in order of start; one that begins less than 0.01 after the
                // previous end, or overlaps it, joins the breath.
                var breath = new List<Event> { events[i++] };
                while (i < events.Count && events[i].Start - breath[^1].End < 0.01) breath.Add(events[i++]);
                Blow(breath, recording);
            }
        else
            foreach (var e in events)
            {
                var at = timing.At(e.Start) + Hand();
                var level = Level(e);
                var length = timing.At(e.End) - timing.At(e.Start);
                if (e.Drum != "") Strike(instrument.Kit[e.Drum], null, at, length, level, recording);
                int[] pitches = e.Grace > 0 ? [e.Grace, .. e.Pitches] : e.Pitches;
                for (var i = 0; i < pitches.Length; i++)
                {
                    // A grace note comes first in the array, so index 0 lands 75 ms early and the
                    // main note on time. Without one, the pitches are strummed, Strum milliseconds
                    // apart.
                    var behind = e.Grace > 0 ? (i - 1) * 0.075 : i * part.Strum / 1000;
                    // Each extra pitch takes 1.5 dB from all of them: four notes play 4.5 dB
                    // softer each.
                    var soft = e.Grace > 0 && i == 0 ? -5 : -1.5 * (pitches.Length - 1);
                    Strike(instrument.Layers, pitches[i], at + behind, length, level + soft, recording);
                }
            }
        foreach (var filter in instrument.Chain) filter.Run(recording, Take.Plain, ring: song.Loop);
    }

    /// <summary>How late this stroke comes. A hand that is late stays late for a while.</summary>
    double Hand() => late = 0.7 * late + hand.Spread(part.Loose / 1000);

    /// <summary>
    /// Accents repeat every song.Steps, and a start between steps takes the accent of the step
    /// before it.
    /// </summary>
    double Level(Event e) => e.Level + song.Accents[(int)e.Start % song.Steps] + hand.Spread(part.Touch);

    void Record(Span<float> x, double at, double level, float[] recording)
    {
        var start = Signal.Samples(at);
        // In a loop, a stroke before the beginning belongs at the end; otherwise it is moved to 0.
        if (start < 0 && song.Loop) start += recording.Length;
        Signal.Add(recording, x, Math.Max(0, start), Signal.Gain(level), song.Loop);
    }

    /// <summary>A plucked, struck or held note, or a drum stroke without a pitch. Stronger ones are brighter.</summary>
    void Strike(Layer[] layers, int? pitch, double at, double length, double level, float[] recording)
    {
        // 14 dB more doubles the tone and 14 dB less halves it. Strokes without a pitch vary here,
        // pitched ones in the note below.
        var take = new Take(hand, pitch == null ? Signal.Interval(hand.Spread(0.25)) : 1, Tone: Math.Pow(2, level / 14));
        var note = pitch == null ? null : new Note(Pitch.Hertz(pitch.Value + hand.Spread(0.03)), Signal.Samples(length));
        foreach (var layer in layers)
        {
            var damp = pitch == null ? 0 : instrument.Damp;
            var held = Signal.Samples(length - layer.At);
            var x = striker.Strike(layer, take, note, longest: damp > 0 ? held + Signal.Samples(damp * 1.2) : int.MaxValue);
            // The factor reaches a thousandth, or -60 dB, after damp seconds. Rendering stops at
            // 1.2 times damp, when the rest is fainter still.
            if (damp > 0 && held < x.Length) Signal.Fade(x[held..], Math.Pow(10, -3 / (damp * Signal.Rate)));
            Record(x, at + layer.At, level, recording);
        }
    }

    /// <summary>Notes in one breath: the pitch glides, the air dips between notes, and the tongue strikes where a note repeats.</summary>
    void Blow(List<Event> notes, float[] recording)
    {
        // One entry longer than the notes: the end of the last note closes the list, so that
        // starts[k + 1] exists for each note.
        var starts = notes.Select(e => timing.At(e.Start) + Hand()).Append(timing.At(notes[^1].End)).ToArray();
        var levels = notes.Select(Level).ToArray();
        var top = levels.Max();
        var tongued = notes.Select((e, i) => i == 0 || e.Tongued || e.Pitches[0] == notes[i - 1].Pitches[0]).ToArray();
        var length = Signal.Samples(Math.Max(0.05, starts[^1] - starts[0] - 0.04));
        // Strengths are relative to the loudest note, at most 1; recording the breath at top
        // restores the level.
        var breath = Breath(notes, starts, [.. levels.Select(level => Signal.Gain(level - top))], tongued, length);
        var take = new Take(hand);
        foreach (var layer in instrument.Layers)
        {
            // A sustained layer sounds once through the whole breath, while the others strike
            // again at each tongued note.
            if (layer.Sustain) Record(striker.Strike(layer, take, breath), starts[0] + layer.At, top, recording);
            else
                for (var i = 0; i < notes.Count; i++)
                    if (tongued[i])
                        Record(striker.Strike(layer, take, new Note(Pitch.Hertz(notes[i].Pitches[0]), 0)), starts[i] + layer.At, levels[i], recording);
        }
    }

    static Note Breath(List<Event> notes, double[] starts, double[] strengths, bool[] tongued, int length)
    {
        var steps = length / Note.Step + 1;
        float[] hertz = new float[steps], air = new float[steps], age = new float[steps];
        // A bell about 20 ms wide, deep for tongued notes and shallow for slurred ones. The
        // breath's own start and end get none.
        double Dip(int i, double away) => i == 0 || i == notes.Count ? 0 : (tongued[i] ? 0.8 : 0.22) * Math.Exp(-Math.Pow(away / 0.02, 2));
        double pitch = 0, strength = 0.7;
        for (int i = 0, k = 0; i < steps; i++)
        {
            var time = starts[0] + i * Note.Step / (double)Signal.Rate;
            while (k + 1 < notes.Count && time >= starts[k + 1]) k++;
            var since = time - starts[k];
            var aim = notes[k].Grace > 0 && since < 0.07 ? notes[k].Grace : notes[k].Pitches[0];
            // The first note is reached from a little below, the next ones faster.
            pitch = i == 0 ? aim - 0.35 : pitch + (aim - pitch) * (k == 0 ? 0.0096 : 0.0346);
            var swell = 0.86 + 0.14 * Math.Sin(Math.PI * Math.Min(1, i / (double)steps));
            // Strength moves 1.27 % of the remaining way per step, so changes of level between
            // notes are smoothed.
            strength += (strengths[k] * swell - strength) * 0.0127;
            // Both dips centre 8 ms after a note starts, so the curve doesn't jump when k moves
            // on. Around short notes two can add up beyond 1, and the cap below keeps the air
            // positive.
            var dip = Dip(k, since - 0.008) + Dip(k + 1, starts[k + 1] - time + 0.008);
            hertz[i] = (float)Pitch.Hertz(pitch);
            air[i] = (float)(strength * (1 - Math.Min(dip, 0.95)));
            age[i] = (float)since;
        }
        return new Note(hertz, air, age, length);
    }
}
