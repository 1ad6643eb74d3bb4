namespace Engine;

/// <summary>Something that the interface shows in its rectangle. An object has at most one.</summary>
public abstract class Graphic : Component
{
    readonly CanvasMesh mesh = new();
    bool stale = true;
    Rect builtFor;
    int builtWith;

    /// <summary>Tints the picture; its opacity counts together with that of the groups above.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour's opacity alone.</summary>
    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Takes the pointer. Off, it is passed through to what lies behind.</summary>
    public bool IsHitTarget { get; set; } = true;

    public Material? Material { get; set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The size at which everything shows as drawn.</summary>
    public virtual float ContentWidth => 0;

    public virtual float ContentHeight(float width) => 0;

    /// <summary>Puts the look into an empty mesh. It is called again after a <see cref="Change"/> or with a new size.</summary>
    protected abstract void Build(CanvasMesh into, in Rect rect, IGlyphAtlas? glyphs);

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = true;
    }

    /// <summary>The same for changes that the size may follow from.</summary>
    protected void MarkContentChanged()
    {
        stale = true;
        if (RectTransform.Fitter != null) RectTransform.MarkLayout();
    }

    /// <summary>The quads for which the mesh has room from the start, so that showing it first allocates nothing.</summary>
    protected virtual int UsualQuads => 1;

    protected override void OnCreated() => mesh.Reserve(UsualQuads);

    protected internal override void OnAttached()
    {
        if (RectTransform.Graphic.Exists()) throw new InvalidOperationException($"{Name} already shows {RectTransform.Graphic.GetType().Name}");
        RectTransform.Graphic = this;
        MarkContentChanged();
    }

    internal CanvasMesh GetMesh(IGlyphAtlas? glyphs)
    {
        var rect = RectTransform.Rect;
        var version = glyphs?.Version ?? -1;
        if (stale || builtFor != rect || builtWith != version)
        {
            (stale, builtFor, builtWith) = (false, rect, version);
            mesh.Clear();
            Build(mesh, rect, glyphs);
        }
        return mesh;
    }
}
