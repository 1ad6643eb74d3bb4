using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Ecs.Generator;

sealed record Field(string Type, string Name)
{
    /// <summary>The name as source text, also where it is a keyword.</summary>
    public string Identifier => Names.Escape(Name);

    public string Argument => "new" + char.ToUpperInvariant(Name[0]) + Name.Substring(1);
}

/// <summary>An event of a component in one context.</summary>
sealed record Event(string Context, bool IsRemoved, bool HasPrefix);

enum Cleanup { None, RemoveComponent, DestroyEntity }

/// <summary>A declared or generated component class.</summary>
sealed record Component(string Namespace, string ClassName, EquatableArray<string> Contexts, EquatableArray<Field> Fields,
    EquatableArray<Event> Events, Cleanup Cleanup)
{
    /// <summary>The name in accessors, matchers and lookups.</summary>
    public string Name { get; } = Names.WithoutSuffix(ClassName, "Component");

    public string FullName { get; } = Namespace == "" ? ClassName : Namespace + "." + ClassName;

    public string TypeName => "global::" + FullName;

    public bool IsFlag => Fields.Count == 0;

    public string Property => Names.LowerFirst(Name);
}

sealed record Place(string File, TextSpan Span, LinePositionSpan Lines)
{
    public static Place Of(Location location) => new(location.SourceTree!.FilePath, location.SourceSpan, location.GetLineSpan().Span);

    public Location ToLocation() => Location.Create(File, Span, Lines);
}

sealed record Fault(DiagnosticDescriptor Kind, Place Place, string Argument);

/// <summary>What one declaration gives: a component unless it is faulty, and where it stands.</summary>
sealed record Declaration(Component? Component, Place Place, EquatableArray<Fault> Faults);

/// <summary>A component's name where an order of cleanup mentions it.</summary>
sealed record CleanupPlace(string Context, string Component, Place Place);

/// <summary>From which context to which other one components are copied, and the namespace that declares them.</summary>
sealed record Copy(string From, string To, string DeclaredIn, Place Place);

/// <summary>All that the code of one context depends on.</summary>
sealed record ContextModel(string Name, EquatableArray<Component> Components, EquatableArray<string> CleanupOrder);

static class Names
{
    public static string WithoutSuffix(string name, string suffix) =>
        name.Length > suffix.Length && name.EndsWith(suffix, System.StringComparison.Ordinal)
            ? name.Substring(0, name.Length - suffix.Length)
            : name;

    public static string LowerFirst(string name) => Escape(char.ToLowerInvariant(name[0]) + name.Substring(1));

    public static string Escape(string name) => SyntaxFacts.GetKeywordKind(name) == SyntaxKind.None ? name : "@" + name;
}
