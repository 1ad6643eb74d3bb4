namespace Engine;

/// <summary>Takes part in the early step of every frame while its object is active.</summary>
public interface IStep
{
    void Step();
}

/// <summary>Takes part in the late step, after all systems have run.</summary>
public interface ILateStep
{
    void LateStep();
}

/// <summary>Is told whenever the window has another width, also while its object is switched off.</summary>
public interface IFollowWindow
{
    void FollowWindow();
}

/// <summary>A piece of behaviour or data on a scene object.</summary>
public abstract class Component : EngineObject
{
    bool enabled = true;
    bool created;
    bool started;

    public SceneObject SceneObject { get; private set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    /// <summary>The component's own switch, apart from the object's.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            RefreshEnabled();
        }
    }

    /// <summary>Switched on, on an active object of a living scene.</summary>
    public bool IsLive { get; private set; }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    /// <summary>Removes this component alone; its object stays.</summary>
    public void Destroy()
    {
        if (!IsDestroyed) SceneObject.Remove(this);
    }

    /// <summary>
    /// Runs the routine at once to its first wait, then a step a frame until it ends, is stopped or its object goes. Outside of any
    /// scene nobody goes on with it.
    /// </summary>
    public Routine StartRoutine(IEnumerator<IWait?> steps)
    {
        var routine = new Routine(steps);
        if (routine.Advance() && !IsDestroyed && SceneObject.Scene is { } scene) scene.Track(routine, this);
        else routine.Stop();
        return routine;
    }

    /// <summary>Once, when the component is put on its object, in or out of a scene.</summary>
    protected internal virtual void OnAttached() { }

    /// <summary>Once, when the object comes into the scene, active or not.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Once, before the first frame in which the component is live.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    internal void Attach(SceneObject owner) => SceneObject = owner;

    internal void EnterScene()
    {
        // Another component's creation may have ended the object.
        if (IsDestroyed) return;
        if (!created)
        {
            created = true;
            OnCreated();
        }
        RefreshEnabled();
    }

    internal void LeaveScene()
    {
        SceneObject.Scene?.StopRoutines(this);
        if (!IsLive) return;
        IsLive = false;
        SceneObject.Scene?.Leave(this);
        OnDisabled();
    }

    internal void End()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        if (created) OnDestroyed();
    }

    internal void RefreshEnabled()
    {
        var live = enabled && created && !IsDestroyed && SceneObject.ActiveInHierarchy;
        if (live == IsLive) return;
        IsLive = live;
        if (live)
        {
            SceneObject.Scene!.Join(this, !started);
            OnEnabled();
        }
        else
        {
            SceneObject.Scene?.Leave(this);
            OnDisabled();
        }
    }

    internal void Start()
    {
        if (started || IsDestroyed) return;
        started = true;
        OnStart();
    }
}
