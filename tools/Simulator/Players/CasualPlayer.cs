using Game.Runtime.Features.GameFeatures;

namespace Simulator.Players;

/// <summary>
/// Reacts within three seconds, sends the nearest squad at whoever has landed, and spends mana on whatever is offered.
/// It neither heals nor dodges, and frees a shrine only when there is nothing else to do.
/// </summary>
public sealed class CasualPlayer(HeadlessGame game, int seed) : Player(game, seed)
{
    /// <summary>In tiles. Nobody minds the exact range of a bow.</summary>
    const float ShootingDistance = 2.3f;

    protected override void Play()
    {
        Game.Run(1 + 2 * Random.NextSingle());
        BuyBack();
        SpendMana();
        Look();
        (GameEntity Enemy, Cell Cell)[] landed = [.. from enemy in Enemies.GetEntities()
                                                     let cell = Ground.CellOf(enemy)
                                                     where enemy.isActiveState && cell != null
                                                     select (enemy, cell)];
        Squad[] free = [.. Squads.Where(squad => !landed.Any(seen => IsFighting(squad, seen.Enemy, seen.Cell)))];
        if (free.Length == 0) return;
        if (landed.Length == 0)
        {
            FreeShrine(free);
            return;
        }

        // First those whom nobody fights, and of them the one who is nearest to a building.
        var (target, place) = landed.MinBy(seen => (Squads.Any(squad => IsFighting(squad, seen.Enemy, seen.Cell)), DistanceToBuildings(seen.Enemy)));
        // That blades pass through ghosts is learnt at the first try.
        if (free.Where(squad => CanHarm(squad, target)).MinBy(squad => Ground.Steps(squad.Cell, place)) is not { } nearest) return;
        var goal = Ground.Cells.Where(cell => IsOpenTo(nearest, cell))
            .MinBy(cell => (Math.Max(Ground.Steps(place, cell), nearest.IsRanged ? 2 : 0), Ground.Steps(nearest.Cell, cell)));
        if (goal != null && goal != nearest.Post) Send(nearest, goal, "enemies");
    }

    static bool CanHarm(Squad squad, GameEntity enemy) => !enemy.isUnitIncorporeal || squad.Hero.isUnitMage;

    bool IsFighting(Squad squad, GameEntity enemy, Cell cell)
    {
        if (!CanHarm(squad, enemy)) return false;
        if (squad.IsRanged) return squad.Post.DistanceTo(cell) <= ShootingDistance && (squad.Hero.isUnitMage || !Ground.IsHidden(squad.Post, cell));
        return squad.Post == cell || squad.Post.Touches(cell) && (squad.Hero.isUnitSwordsman || enemy.isUnitInMeleeFight);
    }

    float DistanceToBuildings(GameEntity enemy) =>
        Buildings.GetEntities().Select(building => Vector3.Distance(building.Position, enemy.Position)).DefaultIfEmpty().Min();

    void SpendMana()
    {
        Look();
        List<Action> offers = [.. Squads.Where(CanPromote).Select(squad => (Action)(() => Promote(squad)))];
        if (HireSlot is { isAvailableState: true }) offers.Add(() => Hire(ChooseKind()));
        if (MonasteryButton is { isActiveState: true }) offers.Add(RaiseMonastery);
        if (offers.Count > 0) offers[Random.Next(offers.Count)]();
    }

    /// <summary>Any kind that is not on the field yet.</summary>
    string ChooseKind() => Kinds.MinBy(kind => Squads.Count(squad => KindOf(squad.Hero.metaId.value) == kind) + Random.NextSingle())!;

    void FreeShrine(Squad[] free)
    {
        var shrine = Buildings.GetEntities().FirstOrDefault(
            building => building.isBuildingDesecratedState && !Squads.Any(squad => squad.Post.IsBeside(building)));
        if (shrine == null) return;
        var (nearest, goal) = (from squad in free
                               from cell in Ground.Cells
                               where cell.IsBeside(shrine) && IsOpenTo(squad, cell)
                               orderby Ground.Steps(squad.Cell, cell)
                               select (squad, cell)).FirstOrDefault();
        if (nearest != null) Send(nearest, goal, "a cursed shrine");
    }
}
