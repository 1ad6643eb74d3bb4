/*
 * Builds one scene and takes three figures from it: a complete scan of the graph, a frame in which
 * 300 agents get new destinations, and the bytes such a frame allocates. Order matters: ground and
 * ladders exist before the graph scans them, and the scan is done before agents are added.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>An island of 81 tiles on three levels with four ladders, and a battle on it.</summary>
public static class NavigationBench
{
    const int Side = 9;

    public static void Run()
    {
        var scene = Scene.Current = new();
        Clock.Reset();
        var ground = scene.Create("ground").AddComponent<GroundCollider>();
        ground.Tiles = [.. Enumerable.Range(0, Side * Side).Select(i => new GroundTile(Tile(i % Side, i / Side), i % 13 != 5))];
        foreach (var (column, row) in new[] { (2, 1), (2, 7), (5, 3), (5, 8) })
        {
            var link = scene.Create("ladder").AddComponent<NavigationLink>();
            (link.Lower, link.Upper) = (Tile(column + 1, row), Tile(column, row));
        }
        var graph = scene.Create("island").AddComponent<NavigationGraph>();
        // ScanSteps hands out its work step by step; the empty loop only drives it to the end.
        Measure.Report("navigation: full scan with the ways to every tile", Measure.Typical(() => { foreach (var _ in graph.ScanSteps()) { } }), 5);

        var random = new RandomSource(1);
        var agents = new PathAgent[300];
        for (var i = 0; i < agents.Length; i++)
        {
            agents[i] = scene.Create($"{i}").AddComponent<PathAgent>();
            agents[i].Transform.Position = Somewhere();
        }
        Measure.Report("navigation: a frame of 300 agents, each with a new destination", Measure.Typical(Frame, 300), 1);
        Measure.Report("navigation: garbage of a frame", Measure.Garbage(Frame), 0, "bytes");

        void Frame()
        {
            foreach (var agent in agents) agent.Destination = Somewhere();
            Clock.Advance(1 / 60f);
            scene.Step();
        }

        Vector3 Somewhere() => Tile(random.Range(0, Side), random.Range(0, Side)) + new Vector3(random.Range(-2f, 2f), 0, random.Range(-2f, 2f));
    }

    /// <summary>
    /// Whole-number division puts three columns on each level: 0 to 2 at height 0, 3 to 5 at -9, 6
    /// to 8 at -18. The ladders therefore start from columns 2 and 5.
    /// </summary>
    static Vector3 Tile(int column, int row) => new(column * 6, column / 3 * -9, row * 6);
}
