using System.Numerics;

namespace Engine;

/// <summary>What an agent is about, for another one to go on in its place: on the same rung and at the same pace.</summary>
public readonly record struct Course(Vector3? Destination, Vector3 Heading, float Speed, int Ladder, float? ClimbingSide, Vector3 Lean);

/// <summary>
/// Walks its object to a destination over the <see cref="NavigationGraph"/>. Every step starts from where the object really
/// stands, so whoever pushes, lifts or places the object need not tell the agent. Without speed it still keeps to the
/// ground. It leaves the object alone while it may not move, and while it has no destination, gravity or land to keep to.
/// </summary>
public abstract class MovementAgent : Component, IStep
{
    const int None = -1;
    // Further from a ladder's line than this, the object has been taken off it.
    const float Grip = 1;
    // Brings back what is pushed off the land faster than any push.
    const float RecoverySpeed = 30;
    // So near to a ladder, it has a place in the queue.
    const float QueueLength = 5;
    // Times gravity. A ladder is high enough for a body to lie in the air before it lands, if it only falls as a hop does.
    const float BodyWeight = 5;
    // A body lies this far to both sides, and is drawn away from an edge as it falls, or it would lie in the air beyond.
    const float BodyReach = 1.9f, BodyDrift = 4.5f;

    // Climbers that come together do not climb inside each other.
    float? climbingSide;
    Vector3? destination;
    Vector3 end;
    Vector3 heading;
    int target = None;
    int ladder = None;
    int seen;
    bool hasNewDestination;
    (Vector3 From, Vector3 To, int Version, float Distance) measured;
    float speed;
    float falling;
    bool hasLetGo;

    /// <summary>The switch for all of its movement.</summary>
    public bool CanMove { get; set; } = true;

    /// <summary>Units a second; 0 holds the object and keeps the destination.</summary>
    public float MaxSpeed { get; set; } = 8;

    public float MaxAcceleration { get; set; } = 40;

    /// <summary>How far it keeps from cliffs and water when it cuts a corner.</summary>
    public float Radius { get; set; } = .5f;

    /// <summary>The agent has arrived, and stops, within this distance of its destination.</summary>
    public float EndReachedDistance { get; set; } = .2f;

    /// <summary>The distance from its destination at which the agent begins to brake.</summary>
    public float SlowdownDistance { get; set; } = .8f;

    /// <summary>Pulls down what stands above the ground. Without it only an agent with a destination comes down again.</summary>
    public Vector3 Gravity { get; set; }

    /// <summary>Brings the object back when it is pushed off the land; else it falls there, if there is gravity.</summary>
    public bool KeepInside { get; set; }

    float ClimbingSide => climbingSide ??= NavigationGraph.Current?.NextClimbingSide() ?? 0;

    /// <summary>The figure's place beside the agent. Without it the agent does not keep clear of others.</summary>
    public CrowdBody? Body { get; set; }

    /// <summary>Waits for its turn at a ladder. One that does not is a leader: it is let past, and waits only for other leaders.</summary>
    public bool GivesWay { get; set; } = true;

    /// <summary>The object stands on its parent, away from the graph: it only comes down to the parent's height when lifted.</summary>
    public bool IsCarried { get; set; }

    /// <summary>
    /// Where to go. It may be set again in every frame; a place that cannot be walked on means the nearest one that can.
    /// An object that is switched off forgets it.
    /// </summary>
    public Vector3? Destination
    {
        get => destination;
        set
        {
            if (destination == value) return;
            destination = value;
            hasNewDestination = true;
            IsAtEndOfPath = false;
        }
    }

    /// <summary>What the agent did in its last step, in units a second, climbing included. Pushes from outside and falling do not count.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>It was free to walk in its last step and stood: at its destination, or as near to it as it can come.</summary>
    public bool IsAtEndOfPath { get; private set; }

    /// <summary>The path still to go; 0 without a destination or a path to it.</summary>
    public float RemainingDistance
    {
        get
        {
            if (destination is not { } to || NavigationGraph.Current is not { } graph) return 0;
            var from = Transform.Position;
            if (measured.From != from || measured.To != to || measured.Version != graph.Version)
                measured = (from, to, graph.Version, graph.Measure(from, to));
            return measured.Distance;
        }
    }

    public Course Course
    {
        get => new(destination, heading, speed, ladder, climbingSide, Body?.Lean ?? Vector3.Zero);
        set
        {
            Destination = value.Destination;
            (heading, speed, ladder, climbingSide) = (value.Heading, value.Speed, value.Ladder, value.ClimbingSide);
            Body?.StartAt(value.Lean);
        }
    }

    internal bool IsInCrowd => Body != null && CanMove && !hasLetGo;

    /// <summary>The link that it is on.</summary>
    internal int? Ladder => ladder == None ? null : ladder;

    /// <summary>The share of its speed that the queue leaves it.</summary>
    internal float Pace { get; set; } = 1;

    /// <summary>The ladder and direction that it takes, and how far along it is: negative before the first rung.</summary>
    internal (int Lane, float Progress)? Queue { get; private set; }

    public void Step() => Move(Clock.Delta);

    /// <summary>Puts the object somewhere else, where it goes on towards its destination from a stand.</summary>
    public void Teleport(Vector3 position)
    {
        Transform.Position = position;
        Stand();
    }

    /// <summary>Ends its walking for good. The object drops to the ground below it, from a ladder too.</summary>
    public void LetGo()
    {
        hasLetGo = true;
        if (Body is not { Lean: { Y: not 0 } lean }) return;
        // A body that leant along a ladder would come to lie above the ground, or in it. It falls from where it is seen.
        Transform.Position += lean with { X = 0, Z = 0 };
        Body.StartAt(lean with { Y = 0 });
    }

    /// <summary>One step of movement. Override it to let another time pass than that of the frame.</summary>
    protected virtual void Move(float seconds)
    {
        var graph = NavigationGraph.Current;
        if (seconds > 0 && IsInCrowd) graph?.Crowd.Refresh(SceneObject.Scene!, graph, seconds);
        Velocity = Vector3.Zero;
        Queue = null;
        IsAtEndOfPath = false;
        if (seconds <= 0) return;
        if (IsCarried) Transform.LocalPosition = Transform.LocalPosition with { Y = Settle(Transform.LocalPosition.Y, seconds) };
        else if (graph != null) Travel(graph, seconds);
        if (graph != null && !hasLetGo) Body?.Follow(this, graph, seconds);
    }

    protected override void OnDisabled()
    {
        Destination = null;
        Stand();
    }

    /// <summary>How much of its speed it keeps in a turn; the value is 1 straight on and -1 right back.</summary>
    private protected virtual float KeepInTurn(float cosine) => 1 + MathF.Min(cosine, 0);

    private protected virtual float Accelerate(float current, float wanted, float seconds) =>
        Maths.MoveTowards(current, wanted, MathF.Max(MaxAcceleration, 0) * seconds);

    void Travel(NavigationGraph graph, float seconds)
    {
        if (hasLetGo) Drop(graph, seconds);
        if (hasLetGo || !CanMove) return;
        if (destination == null && Gravity == Vector3.Zero && !KeepInside) return;

        var from = Transform.Position;
        Look(graph, from);
        var cell = ladder == None ? graph.Over(from) : None;
        var to = ladder != None || cell != None ? Walk(graph, from, cell, seconds) : Return(graph, from, seconds);
        if (to != from) Transform.Position = to;
    }

    void Stand()
    {
        speed = falling = 0;
        heading = Velocity = Vector3.Zero;
        ladder = None;
    }

    /// <summary>Finds its bearings on a new graph, for a new destination, and after being moved.</summary>
    void Look(NavigationGraph graph, Vector3 position)
    {
        var isNewGraph = seen != graph.Version;
        if (isNewGraph || hasNewDestination)
        {
            (seen, hasNewDestination) = (graph.Version, false);
            target = destination is { } to ? graph.Resolve(to, Radius, out end) : None;
        }
        // A new scan numbers the ladders anew; one that is being climbed is found again by where it stands.
        if (isNewGraph && ladder != None) ladder = FindLadder(graph, position);
        else if (ladder != None && Vector3.DistanceSquared(position, OnLadder(graph.Links[ladder], position)) > Grip * Grip) ladder = None;
        if (ladder == None && graph.Stand(position) == None) ladder = FindLadder(graph, position);
    }

    int FindLadder(NavigationGraph graph, Vector3 position)
    {
        var links = graph.Links;
        for (var i = 0; i < links.Length; i++)
            if (Vector3.DistanceSquared(position, OnLadder(links[i], position)) < Grip * Grip) return i;
        return None;
    }

    Vector3 OnLadder(in NavigationGraph.Link link, Vector3 position)
    {
        Vector3 way = link.Head - link.Foot, foot = link.Foot + link.Side * ClimbingSide;
        return foot + way * Maths.Clamp01(Vector3.Dot(position - foot, way) / way.LengthSquared());
    }

    Vector3 Walk(NavigationGraph graph, Vector3 at, int cell, float seconds)
    {
        var position = ladder == None ? at with { Y = graph[cell].Height } : OnLadder(graph.Links[ladder], at);
        var lift = ladder == None ? at.Y - position.Y : 0;
        var start = position;
        var left = float.NaN;

        // A step may pass a corner or the end of a ladder.
        for (var corners = 0; corners < 4 && target != None && MaxSpeed > 0; corners++)
        {
            Vector3 next;
            int nextLadder = None, nextCell = cell;
            if (ladder != None)
            {
                ref readonly var link = ref graph.Links[ladder];
                var up = CostFrom(graph, link.Upper, link.Head, position) < CostFrom(graph, link.Lower, link.Foot, position);
                (next, nextCell) = up ? (link.Head, link.Upper) : (link.Foot, link.Lower);
                next += link.Side * ClimbingSide;
                Queue = (ladder * 2 + (up ? 1 : 0), link.Length - Vector3.Distance(position, next));
            }
            else
            {
                if (!graph.Reaches(cell, target)) break;
                next = graph.Steer(position, cell, target, end, Radius, out nextLadder);
                if (nextLadder != None)
                {
                    next += graph.Links[nextLadder].Side * ClimbingSide;
                    var before = Vector3.Distance(position, next);
                    if (before < QueueLength) Queue = (nextLadder * 2 + (graph.Links[nextLadder].Lower == graph.CellAt(next) ? 1 : 0), -before);
                }
            }

            var way = next - position;
            var distance = way.Length();
            var isEnd = ladder == None && nextLadder == None && next == end;
            if (isEnd && distance <= EndReachedDistance) break;
            if (distance > 1e-5f)
            {
                way /= distance;
                if (float.IsNaN(left)) left = PickUp(way, isEnd ? distance : float.MaxValue, seconds) * seconds;
                heading = way;
            }
            if (left < distance)
            {
                position += way * left;
                break;
            }
            left -= distance;
            position = next;
            if (isEnd) break;
            if (ladder != None) (ladder, cell) = (None, nextCell);
            else if (nextLadder != None) ladder = nextLadder;
            else cell = graph.CellAt(position);
        }
        if (position == start)
        {
            speed = 0;
            heading = Vector3.Zero;
            IsAtEndOfPath = destination != null && MaxSpeed > 0 && Queue == null;
        }
        Velocity = (position - start) / seconds;
        return position with { Y = position.Y + Settle(lift, seconds) };
    }

    float CostFrom(NavigationGraph graph, int cell, Vector3 end, Vector3 position) =>
        Vector3.Distance(position, end) + Vector3.Distance(end, graph.Middle(cell)) + graph.Cost(cell, target);

    /// <summary>The new speed for a path ahead, with a soft stop at the end of it.</summary>
    float PickUp(Vector3 way, float distance, float seconds)
    {
        if (heading != Vector3.Zero) speed *= KeepInTurn(Vector3.Dot(heading, way));
        speed = Accelerate(speed, MaxSpeed * Pace, seconds);
        if (distance < SlowdownDistance) speed = MathF.Min(speed, MaxSpeed * MathF.Max(MathF.Sqrt(distance / SlowdownDistance), .1f));
        return speed;
    }

    /// <summary>Lets what is left of a lift above the ground sink under its weight.</summary>
    float Settle(float lift, float seconds, float weight = 1)
    {
        if (lift <= 0)
        {
            falling = 0;
            return 0;
        }
        falling += -(Gravity.Y < 0 ? Gravity : Physics.Gravity).Y * weight * seconds;
        return MathF.Max(lift - falling * seconds, 0);
    }

    void Drop(NavigationGraph graph, float seconds)
    {
        var at = Transform.Position;
        if (graph.GroundBelow(at) is not { } ground) return;
        var figure = at + (Body?.Lean ?? Vector3.Zero);
        at += Maths.MoveTowards(figure, graph.KeepFromEdges(figure, BodyReach), BodyDrift * seconds) - figure;
        Transform.Position = at with { Y = ground + Settle(at.Y - ground, seconds, BodyWeight) };
    }

    /// <summary>Away from everything that can be walked on: back to it, or down.</summary>
    Vector3 Return(NavigationGraph graph, Vector3 at, float seconds)
    {
        var supported = graph.Stand(at) != None;
        if (!supported && !KeepInside && Gravity.Y < 0)
        {
            falling -= Gravity.Y * seconds;
            var down = at.Y - falling * seconds;
            if (graph.GroundBelow(at) is not { } ground || down > ground) return at with { Y = down };
            falling = 0;
            return at with { Y = ground };
        }
        // What stands on ground that is not for walking, such as a doorstep, stays there until it is sent somewhere.
        if (destination == null && (supported || !KeepInside)) return at;
        if (MaxSpeed <= 0)
        {
            speed = 0;
            return graph.Resolve(at, .05f, out var edge) == None ? at : Maths.MoveTowards(at, edge, RecoverySpeed * seconds);
        }
        if (graph.Resolve(at, Radius, out var back) == None) return at;
        speed = Accelerate(speed, MaxSpeed, seconds);
        var to = Maths.MoveTowards(at, back, speed * seconds);
        Velocity = (to - at) / seconds;
        return to;
    }
}

/// <summary>The agent of the units: gains speed, keeps it through bends and loses it when it turns back.</summary>
public class PathAgent : MovementAgent;

/// <summary>Heavier: every bend costs it speed.</summary>
public sealed class RichPathAgent : MovementAgent
{
    private protected override float KeepInTurn(float cosine) => (1 + cosine) / 2;
}

/// <summary>Glides along its path at one speed, without start or stop.</summary>
public sealed class InterpolatingAgent : MovementAgent
{
    public InterpolatingAgent() => SlowdownDistance = EndReachedDistance = 0;

    private protected override float KeepInTurn(float cosine) => 1;

    private protected override float Accelerate(float current, float wanted, float seconds) => wanted;
}
