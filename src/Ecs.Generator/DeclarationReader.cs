/*
 * Reads context tags, components, cleanup orders and copies from a project's syntax and symbols
 * into plain values. The MayBe methods sift nodes by their text alone; the Read methods then ask
 * the semantic model and return null for what only looked right. A Fault found on the way travels
 * inside the result instead of being reported here, so that the caller can report it and still
 * generate the rest.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Ecs.Generator;

/// <summary>Turns class declarations into models and judges them.</summary>
static class DeclarationReader
{
    /// <summary>
    /// Generated code has no usings to rely on, so types are spelled from global:: on. The question
    /// mark of nullable references is kept, which also makes string and string? differ when fields
    /// are compared for a copy.
    /// </summary>
    static readonly SymbolDisplayFormat TypeFormat = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    /// <summary>Cheap test on the text alone: it runs over every type of the project.</summary>
    public static bool MayBeComponent(SyntaxNode node, CancellationToken _) =>
        node is TypeDeclarationSyntax declaration and not InterfaceDeclarationSyntax
        && (declaration.AttributeLists.Count > 0 || HasBase(declaration, "IComponent"));

    /// <summary>
    /// Unlike a component, a tag is not picked for its attributes: the base must be written out as
    /// ContextAttribute, with or without a namespace before it.
    /// </summary>
    public static bool MayBeContextTag(SyntaxNode node, CancellationToken _) =>
        node is ClassDeclarationSyntax declaration && HasBase(declaration, "ContextAttribute");

    /// <summary>
    /// Compares the last part of the name as written, so IComponent, Ecs.IComponent and
    /// global::Ecs.IComponent all match. A type of the same name from another namespace matches too
    /// and is sorted out later by IsOfFramework.
    /// </summary>
    static bool HasBase(TypeDeclarationSyntax declaration, string name)
    {
        if (declaration.BaseList is not { } bases)
            return false;
        foreach (var type in bases.Types)
            if (LastName(type.Type) == name)
                return true;
        return false;
    }

    static string? LastName(TypeSyntax type) => type switch
    {
        SimpleNameSyntax simple => simple.Identifier.ValueText,
        QualifiedNameSyntax qualified => qualified.Right.Identifier.ValueText,
        AliasQualifiedNameSyntax alias => alias.Name.Identifier.ValueText,
        _ => null,
    };

    /// <summary>
    /// MetadataName carries the number of type parameters, which keeps EventAttribute apart from
    /// EventAttribute`1. The namespace must be Ecs at the top level; Other.Ecs does not count.
    /// </summary>
    static bool IsOfFramework(ISymbol? symbol, string name) =>
        symbol?.MetadataName == name && symbol.ContainingNamespace is { Name: "Ecs", ContainingNamespace.IsGlobalNamespace: true };

    static string ContextName(ISymbol tag) => Names.WithoutSuffix(tag.Name, "Attribute");

    /// <summary>
    /// Returns null for a class that is no tag. A tag with a fault still gives its name, so its
    /// context is generated all the same and the user sees one fault instead of many errors that
    /// follow from it.
    /// </summary>
    public static (string Name, Fault? Fault)? ReadContextTag(GeneratorSyntaxContext syntax, CancellationToken cancel)
    {
        var declaration = (ClassDeclarationSyntax)syntax.Node;
        if (syntax.SemanticModel.GetDeclaredSymbol(declaration, cancel) is not { } symbol || !IsOfFramework(symbol.BaseType, "ContextAttribute"))
            return null;
        var name = ContextName(symbol);
        // Looks for the name in the arguments given to the base in the class header. Only a
        // literal is found: a constant or nameof leaves null, which then fails the comparison
        // below.
        var passed = declaration.BaseList!.Types.OfType<PrimaryConstructorBaseTypeSyntax>()
            .SelectMany(type => type.ArgumentList.Arguments)
            .Select(argument => argument.Expression).OfType<LiteralExpressionSyntax>()
            .FirstOrDefault()?.Token.ValueText;
        // Three things must hold: the literal equals the class name without its suffix, there was
        // a suffix to take off, and the class is in no namespace. GameAttribute() :
        // ContextAttribute("Game") passes; with "game" it gets the fault.
        var isRight = passed == name && name != symbol.Name && symbol.ContainingNamespace.IsGlobalNamespace;
        return (name, isRight ? null : new Fault(Faults.ContextName, Place.Of(symbol.Locations[0]), symbol.Name));
    }

    /// <summary>
    /// Returns null for a type that has nothing to do with the framework, otherwise a declaration
    /// with its faults. Checks go on after a fault, so that one run shows them all.
    /// </summary>
    public static Declaration? ReadComponent(GeneratorSyntaxContext syntax, CancellationToken cancel)
    {
        var declaration = (TypeDeclarationSyntax)syntax.Node;
        if (syntax.SemanticModel.GetDeclaredSymbol(declaration, cancel) is not { } symbol)
            return null;

        var contexts = new List<string>();
        var events = new List<(string? Context, bool IsRemoved)>();
        var cleanup = Cleanup.None;
        // An event without a type argument is stored with a null context, which stands for all
        // contexts of the component. They cannot be filled in yet, since context attributes may
        // still follow.
        foreach (var attribute in symbol.GetAttributes())
        {
            var tag = attribute.AttributeClass;
            if (IsOfFramework(tag?.BaseType, "ContextAttribute"))
                contexts.Add(ContextName(tag!));
            else if (IsOfFramework(tag, "EventAttribute"))
                events.Add((null, FirstArgument(attribute) == 1));
            else if (IsOfFramework(tag, "EventAttribute`1"))
                events.Add((ContextName(tag!.TypeArguments[0]), FirstArgument(attribute) == 1));
            else if (IsOfFramework(tag, "CleanupAttribute"))
                cleanup = FirstArgument(attribute) == 0 ? Cleanup.RemoveComponent : Cleanup.DestroyEntity;
        }

        var faults = new List<Fault>();
        void Report(DiagnosticDescriptor fault, ISymbol culprit) => faults.Add(new Fault(fault, Place.Of(culprit.Locations[0]), culprit.Name));

        if (!symbol.Interfaces.Any(type => IsOfFramework(type, "IComponent")))
        {
            // Any type with some attribute gets this far, so one without a framework attribute is
            // dropped silently. One that has such an attribute but does not itself list IComponent
            // is a mistake worth telling.
            if (contexts.Count == 0 && events.Count == 0 && cleanup == Cleanup.None)
                return null;
            Report(Faults.NotAComponent, symbol);
            return new Declaration(null, Place.Of(symbol.Locations[0]), faults.ToEquatable());
        }

        if (contexts.Count == 0)
            Report(Faults.NoContext, symbol);
        // The test on the syntax turns away structs and records, record classes included. A class
        // that declares no constructor passes, as its implicit one is public and has no
        // parameters.
        if (declaration is not ClassDeclarationSyntax
            || symbol.DeclaredAccessibility != Accessibility.Public || symbol.IsAbstract || symbol.IsGenericType || symbol.ContainingType != null
            || !symbol.InstanceConstructors.Any(constructor => constructor.Parameters.Length == 0 && constructor.DeclaredAccessibility == Accessibility.Public))
            Report(Faults.Shape, symbol);

        var fields = new List<Field>();
        // Fields keep the order in which they are declared, and generated calls pass their values
        // in that order. Skipping implicit members leaves out the hidden field behind an automatic
        // property, so that only the property itself is reported. Constants count as static and
        // are skipped too.
        foreach (var member in symbol.GetMembers())
        {
            if (member.IsStatic || member.IsImplicitlyDeclared)
                continue;
            if (member is IFieldSymbol { DeclaredAccessibility: Accessibility.Public, IsReadOnly: false } field)
                fields.Add(new Field(field.Type.ToDisplayString(TypeFormat), field.Name));
            else if (member is IFieldSymbol or IPropertySymbol)
                Report(Faults.Member, member);
        }

        // An event for removal is allowed only on a component without fields.
        if (fields.Count > 0 && events.Any(item => item.IsRemoved))
            Report(Faults.RemovedEvent, symbol);
        if (events.Any(item => item.Context != null && !contexts.Contains(item.Context)))
            Report(Faults.ForeignEvent, symbol);

        // Sorted so that the order of the attributes in the source makes no difference to the
        // model.
        contexts.Sort(StringComparer.Ordinal);
        // An event without a context becomes one for each context, with a prefix only if there are
        // several: in Game and Input it gives two prefixed events, in Game alone one without. An
        // event that names its context has the prefix in either case.
        var component = new Component(
            symbol.ContainingNamespace.IsGlobalNamespace ? "" : symbol.ContainingNamespace.ToDisplayString(),
            symbol.Name,
            contexts.ToEquatable(),
            fields.ToEquatable(),
            events.SelectMany(item => item.Context != null
                ? [new Event(item.Context, item.IsRemoved, HasPrefix: true)]
                : contexts.Select(context => new Event(context, item.IsRemoved, HasPrefix: contexts.Count > 1))).ToEquatable(),
            cleanup);
        // Checked after the contexts are filled in, because only then does a plain event on a Game
        // component collide with one that names Game.
        if (component.Events.GroupBy(item => (item.Context, item.IsRemoved)).Any(same => same.Count() > 1))
            Report(Faults.DoubleEvent, symbol);
        if (component is { IsFlag: true, Name: "Enabled" })
            Report(Faults.HiddenMember, symbol);
        // One fault withholds the whole component, so the writers get only components that passed
        // every check here.
        return new Declaration(faults.Count == 0 ? component : null, Place.Of(symbol.Locations[0]), faults.ToEquatable());
    }

    /// <summary>
    /// The first argument is the context and the rest are component names. The nth name is paired
    /// with the nth argument after the context, so that a fault can point at that very name. An
    /// attribute whose arguments do not fit the constructor, as happens while typing, is passed
    /// over.
    /// </summary>
    public static EquatableArray<CleanupPlace> ReadCleanupOrders(GeneratorAttributeSyntaxContext syntax, CancellationToken cancel) =>
        syntax.Attributes.Where(order => order.ConstructorArguments.Length == 2).SelectMany(order =>
        {
            var arguments = ((AttributeSyntax)order.ApplicationSyntaxReference!.GetSyntax(cancel)).ArgumentList!.Arguments;
            return order.ConstructorArguments[1].Values.Zip(arguments.Skip(1), (component, argument) =>
                new CleanupPlace((string)order.ConstructorArguments[0].Value!, (string)component.Value!, Place.Of(argument.GetLocation())));
        }).ToEquatable();

    public static EquatableArray<Copy> ReadCopies(GeneratorAttributeSyntaxContext syntax, CancellationToken cancel) =>
        syntax.Attributes.Where(copy => copy.ConstructorArguments.Length == 3).Select(copy =>
        {
            var names = copy.ConstructorArguments.Select(argument => (string)argument.Value!).ToArray();
            return new Copy(names[0], names[1], names[2], Place.Of(copy.ApplicationSyntaxReference!.GetSyntax(cancel).GetLocation()));
        }).ToEquatable();

    /// <summary>
    /// An enum argument arrives as its underlying number. No argument counts as 0.
    /// </summary>
    static int FirstArgument(AttributeData attribute) =>
        attribute.ConstructorArguments.Length > 0 && attribute.ConstructorArguments[0].Value is int value ? value : 0;
}
