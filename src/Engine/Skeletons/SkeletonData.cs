using System.Numerics;

namespace Engine;

/// <summary>
/// What is known about a figure before any copy of it stands in the world. Positions are those of its drawings: feet at
/// (0, 0), x to the right, y down, so a joint is read straight off the picture.
/// </summary>
public sealed class SkeletonData(string name)
{
    /// <summary>World units for one unit of the drawings.</summary>
    public const float WorldUnits = .038f;

    readonly Dictionary<string, SkeletonEvent> events = [];

    public string Name { get; } = name;

    public float Scale { get; internal set; } = 1;

    /// <summary>The colour of marked areas until a squad's colour is set.</summary>
    public Color Tint { get; internal set; } = Color.White;

    /// <summary>Enemies are lit a little cooler than the player's units.</summary>
    public bool IsFoe { get; internal set; }

    /// <summary>Drawn along its object's forward axis, as an arrow is, instead of upright.</summary>
    public bool Flies { get; internal set; }

    /// <summary>From where to where the figure touches the ground as it stands; nothing for what flies.</summary>
    public Vector2 Feet { get; internal set; }

    /// <summary>What a picture of the whole figure shows; nothing for props.</summary>
    public Rect Stance { get; internal set; }

    /// <summary>What a picture of its face shows, and the slots that it leaves out.</summary>
    public (Rect Area, IReadOnlyList<string> Without) Face { get; internal set; } = (default, []);

    /// <summary>Names of the drawings that hold the parts; the first that has a part wins.</summary>
    public IReadOnlyList<string> Art { get; internal set; } = [];

    /// <summary>Parents stand before their children.</summary>
    public IReadOnlyList<Bone> Bones { get; internal set; } = [];

    /// <summary>From the back to the front.</summary>
    public IReadOnlyList<Slot> Slots { get; internal set; } = [];

    /// <summary>In the order in which they were written, a base's first.</summary>
    public IReadOnlyList<SkeletonMotion> Animations { get; internal set; } = [];

    public SkeletonMotion? FindAnimation(string animation) => Find(Animations, animation, static motion => motion.Name);

    /// <summary>The one definition that every key of this name shares; none if no animation of the figure has such a key.</summary>
    public SkeletonEvent? FindEvent(string key) => events.GetValueOrDefault(key);

    public Bone? FindBone(string bone) => Find(Bones, bone, static candidate => candidate.Name);

    public override string ToString() => Name;

    static T? Find<T>(IReadOnlyList<T> items, string name, Func<T, string> nameOf) where T : class
    {
        for (var i = 0; i < items.Count; i++)
            if (nameOf(items[i]) == name) return items[i];
        return null;
    }

    internal SkeletonEvent DefineEvent(string key)
    {
        if (!events.TryGetValue(key, out var known)) events[key] = known = new(key);
        return known;
    }
}

/// <summary>A named moment of an animation. Compare by reference.</summary>
public sealed class SkeletonEvent(string name)
{
    public string Name { get; } = name;

    public override string ToString() => Name;
}

/// <param name="Index">Its place in the list of bones.</param>
/// <param name="Parent">The parent's place, -1 at the root.</param>
/// <param name="Joint">Where the bone turns, in the drawing.</param>
/// <param name="Tip">Where it ends: the point of a blade, the muzzle of a weapon.</param>
/// <param name="Size">0 for what shows only when an animation says so.</param>
/// <param name="Sway">How much it lags behind the figure: 1 for cloth that hangs down, less than 0 for what stands up.</param>
public sealed record Bone(string Name, int Index, int Parent, Vector2 Joint, Vector2 Tip, float Size, float Sway);

public enum SlotUse
{
    /// <summary>Part of the body, with a share in its contour.</summary>
    Part,

    /// <summary>Light that lies behind the contour.</summary>
    Glow,

    /// <summary>The parts of a flag, which the squad's own pictures replace. Only some figures carry one.</summary>
    Pole, Cloth, Emblem,
}

/// <param name="Line">Share of the contour's width that this part adds; less for strings and bows, whose gaps would close.</param>
public sealed record Slot(string Name, int Bone, string Part, SlotUse Use, float Line);
