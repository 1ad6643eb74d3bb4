/*
 * Yields problems in the effects and the crowd's events instead of throwing, so that one pass
 * reports them all. Check is lazy: recipes are examined, layer by layer, only as the result is
 * enumerated. An effect whose room is not found counts as having no echo.
 */
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Finds effects that would take for ever to be rendered, and events of the crowd that do not exist.</summary>
public static class EffectRules
{
    const int MostVariants = 20, MostStrikes = 100;

    /// <summary>In seconds, with all strikes and their echo. People may have written milliseconds.</summary>
    const double Longest = 60;

    public static IEnumerable<AssetProblem> Check(SoundSources sources)
    {
        var slow = from entry in sources.Effects
                   from mistake in Mistakes(entry.Value.Recipe, sources.Style.Rooms.GetValueOrDefault(entry.Value.Recipe.Room)?.Decay ?? 0)
                   select sources.Mistake(entry.Key, mistake);
        var unknown = sources.Crowd.Keys.Where(name => !sources.Events.ContainsKey(name))
            .Select(name => sources.Mistake("sounds/crowd.json", name, "there is no event of this name"));
        return slow.Concat(unknown).SelectMany(static mistake => mistake.Problems);
    }

    static IEnumerable<string> Mistakes(Recipe recipe, double echo)
    {
        if (recipe.Variants is < 1 or > MostVariants) yield return $"expected 1 to {MostVariants} variants, found {recipe.Variants}";
        foreach (var layer in recipe.Layers)
        {
            var repeat = layer.Repeat ?? new Repeat { Count = 1 };
            if (repeat.Loose is not (>= 0 and <= 1)) yield return FormattableString.Invariant($"expected a loose of 0 to 1, found {repeat.Loose}");
            if (repeat.Count is < 1 or > MostStrikes)
            {
                yield return $"expected a repeat of 1 to {MostStrikes} strikes, found {repeat.Count}";
                // The length is not worked out for a bad count: at 0, Enumerable.Range would get
                // -1 and throw.
                continue;
            }
            // Each gap is the one before times Pace: 4 strikes with Every 0.5 and Pace 0.5 add 0.5
            // + 0.25 + 0.125 = 0.875 s to At. A single strike adds nothing.
            var lastStrike = layer.At + Enumerable.Range(0, repeat.Count - 1).Sum(strike => repeat.Every * Math.Pow(repeat.Pace, strike));
            var seconds = recipe.Loop + lastStrike + layer.Attack + layer.Hold + layer.Decay + echo;
            // Written as a negated range so that NaN is reported too; seconds > Longest would let
            // it pass.
            if (seconds is not (>= 0 and <= Longest))
                yield return FormattableString.Invariant($"expected a sound of up to {Longest} s, found {seconds:0.#} s");
        }
    }
}
