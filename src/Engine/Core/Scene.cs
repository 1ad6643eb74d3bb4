namespace Engine;

/// <summary>The tree of living objects and the lists of components that take part in a frame.</summary>
public sealed class Scene
{
    readonly List<SceneObject> roots = [];
    readonly StepList<IStep> early = new();
    readonly StepList<ILateStep> late = new();
    readonly List<Component> starting = [];
    readonly List<(Routine Routine, Component Owner)> routines = [];
    readonly Dictionary<Type, object> live = [];

    /// <summary>The scene that the program shows. Tests make their own and set it here.</summary>
    public static Scene Current { get; set; } = new();

    /// <summary>
    /// Lies over the current scene and does not belong to the game: advertisements, payments, consent. It goes on while the game
    /// stands still, and has the pointer while <see cref="Loop.IsCovered"/> says that the game is covered.
    /// </summary>
    public static Scene Cover { get; set; } = new();

    public IReadOnlyList<SceneObject> Roots => roots;

    public SceneObject Create(string name, Transform? parent = null)
    {
        var made = new SceneObject(name);
        Place(made, parent);
        return made;
    }

    /// <summary>Brings an object made outside into the scene, with its local placement kept.</summary>
    public void Place(SceneObject made, Transform? parent = null)
    {
        if (parent != null)
        {
            made.Transform.SetParent(parent, keepWorld: false);
            return;
        }
        AddRoot(made);
        made.MoveTo(this);
    }

    /// <summary>The first component of the kind in the scene, in tree order; by default only on active objects.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class
    {
        foreach (var root in roots)
            if (Search(root) is { } found) return found;
        return null;

        T? Search(SceneObject at)
        {
            if (!includeInactive && !at.ActiveInHierarchy) return null;
            if (at.GetComponent<T>() is { } own) return own;
            foreach (var child in at.Transform.Children)
                if (Search(child.SceneObject) is { } found) return found;
            return null;
        }
    }

    /// <summary>
    /// Every live component of the kind, in the order in which they became live. The list belongs to the scene and stays
    /// current; it is made at the first call, so ask for few, broad kinds (renderers, colliders, canvases).
    /// </summary>
    public IReadOnlyList<T> Live<T>() where T : Component
    {
        if (live.TryGetValue(typeof(T), out var known)) return ((LiveList<T>)known).Items;
        var made = new LiveList<T>();
        live[typeof(T)] = made;
        foreach (var root in roots)
            foreach (var component in root.GetComponentsInChildren<T>())
                if (component.IsLive) made.Items.Add(component);
        return made.Items;
    }

    /// <summary>Runs routines, first starts and the early step of all live components.</summary>
    public void Step()
    {
        // Routines started in here have taken their first step already.
        var waiting = routines.Count;
        for (var i = 0; i < waiting; i++) routines[i].Routine.Advance();
        routines.RemoveAll(static entry => !entry.Routine.IsRunning);
        StartNew();
        early.Run(static component => component.Step());
    }

    public void LateStep()
    {
        StartNew();
        late.Run(static component => component.LateStep());
    }

    internal void AddRoot(SceneObject made)
    {
        if (!roots.Contains(made)) roots.Add(made);
    }

    internal void RemoveRoot(SceneObject made) => roots.Remove(made);

    internal void Track(Routine routine, Component owner) => routines.Add((routine, owner));

    internal void StopRoutines(Component owner)
    {
        for (var i = 0; i < routines.Count; i++)
            if (routines[i].Owner == owner) routines[i].Routine.Stop();
    }

    internal void Join(Component component, bool first)
    {
        if (first) starting.Add(component);
        if (component is IStep step) early.Add(step);
        if (component is ILateStep lateStep) late.Add(lateStep);
        foreach (var list in live.Values) ((ILiveList)list).Add(component);
    }

    internal void Leave(Component component)
    {
        if (component is IStep step) early.Remove(step);
        if (component is ILateStep lateStep) late.Remove(lateStep);
        foreach (var list in live.Values) ((ILiveList)list).Remove(component);
    }

    void StartNew()
    {
        if (starting.Count == 0) return;
        // A start may bring further objects to life; they start in the same frame.
        for (var i = 0; i < starting.Count; i++)
            if (starting[i].IsLive) starting[i].Start();
        starting.Clear();
    }

    interface ILiveList
    {
        void Add(Component component);
        void Remove(Component component);
    }

    sealed class LiveList<T> : ILiveList where T : Component
    {
        public readonly List<T> Items = [];

        public void Add(Component component)
        {
            if (component is T item) Items.Add(item);
        }

        public void Remove(Component component)
        {
            if (component is T item) Items.Remove(item);
        }
    }

    /// <summary>A list that may grow and shrink while it is being walked, without a copy.</summary>
    sealed class StepList<T> where T : class
    {
        readonly List<T?> items = [];
        readonly Dictionary<T, int> places = new(ReferenceEqualityComparer.Instance);
        int holes;

        public void Add(T item)
        {
            places[item] = items.Count;
            items.Add(item);
        }

        public void Remove(T item)
        {
            if (!places.Remove(item, out var place)) return;
            items[place] = null;
            holes++;
        }

        public void Run(Action<T> action)
        {
            if (holes > 0) Close();
            var count = items.Count;
            for (var i = 0; i < count; i++)
                if (items[i] is { } item) action(item);
        }

        void Close()
        {
            var to = 0;
            for (var from = 0; from < items.Count; from++)
            {
                if (items[from] is not { } item) continue;
                places[item] = to;
                items[to++] = item;
            }
            items.RemoveRange(to, items.Count - to);
            holes = 0;
        }
    }
}
