using Game.Runtime.Core;

namespace Simulator.Players;

/// <summary>Where the keen player wants its squads: enough of them against each threat, the most urgent first, each on its best tile.</summary>
public sealed class Plan(Ground ground, List<Threat> threats, Func<Squad, Cell, bool> isOpen)
{
    /// <summary>A threat is met with so many times its strength before the next one gets a squad.</summary>
    const float Margin = 1.4f;

    /// <summary>Steps that a squad would rather walk than leave a post that serves.</summary>
    const float Inertia = 2.5f;

    readonly Dictionary<Threat, Cell> battlegrounds = [];

    public List<(Squad Squad, Cell Cell, string Why)> Orders { get; } = [];

    /// <summary>In enemy swordsmen that the squad can beat.</summary>
    public static float StrengthOf(Squad squad) => (squad.Hero.isUnitMage ? 6 : 9) * (1 + .65f * squad.Tier) * (.25f + .75f * squad.Health);

    public void Assign(Squad squad, Cell cell, string why) => Orders.Add((squad, cell, why));

    /// <summary>Gives orders to as many of the squads as the threats call for, and takes those off the list.</summary>
    public void Cover(List<Squad> free, float horizon)
    {
        var open = threats.Where(threat => threat.Delay < horizon && !battlegrounds.ContainsKey(threat));
        foreach (var threat in open.OrderByDescending(static threat => threat.IsGhostly && threat.Urgency < 4))
        {
            List<Squad> force = [];
            while (force.Sum(StrengthOf) < threat.Strength * Margin)
            {
                if (free.Where(squad => CanHarm(squad, threat)).MinBy(squad => Cost(squad, threat)) is not { } best) break;
                force.Add(best);
                free.Remove(best);
            }
            foreach (var squad in force.OrderBy(static squad => squad.IsRanged)) Deploy(squad, threat);
        }
    }

    /// <summary>Squads that are left over join the fight that suits them best.</summary>
    public void Reinforce(List<Squad> free)
    {
        foreach (var squad in free.OrderBy(static squad => squad.IsRanged))
            if (threats.Where(threat => CanHarm(squad, threat)).MinBy(threat => Cost(squad, threat) + threat.Urgency / 2 - threat.Strength / 3) is { } threat)
                Deploy(squad, threat);
    }

    public bool IsFree(Squad squad, Cell cell) =>
        isOpen(squad, cell) && ground.Steps(squad.Cell, cell) < Ground.Unreachable && !Orders.Exists(order => order.Cell == cell);

    /// <summary>Whether the squad does harm to the enemy from where it stands.</summary>
    public bool Reaches(Squad squad, GameEntity enemy, Cell cell)
    {
        if (!enemy.isActiveState || enemy.isUnitIncorporeal && !squad.Hero.isUnitMage) return false;
        if (squad.IsRanged) return CanShoot(squad, squad.Post, cell);
        // Spearmen wait for the enemy to come to them.
        return squad.Post == cell || squad.Post.Touches(cell) && (squad.Hero.isUnitSwordsman || enemy.isUnitMelee);
    }

    static bool CanHarm(Squad squad, Threat threat) => !threat.IsGhostly || squad.Hero.isUnitMage;

    bool IsEngaged(Squad squad, Threat threat) => threat.Members.Exists(member => Reaches(squad, member.Enemy, member.Cell));

    /// <summary>In steps: the way there, and how ill the kinds match.</summary>
    float Cost(Squad squad, Threat threat)
    {
        var steps = threat.Route.Min(cell => ground.Steps(squad.Post, cell)) + ground.Steps(squad.Cell, threat.Route[^1]) / 4f;
        var mismatch = threat.Members.Average(member => Mismatch(squad.Hero, member.Enemy));
        var isBusyElsewhere = !squad.IsRanged && threats.Exists(other => other != threat && IsEngaged(squad, other));
        return steps + mismatch + (IsEngaged(squad, threat) ? -4 : isBusyElsewhere ? 6 : 0);
    }

    static float Mismatch(GameEntity hero, GameEntity enemy)
    {
        var isSluggish = enemy.isUnitCatapult || enemy.isUnitAntiInfantryCatapult || enemy.isUnitRange;
        if (hero.isUnitSwordsman) return isSluggish ? -2 : 0;
        if (hero.isUnitPikeman) return isSluggish ? 2 : -1;
        if (hero.isUnitArcher) return enemy.isUnitShield ? 5 : enemy.isUnitWolf ? 3 : 1;
        return enemy.isUnitWolf || enemy.isUnitSlime ? 4 : 2;
    }

    void Deploy(Squad squad, Threat threat)
    {
        if (!battlegrounds.TryGetValue(threat, out var ground)) ground = battlegrounds[threat] = ChooseBattleground(squad, threat);
        var post = squad.IsRanged ? ChoosePerch(squad, threat, ground) : ChooseStand(squad, threat, ground);
        if (post != null) Assign(squad, post, threat.MustBeFetched ? "attacks" : "awaits the enemy");
    }

    /// <summary>The cell of the route on which to stop them: one that the squad gets to first, best of all the head of a ladder.</summary>
    Cell ChooseBattleground(Squad squad, Threat threat)
    {
        var route = threat.Route;
        return route.Index().MaxBy(entry =>
        {
            var (index, cell) = entry;
            var steps = ground.Steps(squad.Cell, cell);
            var lateness = MathF.Max(steps * 1.3f + (steps > 0 ? 1 : 0) - threat.Delay - (index - 1) * Threat.SecondsPerStep, 0);
            var isLadderHead = index > 0 && route[index - 1].Level < cell.Level;
            var isAtSea = !cell.Tile.isTileEnabled;
            return (isLadderHead ? 3 : 0) + (cell == squad.Post ? Inertia : 0) - (isAtSea ? 20 + ground.Steps(route[^1], cell) : 0)
                - 1.5f * lateness - .3f * steps - (index == route.Count - 1 ? 1 : 0);
        }).Item;
    }

    Cell? ChooseStand(Squad squad, Threat threat, Cell battleground)
    {
        if (IsEngaged(squad, threat) && IsFree(squad, squad.Post)) return squad.Post;
        return ground.Cells.Where(cell => IsFree(squad, cell)).MinBy(cell =>
        {
            var misses = cell.Touches(battleground) ? 0 : 10;
            var gap = squad.Hero.isUnitSwordsman && threat.MustBeFetched ? .5f : 3;
            return misses + gap * ground.Steps(battleground, cell) + .4f * ground.Steps(squad.Cell, cell) - (cell == squad.Post ? 1 : 0);
        });
    }

    /// <summary>High ground with a view of the battleground and of the way to it, out of the enemy's path.</summary>
    Cell? ChoosePerch(Squad squad, Threat threat, Cell battleground)
    {
        var approach = threat.Route.GetRange(0, Math.Max(threat.Route.IndexOf(battleground), 0) + 1);
        var isShooting = IsEngaged(squad, threat);
        var isGuarded = Orders.Exists(order => !order.Squad.IsRanged && order.Cell.Touches(battleground));
        return ground.Cells.Where(cell => IsFree(squad, cell)).MaxBy(cell =>
        {
            var score = CanShoot(squad, cell, battleground) ? 12 : -cell.DistanceTo(battleground);
            score += .7f * approach.Count(step => CanShoot(squad, cell, step));
            score += Math.Clamp(cell.Level - battleground.Level, -1, 1) * 2;
            if (!threat.IsGhostly && approach.Exists(cell.Touches)) score -= isGuarded ? 5 : 3;
            if (cell == squad.Post) score += isShooting ? 14 : Inertia;
            // Nobody walks through the enemy to get there.
            if (threat.Delay == 0 && ground.Steps(squad.Cell, cell) > ground.Steps(threat.Route[0], cell)) score -= 3;
            return score - (threat.Delay > 0 ? .3f : .8f) * ground.Steps(squad.Cell, cell);
        });
    }

    bool CanShoot(Squad squad, Cell from, Cell target) =>
        from.DistanceTo(target) * GlobalConstants.WorldData.BlockScale.X < squad.Hero.unitRangeAttackRadius.value - 2.5f
        && (squad.Hero.isUnitMage || !ground.IsHidden(from, target));
}
