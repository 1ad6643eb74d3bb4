using Game.Runtime.IslandPackage;

namespace Content.Islands.Meshes;

/// <summary>Reads the shape of an island from its grid. Its chances follow from the grid too, so no two islands wear the same rocks.</summary>
public static class IslandShapes
{
    public static IslandShape From(IslandMap map, LandLook look)
    {
        var cells = new IslandCell[map.Size];
        Array.Fill(cells, IslandCell.Sea);
        foreach (var node in map.Nodes)
            if (node.surface) cells[node.index % map.Size] = new(node.height, node.phase);
        var seed = 17;
        foreach (var cell in cells) seed = unchecked(seed * 31 + cell.Level * 7 + cell.Chunk);
        return new(map.Width, map.Length, map.Height, [.. cells])
        {
            Look = look,
            Seed = seed & 0xFFFF,
            Ladders = [.. map.Ladders.Select(ladder => new LadderPlace(ladder.lowerNodeIndex % map.Size, ladder.upperNodeIndex % map.Size))],
            Buildings =
            [
                .. map.Buildings.Select(building => new BuildingPlace(
                    building.type == 0 ? BuildingKind.Monastery : BuildingKind.Shrine, [.. building.nodeIndexes.Select(node => node % map.Size)])),
            ],
        };
    }
}
