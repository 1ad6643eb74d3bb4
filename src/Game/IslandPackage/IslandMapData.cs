namespace Game.Runtime.IslandPackage;

/// <summary>
/// The grid of one stage's island. Cells are numbered row by row; columns run along x, rows along z. Levels count from the
/// highest ground downwards.
/// </summary>
public sealed class IslandMapData
{
    public const int MonasteryHouse = 1;
    public const int ShrineHouse = 2;
    public const int CursedShrineHouse = 3;

    /// <summary>By which stages refer to it, such as "landfall/meadow".</summary>
    public string name = "";

    public int width;

    /// <summary>The number of levels.</summary>
    public int height;

    public int length;

    /// <summary>0 for the sea, else 1 + the level of the ground.</summary>
    public int[] heights = [];

    /// <summary>The chunk that the cell belongs to, from 1.</summary>
    public int[] phases = [];

    /// <summary>0 for none, 1 for a cell of the monastery, else one of the shrines.</summary>
    public int[] houses = [];

    /// <summary>0 for none, else a two-digit code and the side on which the other end lies: 110 to 113 climb from this cell.</summary>
    public int[] ladders = [];

    /// <summary>0 for none, else 1 + the stage whose banner stands here on the island map.</summary>
    public int[] banners = [];

    /// <summary>0 for none, else which of the battle's first squads begins here, from 1.</summary>
    public int[] posts = [];

    /// <summary>The cell where all other squads appear.</summary>
    public int spawn;

    /// <summary>The side from which each chunk comes over the sea. The first one is there from the start.</summary>
    public IslandSide[] sides = [];

    public int Chunks => sides.Length;

    /// <summary>A squad can stand on the cell once its chunk has come.</summary>
    public bool IsWalkable(int cell) => heights[cell] > 0 && houses[cell] == 0;

    /// <summary>The next cell towards a side, -1 behind the edge.</summary>
    public int Neighbor(int cell, IslandSide side)
    {
        var (column, row) = side.Step;
        column += cell % width;
        row += cell / width;
        return column < 0 || row < 0 || column >= width || row >= length ? -1 : row * width + column;
    }

    /// <summary>Both ends of the cell's ladder; a far end outside of the grid is -1.</summary>
    public (int Lower, int Upper) LadderEnds(int cell)
    {
        var far = Neighbor(cell, (IslandSide)(ladders[cell] % 10));
        return ClimbsFromCell(ladders[cell] / 10) ? (cell, far) : (far, cell);
    }

    internal static bool ClimbsFromCell(int code) => code is 11 or 12;
}
