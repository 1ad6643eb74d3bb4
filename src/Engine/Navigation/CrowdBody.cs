using System.Numerics;

namespace Engine;

/// <summary>
/// What is seen of an agent: a child object that leans away from it to keep clear of other bodies. The <see cref="Crowd"/> finds it a
/// place, and the body goes there as a walker would: along with its agent, by steps of its own, or too slowly to be seen sliding.
/// </summary>
public sealed class CrowdBody : Component
{
    const float WidestLean = 4.5f, EdgeMargin = .4f;
    // A body that is left behind by more, by a bay or a building, takes the short cut across.
    const float LongestDetour = 6;
    // The widest lean on a ladder: to its side, and along it.
    const float SideLean = .8f, RungLean = 2;
    // Units a second. A standing body that moved faster than CreepSpeed would be seen to slide.
    const float CreepSpeed = .45f, StepSpeed = 3, LungeSpeed = 7;
    /// <summary>Units a second at which the body gives up its lean when a ladder or a wall suddenly leaves no room for it.</summary>
    const float HurrySpeed = 12;
    // One who stands sets off for a place that is further than the first distance, and stops within the second.
    const float SetOffDistance = .6f, ArrivalDistance = .12f;
    /// <summary>Shares of the way to its place that a walking body makes up in a second.</summary>
    const float Following = 8;
    /// <summary>Seconds for which it still counts as walking, so that stop and go does not flicker.</summary>
    const float WalkOn = .1f;
    const float SlowestWalk = .35f;

    bool isStepping;
    float walkLeft, heldFor;
    Vector3 shownAt;

    public float Radius { get; set; } = .75f;

    /// <summary>What it asks for beyond its radius, to swing its arms.</summary>
    public float ElbowRoom { get; set; }

    /// <summary>The level direction in which it is seen. One with elbow room keeps further from those whom it would hide, or be hidden by.</summary>
    public Vector3 View { get; set; }

    /// <summary>Bodies of different parties keep a wider gap, so that a front shows between them.</summary>
    public int Party { get; set; }

    /// <summary>Its feet are busy: it stays where it is, also while its agent shuffles on, and others go round it.</summary>
    public bool IsPlanted { get; set; }

    /// <summary>A planted body creeps aside. One that is fixed, too, gives way only to another fixed one that stands in it.</summary>
    public bool IsFixed { get; set; }

    /// <summary>A body that it keeps within <see cref="Reach"/>, however the crowd presses. For that even a planted one lunges.</summary>
    public CrowdBody? Partner { get; set; }

    public float Reach { get; set; }

    /// <summary>It covers ground, with its agent or by itself, and should be shown walking.</summary>
    public bool IsWalking => walkLeft > 0;

    /// <summary>Its agent walks, but others or a wall keep the body where it is.</summary>
    public bool IsHeldUp => heldFor > 2 * WalkOn;

    /// <summary>Where it is, from its agent.</summary>
    public Vector3 Lean { get; private set; }

    /// <summary>Where it should be, from its agent.</summary>
    internal Vector3 Place { get; set; }

    /// <summary>From a point to the nearest one at which the partner is within reach.</summary>
    internal Vector3 GetPull(Vector3 from)
    {
        if (Partner == null) return Vector3.Zero;
        var way = Partner.shownAt - from;
        return way.LengthSquared() <= Reach * Reach ? Vector3.Zero : way - Maths.Normalise(way) * Reach;
    }

    /// <summary>Takes over the offset of the body that this one replaces, so that the figure does not jump.</summary>
    public void StartAt(Vector3 lean) => Transform.LocalPosition = Place = Lean = lean;

    /// <summary>The nearest lean at which it has ground or rungs under its feet.</summary>
    internal static Vector3 Confine(MovementAgent agent, NavigationGraph graph, Vector3 lean)
    {
        var at = agent.Transform.Position;
        if (agent.Ladder is { } ladder) return KeepOnLadder(graph.Links[ladder], at, lean);
        lean = Shorten(agent, lean);
        if (!agent.IsCarried) return graph.KeepOnLevel(at, lean, EdgeMargin);

        var half = new Vector3(graph.TileSize.X / 2 - EdgeMargin, 0, graph.TileSize.Y / 2 - EdgeMargin);
        var onParent = agent.Transform.LocalPosition with { Y = 0 };
        return Vector3.Clamp(onParent + lean, -half, half) - onParent;
    }

    /// <summary>Moves the body after its agent has made its step.</summary>
    internal void Follow(MovementAgent agent, NavigationGraph graph, float seconds)
    {
        var pace = agent.Velocity.Length();
        if (!agent.IsInCrowd) Place = Vector3.Zero;
        var stays = IsPlanted && agent.Ladder == null;
        var lean = stays ? Lean - agent.Velocity with { Y = 0 } * seconds : Lean;

        var distance = Vector3.Distance(lean, Place);
        var walksAlong = !IsPlanted && pace > SlowestWalk;
        isStepping = !IsPlanted && distance > (isStepping ? ArrivalDistance : SetOffDistance);
        var lunges = IsPlanted && GetPull(shownAt).LengthSquared() > SetOffDistance * SetOffDistance;
        var speed = walksAlong ? MathF.Min(distance * Following, StepSpeed + pace / 2) : lunges ? LungeSpeed : isStepping ? StepSpeed : CreepSpeed;
        lean = Maths.MoveTowards(lean, Place, speed * seconds);

        if (lean != Vector3.Zero)
        {
            var isOnFoot = agent.Ladder == null && !agent.IsCarried;
            lean = Maths.MoveTowards(lean, isOnFoot ? Shorten(agent, lean) : Confine(agent, graph, lean), HurrySpeed * seconds);
            if (isOnFoot && lean.LengthSquared() < LongestDetour * LongestDetour) lean = KeepFooting(agent, graph, lean);
        }
        var speedSeen = (agent.Velocity + (lean - Lean) / seconds).Length();
        walkLeft = (walksAlong || isStepping) && speedSeen > SlowestWalk ? WalkOn : walkLeft - seconds;
        // An agent may itself be slower than the slowest walk.
        heldFor = pace > 0 && !IsPlanted && speedSeen <= MathF.Min(SlowestWalk, pace / 2) ? heldFor + seconds : 0;
        if (lean != Lean) Transform.LocalPosition = Lean = lean;
        shownAt = agent.Transform.Position + Lean;
    }

    /// <summary>The body slides along a wall or a cliff from where it was last seen; confined from its agent it would jump at corners.</summary>
    Vector3 KeepFooting(MovementAgent agent, NavigationGraph graph, Vector3 lean)
    {
        var at = agent.Transform.Position;
        var step = (at + lean - shownAt) with { Y = 0 };
        var wasBeside = step.LengthSquared() < WidestLean * WidestLean && graph.Stand(shownAt) is >= 0 and var cell && MathF.Abs(graph[cell].Height - at.Y) < 1;
        return wasBeside ? (shownAt + graph.KeepOnLevel(shownAt, step, EdgeMargin) - at) with { Y = lean.Y } : lean;
    }

    /// <summary>Before a ladder the lean shrinks with the way that is left, so that the body begins its climb on the rungs.</summary>
    static Vector3 Shorten(MovementAgent agent, Vector3 lean)
    {
        var widest = agent.Queue is { Progress: var progress } ? Math.Clamp(-progress, EdgeMargin, WidestLean) : WidestLean;
        return Maths.MoveTowards(Vector3.Zero, lean with { Y = 0 }, widest);
    }

    static Vector3 KeepOnLadder(in NavigationGraph.Link link, Vector3 at, Vector3 lean)
    {
        Vector3 up = (link.Head - link.Foot) / link.Length, side = Maths.Normalise(link.Side);
        var climbed = Vector3.Dot(at - link.Foot, up);
        var room = Math.Clamp(MathF.Min(climbed, link.Length - climbed), 0, RungLean);
        var offCenter = Vector3.Dot(at - link.Foot, side);
        return up * Math.Clamp(Vector3.Dot(lean, up), -room, room) + side * Math.Clamp(Vector3.Dot(lean, side), -SideLean - offCenter, SideLean - offCenter);
    }
}
