/*
 * Turns the positions of a route into requests for single dots. OnStartDrawHeroPath walks the legs
 * between positions and sends level tiles to DrawFlatPath and runs of sloped legs to DrawSlope;
 * both end in CreatePathPoint. The hero's id and colour are kept in fields during the walk,
 * because the requests carry them.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

/// <summary>
/// Lays out the dots of a route: across each level tile from edge to edge, curved in a turn, and along the agents' own route over ladders.
/// The hero's tile and the last one stay empty.
/// </summary>
public sealed class HeroPathDrawView : GameEntityLinker, IStartDrawHeroPathListener
{
    public const float Step = 1, TileSize = 6, TileHalfSize = TileSize / 2;

    const int Chords = 50;
    /// <summary>
    /// Squared, so slope dots stay about 2.45 units clear of both ends of the route.
    /// </summary>
    const float SlopeClearSqrDistance = 6;

    readonly List<Vector3> slope = [];
    int heroId;
    Color color;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        Name = "HeroPathDraw";
        entity.isHeroPathDraw = true;
        entity.AddStartDrawHeroPathListener(this);
        return entity;
    }

    public void OnStartDrawHeroPath(GameEntity entity, Vector3[] positions, Color color)
    {
        // A path without a hero has no owner for its dots, and fewer than two positions make no
        // leg.
        if (!entity.hasUnitHeroId || positions.Length < 2) return;
        heroId = entity.unitHeroId.value;
        this.color = color;

        var last = positions.Length - 1;
        var drawnTo = positions[0];
        for (var i = 0; i < last; i++)
        {
            var from = drawnTo;
            var startsSlope = !GameTools.IsFlat(positions[i], positions[i + 1]);
            while (i < last && !GameTools.IsFlat(positions[i], positions[i + 1])) i++;
            drawnTo = i == last ? positions[last] : GetEdge(positions[i], positions[i + 1]);

            if (startsSlope) DrawSlope(from, drawnTo, positions[0], positions[last]);
            else if (i > 0) DrawFlatPath(GetEdge(positions[i], positions[i - 1]), positions[i], drawnTo);
        }
    }

    /// <summary>
    /// A tile at x = 12 with its neighbour at x = 18 has its edge at x = 15.
    /// </summary>
    static Vector3 GetEdge(Vector3 tile, Vector3 towards) => tile + Maths.Normalise(towards - tile) * TileHalfSize;

    /// <summary>Spaces dots evenly along the curve between two edges of a tile; between opposite edges that is a straight line.</summary>
    void DrawFlatPath(Vector3 entry, Vector3 middle, Vector3 exit)
    {
        Span<Vector3> points = stackalloc Vector3[Chords + 1];
        Span<float> covered = stackalloc float[Chords + 1];
        for (var k = 0; k <= Chords; k++)
        {
            points[k] = GameTools.Bezier.QuadraticBezierCurvePoint(entry, middle, exit, (float)k / Chords);
            covered[k] = k == 0 ? 0 : covered[k - 1] + Vector3.Distance(points[k - 1], points[k]);
        }

        // Rounding in the sum of the chords must not add a dot.
        var count = Math.Max(1, (int)MathF.Ceiling(covered[Chords] / Step - 1e-3f));
        var chord = 1;
        for (var dot = 0; dot <= count; dot++)
        {
            var distance = dot * covered[Chords] / count;
            while (chord < Chords && covered[chord] < distance) chord++;
            var share = GameTools.RemapTo01(distance, covered[chord - 1], covered[chord]);
            CreatePathPoint(Maths.Lerp(points[chord - 1], points[chord], share), isSlopePoint: false);
        }
    }

    void DrawSlope(Vector3 from, Vector3 to, Vector3 routeStart, Vector3 routeEnd)
    {
        if (NavigationGraph.Current is not { } graph) return;
        // Sampled at an eighth of a step, then thinned below to dots more than one step apart.
        graph.FindRoute(from, to, slope, spacing: Step / 8);
        if (slope.Count == 0) return;
        // The first point is only the place to measure from and gets no dot itself.
        var previous = slope[0];
        foreach (var point in slope)
        {
            var isNearAnEnd = MathF.Min(Vector3.DistanceSquared(point, routeStart), Vector3.DistanceSquared(point, routeEnd)) <= SlopeClearSqrDistance;
            if (isNearAnEnd || Vector3.DistanceSquared(point, previous) <= Step * Step) continue;
            CreatePathPoint(point, isSlopePoint: true);
            previous = point;
        }
    }

    /// <summary>
    /// Asks for the dot and leaves its creation to CreateHeroPathPointDrawSystem, which reuses free
    /// dots.
    /// </summary>
    void CreatePathPoint(Vector3 position, bool isSlopePoint) =>
        context.CreateEntity().AddRequestCreateHeroPathPointDraw(heroId, position, color, isSlopePoint);
}
