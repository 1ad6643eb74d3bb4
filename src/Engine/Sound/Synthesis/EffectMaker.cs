/*
 * Renders one variant of an effect from its recipe, from random take to finished channels. Make
 * seeds a Chance, draws a Take from it and lets Strikes render the repeats of each layer, which it
 * pans into two channels. Room, filters, trimming and loudness follow in that order, so the
 * loudness is measured on what is finally heard. A recipe with a loop length becomes a ring: sound
 * that runs past the end wraps to the start.
 */
namespace Engine.Sound.Synthesis;

/// <summary>Turns the recipe of an effect into its finished variants.</summary>
public sealed class EffectMaker(SoundStyle style, IReadOnlyDictionary<string, Body> bodies)
{
    static readonly Filter Rumble = Filter.Parse("high 35");

    readonly Striker striker = new(bodies);

    public Rendering Make(string name, Recipe recipe, int variant)
    {
        // Later draws come from this one sequence, so adding or moving a draw changes the values
        // after it.
        var chance = new Chance($"{name}-{variant}");
        var vary = recipe.Variants > 1 ? recipe.Vary : new Vary { Pitch = 0, Gain = 0, Time = 0, Tone = 0 };
        var take = new Take(chance, Signal.Interval(chance.Spread(vary.Pitch)), 1 + chance.Spread(vary.Time), 1 + chance.Spread(vary.Tone));
        var loop = Signal.Samples(recipe.Loop);
        var ring = loop > 0;
        // Strikes is lazy and draws random numbers as it runs; the array makes it run just once.
        var strikes = recipe.Layers.SelectMany(layer => Strikes(layer, take, vary, loop)).ToArray();

        var room = recipe.Room == "" ? null : style.Rooms[recipe.Room];
        var length = ring ? loop : strikes.Max(s => s.At + s.X.Length) + (room == null ? 0 : Signal.Samples(room.Decay + room.Gap));
        float[] left = new float[length], right = new float[length];
        foreach (var (x, at, pan) in strikes)
        {
            // Equal-power panning: the centre is a quarter of pi, where cosine times root two
            // gives 1 on both sides; hard right gives 0 and 1.41. Mono stays at the centre.
            var turn = (recipe.Stereo ? Math.Clamp(pan, -1, 1) + 1 : 1) * Math.PI / 4;
            Signal.Add(left, x, at, Math.Cos(turn) * Math.Sqrt(2), ring);
            Signal.Add(right, x, at, Math.Sin(turn) * Math.Sqrt(2), ring);
        }
        if (room != null)
        {
            var wet = Reverb.Answer(room, left, right, ring);
            Signal.Add(left, wet.Left, 0, Signal.Gain(recipe.Wet));
            Signal.Add(right, wet.Right, 0, Signal.Gain(recipe.Wet));
        }
        var channels = recipe.Stereo ? new[] { left, right } : [left];
        foreach (var x in channels)
            foreach (var filter in (Filter[])[Rumble, .. recipe.Chain]) filter.Run(x, take, ring: ring);
        if (!ring) channels = Mastering.Trim(channels);
        Mastering.Finish(channels, style.Classes[recipe.Class].Lufs + recipe.Level, whole: ring, ring);
        return new Rendering(channels, ring);
    }

    IEnumerable<(float[] X, int At, double Pan)> Strikes(Layer layer, Take take, Vary vary, int loop)
    {
        var chance = take.Chance;
        var repeat = layer.Repeat ?? new Repeat { Count = 1 };
        var (at, gap) = (layer.At, repeat.Every);
        var nudge = chance.Spread(vary.Gain);
        // The gap shrinks or grows after it is used: Every 0.1 with Pace 0.5 puts strikes at 0,
        // 0.1, 0.15 and 0.175.
        for (var k = 0; k < repeat.Count; k++, at += gap, gap *= repeat.Pace)
        {
            var pitch = take.Pitch * Signal.Interval(repeat.Steps[k] + chance.Spread(repeat.Scatter));
            var x = striker.Strike(layer, take with { Pitch = pitch }, null, loop).ToArray();
            Signal.Scale(x, Signal.Gain(nudge + repeat.Fade * k + (repeat.Count > 1 ? chance.Spread(vary.Gain) : 0)));
            var time = (at + chance.Spread(repeat.Loose * gap)) * take.Time;
            yield return (x, layer.Steady ? 0 : Math.Max(0, Signal.Samples(time)), layer.Pan + chance.Spread(repeat.Wide));
        }
    }
}
