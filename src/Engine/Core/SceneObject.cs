namespace Engine;

/// <summary>
/// A named node of the scene with a transform and components. An object outside of any scene is a mere description:
/// it can be read and changed, but it is not drawn, hit or stepped, and its components have not begun to live.
/// </summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    bool activeSelf = true;

    public SceneObject(string name, Transform? parent = null) : this(name, new Transform(), parent) { }

    /// <summary>For objects whose place follows other rules, such as interface rectangles. The transform must be a new one.</summary>
    public SceneObject(string name, Transform transform, Transform? parent)
    {
        Name = name;
        Transform = transform;
        Attach(transform);
        if (parent != null) transform.SetParent(parent, keepWorld: false);
    }

    public Transform Transform { get; }

    /// <summary>The scene that the object lives in; none for templates and for objects not placed yet.</summary>
    public Scene? Scene { get; private set; }

    public int Layer { get; set; }

    public IReadOnlyList<Component> Components => components;

    public SceneObject? Parent => Transform.Parent?.SceneObject;

    /// <summary>The object's own switch; whether it is shown also depends on its parents.</summary>
    public bool ActiveSelf => activeSelf;

    public bool ActiveInHierarchy { get; private set; }

    public void SetActive(bool value)
    {
        if (activeSelf == value || IsDestroyed) return;
        activeSelf = value;
        Transform.OnActiveSelfChanged();
        RefreshActive();
    }

    public T AddComponent<T>() where T : Component, new() => AddComponent(new T());

    public T AddComponent<T>(T component) where T : Component
    {
        Attach(component);
        if (Scene != null) component.EnterScene();
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>The first component of the kind on this object or below it, inactive ones included.</summary>
    public T? GetComponentInChildren<T>() where T : class
    {
        if (GetComponent<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if (child.SceneObject.GetComponentInChildren<T>() is { } found) return found;
        return null;
    }

    public T? GetComponentInParent<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if (at.GetComponent<T>() is { } found) return found;
        return null;
    }

    /// <summary>Adds every component of the kind on this object and below it to the list, in tree order.</summary>
    public void GetComponentsInChildren<T>(List<T> into) where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed) into.Add(found);
        foreach (var child in Transform.Children) child.SceneObject.GetComponentsInChildren(into);
    }

    public List<T> GetComponentsInChildren<T>() where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found);
        return found;
    }

    /// <summary>
    /// Ends the object with everything below it. It counts as gone at once for updates, hits, drawing and
    /// <see cref="EngineObjectExtensions.Exists"/>; a second call does nothing.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        // Set first, so that no handler called below can bring the object back to life.
        IsDestroyed = true;
        var scene = Scene;
        ActiveInHierarchy = false;
        var ending = components.ToArray();
        for (var i = ending.Length - 1; i >= 0; i--) ending[i].LeaveScene();
        foreach (var child in Transform.Children.ToArray()) child.SceneObject.Destroy();
        for (var i = ending.Length - 1; i >= 0; i--) ending[i].End();
        if (Parent == null) scene?.RemoveRoot(this);
        Scene = null;
        // An object that is destroyed together with its parent need not leave it.
        if (Parent is { IsDestroyed: false }) Transform.Detach();
        // Whoever still refers to a piece of a past battle must not keep the whole island alive.
        components.Clear();
        Transform.ForgetChildren();
    }

    internal void Remove(Component component)
    {
        components.Remove(component);
        component.LeaveScene();
        component.End();
    }

    /// <summary>
    /// Moves the tree into a scene (or out of it). Objects are created from the leaves to the root and become active from the root
    /// to the leaves.
    /// </summary>
    internal void MoveTo(Scene? scene)
    {
        if (Scene != scene)
        {
            if (Scene != null) Ask(components, static component => component.LeaveScene());
            Scene = scene;
            foreach (var child in Transform.Children.ToArray()) child.SceneObject.MoveTo(scene);
            if (scene != null) Ask(components, static component => component.EnterScene());
        }
        RefreshActive();
    }

    internal void RefreshActive()
    {
        var active = activeSelf && Scene != null && !IsDestroyed && (Parent?.ActiveInHierarchy ?? true);
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        Ask(components, static component => component.RefreshEnabled());
        Ask(Transform.Children, static child => child.SceneObject.RefreshActive());
    }

    /// <summary>
    /// Calls the action for each item of a list that may change meanwhile. After a change it starts again, so calling it twice must
    /// do no harm.
    /// </summary>
    static void Ask<T>(IReadOnlyList<T> all, Action<T> ask) where T : Component
    {
        for (var i = 0; i < all.Count; i++)
        {
            var asked = all[i];
            ask(asked);
            if (i < all.Count && all[i] != asked) i = -1;
        }
    }

    void Attach(Component component)
    {
        component.Attach(this);
        components.Add(component);
        component.OnAttached();
    }
}
