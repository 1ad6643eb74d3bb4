using System.Numerics;

namespace Engine;

/// <summary>
/// An authored object that can be placed any number of times. It is written as a function that puts the tree together,
/// so every copy has references into itself and shares only assets.
/// </summary>
public abstract class Template(string name)
{
    SceneObject? prototype;

    public string Name { get; } = name;

    /// <summary>One copy outside of any scene, for reading what the template holds. Never place or change it.</summary>
    public SceneObject Prototype => prototype ??= Build();

    /// <summary>A copy can be placed without holding up the frame. Where that takes a while, asking begins it.</summary>
    public virtual bool IsReady => true;

    public SceneObject Instantiate(Transform? parent = null, Vector3? position = null, Quaternion? rotation = null)
    {
        var made = Build();
        if (position is { } at) made.Transform.LocalPosition = parent == null ? at : parent.InverseTransformPoint(at);
        if (rotation is { } turn) made.Transform.LocalRotation = parent == null ? turn : Quaternion.Inverse(parent.Rotation) * turn;
        Scene.Current.Place(made, parent);
        return made;
    }

    protected abstract SceneObject Build();
}

/// <summary>A template known by the component at its root.</summary>
public sealed class Template<T>(string name, Func<T> build) : Template(name) where T : Component
{
    public new T Prototype => base.Prototype.GetComponent<T>()!;

    /// <summary>Places a copy; position and rotation are given in the world, the authored placement holds without them.</summary>
    public new T Instantiate(Transform? parent = null, Vector3? position = null, Quaternion? rotation = null) =>
        base.Instantiate(parent, position, rotation).GetComponent<T>()!;

    protected override SceneObject Build()
    {
        var made = build().SceneObject;
        if (made.Name.Length == 0) made.Name = Name;
        return made;
    }
}
