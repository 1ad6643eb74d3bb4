/*
 * Searches the contexts for entities with a named component and writes one line for each. The
 * public Print joins its calls with | and not ||, so a match in one context does not keep the
 * others from being searched.
 */
using System.Collections;

namespace Playtest;

/// <summary>Prints entities with the values of their components, for whoever hunts a fault.</summary>
public static class EntityPrinter
{
    /// <summary>Prints the entities of all contexts that have the component. False if no context knows it.</summary>
    public static bool Print(Contexts contexts, string component, TextWriter output) =>
        Print(contexts.appState, component, output) | Print(contexts.input, component, output) | Print(contexts.meta, component, output)
        | Print(contexts.game, component, output) | Print(contexts.ui, component, output) | Print(contexts.camera, component, output)
        | Print(contexts.feedback, component, output) | Print(contexts.monetization, component, output);

    public static string Describe(Entity entity) => string.Join(' ', entity.Components
        .Where(static component => !component.Name.EndsWith("Listener", StringComparison.Ordinal))
        .Select(static component => component.Name + DescribeValues(component.Values)));

    static bool Print<TEntity>(Context<TEntity> context, string component, TextWriter output) where TEntity : Entity
    {
        // The name must match exactly, including case; -1 means that this context does not know
        // the component.
        var index = Array.IndexOf(context.info.componentNames, component);
        if (index < 0) return false;
        foreach (var entity in context.GetEntities().Where(entity => entity.HasComponent(index)))
            output.WriteLine($"{context.info.name} {entity.creationIndex}: {Describe(entity)}");
        // True also when no entity has the component now and nothing was printed.
        return true;
    }

    /// <summary>
    /// Reads the public fields by reflection. A component that is null or has no such fields is
    /// shown by its name alone; one with the values 3 and null adds "(3, null)".
    /// </summary>
    static string DescribeValues(IComponent? component) => component?.GetType().GetFields() is { Length: > 0 } fields
        ? $"({string.Join(", ", fields.Select(field => DescribeValue(field.GetValue(component))))})"
        : "";

    /// <summary>
    /// An entity is shown by its index only, so entities that refer to each other cannot send the
    /// printing round in circles.
    /// </summary>
    static string DescribeValue(object? value) => value switch
    {
        null => "null",
        Entity entity => $"entity {entity.creationIndex}",
        ICollection items => $"{items.Count} items",
        _ => $"{value}",
    };
}
