using System.Numerics;

namespace Engine;

/// <summary>The place to walk on that is nearest to a point, as seen from above.</summary>
/// <param name="SquaredDistance">Across the ground; 0 when the point lies above or below the place.</param>
public readonly record struct NavigationPoint(Vector3 Position, float SquaredDistance);

/// <summary>
/// Where agents can walk: the tiles of every <see cref="GroundCollider"/> that is switched on and the ladders of every
/// live <see cref="NavigationLink"/>, as they stood at the last scan. One height for each place of the grid.
/// </summary>
public sealed class NavigationGraph : Component
{
    // Neighbouring tiles up to this much higher or lower can be walked onto without a ladder.
    const float Step = .5f;
    // Something further than this above or below a tile does not stand on it.
    const float Reach = 3;
    const int None = -1;

    internal struct Cell
    {
        public bool Ground;
        public bool Walkable;
        public float Height;
        public GroundCollider Source;
    }

    internal struct Link
    {
        public int Lower, Upper;
        public Vector3 Foot, Head;

        /// <summary>Across the ladder, as far as a climber may keep from its middle.</summary>
        public Vector3 Side;
        public float Length;
    }

    readonly List<(Vector3 Top, bool Walkable, GroundCollider Source)> tiles = [];
    readonly List<(Vector3 Lower, Vector3 Upper, float Lean)> ladders = [];
    readonly PriorityQueue<int, float> open = new();
    Vector2 size = new(6, 6);
    Vector2 corner;
    int width, length;
    Cell[] cells = [];
    Link[] links = [];

    // For every target a row with the path there from everywhere, worked out when somebody first goes to it.
    bool[] known = [];
    float[] costs = [];
    short[] steps = [];

    /// <summary>The graph that agents walk on: the one that became live last.</summary>
    public static NavigationGraph? Current { get; private set; }

    int climbers;

    /// <summary>Where across a ladder the next climber keeps, from -1 to 1 and far from the last few. Not random, so that a battle repeats exactly.</summary>
    internal float NextClimbingSide() => (float)(++climbers * .6180339887 % 1) * 2 - 1;

    /// <summary>Grows with every scan; whatever was derived from an older graph is worth nothing.</summary>
    public int Version { get; private set; }

    internal ReadOnlySpan<Link> Links => links;

    internal Vector2 TileSize => size;

    internal Crowd Crowd { get; } = new();

    protected override void OnEnabled() => Current = this;

    protected override void OnDisabled()
    {
        if (Current == this) Current = null;
    }

    /// <summary>Reads everything anew, at once.</summary>
    public void Scan() => Read(null);

    /// <summary>
    /// Reads everything in the first step, then works out the paths to a few tiles in each further one. The graph can be used all the
    /// while, and the steps may be left off at any time.
    /// </summary>
    public IEnumerable<float> ScanSteps()
    {
        const int tilesInStep = 24;
        Scan();
        for (var target = 0; target < cells.Length; target++)
        {
            if (target % tilesInStep == 0) yield return (float)target / cells.Length;
            if (cells[target].Walkable) Know(target);
        }
    }

    /// <summary>Reads anew what lies in a box of the world and leaves the rest as it was.</summary>
    public void ScanArea(Bounds box) => Read(box);

    /// <summary>The nearest place that can be walked on, as seen from above; none on an empty graph.</summary>
    public NavigationPoint? Nearest(Vector3 point)
    {
        var best = None;
        var at = default(Vector3);
        var least = (Across: float.MaxValue, Up: float.MaxValue);
        for (var i = 0; i < cells.Length; i++)
        {
            if (!cells[i].Walkable) continue;
            var near = ClosestOn(i, point, 0);
            var way = near - point;
            var distance = (way.X * way.X + way.Z * way.Z, MathF.Abs(way.Y));
            if (distance.CompareTo(least) >= 0) continue;
            (best, at, least) = (i, near, distance);
        }
        return best == None ? null : new(at, least.Across);
    }

    /// <summary>The path between two points in steps of at most one unit, ladders included. Empty when there is none.</summary>
    public void FindRoute(Vector3 from, Vector3 to, List<Vector3> into, float spacing = 1)
    {
        into.Clear();
        var walker = new Walker(this, from, to);
        if (!walker.CanGo) return;
        into.Add(walker.Position);
        while (walker.Next() is { } corner)
        {
            var last = into[^1];
            var parts = Math.Max(1, (int)MathF.Ceiling(Vector3.Distance(last, corner) / spacing - 1e-4f));
            for (var i = 1; i < parts; i++) into.Add(Vector3.Lerp(last, corner, (float)i / parts));
            into.Add(corner);
        }
    }

    /// <summary>How far an agent has to go between two points; 0 when there is no path.</summary>
    internal float Measure(Vector3 from, Vector3 to)
    {
        var walker = new Walker(this, from, to);
        var (total, last) = (0f, walker.Position);
        while (walker.Next() is { } corner)
        {
            total += Vector3.Distance(last, corner);
            last = corner;
        }
        return total;
    }

    /// <summary>Follows a path from corner to corner.</summary>
    struct Walker
    {
        readonly NavigationGraph graph;
        readonly int target;
        readonly Vector3 end;
        int cell;
        int climbing = None;

        public Walker(NavigationGraph graph, Vector3 from, Vector3 to)
        {
            this.graph = graph;
            cell = graph.Resolve(from, 0, out var start);
            target = graph.Resolve(to, 0, out end);
            Position = start;
        }

        public Vector3 Position { get; private set; }

        public readonly bool CanGo => cell != None && target != None && graph.Reaches(cell, target);

        public Vector3? Next()
        {
            if (!CanGo || Position == end) return null;
            if (climbing != None)
            {
                ref readonly var link = ref graph.links[climbing];
                var up = cell == link.Lower;
                cell = up ? link.Upper : link.Lower;
                climbing = None;
                return Position = up ? link.Head : link.Foot;
            }
            Position = graph.Steer(Position, cell, target, end, .5f, out climbing);
            cell = graph.CellAt(Position);
            return Position;
        }
    }

    /// <summary>The tile that something at this point stands on, or none.</summary>
    internal int Stand(Vector3 point)
    {
        var cell = CellAt(point);
        return cell != None && cells[cell].Ground && MathF.Abs(point.Y - cells[cell].Height) < Reach ? cell : None;
    }

    /// <summary>The walkable tile under this point, also from high above when none beside it is nearer; else none.</summary>
    internal int Over(Vector3 point)
    {
        var cell = Stand(point);
        if (cell != None) return cells[cell].Walkable ? cell : None;
        cell = Resolve(point, 0, out var near);
        return cell != None && near.X == point.X && near.Z == point.Z && near.Y <= point.Y ? cell : None;
    }

    /// <summary>Where something falling from this point comes to rest; nothing over the sea.</summary>
    internal float? GroundBelow(Vector3 point)
    {
        var cell = CellAt(point);
        return cell != None && cells[cell].Ground && cells[cell].Height <= point.Y + .01f ? cells[cell].Height : null;
    }

    internal ref readonly Cell this[int cell] => ref cells[cell];

    /// <summary>The walkable tile for a point, and the point itself brought onto it when it lies outside, in space and not only from above.</summary>
    internal int Resolve(Vector3 point, float inset, out Vector3 onGraph)
    {
        var cell = Stand(point);
        if (cell != None && cells[cell].Walkable)
        {
            onGraph = point with { Y = cells[cell].Height };
            return cell;
        }
        var best = float.MaxValue;
        cell = None;
        onGraph = point;
        for (var i = 0; i < cells.Length; i++)
        {
            if (!cells[i].Walkable) continue;
            var near = ClosestOn(i, point, inset);
            var distance = Vector3.DistanceSquared(near, point);
            if (distance >= best) continue;
            (best, cell, onGraph) = (distance, i, near);
        }
        return cell;
    }

    internal bool Reaches(int cell, int target)
    {
        Know(target);
        return steps[target * cells.Length + cell] != None;
    }

    /// <summary>The length of the path between two tiles, from middle to middle.</summary>
    internal float Cost(int cell, int target)
    {
        Know(target);
        return costs[target * cells.Length + cell];
    }

    /// <summary>
    /// Where to walk straight to, from a point on a tile, on the way to another: the furthest point of the path that is in sight. When that
    /// is the end of a ladder, the ladder is named.
    /// </summary>
    internal Vector3 Steer(Vector3 from, int cell, int target, Vector3 end, float clearance, out int ladder)
    {
        Know(target);
        var row = target * cells.Length;
        ladder = None;
        // From anywhere on a tile the middles of its neighbours are in sight, so there is always a first point.
        var best = cell == target ? end : from;
        for (var first = true; ; first = false)
        {
            int step = steps[row + cell];
            var climb = step < None ? ~step - 1 : None;
            var last = cell == target || climb != None;
            var next = cell == target ? end
                : climb != None ? links[climb].Lower == cell ? links[climb].Foot : links[climb].Head
                : Middle(step);
            if (!first && !IsClear(from, next, clearance)) return best;
            best = next;
            if (last)
            {
                ladder = climb;
                return best;
            }
            cell = step;
        }
    }

    internal int CellAt(Vector3 point)
    {
        var x = (int)MathF.Floor((point.X - corner.X) / size.X);
        var z = (int)MathF.Floor((point.Z - corner.Y) / size.Y);
        return (uint)x < (uint)width && (uint)z < (uint)length ? z * width + x : None;
    }

    internal Vector3 Middle(int cell) => new(corner.X + (cell % width + .5f) * size.X, cells[cell].Height, corner.Y + (cell / width + .5f) * size.Y);

    /// <summary>Shortens a step aside from a point so that it keeps a margin to cliffs, water, buildings and land that is still coming.</summary>
    internal Vector3 KeepOnLevel(Vector3 from, Vector3 step, float margin)
    {
        var cell = Stand(from);
        if (cell == None) return Vector3.Zero;
        int x = cell % width, z = cell / width;
        var inside = ClosestOn(cell, from + step, margin) - from;
        var dx = MathF.Abs(inside.X - step.X) < 1e-4f ? 0 : MathF.Sign(step.X);
        var dz = MathF.Abs(inside.Z - step.Z) < 1e-4f ? 0 : MathF.Sign(step.Z);
        if (dx != 0 && !HasRoom(x, z, dx, 0)) (step.X, dx) = (Shorten(step.X, inside.X), 0);
        if (dz != 0 && !HasRoom(x, z, dx, dz)) step.Z = Shorten(step.Z, inside.Z);
        return step;

        static float Shorten(float wanted, float allowed) => Math.Clamp(allowed, MathF.Min(wanted, 0), MathF.Max(wanted, 0));
    }

    /// <summary>The nearest point that keeps a margin to cliffs, water, buildings and land that is still coming.</summary>
    internal Vector3 KeepFromEdges(Vector3 point, float margin)
    {
        var cell = CellAt(point);
        if (cell == None) return point;
        int x = cell % width, z = cell / width;
        var inside = ClosestOn(cell, point, margin);
        if (!HasRoom(x, z, MathF.Sign(point.X - inside.X), 0)) point.X = inside.X;
        if (!HasRoom(x, z, 0, MathF.Sign(point.Z - inside.Z))) point.Z = inside.Z;
        return point;
    }

    /// <summary>Can a body lean from a tile onto a neighbour?</summary>
    bool HasRoom(int x, int z, int dx, int dz) => Joins(x, z, dx, dz) && !cells[(z + dz) * width + x + dx].Source.IsAwaited;

    Vector3 ClosestOn(int cell, Vector3 point, float inset)
    {
        var middle = Middle(cell);
        var half = size / 2 - new Vector2(inset);
        return new(
            Math.Clamp(point.X, middle.X - half.X, middle.X + half.X), middle.Y,
            Math.Clamp(point.Z, middle.Z - half.Y, middle.Z + half.Y));
    }

    /// <summary>Level ground all along a strip.</summary>
    bool IsClear(Vector3 from, Vector3 to, float clearance)
    {
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        var distance = way.Length();
        if (distance < 1e-4f) return true;
        var side = new Vector2(-way.Y, way.X) * (clearance / distance);
        var start = new Vector2(from.X, from.Z) - corner;
        return IsClear(start + side, way, to.Y) && IsClear(start - side, way, to.Y);
    }

    bool IsClear(Vector2 from, Vector2 way, float height)
    {
        from /= size;
        way /= size;
        int x = (int)MathF.Floor(from.X), z = (int)MathF.Floor(from.Y);
        int endX = (int)MathF.Floor(from.X + way.X), endZ = (int)MathF.Floor(from.Y + way.Y);
        int stepX = MathF.Sign(way.X), stepZ = MathF.Sign(way.Y);
        float eachX = MathF.Abs(1 / way.X), eachZ = MathF.Abs(1 / way.Y);
        var nextX = stepX == 0 ? float.PositiveInfinity : (stepX > 0 ? x + 1 - from.X : from.X - x) * eachX;
        var nextZ = stepZ == 0 ? float.PositiveInfinity : (stepZ > 0 ? z + 1 - from.Y : from.Y - z) * eachZ;
        for (var left = Math.Abs(endX - x) + Math.Abs(endZ - z); ; left--)
        {
            if ((uint)x >= (uint)width || (uint)z >= (uint)length) return false;
            ref readonly var cell = ref cells[z * width + x];
            if (!cell.Walkable || MathF.Abs(cell.Height - height) > Step) return false;
            if (left <= 0) return true;
            if (nextX < nextZ)
            {
                x += stepX;
                nextX += eachX;
            }
            else
            {
                z += stepZ;
                nextZ += eachZ;
            }
        }
    }

    void Read(Bounds? box)
    {
        tiles.RemoveAll(tile => Within(tile.Top));
        ladders.RemoveAll(ladder => Within(ladder.Lower) || Within(ladder.Upper));
        var scene = SceneObject.Scene ?? throw new InvalidOperationException("A graph outside of any scene has nothing to scan");
        foreach (var ground in scene.Live<GroundCollider>())
        {
            if (ground.IsTrigger) continue;
            size = ground.TileSize;
            foreach (var tile in ground.Tiles)
            {
                var top = ground.Transform.TransformPoint(tile.Top);
                // Tiles of one level must not differ by the rounding of different parents.
                top.Y = MathF.Round(top.Y * 1024) / 1024;
                if (Within(top)) tiles.Add((top, tile.Walkable, ground));
            }
        }
        foreach (var link in scene.Live<NavigationLink>())
            if (Within(link.Lower) || Within(link.Upper)) ladders.Add((link.Lower, link.Upper, link.Lean));
        Build();

        bool Within(Vector3 point) => box?.Contains(point) ?? true;
    }

    void Build()
    {
        Version++;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var (top, _, _) in tiles)
        {
            min = Vector2.Min(min, new(top.X, top.Z));
            max = Vector2.Max(max, new(top.X, top.Z));
        }
        if (tiles.Count == 0) max = min - size;
        corner = min - size / 2;
        width = (int)MathF.Round((max.X - min.X) / size.X) + 1;
        length = (int)MathF.Round((max.Y - min.Y) / size.Y) + 1;
        var count = width * length;
        if (count > short.MaxValue) throw new InvalidOperationException($"The land is too wide for a graph: {width} x {length} tiles");

        cells = new Cell[count];
        foreach (var (top, walkable, source) in tiles)
        {
            ref var cell = ref cells[CellAt(top)];
            // The same place may be covered by several chunks; the highest one is stood on.
            if (!cell.Ground || top.Y >= cell.Height) cell = new() { Ground = true, Walkable = walkable, Height = top.Y, Source = source };
        }
        links = [.. ladders.Select(Join).Where(static link => link.Lower != None)];
        known = new bool[count];
        costs = new float[count * count];
        steps = new short[count * count];
    }

    Link Join((Vector3 Lower, Vector3 Upper, float Lean) ladder)
    {
        int lower = Stand(ladder.Lower), upper = Stand(ladder.Upper);
        if (lower == None || upper == None || lower == upper || !cells[lower].Walkable || !cells[upper].Walkable) return new() { Lower = None };
        var (bottom, top) = (Middle(lower), Middle(upper));
        var way = new Vector2(top.X - bottom.X, top.Z - bottom.Z);
        var forward = Vector2.Normalize(way);
        // The wall stands where the path to the other tile leaves the lower one.
        var wall = MathF.Min(size.X / 2 / MathF.Abs(forward.X), size.Y / 2 / MathF.Abs(forward.Y));
        var foot = bottom + new Vector3(forward.X, 0, forward.Y) * (wall - ladder.Lean);
        var head = (bottom + new Vector3(forward.X, 0, forward.Y) * (wall + .1f)) with { Y = top.Y };
        var side = new Vector3(forward.Y, 0, -forward.X) * .4f;
        return new() { Lower = lower, Upper = upper, Foot = foot, Head = head, Side = side, Length = Vector3.Distance(foot, head) };
    }

    /// <summary>Works outward from a target and notes at every tile where to go next: a tile, or a ladder as its number below -1.</summary>
    void Know(int target)
    {
        if (known[target]) return;
        known[target] = true;
        var row = target * cells.Length;
        costs.AsSpan(row, cells.Length).Fill(float.PositiveInfinity);
        steps.AsSpan(row, cells.Length).Fill(None);
        costs[row + target] = 0;
        steps[row + target] = (short)target;
        open.Clear();
        open.Enqueue(target, 0);
        while (open.TryDequeue(out var cell, out var cost))
        {
            if (cost > costs[row + cell]) continue;
            int x = cell % width, z = cell / width;
            for (var dz = -1; dz <= 1; dz++)
                for (var dx = -1; dx <= 1; dx++)
                    if ((dx != 0 || dz != 0) && Joins(x, z, dx, dz))
                        Offer(cell + dz * width + dx, (short)cell, new Vector2(dx * size.X, dz * size.Y).Length());
            for (var i = 0; i < links.Length; i++)
            {
                ref readonly var link = ref links[i];
                if (link.Lower != cell && link.Upper != cell) continue;
                var climb = Vector3.Distance(Middle(link.Lower), link.Foot) + link.Length + Vector3.Distance(Middle(link.Upper), link.Head);
                Offer(link.Lower == cell ? link.Upper : link.Lower, (short)~(i + 1), climb);
            }

            void Offer(int from, short step, float way)
            {
                if (cost + way >= costs[row + from]) return;
                costs[row + from] = cost + way;
                steps[row + from] = step;
                open.Enqueue(from, cost + way);
            }
        }
    }

    /// <summary>Can one step from a tile to a neighbour? Across a corner only when both tiles beside the path are free too.</summary>
    bool Joins(int x, int z, int dx, int dz) =>
        IsLevel(x, z, x + dx, z + dz) && (dx == 0 || dz == 0 || IsLevel(x, z, x + dx, z) && IsLevel(x, z, x, z + dz));

    bool IsLevel(int x, int z, int toX, int toZ)
    {
        if ((uint)toX >= (uint)width || (uint)toZ >= (uint)length) return false;
        ref readonly var from = ref cells[z * width + x];
        ref readonly var to = ref cells[toZ * width + toX];
        return from.Walkable && to.Walkable && MathF.Abs(from.Height - to.Height) <= Step;
    }
}
