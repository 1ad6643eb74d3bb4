using System.Runtime.InteropServices;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>Who fights whom, as tables: a system reads the fight pairs once instead of walking them for each candidate.</summary>
public sealed class FightTally(GameContext game)
{
    readonly IGroup<GameEntity> pairs = game.AllOf(GameMatcher.FightPair);
    readonly Dictionary<int, int> attackerCounts = [];
    readonly HashSet<int> sources = [];
    readonly HashSet<(int Source, int Target)> fights = [];

    public void Read()
    {
        attackerCounts.Clear();
        sources.Clear();
        fights.Clear();
        foreach (var pair in pairs) Add(pair.fightPair.sourceUnitId, pair.fightPair.targetUnitId);
    }

    /// <summary>Makes a fight pair and counts it in.</summary>
    public void StartFight(GameEntity source, GameEntity target)
    {
        game.StartFight(source, target);
        Add(source.id.value, target.id.value);
    }

    public int CountAttackers(GameEntity target) => attackerCounts.GetValueOrDefault(target.id.value);

    public bool HasTarget(GameEntity source) => sources.Contains(source.id.value);

    public bool Fights(GameEntity source, GameEntity target) => fights.Contains((source.id.value, target.id.value));

    void Add(int sourceId, int targetId)
    {
        CollectionsMarshal.GetValueRefOrAddDefault(attackerCounts, targetId, out _)++;
        sources.Add(sourceId);
        fights.Add((sourceId, targetId));
    }
}
