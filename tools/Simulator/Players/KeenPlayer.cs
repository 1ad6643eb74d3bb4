using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Simulator.Players;

/// <summary>Holds ladders, keeps bows high, heals, frees shrines, fetches catapults, steps out from under their shots and saves for what pays.</summary>
public sealed class KeenPlayer(HeadlessGame game, int seed) : Player(game, seed)
{
    /// <summary>Seconds between two looks at the battle.</summary>
    const float Glance = .4f;

    /// <summary>Seconds for which an order stands, so that no squad spends the battle turning round.</summary>
    const float Resolve = 2;

    /// <summary>Enemies that land later than this leave time for healing and shrines.</summary>
    const float Horizon = 6;

    readonly IGroup<GameEntity> shots = game.Contexts.game.AllOf(UnitCatapultProjectile, UnitCatapultTargetTileId);
    readonly IGroup<GameEntity> battles = game.Contexts.game.AllOf(GameState, GameStateTotalWavesNumber, GameStateCurrentWaveNumber);
    readonly Dictionary<int, double> orderedAt = [];
    List<Threat> threats = [];

    /// <summary>As the counter on the screen has it.</summary>
    int WavesLeft => battles.First is { } battle ? battle.gameStateTotalWavesNumber.value - battle.gameStateCurrentWaveNumber.value : 0;

    /// <summary>The last card is the rarest.</summary>
    protected override int ChoosePerk() => 3;

    protected override void Play()
    {
        BuyBack();
        threats = Threat.FindAll(Ground, Enemies, Buildings, Squads);
        if (!Dodge() && !SpendMana() && !Command()) Game.Run(Glance);
    }

    bool IsUnderShot(Cell cell) => shots.GetEntities().Any(shot => shot.unitCatapultTargetTileId.value == cell.Tile.id.value);

    bool IsSafeFor(Squad squad, Cell cell) => IsOpenTo(squad, cell) && !IsUnderShot(cell);

    bool Dodge()
    {
        if (Squads.Find(squad => !squad.IsHealing && squad.Cell == squad.Post && IsUnderShot(squad.Post)) is not { } target) return false;
        var nearestEnemy = Enemies.FindNearest(target.Hero.Position)?.Position ?? default;
        var refuge = target.Cell.Neighbors.Where(cell => IsSafeFor(target, cell))
            .MinBy(cell => (cell.Level != target.Cell.Level, Vector3.Distance(cell.Tile.Position, nearestEnemy) * (target.IsRanged ? -1 : 1)));
        if (refuge == null) return false;
        Order(target, refuge, "dodges");
        return true;
    }

    /// <summary>Squads first, then what brings the most for its price. Nothing cheaper is bought while it saves for that.</summary>
    bool SpendMana()
    {
        if (HireSlot is { } slot)
        {
            if (!slot.isAvailableState) return false;
            Hire(ChooseKind());
            return true;
        }
        var next = Squads.Where(IsPromotionOffered).MinBy(static squad => squad.PromotionPrice);
        var paysOff = WavesLeft >= 4 && (next == null || next.Tier > 0);
        if (MonasteryButton is { isActiveState: true } && (paysOff || next == null))
        {
            RaiseMonastery();
            return true;
        }
        if (next == null || !CanPromote(next)) return false;
        Promote(next);
        return true;
    }

    string ChooseKind()
    {
        // With one slot left mages come first: nothing else stops a ghost.
        string[] wishes = ["mages", "swords", "bows", "spears"];
        return wishes.Intersect(Kinds).MinBy(kind => Squads.Count(squad => KindOf(squad.Hero.metaId.value) == kind))!;
    }

    bool Command()
    {
        var plan = new Plan(Ground, threats, IsSafeFor);
        List<Squad> free = [.. Squads.Where(static squad => !squad.IsHealing)];
        if (TryHeal(free, below: .35f)) return true;
        KeepCleansing(plan, free);
        plan.Cover(free, Horizon);
        if (TryHeal(free, below: threats.Exists(static threat => threat.Delay < Horizon) ? .6f : .9f)) return true;
        FreeShrines(plan, free);
        plan.Cover(free, float.MaxValue);
        plan.Reinforce(free);

        foreach (var (squad, cell, why) in plan.Orders)
        {
            if (cell == squad.Post || Clock.Now - orderedAt.GetValueOrDefault(squad.Hero.id.value, double.MinValue) < Resolve) continue;
            Order(squad, cell, why);
            return true;
        }
        return false;
    }

    void Order(Squad squad, Cell cell, string why)
    {
        Send(squad, cell, why);
        orderedAt[squad.Hero.id.value] = Clock.Now;
    }

    bool TryHeal(List<Squad> free, float below)
    {
        foreach (var squad in free.Where(squad => squad.Health < below).OrderBy(static squad => squad.Health))
        {
            var refuge = Buildings.GetEntities()
                .Where(static building => building is { isBuildingCleansedState: true, hasBuildingSquadHealSpeed: true, hasBuildingOccupied: false })
                .MinBy(building => StepsTo(building, squad) + (building.isBuildingMonastery ? 0 : 2));
            if (refuge == null || StepsTo(refuge, squad) >= Ground.Unreachable) continue;
            Heal(squad, refuge);
            return true;
        }
        return false;
    }

    int StepsTo(GameEntity building, Squad squad) =>
        Ground.Cells.Where(cell => cell.IsBeside(building)).Select(cell => Ground.Steps(squad.Cell, cell)).DefaultIfEmpty(Ground.Unreachable).Min();

    /// <summary>A cleansing that is broken off starts from nothing.</summary>
    void KeepCleansing(Plan plan, List<Squad> free)
    {
        foreach (var shrine in Buildings)
        {
            if (!shrine.hasBuildingShrineCleansingTimeCounter) continue;
            if (free.Find(squad => squad.Post.IsBeside(shrine) && squad.Cell.IsBeside(shrine)) is not { } keeper) continue;
            plan.Assign(keeper, keeper.Post, "cleanses");
            free.Remove(keeper);
        }
    }

    void FreeShrines(Plan plan, List<Squad> free)
    {
        foreach (var shrine in Buildings)
        {
            if (!shrine.isBuildingDesecratedState || shrine.hasBuildingShrineCleansingTimeCounter) continue;
            if (free.MinBy(squad => StepsTo(shrine, squad)) is not { } nearest) return;
            // Cleansing begins with an arrival, so a squad that saw the shrine fall has to step away first.
            var mustLeave = nearest.Cell.IsBeside(shrine);
            var goal = Ground.Cells.Where(cell => cell.IsBeside(shrine) != mustLeave && plan.IsFree(nearest, cell))
                .MinBy(cell => Ground.Steps(nearest.Cell, cell) - (cell == nearest.Post ? 1 : 0));
            if (goal == null) continue;
            plan.Assign(nearest, goal, "frees a shrine");
            free.Remove(nearest);
        }
    }
}
