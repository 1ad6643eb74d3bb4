/*
 * Collects battle results and renders them as a text table and as an SVG line chart. Add has to be
 * called for the battles first, since Table and Curve compute their figures from the stored list
 * whenever they are called. Both pick results by stage and player through ResultsOf and share
 * ShareWon, so the percentages in the table and the heights in the picture agree. Stages and
 * players appear in the order in which the constructor received them.
 */
using System.Net;
using System.Text;
using Simulator.Players;

namespace Simulator;

/// <summary>What came of the simulated battles, as a table and as a picture.</summary>
public sealed class Report(Campaign campaign, IReadOnlyList<Stage> stages, IReadOnlyList<Skill> skills)
{
    /// <summary>
    /// Four characters of separator and the 25 that Describe fills: 5 for the share, 10 for stars,
    /// 5 for minutes and 5 for losses. The header cell in Table has the same 25, so a change to one
    /// needs the others.
    /// </summary>
    const int ColumnWidth = 29;

    /// <summary>
    /// Indexed by the numeric value of the skill, so a skill with a value above 2 needs another
    /// entry.
    /// </summary>
    static readonly string[] Colors = ["#8A8F98", "#E08A1E", "#2F6BD8"];

    readonly List<(BattleOrder Order, BattleResult Result)> battles = [];

    /// <summary>A battle that failed counts neither as won nor as lost.</summary>
    public void Add(BattleOrder order, BattleResult result)
    {
        // A battle with idle units but no error is kept and counts in the shares.
        if (result.Error == null) battles.Add((order, result));
    }

    public string Table()
    {
        var text = new StringBuilder();
        // 47 is the width of the columns before the first player: 26 + 6 + 9 + 6. The stage and
        // province rows below add up to the same.
        text.AppendLine($"{"",-47}{Columns(static skill => skill.ToString())}");
        text.AppendLine($"{"stage",-26} coins upgrades quiet{Columns(static _ => " won stars/best  min lost")}");
        foreach (var province in stages.GroupBy(static stage => stage.Province))
        {
            foreach (var stage in province)
            {
                var name = $"{stage.Label} {stage.Config.header}";
                // The longest over all players of the report; DefaultIfEmpty makes it 0 where no
                // battle was kept, as Max would throw on an empty sequence.
                var quiet = skills.SelectMany(skill => ResultsOf([stage], skill)).Select(static result => result.Quiet).DefaultIfEmpty().Max();
                text.Append($"{name[..Math.Min(name.Length, 26)],-26} {stage.Coins,5} {campaign.UpgradesAt(stage).Sum(),8} {quiet,3:0} s");
                text.AppendLine(Columns(skill => Describe(ResultsOf([stage], skill))));
            }
            text.Append($"{$"= {province.Key}",-26} {province.Sum(static stage => stage.Coins),5}{"",15}");
            // Pools the battles of the province instead of averaging the rows above, so a stage
            // with more kept battles weighs more.
            text.AppendLine(Columns(skill => Describe(ResultsOf(province, skill))));
        }
        return text.Append("Stars and minutes are those of victories, where there was one; lost counts squads; ")
            .Append("quiet is the longest wait of any battle without an enemy in sight.").ToString();
    }

    /// <summary>The share of battles won by stage, a line for each player, as SVG.</summary>
    public string Curve()
    {
        const int left = 60, top = 60, height = 300, step = 30;
        var width = Math.Max(stages.Count * step, 300);
        // The middle of a stage's column: index 0 gives 75, and -0.5 gives 60, the left edge.
        float X(float index) => left + (index + .5f) * step;
        // SVG counts y downwards, so a share of 1 lies at 60 and a share of 0 at 360.
        static float Y(double share) => (float)(top + height * (1 - share));

        var svg = new StringBuilder();
        // The words are encoded because names may hold characters such as &; the extra attributes
        // go in as they are.
        void Write(float x, float y, string words, string more = "") =>
            svg.AppendLine($"""<text x="{x}" y="{y}" font-family="sans-serif" font-size="12" {more}>{WebUtility.HtmlEncode(words)}</text>""");
        void Line(float x1, float y1, float x2, float y2, string color, int thickness) =>
            svg.AppendLine($"""<line x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}" stroke="{color}" stroke-width="{thickness}"/>""");

        svg.AppendLine($"""<svg xmlns="http://www.w3.org/2000/svg" width="{left + width + 20}" height="{top + height + 50}">""");
        svg.AppendLine($"""<rect width="{left + width + 20}" height="{top + height + 50}" fill="white"/>""");
        Write(left, 20, "Battles won");
        // Quarters are exact in binary, so the loop does reach 1 and draws five lines.
        for (var share = 0f; share <= 1; share += .25f)
        {
            Line(left, Y(share), left + width, Y(share), "#E2E2E2", 1);
            Write(left - 8, Y(share) + 4, $"{share:P0}", """text-anchor="end" """);
        }
        foreach (var (index, stage) in stages.Index())
        {
            // Labels alternate between two rows, 14 apart, to keep neighbours from running into
            // each other.
            Write(X(index), top + height + 20 + index % 2 * 14, stage.Label, """text-anchor="middle" """);
            // A border and a name are drawn only where the province differs from that of the stage
            // before.
            if (index > 0 && stages[index - 1].Province == stage.Province) continue;
            Line(X(index - .5f), top - 24, X(index - .5f), top + height, "#B0B0B0", 1);
            Write(X(index - .3f), top - 12, stage.Province);
        }
        foreach (var skill in skills)
        {
            var color = Colors[(int)skill];
            Write(left + 100 + 60 * (int)skill, 20, $"{skill}", $"""fill="{color}" """);
            // A stage without kept battles gets a share of 0 and so lies on the base line, like
            // one that was never won.
            float[] heights = [.. stages.Select(stage => Y(ShareWon(ResultsOf([stage], skill))))];
            foreach (var (index, y) in heights.Index())
            {
                if (index > 0) Line(X(index - 1), heights[index - 1], X(index), y, color, 2);
                // Dots of equal shares lie within each other.
                svg.AppendLine($"""<circle cx="{X(index)}" cy="{y}" r="{7 - 2 * (int)skill}" fill="{color}"/>""");
            }
        }
        return svg.AppendLine("</svg>").ToString();
    }

    /// <summary>
    /// The cast keeps 7 wins of 10 at 0.7, where integer division would give 0.
    /// </summary>
    static double ShareWon(BattleResult[] results) => results.Length == 0 ? 0 : (double)results.Count(static result => result.IsWon) / results.Length;

    static string Describe(BattleResult[] results)
    {
        if (results.Length == 0) return "   -";
        BattleResult[] won = [.. results.Where(static result => result.IsWon)];
        var stars = won.Length == 0 ? "-" : $"{won.Average(static result => result.Stars):0.0}/{won.Max(static result => result.Stars)}";
        // Falls back to the length of the defeats when nothing was won. Victories of 90 and 150 s
        // give 2.0 minutes.
        var minutes = (won.Length == 0 ? results : won).Average(static result => result.Seconds) / 60;
        return $"{ShareWon(results) * 100,3:0}% {stars,10} {minutes,4:0.0} {results.Average(static result => result.SquadsLost),4:0.0}";
    }

    /// <summary>
    /// Padding aligns the columns; trimming removes what it leaves after the last one.
    /// </summary>
    string Columns(Func<Skill, string> cell) => string.Concat(skills.Select(skill => $"  | {cell(skill)}".PadRight(ColumnWidth))).TrimEnd();

    BattleResult[] ResultsOf(IEnumerable<Stage> some, Skill skill) =>
        [.. from battle in battles where battle.Order.Skill == skill && some.Any(stage => stage.Number == battle.Order.Stage) select battle.Result];
}
