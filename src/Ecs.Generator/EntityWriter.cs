/*
 * Builds the source text of one context's entity class, whose members turn component names and
 * fields into calls by index on Ecs.Entity. Write gives each flag a single property and each other
 * component the members of WriteValue, then lets WriteListener add registration methods for each
 * event. Those methods call accessors that WriteValue writes for the listener components, so the
 * list passed in has to contain them, as the result of EventWriter.WithListeners does.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Ecs.Generator;

/// <summary>Writes the members through which all code reads and changes the components of an entity.</summary>
static class EntityWriter
{
    public static StringBuilder Write(ContextModel model, IReadOnlyList<Component> components)
    {
        var source = new StringBuilder(ContextsWriter.Header);
        source.Append($"public sealed class {model.Name}Entity : global::Ecs.Entity\n{{\n");
        foreach (var component in components)
        {
            // An expression for the generated code, not a number: Health in context Game gives
            // GameComponentsLookup.Health.
            var index = $"{model.Name}ComponentsLookup.{component.Name}";
            if (component.IsFlag)
                source.Append($"    public bool is{component.Name} {{ get => HasComponent({index}); set => SetFlag({index}, value); }}\n");
            else
                WriteValue(source, component, index);
        }
        foreach (var item in EventWriter.EventsOf(model))
            WriteListener(source, item.Listener);
        return source.Append("}\n");
    }

    static void WriteValue(StringBuilder source, Component component, string index)
    {
        var name = component.Name;
        var type = component.TypeName;
        var arguments = string.Join(", ", component.Fields.Select(field => $"{field.Type} {field.Argument}"));
        source.Append($"    public {type} {component.Property} => GetComponent<{type}>({index});\n");
        source.Append($"    public bool has{name} => HasComponent({index});\n");
        // The verbs have to match Entity's AddComponent, which throws if the component is present,
        // and ReplaceComponent, which adds it if absent.
        foreach (var verb in (string[])["Add", "Replace"])
        {
            source.Append($"    public void {verb}{name}({arguments})\n    {{\n");
            source.Append($"        var component = TakeSpare<{type}>({index});\n");
            // A spare keeps the values of its former use, so each field has to be assigned before
            // the object is stored.
            foreach (var field in component.Fields)
                source.Append($"        component.{field.Identifier} = {field.Argument};\n");
            source.Append($"        {verb}Component({index}, component);\n    }}\n");
        }
        source.Append($"    public void Remove{name}() => RemoveComponent({index});\n");
    }

    static void WriteListener(StringBuilder source, string listener)
    {
        var property = Names.LowerFirst(listener);
        // Removing a listener reads the property, which throws if the entity has no listener
        // component. The Remove without arguments comes from WriteValue.
        source.Append($$"""
                public void Add{{listener}}(I{{listener}} value)
                {
                    var listeners = has{{listener}} ? {{property}}.value : [];
                    listeners.Add(value);
                    Replace{{listener}}(listeners);
                }
                public void Remove{{listener}}(I{{listener}} value, bool removeComponentWhenEmpty = true)
                {
                    var listeners = {{property}}.value;
                    listeners.Remove(value);
                    if (removeComponentWhenEmpty && listeners.Count == 0)
                        Remove{{listener}}();
                    else
                        Replace{{listener}}(listeners);
                }

            """);
    }
}
