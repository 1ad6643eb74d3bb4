using System.Reflection;

namespace Content;

/// <summary>Marks a static method without parameters that puts things into the <see cref="Gallery"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExhibitsAttribute : Attribute;

/// <param name="Show">Places it in the empty current scene.</param>
/// <param name="Seconds">How long it runs before its picture is taken.</param>
/// <param name="IsEffect">Its picture is a failure unless particles or trails are seen on it.</param>
public sealed record Exhibit(string Name, Action Show, float Seconds, bool IsEffect);

/// <summary>
/// Everything visible that can be opened alone: templates, screens, effects, figures. Somewhere beside the thing stands
/// <code>[Exhibits] static void Exhibit() => Gallery.Add("victory", () => Screens.Victory.Instantiate());</code>
/// </summary>
public static class Gallery
{
    static readonly SortedDictionary<string, Exhibit> All = new(StringComparer.Ordinal);

    public static IReadOnlyCollection<Exhibit> Exhibits => All.Values;

    public static void Add(string name, Action show, float seconds = .5f, bool isEffect = false)
    {
        if (!All.TryAdd(name, new(name, show, seconds, isEffect))) throw new InvalidOperationException($"The gallery shows \"{name}\" already");
    }

    /// <summary>The one of this name; with a star at the end all that begin so.</summary>
    public static Exhibit[] Find(string name) => name.EndsWith('*')
        ? [.. All.Values.Where(exhibit => exhibit.Name.StartsWith(name[..^1], StringComparison.Ordinal))]
        : All.TryGetValue(name, out var found) ? [found] : [];

    /// <summary>Runs all methods of the assemblies that are marked with <see cref="ExhibitsAttribute"/>.</summary>
    public static void Collect(params ReadOnlySpan<Assembly> assemblies)
    {
        // Some exhibits are listed from the configuration, which names templates.
        AuthoredTemplates.Install();
        foreach (var assembly in assemblies)
            foreach (var type in assembly.GetTypes())
                foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (method.IsDefined(typeof(ExhibitsAttribute))) method.Invoke(null, null);
    }
}
