namespace Ecs;

/// <summary>
/// Carries the name of a failing system on the exception itself, so that the frame's border can log it without
/// a try around every system and without changing what is thrown.
/// </summary>
public static class SystemFault
{
    const string Key = "Ecs.FailingSystem";

    /// <summary>The feature and the class name of the system that threw, or null when the error arose outside any system list.</summary>
    public static string? FailingSystem(this Exception error) => error.Data[Key] as string;

    /// <summary>Notes the innermost system and lets the error pass: an exception filter that never catches.</summary>
    internal static bool Blame(this Exception error, ISystem system)
    {
        error.Data[Key] ??= NameOf(system.GetType());
        return false;
    }

    /// <summary>With the last part of the namespace, as many features have an "InitializeSystem".</summary>
    internal static string NameOf(Type system) => system.Namespace is { } feature ? $"{feature.Split('.')[^1]} {system.Name}" : system.Name;
}
