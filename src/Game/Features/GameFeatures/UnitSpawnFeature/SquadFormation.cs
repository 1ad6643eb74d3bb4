/*
 * Keeps track of who stands where in a hero's squad, in an array of unit ids that lives on the
 * hero and is changed in place by all three systems. A spawned hero gets a fresh array, a dead
 * unit's id is overwritten with the free mark, and a spawned regular takes a free slot and its
 * position. The array must exist before regulars look for a slot, since a hero without one is not
 * found.
 */
using System.Numerics;
using Game.Runtime.Configs;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

// A hero keeps the slots of its squad's formation. Releasing comes before taking, so a freed slot can be taken in the same frame.

public sealed class UnitHeroCreateSquadPositionsSystem(Contexts contexts) : IExecuteSystem
{
    public const int FreeSlot = -1;

    readonly IGroup<GameEntity> spawned = contexts.game.AllOf(Unit, UnitHero, UnitPlayer, UnitSquadSize, JustSpawnedEvent);

    public void Execute()
    {
        foreach (var hero in spawned)
        {
            // One more than the squad size, as the hero has slot 0: a size of 4 gives slots 0 to
            // 4, with 1 to 4 free.
            var slots = new int[hero.unitSquadSize.value + 1];
            Array.Fill(slots, FreeSlot);
            slots[0] = hero.id.value;
            hero.ReplaceUnitSquadIds(slots);
            hero.ReplacePositionInSquad(Vector3.Zero);
        }
    }
}

public sealed class UnitPlayerReleaseSquadPositionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitHeroId, UnitPlayer, UnitDeadEvent);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero, UnitSquadIds);

    public void Execute()
    {
        foreach (var unit in dead)
            if (heroes.Find(unit.unitHeroId.value) is { } hero)
                hero.unitSquadIds.value.AsSpan().Replace(unit.id.value, UnitHeroCreateSquadPositionsSystem.FreeSlot);
    }
}

public sealed class UnitPlayerTakeSquadPositionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> spawned = contexts.game.GetGroup(AllOf(Unit, UnitHeroId, UnitPlayer, JustSpawnedEvent).NoneOf(UnitHero));
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero, UnitSquadIds);

    public void Execute()
    {
        foreach (var regular in spawned)
        {
            if (heroes.Find(regular.unitHeroId.value) is not { } hero) continue;
            // The lowest free slot is taken, so gaps left by the dead are filled from the front.
            // In a full squad the result is -1, and the regular is given no position here.
            var slot = Array.IndexOf(hero.unitSquadIds.value, UnitHeroCreateSquadPositionsSystem.FreeSlot);
            if (slot < 0) continue;
            hero.unitSquadIds.value[slot] = regular.id.value;
            // The position follows from the slot number alone, so a newcomer stands exactly where
            // the unit before it in that slot stood.
            regular.ReplacePositionInSquad(GameFeaturesTool.GetUnitPositionInSquadByIndex(slot, RootConfig.Instance.unitsBundleConfig.RangeBetweenPositions));
        }
    }
}
