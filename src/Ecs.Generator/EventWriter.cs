/*
 * Turns the events declared on a context's components into listener interfaces, listener
 * components and the systems that call the listeners. EventsOf pairs each component with its
 * events for this context and fixes their order; Write and WithListeners both build on it. Write
 * emits the listener component classes, while WithListeners describes the same classes as
 * components, so that they get numbers and accessors like declared ones. Both take the names from
 * Item, and the generated parts fit together only while they agree.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Ecs.Generator;

/// <summary>Writes what tells listeners about component changes.</summary>
static class EventWriter
{
    /// <summary>
    /// Source of the names of one event. A removed event of Hidden in context Game, with prefix,
    /// has the Call HiddenRemoved, the FullName GameHiddenRemoved and the Listener
    /// GameHiddenRemovedListener. The interface's method stays OnHiddenRemoved, as Call leaves the
    /// context out.
    /// </summary>
    public sealed record Item(Component Component, Event Event)
    {
        /// <summary>The name of the listener's one operation, without "On".</summary>
        public string Call { get; } = Component.Name + (Event.IsRemoved ? "Removed" : "");

        public string FullName => (Event.HasPrefix ? Event.Context : "") + Call;

        public string Listener => FullName + "Listener";
    }

    /// <summary>In the order in which they are told: by component name, the removed event after the added one.</summary>
    public static IEnumerable<Item> EventsOf(ContextModel model) =>
        model.Components
            .OrderBy(component => component.Name.ToLowerInvariant(), StringComparer.Ordinal)
            .SelectMany(component => component.Events
                .Where(item => item.Context == model.Name)
                .OrderBy(item => item.IsRemoved)
                .Select(item => new Item(component, item)));

    /// <summary>All components of the context with the generated listener components, in the order of their numbers.</summary>
    public static IReadOnlyList<Component> WithListeners(ContextModel model) =>
        model.Components
            .Concat(EventsOf(model).Select(item => new Component("", item.Listener + "Component", default,
                new[] { new Field($"global::System.Collections.Generic.List<I{item.Listener}>", "value") }.ToEquatable(), default, Cleanup.None)))
            .OrderBy(component => component.FullName.ToLowerInvariant(), StringComparer.Ordinal)
            .ToArray();

    public static StringBuilder Write(ContextModel model)
    {
        var source = new StringBuilder(ContextsWriter.Header);
        var entity = model.Name + "Entity";
        var matcher = model.Name + "Matcher";
        var context = Names.LowerFirst(model.Name);
        source.Append($"public sealed class {model.Name}EventSystems : global::Ecs.Feature\n{{\n");
        source.Append($"    public {model.Name}EventSystems(Contexts contexts)\n    {{\n");
        // Systems are added in the order of EventsOf, so changing the sort there changes the order
        // in which listeners are told.
        foreach (var item in EventsOf(model))
            source.Append($"        Add(new {item.FullName}EventSystem(contexts));\n");
        source.Append("    }\n}\n");

        foreach (var item in EventsOf(model))
        {
            var component = item.Component;
            var listener = item.Listener;
            // A removed event passes no values, since the component is gone when listeners are
            // told.
            var told = item.Event.IsRemoved ? [] : component.Fields.ToArray();
            // The collector gathers changes that are told later, so the filter checks that the
            // state still holds: entity.hasHealth for an added Health, !entity.isHidden for a
            // removed flag Hidden. Flags have only an is property, other components only a has
            // property.
            var state = (item.Event.IsRemoved ? "!" : "") + "entity." + (component.IsFlag ? "is" : "has") + component.Name;
            // The filter also demands the listener component, because ListenersOf reads a property
            // that throws without it. The local variable component is written only if there are
            // values to pass: a flag has no such property on the entity, so reading it would not
            // compile. That conditional text brings its own line break, which is why the loop
            // follows on the same line.
            source.Append($$"""

                public interface I{{listener}}
                {
                    void On{{item.Call}}({{entity}} entity{{string.Concat(told.Select(field => $", {field.Type} {field.Identifier}"))}});
                }

                public sealed class {{listener}}Component : global::Ecs.IComponent
                {
                    public global::System.Collections.Generic.List<I{{listener}}> value = null!;
                }

                public sealed class {{item.FullName}}EventSystem(Contexts contexts) : global::Ecs.EventSystem<{{entity}}, I{{listener}}>(contexts.{{context}})
                {
                    protected override global::Ecs.Collector<{{entity}}> GetTrigger(global::Ecs.Context<{{entity}}> context) =>
                        context.CreateCollector({{matcher}}.{{component.Name}}.{{(item.Event.IsRemoved ? "Removed" : "Added")}}());

                    protected override bool Filter({{entity}} entity) => {{state}} && entity.has{{listener}};

                    protected override global::System.Collections.Generic.List<I{{listener}}> ListenersOf({{entity}} entity) =>
                        entity.{{Names.LowerFirst(listener)}}.value;

                    protected override void Tell({{entity}} entity, global::System.Collections.Generic.List<I{{listener}}> listeners)
                    {
                {{(told.Length == 0 ? "" : $"        var component = entity.{component.Property};\n")}}        foreach (var listener in listeners)
                            listener.On{{item.Call}}(entity{{string.Concat(told.Select(field => $", component.{field.Identifier}"))}});
                    }
                }

                """);
        }
        return source;
    }
}
