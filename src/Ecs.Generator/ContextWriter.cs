/*
 * Builds the source text of one context from an ordered list of components: the lookup class with
 * its numbers, names and types, the context class that hands these to its base, and the matcher
 * class. A component's number is its position in the list, and the later parts refer to it through
 * the lookup's constants. Whatever else is generated with these numbers must therefore come from
 * the same list.
 */
using System.Collections.Generic;
using System.Text;

namespace Ecs.Generator;

/// <summary>Writes the numbering of a context's components, the context itself and its matchers.</summary>
static class ContextWriter
{
    public static StringBuilder Write(string context, IReadOnlyList<Component> components)
    {
        var entity = context + "Entity";
        var lookup = context + "ComponentsLookup";
        var source = new StringBuilder(ContextsWriter.Header);

        source.Append($"public static class {lookup}\n{{\n");
        // Numbers, names and types are written in three passes over the same list. Entry i of both
        // arrays must belong to the constant with the value i, so a filter or sort in just one
        // pass would break the match.
        for (var i = 0; i < components.Count; i++)
            source.Append($"    public const int {components[i].Name} = {i};\n");
        source.Append($"\n    public const int TotalComponents = {components.Count};\n");
        source.Append("\n    public static readonly string[] componentNames =\n    [\n");
        foreach (var component in components)
            source.Append($"        \"{component.Name}\",\n");
        source.Append("    ];\n\n    public static readonly global::System.Type[] componentTypes =\n    [\n");
        foreach (var component in components)
            source.Append($"        typeof({component.TypeName}),\n");
        source.Append("    ];\n}\n\n");

        // With two dollar signs only double braces are filled in, so the single braces go into the
        // generated code as they stand.
        source.Append($$"""
            public sealed class {{context}}Context() : global::Ecs.Context<{{entity}}>(
                {{lookup}}.TotalComponents,
                0,
                new global::Ecs.ContextInfo("{{context}}", {{lookup}}.componentNames, {{lookup}}.componentTypes),
                static entity => new global::Ecs.EntityOwners(entity),
                static () => new {{entity}}());

            public static class {{context}}Matcher
            {
                public static global::Ecs.Matcher<{{entity}}> AllOf(params global::Ecs.Matcher<{{entity}}>[] matchers) => global::Ecs.Matcher.AllOf(matchers);
                public static global::Ecs.Matcher<{{entity}}> AnyOf(params global::Ecs.Matcher<{{entity}}>[] matchers) => global::Ecs.Matcher.AnyOf(matchers);

                static global::Ecs.Matcher<{{entity}}> Of(int index) => new(index, {{lookup}}.componentNames);


            """);
        // The generated property makes its matcher on first use and hands out that same one
        // afterwards.
        foreach (var component in components)
            source.Append($"    public static global::Ecs.Matcher<{entity}> {component.Name} => field ??= Of({lookup}.{component.Name});\n");
        return source.Append("}\n");
    }
}
