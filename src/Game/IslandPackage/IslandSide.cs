using System.Numerics;

namespace Game.Runtime.IslandPackage;

/// <summary>A side of the grid, far to near and around, in quarter turns: where a ladder climbs, or a chunk comes from.</summary>
public enum IslandSide { North, East, South, West }

public static class IslandSideExtensions
{
    internal static readonly IslandSide[] All = [IslandSide.North, IslandSide.East, IslandSide.South, IslandSide.West];

    extension(IslandSide side)
    {
        /// <summary>One cell towards that side.</summary>
        public (int Column, int Row) Step => side switch
        {
            IslandSide.North => (0, 1),
            IslandSide.East => (1, 0),
            IslandSide.South => (0, -1),
            _ => (-1, 0),
        };

        public Vector3 Direction => new(side.Step.Column, 0, side.Step.Row);
    }
}
