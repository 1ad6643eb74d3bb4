using System.Numerics;

namespace Engine;

/// <summary>Place, turn and size of a scene object, relative to its parent. x right, y up, z forward, left-handed.</summary>
public class Transform : Component
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    bool worldIsStale = true;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    public int ChildCount => children.Count;

    public Transform GetChild(int index) => children[index];

    /// <summary>Counts up whenever the world matrix changes; lets a reader keep what it derived from it.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => ResolveLocalPosition(localPosition);
        set
        {
            value = AcceptLocalPosition(value);
            if (localPosition == value) return;
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Local turn in degrees: pitch about x, then yaw about y (and roll about z before both).</summary>
    public Vector3 LocalEulerAngles
    {
        get => Maths.ToEuler(localRotation);
        set => LocalRotation = Maths.Euler(value);
    }

    public Vector3 Position
    {
        get => Parent == null ? LocalPosition : World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The size in the world, exact as long as no turned object is stretched unevenly.</summary>
    public Vector3 LossyScale => Parent == null ? localScale : Parent.LossyScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>From local to world space, for row vectors.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (worldIsStale)
            {
                worldIsStale = false;
                world = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
                world.Translation = LocalPosition;
                if (Parent != null) world *= Parent.World;
            }
            return ref world;
        }
    }

    public int SiblingIndex
    {
        get => Parent == null ? 0 : Parent.children.IndexOf(this);
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>A point of the world in local space; axes scaled to nothing give 0.</summary>
    public Vector3 InverseTransformPoint(Vector3 point)
    {
        if (Matrix4x4.Invert(World, out var inverse)) return Vector3.Transform(point, inverse);
        var turned = Vector3.Transform(point - Position, Quaternion.Inverse(Rotation));
        var scale = LossyScale;
        return new(Over(turned.X, scale.X), Over(turned.Y, scale.Y), Over(turned.Z, scale.Z));

        static float Over(float value, float by) => by == 0 ? 0 : value / by;
    }

    /// <summary>Hangs the object below another one (or at the top of its scene), by default without moving it in the world.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent) return;
        if (parent is { SceneObject: null }) throw new ArgumentException($"{Name} cannot hang below a transform that belongs to no object", nameof(parent));
        for (var at = parent; at != null; at = at.Parent)
            if (at == this) throw new InvalidOperationException($"{Name} cannot hang below itself");

        var scene = parent != null ? parent.SceneObject.Scene : SceneObject.Scene;
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, LossyScale) : default;
        Unlink();
        Parent = parent;
        if (parent != null)
        {
            parent.children.Add(this);
            parent.OnChildrenChanged();
        }
        else scene?.AddRoot(SceneObject);
        MarkMoved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var outer = parent?.LossyScale ?? Vector3.One;
            LocalScale = new(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        }
        OnParentChanged();
        SceneObject.MoveTo(scene);

        static float Ratio(float value, float by) => by == 0 ? 1 : value / by;
    }

    internal void Detach()
    {
        Unlink();
        Parent = null;
    }

    internal void ForgetChildren() => children.Clear();

    void Unlink()
    {
        if (Parent != null)
        {
            Parent.children.Remove(this);
            Parent.OnChildrenChanged();
        }
        else SceneObject.Scene?.RemoveRoot(SceneObject);
    }

    /// <summary>Where the object really stands, for kinds whose place follows from more than a stored point.</summary>
    protected virtual Vector3 ResolveLocalPosition(Vector3 stored) => stored;

    /// <summary>The counterpart: what to store when somebody sets the local position.</summary>
    protected virtual Vector3 AcceptLocalPosition(Vector3 value) => value;

    protected virtual void OnChildrenChanged() { }

    protected virtual void OnParentChanged() { }

    protected internal virtual void OnActiveSelfChanged() { }

    protected void MarkMoved()
    {
        Version++;
        worldIsStale = true;
        foreach (var child in children) child.MarkMoved();
    }
}
