namespace Simulator.Players;

/// <summary>Enemies that stand or walk together, and the way that they are likely to take.</summary>
public sealed class Threat
{
    /// <summary>Seconds that a walker takes for a tile, ladders averaged in.</summary>
    public const float SecondsPerStep = 1.5f;

    public List<(GameEntity Enemy, Cell Cell)> Members { get; } = [];

    /// <summary>From the foremost member to its goal; one cell for those who stay where they are.</summary>
    public List<Cell> Route { get; private set; } = [];

    /// <summary>Seconds until their chunk joins.</summary>
    public float Delay { get; private set; }

    /// <summary>In enemy swordsmen.</summary>
    public float Strength { get; private set; }

    /// <summary>Seconds until they do harm; the least is the most urgent.</summary>
    public float Urgency { get; private set; }

    /// <summary>Only mages can harm them.</summary>
    public bool IsGhostly => Members[0].Enemy.isUnitIncorporeal;

    /// <summary>They will not come to a squad that waits for them.</summary>
    public bool MustBeFetched => Route.Count == 1;

    public static List<Threat> FindAll(Ground ground, IGroup<GameEntity> enemies, IGroup<GameEntity> buildings, List<Squad> squads)
    {
        List<Threat> threats = [];
        foreach (var enemy in enemies)
        {
            if (ground.CellOf(enemy) is not { } cell) continue;
            var threat = threats.Find(known => known.Takes(enemy, cell, ground));
            if (threat == null) threats.Add(threat = new());
            threat.Members.Add((enemy, cell));
        }
        var held = buildings.GetEntities().Where(static building => building.isBuildingCleansedState).ToArray();
        Cell[] doorsteps = [.. ground.Cells.Where(cell => held.Any(cell.IsBeside))];
        foreach (var threat in threats) threat.Judge(ground, doorsteps, squads);
        return [.. threats.OrderBy(static threat => threat.Urgency)];
    }

    static bool IsCatapult(GameEntity enemy) => enemy.isUnitCatapult || enemy.isUnitAntiInfantryCatapult;

    static bool HasHalted(GameEntity enemy)
    {
        var isShooting = enemy.isEnemyArcherRangeAttackState || enemy is { isUnitNecromancer: true, isAiMoving: false };
        return enemy.isActiveState && (enemy.isEnemySiegeState || enemy.isEnemyCombatState || isShooting);
    }

    static float StrengthOf(GameEntity enemy)
    {
        const float swordsmanHealth = 36;
        var danger = enemy.isUnitWolf || enemy.isUnitRange ? 1.5f : IsCatapult(enemy) ? .4f : 1;
        return danger * enemy.unitHealth.value / swordsmanHealth;
    }

    bool Takes(GameEntity enemy, Cell cell, Ground ground)
    {
        var first = Members[0].Enemy;
        if (first.isUnitIncorporeal != enemy.isUnitIncorporeal || IsCatapult(first) != IsCatapult(enemy)) return false;
        foreach (var member in Members)
            if (ground.Steps(member.Cell, cell) <= 2) return true;
        return false;
    }

    void Judge(Ground ground, Cell[] doorsteps, List<Squad> squads)
    {
        Strength = Members.Sum(static member => StrengthOf(member.Enemy));
        var goals = Members.TrueForAll(static member => member.Enemy.isUnitWolf) ? [.. squads.Select(static squad => squad.Post)] : doorsteps;
        int StepsToGoal(Cell from) => goals.Length == 0 ? 0 : goals.Min(goal => ground.Steps(from, goal));

        var (leader, front) = Members.MinBy(member => StepsToGoal(member.Cell));
        var stays = goals.Length == 0 || IsCatapult(leader) || HasHalted(leader);
        Route = stays ? [front] : ground.Route(front, goals.MinBy(goal => ground.Steps(front, goal))!);
        Delay = ground.SecondsToJoin(front);

        // A siege catapult takes its time over a building; the other kind kills at once.
        var respite = leader.isUnitCatapult ? 10 : leader.isUnitAntiInfantryCatapult ? 0 : Math.Min(StepsToGoal(front), 8) * SecondsPerStep;
        Urgency = Delay + respite - MathF.Min(Strength, 12) / 3;
    }
}
