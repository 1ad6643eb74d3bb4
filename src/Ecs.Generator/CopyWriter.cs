/*
 * Builds the source text of a CopyTo extension method that carries components from an entity of
 * one context to an entity of another. PairsOf matches components by name, HaveSameFields tells
 * which pairs can be copied, and Write emits one statement for each of those.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Ecs.Generator;

/// <summary>Writes what copies the components of one context's entities onto those of another.</summary>
static class CopyWriter
{
    /// <summary>The components to copy, each with the one that the target has by the same name.</summary>
    public static IEnumerable<(Component Source, Component Target)> PairsOf(Copy copy, EquatableArray<Component> components)
    {
        // Only the source must lie in the namespace the copy names; its namesake may come from
        // elsewhere. A source without a namesake falls out in the join, and a component that is in
        // both contexts pairs with itself.
        var targets = components.Where(component => component.Contexts.Contains(copy.To)).ToArray();
        return components
            .Where(source => source.Namespace == copy.DeclaredIn && source.Contexts.Contains(copy.From))
            .OrderBy(source => source.Name, StringComparer.Ordinal)
            .Join(targets, source => source.Name, target => target.Name, (source, target) => (source, target));
    }

    /// <summary>
    /// Types are compared in order and names are not, because Write passes the values to Replace by
    /// position.
    /// </summary>
    public static bool HaveSameFields(Component one, Component other) =>
        one.Fields.Select(field => field.Type).SequenceEqual(other.Fields.Select(field => field.Type));

    public static StringBuilder Write(Copy copy, EquatableArray<Component> components)
    {
        var source = new StringBuilder(ContextsWriter.Header);
        source.Append($$"""
            public static class {{copy.From}}To{{copy.To}}
            {
                /// <param name="except">Numbers of the target's components that it shall not get.</param>
                public static void CopyTo(this {{copy.From}}Entity source, {{copy.To}}Entity target, params int[] except)
                {

            """);
        foreach (var (component, namesake) in PairsOf(copy, components).Where(pair => HaveSameFields(pair.Source, pair.Target)))
        {
            var name = component.Name;
            var state = (component.IsFlag ? "is" : "has") + name;
            var values = component.Fields.Select(field => $"source.{component.Property}.{field.Identifier}");
            // The numbers in except are looked up by the target's numbering, which can differ from
            // the source's. What the source lacks is passed over, so a copy adds and replaces but
            // does not remove anything from the target.
            source.Append($"        if (source.{state} && global::System.Array.IndexOf(except, {copy.To}ComponentsLookup.{namesake.Name}) < 0) ");
            source.Append(component.IsFlag ? $"target.is{name} = true;\n" : $"target.Replace{name}({string.Join(", ", values)});\n");
        }
        return source.Append("    }\n}\n");
    }
}
