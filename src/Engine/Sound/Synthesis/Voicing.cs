/*
 * Chooses one set of voices for each chord so that the whole row costs least. Choices lists the
 * possible sets of a chord, Move prices the step between two sets, and Lead finds the cheapest
 * path through them chord by chord. Parallels add to the price but are not ruled out, so a row may
 * still contain one.
 */
namespace Engine.Sound.Synthesis;

/// <summary>Finds the voices of a row of chords that move least, and never in parallel fifths or octaves.</summary>
public static class Voicing
{
    /// <summary>
    /// Far above the price of a real path, so a start that carries it loses to the one being tried.
    /// </summary>
    const double Never = 1e9;

    /// <summary>
    /// Needs at least one chord. The result has one array of rising notes per chord.
    /// </summary>
    public static int[][] Lead(Chord[] chords, int low, int high, int voices, bool loop)
    {
        var choices = chords.Select(chord => Choices(chord, low, high, voices)).ToArray();
        int[][] best = [];
        var lowest = double.MaxValue;
        // In a loop the last chord leads back into the first, so every first chord is tried; otherwise all at once.
        for (var first = 0; first < (loop ? choices[0].Count : 1); first++)
        {
            var costs = choices[0].Select((_, k) => !loop || k == first ? 0 : Never).ToArray();
            var back = new int[chords.Length][];
            for (var i = 1; i < chords.Length; i++)
            {
                var next = new double[choices[i].Count];
                back[i] = new int[next.Length];
                for (var j = 0; j < next.Length; j++)
                {
                    next[j] = double.MaxValue;
                    for (var k = 0; k < costs.Length; k++)
                    {
                        // Moves never cost less than zero, so a path that is already this dear
                        // cannot win.
                        if (costs[k] >= next[j]) continue;
                        var cost = costs[k] + Move(choices[i - 1][k], choices[i][j], chords[i - 1], chords[i]);
                        if (cost < next[j]) (next[j], back[i][j]) = (cost, k);
                    }
                }
                costs = next;
            }
            // The way back to the tried first set counts too, or the seam of the loop could leap.
            if (loop) costs = [.. costs.Select((cost, k) => cost + Move(choices[^1][k], choices[0][first], chords[^1], chords[0]))];
            if (costs.Min() >= lowest) continue;
            lowest = costs.Min();
            best = new int[chords.Length][];
            // Walks back from the cheapest end. back[i] names the choice before i; the first chord
            // has none.
            for (int i = chords.Length - 1, at = Array.IndexOf(costs, lowest); i >= 0; at = i > 0 ? back[i][at] : 0, i--) best[i] = choices[i][at];
        }
        return best;
    }

    /// <summary>Two voices that move from a fifth or octave into the next one.</summary>
    public static bool Parallel(int low, int high, int nextLow, int nextHigh)
    {
        // The second modulo keeps the gap positive when high lies below low. 48 and 55 moving to
        // 50 and 57 keep a gap of 7, so they are parallel.
        var gap = ((high - low) % 12 + 12) % 12;
        return gap is 0 or 7 && low % 12 != nextLow % 12 && high != nextHigh && gap == ((nextHigh - nextLow) % 12 + 12) % 12;
    }

    static List<int[]> Choices(Chord chord, int low, int high, int voices)
    {
        var notes = Enumerable.Range(low, high - low + 1).Where(note => chord.Notes.Contains(note % 12)).ToArray();
        var found = new List<int[]>();
        void Grow(int[] chosen, int from)
        {
            if (chosen.Length == voices)
            {
                // Four voices on a triad must sound all three notes and double one.
                if (chosen.Select(note => note % 12).Distinct().Count() == Math.Min(voices, chord.Notes.Length)) found.Add(chosen);
                return;
            }
            // Neighbouring voices lie 2 to 9 semitones apart.
            for (var i = from; i < notes.Length; i++)
                if (chosen.Length == 0 || notes[i] - chosen[^1] is > 1 and <= 9) Grow([.. chosen, notes[i]], i + 1);
        }
        Grow([], 0);
        return found.Count > 0 ? found : throw new FormatException($"no room for the {voices} voices of {chord.Name}");
    }

    static double Move(int[] a, int[] b, Chord from, Chord to)
    {
        double cost = 0;
        for (var i = 0; i < a.Length; i++)
        {
            var step = Math.Abs(b[i] - a[i]);
            // Steps above 5 semitones cost 4 extra, so 7 costs 11.
            cost += step + (step > 5 ? 4 : 0);
            for (var j = i + 1; j < a.Length; j++)
                if (Parallel(a[i], a[j], b[i], b[j])) cost += 12;
            if (Parallel(from.Bass, a[i], to.Bass, b[i])) cost += 6;
        }
        return cost;
    }
}
