/*
 * Holds the errors reported for component declarations that the generator cannot turn into working
 * code. Each has its own id and a message with one placeholder, matching the single Argument that
 * a Fault carries along with its Kind and Place.
 */
using Microsoft.CodeAnalysis;

namespace Ecs.Generator;

static class Faults
{
    /// <summary>
    /// Code is written per context, so a component in none would get no accessors.
    /// </summary>
    public static readonly DiagnosticDescriptor NoContext = Error("ECS001", "Component without context",
        "{0} is in no context: tag it with at least one, for example [Game]");

    public static readonly DiagnosticDescriptor NotAComponent = Error("ECS002", "Component tags on another class",
        "{0} has the tags of a component but does not implement IComponent");

    /// <summary>
    /// Generated code names the class by namespace and class name alone, and TakeSpare makes it
    /// with new().
    /// </summary>
    public static readonly DiagnosticDescriptor Shape = Error("ECS003", "Component class of the wrong shape",
        "{0} has to be a public class of its own, neither abstract nor generic, that can be made without arguments");

    public static readonly DiagnosticDescriptor Member = Error("ECS004", "Component member that is no public field",
        "{0} has to be a public field that can be written: components hold nothing else");

    public static readonly DiagnosticDescriptor RemovedEvent = Error("ECS005", "Removed event on a component with fields",
        "{0} has fields: only flags can tell that they were removed");

    /// <summary>
    /// EventsOf looks only at events of the context being written, so such an event would yield
    /// nothing.
    /// </summary>
    public static readonly DiagnosticDescriptor ForeignEvent = Error("ECS006", "Event of a foreign context",
        "{0} declares an event for a context that it is not in");

    /// <summary>
    /// Names lose the namespace and the suffix Component, so A.HealthComponent and
    /// B.HealthComponent both become Health.
    /// </summary>
    public static readonly DiagnosticDescriptor DuplicateName = Error("ECS007", "Component name used twice",
        "{0}: two components of one context cannot share a name");

    public static readonly DiagnosticDescriptor ContextName = Error("ECS008", "Context tag with another name",
        "{0} has to pass its own name without 'Attribute' to ContextAttribute, and to stand outside any namespace");

    /// <summary>
    /// A flag called Enabled, for example, would produce isEnabled, which Entity already declares.
    /// </summary>
    public static readonly DiagnosticDescriptor HiddenMember = Error("ECS009", "Component name taken by the entity",
        "{0} would give its entities a member that every entity already has");

    /// <summary>
    /// Two equal events would give two interfaces and two systems of the same name.
    /// </summary>
    public static readonly DiagnosticDescriptor DoubleEvent = Error("ECS010", "Event declared twice",
        "{0} declares the same event twice");

    public static readonly DiagnosticDescriptor UnknownCleanup = Error("ECS011", "Unknown name in the order of cleanup",
        "{0} is no component with a cleanup in this context");

    public static readonly DiagnosticDescriptor DifferentFields = Error("ECS012", "Component copied onto one of another kind",
        "{0} cannot be copied: the two contexts declare it with different fields");

    static DiagnosticDescriptor Error(string id, string title, string message) =>
        new(id, title, message, "Components", DiagnosticSeverity.Error, isEnabledByDefault: true);
}
