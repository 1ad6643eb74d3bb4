namespace Ecs;

/// <summary>A condition on the components of an entity.</summary>
public interface IMatcher<TEntity> where TEntity : Entity
{
    /// <summary>Every component index that the condition names.</summary>
    int[] indices { get; }

    /// <summary>Names by component index, for the text form only.</summary>
    string[]? componentNames { get; }

    bool Matches(TEntity entity);
}

/// <summary>
/// Accepts entities that have all components of one list, at least one of a second and none of a third. Built
/// from single-component matchers, for example
/// <c>GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitAlive).NoneOf(GameMatcher.UnitIncorporeal)</c>.
/// Matchers never change, and equal ones share their group.
/// </summary>
public sealed class Matcher<TEntity> : IMatcher<TEntity>, IEquatable<Matcher<TEntity>> where TEntity : Entity
{
    readonly int[] allOf;
    readonly int[] anyOf;
    readonly int[] noneOf;

    public int[] indices { get; }
    public string[]? componentNames { get; }

    Matcher(int[] allOf, int[] anyOf, int[] noneOf, string[]? componentNames)
    {
        this.allOf = allOf;
        this.anyOf = anyOf;
        this.noneOf = noneOf;
        this.componentNames = componentNames;
        indices = Matcher.Canonical([.. allOf, .. anyOf, .. noneOf]);
    }

    /// <summary>The matcher of one component.</summary>
    public Matcher(int index, string[] componentNames) : this([index], [], [], componentNames) { }

    internal Matcher(int[] allOf, int[] anyOf, string[]? componentNames) : this(allOf, anyOf, [], componentNames) { }

    public Matcher<TEntity> AnyOf(params IMatcher<TEntity>[] matchers) =>
        anyOf.Length == 0
            ? new(allOf, Matcher.Merge(matchers), noneOf, componentNames)
            : throw new EcsException($"{this} already has an any-of list.");

    public Matcher<TEntity> NoneOf(params IMatcher<TEntity>[] matchers) =>
        new(allOf, anyOf, Matcher.Canonical([.. noneOf, .. Matcher.Merge(matchers)]), componentNames);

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
        foreach (var list in (int[][])[allOf, anyOf, noneOf])
        {
            hash.Add(list.Length);
            foreach (var index in list)
                hash.Add(index);
        }
        return hash.ToHashCode();
    }

    /// <summary>For example "AllOf(Unit, UnitAlive).NoneOf(UnitIncorporeal)".</summary>
    public override string ToString()
    {
        string Part(string name, int[] list) =>
            list.Length == 0 ? "" : $"{name}({string.Join(", ", list.Select(index => componentNames?[index] ?? index.ToString()))})";
        return string.Join(".", new[] { Part("AllOf", allOf), Part("AnyOf", anyOf), Part("NoneOf", noneOf) }.Where(part => part != ""));
    }
}

/// <summary>Starts a matcher from single-component ones. The generated classes, such as GameMatcher, lead here.</summary>
public static class Matcher
{
    public static Matcher<TEntity> AllOf<TEntity>(IMatcher<TEntity>[] matchers) where TEntity : Entity =>
        new(Merge(matchers), [], NamesOf(matchers));

    public static Matcher<TEntity> AnyOf<TEntity>(IMatcher<TEntity>[] matchers) where TEntity : Entity =>
        new([], Merge(matchers), NamesOf(matchers));

    public static Trigger<TEntity> Added<TEntity>(this IMatcher<TEntity> matcher) where TEntity : Entity =>
        new(matcher, TriggerKind.Added);

    public static Trigger<TEntity> Removed<TEntity>(this IMatcher<TEntity> matcher) where TEntity : Entity =>
        new(matcher, TriggerKind.Removed);

    public static Trigger<TEntity> AddedOrRemoved<TEntity>(this IMatcher<TEntity> matcher) where TEntity : Entity =>
        new(matcher, TriggerKind.AddedOrRemoved);

    internal static int[] Merge<TEntity>(IMatcher<TEntity>[] matchers) where TEntity : Entity
    {
        foreach (var matcher in matchers)
            if (matcher.indices.Length != 1)
                throw new EcsException($"{matcher} cannot be part of another matcher: it has to name exactly one component.");
        return Canonical([.. matchers.Select(matcher => matcher.indices[0])]);
    }

    internal static int[] Canonical(int[] indices) => [.. indices.Distinct().Order()];

    static string[]? NamesOf<TEntity>(IMatcher<TEntity>[] matchers) where TEntity : Entity =>
        matchers.Select(matcher => matcher.componentNames).FirstOrDefault(names => names is not null);
}
