namespace Ecs;

/// <summary>
/// Base of the context tags. Declaring <c>public sealed class GameAttribute() : ContextAttribute("Game");</c>
/// brings the context, its entity, its matchers and its lists into being.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class ContextAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

public enum EventKind
{
    /// <summary>The component was added or replaced and is still there.</summary>
    Added,

    /// <summary>The flag was cleared and is still clear.</summary>
    Removed,
}

/// <summary>Tells the listeners registered on an entity about changes of the component, once a frame.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class EventAttribute(EventKind kind = EventKind.Added) : Attribute
{
    public EventKind kind { get; } = kind;
}

/// <summary>
/// The same for one context of the component only. The generated names then carry the context, as they do for
/// every event of a component that exists in several contexts.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class EventAttribute<TContext>(EventKind kind = EventKind.Added) : Attribute where TContext : ContextAttribute
{
    public EventKind kind { get; } = kind;
}

public enum CleanupMode
{
    RemoveComponent,
    DestroyEntity,
}

/// <summary>Takes the component off every entity, or destroys its entities, late in each frame.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CleanupAttribute(CleanupMode mode) : Attribute
{
    public CleanupMode mode { get; } = mode;
}

/// <summary>
/// The order of a context's cleanup systems, by component name. Components that are not named follow by
/// name; systems that destroy entities always come last.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class CleanupOrderAttribute(string context, params string[] components) : Attribute
{
    public string context { get; } = context;
    public string[] components { get; } = components;
}

/// <summary>
/// Writes <c>source.CopyTo(target)</c> from the entities of one context to those of another. It copies every component that the
/// namespace declares for the first and that the second knows by the same name, be it the same class or one of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class CopyComponentsAttribute(string from, string to, string declaredIn) : Attribute
{
    public string from { get; } = from;
    public string to { get; } = to;
    public string declaredIn { get; } = declaredIn;
}
