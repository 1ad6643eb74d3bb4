namespace Ecs;

public enum TriggerKind
{
    /// <summary>An entity begins to match; replacing a component that it holds counts as beginning again.</summary>
    Added,
    Removed,
    AddedOrRemoved,
}

/// <summary>A change of a group that a collector listens for, for example <c>GameMatcher.Pooled.Added()</c>.</summary>
public readonly record struct Trigger<TEntity>(Matcher<TEntity> matcher, TriggerKind kind) where TEntity : Entity;

/// <summary>Gathers changed entities, each once however often it changed, until they are taken.</summary>
public sealed class Collector<TEntity> where TEntity : Entity
{
    readonly List<(TEntity entity, int life)> collected = [];

    // By slot: one more than the creation index of the entity that stands in the list, or 0.
    SlotTable lives = new();

    public int count => collected.Count;

    internal void Collect(TEntity entity)
    {
        var life = entity.creationIndex + 1;
        ref var known = ref lives.At(entity.slot);
        if (known == life)
            return;
        known = life;
        collected.Add((entity, life));
    }

    /// <summary>
    /// Moves the entities to the list, in the order of their first change. Entities destroyed since are left
    /// out, and so is what happened to a reused entity in its former life.
    /// </summary>
    public void TakeInto(List<TEntity> target)
    {
        foreach (var (entity, life) in collected)
        {
            if (lives[entity.slot] != life)
                continue;
            lives.At(entity.slot) = 0;
            if (entity.isEnabled && entity.creationIndex + 1 == life)
                target.Add(entity);
        }
        collected.Clear();
    }
}
