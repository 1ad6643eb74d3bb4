using System.Reflection;

namespace Engine;

/// <summary>The templates that configuration refers to by name. Whoever authors them adds them at the start.</summary>
public static class Templates
{
    static readonly Dictionary<string, Template> All = [];
    static readonly MethodInfo MakeBlank = typeof(Templates).GetMethod(nameof(Blank), BindingFlags.Static | BindingFlags.NonPublic)!;

    /// <summary>
    /// Puts a bare object with its component where no template is known, so that tests and simulations can load the whole
    /// configuration without what is authored for the eye.
    /// </summary>
    public static bool UseBlanks { get; set; }

    public static Template<T> Add<T>(Template<T> template) where T : Component
    {
        if (!All.TryAdd(template.Name, template)) throw new InvalidOperationException($"There are two templates \"{template.Name}\"");
        return template;
    }

    public static Template<T>? Get<T>(string name) where T : Component => All.GetValueOrDefault(name) as Template<T>;

    internal static Template? Find(Type kind, string name)
    {
        if (All.TryGetValue(name, out var known)) return kind.IsInstanceOfType(known) ? known : null;
        if (!UseBlanks) return null;
        return kind.IsGenericType ? (Template)MakeBlank.MakeGenericMethod(kind.GetGenericArguments()).Invoke(null, [name])! : Blank<Nothing>(name);
    }

    static Template<T> Blank<T>(string name) where T : Component =>
        new(name, () => new SceneObject(name).AddComponent(Activator.CreateInstance<T>()));

    sealed class Nothing : Component;
}
