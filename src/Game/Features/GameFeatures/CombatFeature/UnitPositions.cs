using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>
/// The units of a group with their positions, side by side in memory, for searches that compare many units with many.
/// A system reads it once and then searches it for each of its units.
/// </summary>
public sealed class UnitPositions(IGroup<GameEntity> units)
{
    (GameEntity Unit, Vector3 Position)[] entries = [];
    int count;

    /// <summary>As last read, in the group's order.</summary>
    public ReadOnlySpan<(GameEntity Unit, Vector3 Position)> All => entries.AsSpan(0, count);

    public void Read()
    {
        if (entries.Length < units.count) entries = new (GameEntity, Vector3)[units.count * 2];
        count = 0;
        foreach (var unit in units) entries[count++] = (unit, unit.Position);
    }

    /// <summary>The nearest unit no farther away than the limit; of equally near ones the first.</summary>
    public GameEntity? FindNearest(Vector3 from, float maxSqrDistance)
    {
        GameEntity? nearest = null;
        var least = MathF.BitIncrement(maxSqrDistance);
        foreach (var (unit, position) in All)
        {
            var distance = Vector3.DistanceSquared(from, position);
            if (distance < least) (nearest, least) = (unit, distance);
        }
        return nearest;
    }
}
