namespace Engine;

static class Spelling
{
    /// <summary>"did you mean ...?" for a name that is close to a known one.</summary>
    public static string? Nearest(string wrong, IEnumerable<string> known)
    {
        var best = known.Select(name => (Name: name, Distance: Distance(wrong, name)))
            .DefaultIfEmpty((Name: "", Distance: int.MaxValue)).MinBy(pair => pair.Distance);
        return best.Distance <= Math.Max(1, wrong.Length / 3) ? $"did you mean \"{best.Name}\"?" : null;
    }

    /// <summary>How many letters have to be changed, added or left out.</summary>
    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var cost = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(cost, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
