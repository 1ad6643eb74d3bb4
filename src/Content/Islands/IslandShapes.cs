using System.Collections.Immutable;
using Content.Islands.Meshes;
using Game.Runtime.IslandPackage;

namespace Content.Islands;

/// <summary>Turns an authored map into the shape from which land is grown.</summary>
public static class IslandShapes
{
    public static IslandShape Of(IslandMapData map)
    {
        var cells = Enumerable.Range(0, map.heights.Length).ToArray();
        ImmutableArray<int> monastery = [.. cells.Where(cell => map.houses[cell] == IslandMapData.MonasteryHouse)];
        return new(map.width, map.length, map.height, [.. cells.Select(cell => map.heights[cell] == 0 ? IslandCell.Sea : new(map.heights[cell] - 1, map.phases[cell]))])
        {
            Buildings =
            [
                new(BuildingKind.Monastery, monastery),
                .. cells.Where(cell => map.houses[cell] > IslandMapData.MonasteryHouse).Select(static cell => new BuildingPlace(BuildingKind.Shrine, [cell])),
            ],
            Ladders = [.. cells.Where(cell => map.ladders[cell] > 0).Select(map.LadderEnds).Select(static ends => new LadderPlace(ends.Lower, ends.Upper))],
            // Two islands of equal outline still differ in their stones and trees.
            Seed = map.name.Aggregate(7, static (seed, letter) => unchecked(seed * 31 + letter)) & 0xFFFF,
        };
    }
}
