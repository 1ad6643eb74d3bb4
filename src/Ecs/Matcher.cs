namespace Ecs;

/// <summary>
/// A condition on the components of an entity: it has all of one list, at least one of a second and none of a third.
/// Built from single-component matchers, for example
/// <c>GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitAlive).NoneOf(GameMatcher.UnitIncorporeal)</c>.
/// Matchers never change, and equal ones share their group.
/// </summary>
public sealed class Matcher<TEntity> : IEquatable<Matcher<TEntity>> where TEntity : Entity
{
    readonly int[] allOf;
    readonly int[] anyOf;
    readonly int[] noneOf;

    /// <summary>Every component index that the condition names.</summary>
    public int[] indices { get; }

    /// <summary>Names by component index, for the text form only.</summary>
    public string[] componentNames { get; }

    internal Matcher(int[] allOf, int[] anyOf, int[] noneOf, string[] componentNames)
    {
        this.allOf = allOf;
        this.anyOf = anyOf;
        this.noneOf = noneOf;
        this.componentNames = componentNames;
        indices = [.. allOf.Union(anyOf).Union(noneOf)];
    }

    /// <summary>The matcher of one component.</summary>
    public Matcher(int index, string[] componentNames) : this([index], [], [], componentNames) { }

    public Matcher<TEntity> AnyOf(params Matcher<TEntity>[] matchers) =>
        anyOf.Length == 0
            ? new(allOf, Matcher.Merge(matchers), noneOf, componentNames)
            : throw new EcsException($"{this} already has an any-of list.");

    public Matcher<TEntity> NoneOf(params Matcher<TEntity>[] matchers) =>
        new(allOf, anyOf, [.. noneOf.Union(Matcher.Merge(matchers)).Order()], componentNames);

    public Trigger<TEntity> Added() => new(this, TriggerKind.Added);

    public Trigger<TEntity> Removed() => new(this, TriggerKind.Removed);

    public Trigger<TEntity> AddedOrRemoved() => new(this, TriggerKind.AddedOrRemoved);

    public bool Matches(TEntity entity)
    {
        foreach (var index in allOf)
            if (!entity.HasComponent(index))
                return false;
        foreach (var index in noneOf)
            if (entity.HasComponent(index))
                return false;
        if (anyOf.Length == 0)
            return true;
        foreach (var index in anyOf)
            if (entity.HasComponent(index))
                return true;
        return false;
    }

    public bool Equals(Matcher<TEntity>? other) =>
        other is not null
        && allOf.AsSpan().SequenceEqual(other.allOf)
        && anyOf.AsSpan().SequenceEqual(other.anyOf)
        && noneOf.AsSpan().SequenceEqual(other.noneOf);

    public override bool Equals(object? other) => Equals(other as Matcher<TEntity>);

    public override int GetHashCode()
    {
        var hash = new HashCode();
        foreach (var index in indices)
            hash.Add(index);
        return hash.ToHashCode();
    }

    /// <summary>For example "AllOf(Unit, UnitAlive).NoneOf(UnitIncorporeal)".</summary>
    public override string ToString()
    {
        string Part(string name, int[] list) =>
            list.Length == 0 ? "" : $"{name}({string.Join(", ", list.Select(index => componentNames[index]))})";
        return string.Join(".", new[] { Part("AllOf", allOf), Part("AnyOf", anyOf), Part("NoneOf", noneOf) }.Where(part => part != ""));
    }
}

/// <summary>Starts a matcher from single-component ones. The generated classes, such as GameMatcher, lead here.</summary>
public static class Matcher
{
    public static Matcher<TEntity> AllOf<TEntity>(Matcher<TEntity>[] matchers) where TEntity : Entity =>
        new(Merge(matchers), [], [], matchers[0].componentNames);

    public static Matcher<TEntity> AnyOf<TEntity>(Matcher<TEntity>[] matchers) where TEntity : Entity =>
        new([], Merge(matchers), [], matchers[0].componentNames);

    internal static int[] Merge<TEntity>(Matcher<TEntity>[] matchers) where TEntity : Entity
    {
        if (matchers.Length == 0)
            throw new EcsException("A matcher has to name at least one component.");
        foreach (var matcher in matchers)
            if (matcher.indices.Length != 1)
                throw new EcsException($"{matcher} cannot be part of another matcher: it has to name exactly one component.");
        return [.. matchers.Select(matcher => matcher.indices[0]).Distinct().Order()];
    }
}
