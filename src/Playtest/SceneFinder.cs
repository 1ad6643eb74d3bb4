using System.Numerics;

namespace Playtest;

/// <summary>Finds what a script names, as far as a person could see it.</summary>
public static class SceneFinder
{
    /// <summary>The first shown object of that name; "A/B" is a B somewhere below an A, and "A*" whatever begins with A.</summary>
    public static SceneObject? Find(string name) => Find(Scene.Cover, name) ?? Find(Scene.Current, name);

    static SceneObject? Find(Scene scene, string name)
    {
        var names = name.Split('/');
        foreach (var root in scene.Roots)
            if (Search(root, names) is { } found) return found;
        return null;
    }

    /// <summary>Its middle on the screen, in units from the lower left corner.</summary>
    public static Vector2? PlaceOf(SceneObject target)
    {
        var place = target.Transform is RectTransform rectangle ? rectangle.WorldCenter : target.Transform.Position;
        var canvas = target.GetComponentInParent<Canvas>()?.Root;
        if (canvas is { IsWorld: false }) return new(place.X, place.Y);
        var camera = canvas?.WorldCamera ?? Scene.Current.Find<Camera>();
        return camera?.WorldToScreen(place) is { Z: > 0 } seen ? new(seen.X, seen.Y) : null;
    }

    public static bool Says(SceneObject target, string text)
    {
        foreach (var label in target.GetComponentsInChildren<Label>())
            if (label.IsLive && label.Text.Contains(text, StringComparison.Ordinal)) return true;
        return false;
    }

    static SceneObject? Search(SceneObject at, ReadOnlySpan<string> names)
    {
        if (!at.ActiveInHierarchy || at.GetComponent<CanvasGroup>() is { Alpha: <= 0 } || at.GetComponent<Canvas>() is { Enabled: false }) return null;
        if (names[0].EndsWith('*') ? at.Name.AsSpan().StartsWith(names[0].AsSpan(..^1)) : at.Name == names[0])
        {
            if (names.Length == 1) return at;
            names = names[1..];
        }
        foreach (var child in at.Transform.Children)
            if (Search(child.SceneObject, names) is { } found) return found;
        return null;
    }
}
