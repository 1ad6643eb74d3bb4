using System.Numerics;

namespace Game.Runtime.IslandPackage;

/// <summary>
/// An island's grid written out: a node for each cell on each level, the ladders and the buildings. A node's number is also
/// the id of its tile in battle.
/// </summary>
public sealed class IslandMap
{
    public const string ModuleCodeGround = "G";
    public const string ModuleCodeNothing = "N";

    public readonly int Width;
    public readonly int Height;
    public readonly int Length;

    /// <summary>Nodes of one level.</summary>
    public readonly int Size;

    public readonly int Count;
    public readonly Vector3 Scale;
    public readonly Node[] Nodes;
    public readonly Ladder[] Ladders;

    /// <summary>The monastery comes first.</summary>
    public readonly Building[] Buildings;

    // Around a node, from the next row on; the row tells a neighbour from the opposite edge of the grid.
    readonly int[] _neighborsPattern;
    readonly int[] _rowsPattern = [1, 1, 0, -1, -1, -1, 0, 1];

    /// <param name="levels">Levels that the island has at least; further ones lie below its own.</param>
    public IslandMap(IslandMapData data, int levels, Vector3 scale, Vector3 origin = default)
    {
        (Width, Height, Length, Scale) = (data.width, Math.Max(data.height, levels), data.length, scale);
        Size = Width * Length;
        Count = Size * Height;
        _neighborsPattern = [Width, Width + 1, 1, 1 - Width, -Width, -Width - 1, -1, Width - 1];
        Nodes = new Node[Count];
        for (var i = 0; i < Count; i++) Nodes[i] = CreateNode(data, i, origin);
        Buildings = CreateBuildings(data);
        Ladders = CreateLadders(data);
    }

    Node CreateNode(IslandMapData data, int index, Vector3 origin)
    {
        int cell = index % Size, level = index / Size, row = cell / Width, column = cell % Width, top = data.heights[cell] - 1;
        var neighbors = new int[8];
        for (var i = 0; i < 8; i++) neighbors[i] = Neighbor(index, i);
        return new()
        {
            index = index,
            height = level,
            row = row,
            column = column,
            position = origin + new Vector3(Scale.X * column - Scale.X * (Width - 1) / 2, -Scale.Y * level, Scale.Z * row - Scale.Z * (Length - 1) / 2),
            moduleCode = top >= 0 && level >= top ? ModuleCodeGround : ModuleCodeNothing,
            phase = data.phases[cell],
            neighbors = neighbors,
            ground = top >= 0 && level >= top,
            surface = level == top,
            surfaceIndex = top >= 0 ? top * Size + cell : -1,
        };
    }

    int Neighbor(int index, int direction)
    {
        var found = index + _neighborsPattern[direction];
        return found >= 0 && found / Size == index / Size && found / Width == index / Width + _rowsPattern[direction] ? found : -1;
    }

    Building[] CreateBuildings(IslandMapData data)
    {
        // In the order of their nodes, which is level by level.
        var houses = Nodes.Where(node => node.surface && data.houses[node.index % Size] > 0)
            .GroupBy(node => data.houses[node.index % Size] == IslandMapData.MonasteryHouse ? -1 : node.index)
            .OrderBy(nodes => nodes.Key).ToArray();
        var buildings = new Building[houses.Length];
        for (var i = 0; i < houses.Length; i++)
        {
            Node[] nodes = [.. houses[i]];
            foreach (var node in nodes) node.buildingIndex = i;
            buildings[i] = new()
            {
                index = i,
                height = nodes[0].height,
                row = nodes[0].row,
                column = nodes[0].column,
                position = nodes.Aggregate(Vector3.Zero, static (sum, node) => sum + node.position) / nodes.Length,
                phase = nodes[0].phase,
                type = data.houses[nodes[0].index % Size] - 1,
                nodeIndexes = [.. nodes.Select(static node => node.index)],
            };
        }
        return buildings;
    }

    Ladder[] CreateLadders(IslandMapData data) =>
    [
        .. Nodes.Where(node => node.surface && data.ladders[node.index % Size] > 0).Select((node, index) =>
        {
            var written = data.ladders[node.index % Size];
            var (lower, upper) = data.LadderEnds(node.index % Size);
            // The far end lies one level higher or lower, whatever the ground there is.
            var up = IslandMapData.ClimbsFromCell(written / 10);
            return new Ladder
            {
                index = index,
                height = node.height,
                row = node.row,
                column = node.column,
                position = node.position,
                ladderCode = (written / 10).ToString(),
                phase = node.phase,
                angle = written % 10 * 90,
                lowerNodeIndex = up ? node.index : NodeAt(lower, node.height + 1),
                upperNodeIndex = up ? NodeAt(upper, node.height - 1) : node.index,
            };
        }),
    ];

    int NodeAt(int cell, int level) => cell < 0 || level < 0 || level >= Height ? -1 : level * Size + cell;

    public sealed class Node
    {
        public int index;

        /// <summary>The level, 0 being the highest.</summary>
        public int height;

        public int row;
        public int column;
        public Vector3 position;
        public string moduleCode = "";

        /// <summary>The chunk that it belongs to.</summary>
        public int phase;

        /// <summary>On the same level, from the next row on around; every second one shares an edge. -1 behind the edge of the grid.</summary>
        public int[] neighbors = [];

        public bool ground;

        /// <summary>The top of its column.</summary>
        public bool surface;

        /// <summary>The top of this node's column, -1 in the sea.</summary>
        public int surfaceIndex;

        /// <summary>What stands here, or -1.</summary>
        public int buildingIndex = -1;

        public bool runtimeEnabled;
    }

    public sealed class Ladder
    {
        public int index;
        public int height;
        public int row;
        public int column;
        public Vector3 position;
        public string ladderCode = "";
        public int phase;

        /// <summary>Turned by so many degrees, the forward direction points from this end to the other.</summary>
        public int angle;

        public int upperNodeIndex;
        public int lowerNodeIndex;
    }

    public sealed class Building
    {
        public int index;
        public int height;
        public int row;
        public int column;

        /// <summary>The middle of all its nodes.</summary>
        public Vector3 position;

        public int phase;

        /// <summary>0 for the monastery, else the house value of the map less 1.</summary>
        public int type;

        public int[] nodeIndexes = [];
    }
}
