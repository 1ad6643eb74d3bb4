/*
 * Builds the source text for one context's cleanup: a feature class whose constructor adds a
 * system for each component that has a cleanup, then those system classes themselves. Write sorts
 * the components once and goes through the same array for both parts, so the names added and the
 * classes declared cannot drift apart.
 */
using System;
using System.Linq;
using System.Text;

namespace Ecs.Generator;

/// <summary>Writes the systems that end one-frame components, and their list.</summary>
static class CleanupWriter
{
    public static StringBuilder Write(ContextModel model)
    {
        var order = model.CleanupOrder.ToList();
        // The kind of cleanup is compared first, so a cleanup order only arranges components
        // within one kind. Names it does not list get order.Count and come last, by lower-case
        // name. With the order B, A and the components A, B, C of one kind, the places are 1, 0
        // and 2, which gives B, A, C.
        var members = model.Components
            .Where(component => component.Cleanup != Cleanup.None)
            .OrderBy(component => component.Cleanup)
            .ThenBy(component => order.IndexOf(component.Name) is >= 0 and var place ? place : order.Count)
            .ThenBy(component => component.Name.ToLowerInvariant(), StringComparer.Ordinal)
            .Select(component => (
                Component: component,
                Class: $"{(component.Cleanup == Cleanup.DestroyEntity ? "Destroy" : "Remove")}{component.Name}{model.Name}System"))
            .ToArray();

        var source = new StringBuilder(ContextsWriter.Header);
        source.Append($"public sealed class {model.Name}CleanupSystems : global::Ecs.Feature\n{{\n");
        source.Append($"    public {model.Name}CleanupSystems(Contexts contexts)\n    {{\n");
        foreach (var member in members)
            source.Append($"        Add(new {member.Class}(contexts));\n");
        source.Append("    }\n}\n");

        foreach (var (component, name) in members)
        {
            var group = $"contexts.{Names.LowerFirst(model.Name)}.GetGroup({model.Name}Matcher.{component.Name})";
            source.Append($"\npublic sealed class {name}(Contexts contexts)\n    : global::Ecs.");
            source.Append(component.Cleanup == Cleanup.DestroyEntity
                ? $"DestroyEntitySystem<{model.Name}Entity>({group});\n"
                : $"RemoveComponentSystem<{model.Name}Entity>({group}, {model.Name}ComponentsLookup.{component.Name});\n");
        }
        return source;
    }
}
