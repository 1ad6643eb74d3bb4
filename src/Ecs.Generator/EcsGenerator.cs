/*
 * Wires the incremental pipeline that turns declarations into generated files and diagnostics.
 * Initialize only describes the steps, and the compiler runs them when their input changes.
 * DeclarationReader supplies the values, ModelOf gathers what belongs to one context, and the
 * writers turn that into text. Values with a place in the source feed the reports, while the
 * models are built without places, so that moving a declaration does not by itself change a model.
 */
using System;
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Ecs.Generator;

/// <summary>
/// Writes the code of every context from the component declarations. The pipeline carries plain values only, and
/// each context has outputs of its own: an edit that touches no declaration generates nothing anew.
/// </summary>
[Generator(LanguageNames.CSharp)]
public sealed class EcsGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var tags = context.SyntaxProvider
            .CreateSyntaxProvider(DeclarationReader.MayBeContextTag, DeclarationReader.ReadContextTag)
            .Where(tag => tag != null)
            .Select((tag, _) => tag!.Value);
        // Several declarations may give the same name, but a file can be added only once under one
        // name, hence Distinct. Sorting keeps the result equal when only the order of discovery
        // changes.
        var contexts = tags
            .Select((tag, _) => tag.Name)
            .Collect()
            .Select((names, _) => names.Distinct().OrderBy(name => name, StringComparer.Ordinal).ToEquatable());

        var declarations = context.SyntaxProvider
            .CreateSyntaxProvider(DeclarationReader.MayBeComponent, DeclarationReader.ReadComponent)
            .Where(declaration => declaration != null)
            .Select((declaration, _) => declaration!);
        // Faulty declarations have no component and drop out here; their faults are reported from
        // declarations further down.
        var components = declarations
            .Select((declaration, _) => declaration.Component)
            .Where(component => component != null)
            .Collect()
            .Select((all, _) => all.Select(component => component!).ToEquatable());

        var cleanupPlaces = context.SyntaxProvider
            .ForAttributeWithMetadataName("Ecs.CleanupOrderAttribute", (_, _) => true, DeclarationReader.ReadCleanupOrders)
            .SelectMany((places, _) => places);
        // Takes the place off each entry. Otherwise a line inserted above the attribute would
        // change the order's value and have all contexts written again.
        var cleanupOrder = cleanupPlaces
            .Select((place, _) => (place.Context, place.Component))
            .Collect()
            .Select((order, _) => order.ToEquatable());

        var copies = context.SyntaxProvider
            .ForAttributeWithMetadataName("Ecs.CopyComponentsAttribute", (_, _) => true, DeclarationReader.ReadCopies)
            .SelectMany((all, _) => all);

        // Combine nests its pairs: Left.Left holds the names, Left.Right the components and Right
        // the cleanup order. SelectMany makes each model an item of its own, so a context whose
        // model stays equal is not written again.
        var models = contexts.Combine(components).Combine(cleanupOrder)
            .SelectMany((input, _) => input.Left.Left.Select(name => ModelOf(name, input.Left.Right, input.Right)));

        context.RegisterSourceOutput(contexts, (output, names) => Write(output, "Contexts", ContextsWriter.Write(names)));
        context.RegisterSourceOutput(models, (output, model) =>
        {
            // The context and the entity must get this same list, since a component's number is
            // its position in it.
            var all = EventWriter.WithListeners(model);
            Write(output, model.Name + "Context", ContextWriter.Write(model.Name, all));
            Write(output, model.Name + "Entity", EntityWriter.Write(model, all));
            Write(output, model.Name + "Events", EventWriter.Write(model));
            Write(output, model.Name + "Cleanup", CleanupWriter.Write(model));
        });

        context.RegisterSourceOutput(copies.Combine(components), (output, input) =>
        {
            var (copy, all) = input;
            Write(output, $"{copy.From}To{copy.To}", CopyWriter.Write(copy, all));
            // CopyWriter leaves out the pairs whose fields differ, so this is where the user
            // learns of them. The fault is placed at the attribute that asks for the copy.
            foreach (var (component, namesake) in CopyWriter.PairsOf(copy, all))
                if (!CopyWriter.HaveSameFields(component, namesake))
                    Report(output, new Fault(Faults.DifferentFields, copy.Place, component.Name));
        });

        context.RegisterSourceOutput(tags, (output, tag) => Report(output, tag.Fault));
        context.RegisterSourceOutput(declarations, (output, declaration) =>
        {
            foreach (var fault in declaration.Faults)
                Report(output, fault);
        });
        context.RegisterSourceOutput(declarations.Collect(), ReportDuplicates);
        // Each entry is checked by itself, so that the report lands on the wrong name. It must be
        // a component with a cleanup in just that context; a component that was withheld for a
        // fault counts as unknown too.
        context.RegisterSourceOutput(cleanupPlaces.Combine(components), (output, input) =>
        {
            var (named, all) = input;
            if (!all.Any(component => component.Name == named.Component && component.Cleanup != Cleanup.None && component.Contexts.Contains(named.Context)))
                Report(output, new Fault(Faults.UnknownCleanup, named.Place, named.Component));
        });
    }

    /// <summary>
    /// Names are compared in lower case, as ReportDuplicates does; the two must agree, or a
    /// component would vanish without a report. GroupBy keeps the order of first appearance.
    /// </summary>
    static ContextModel ModelOf(string context, EquatableArray<Component> components,
        EquatableArray<(string Context, string Component)> cleanupOrder) => new(
        context,
        // Of two components that share a name the second is reported, and left out to keep the rest in order.
        components.Where(component => component.Contexts.Contains(context))
            .GroupBy(component => component.Name.ToLowerInvariant()).Select(group => group.First()).ToEquatable(),
        cleanupOrder.Where(place => place.Context == context).Select(place => place.Component).ToEquatable());

    static void Write(SourceProductionContext output, string name, StringBuilder source) =>
        output.AddSource(name + ".g.cs", SourceText.From(source.ToString(), Encoding.UTF8));

    /// <summary>
    /// Accepts null, which is what a tag without a fault carries.
    /// </summary>
    static void Report(SourceProductionContext output, Fault? fault)
    {
        if (fault != null)
            output.ReportDiagnostic(Diagnostic.Create(fault.Kind, fault.Place.ToLocation(), fault.Argument));
    }

    /// <summary>
    /// Needs all declarations at once and their places, which the list of components no longer has.
    /// The first to take a name in a context keeps it, and later ones are reported.
    /// </summary>
    static void ReportDuplicates(SourceProductionContext output, ImmutableArray<Declaration> declarations)
    {
        var taken = new HashSet<(string Context, string Name)>();
        foreach (var declaration in declarations)
        {
            if (declaration.Component is not { } component)
                continue;
            var isTaken = false;
            // The loop runs through all contexts even after a clash, so every name is taken while
            // the component is reported once. If A is in Game and a second A in Game and Input,
            // the second is reported, and a third A in Input is as well.
            foreach (var context in component.Contexts)
                isTaken |= !taken.Add((context, component.Name.ToLowerInvariant()));
            if (isTaken)
                Report(output, new Fault(Faults.DuplicateName, declaration.Place, component.Name));
        }
    }
}
