using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps agents out of each other without ever blocking one. They queue at ladders, and their bodies get places clear of their
/// neighbours while the agents themselves stay exactly where they were sent.
/// </summary>
sealed class Crowd
{
    // About as wide as the room between two bodies gets.
    const float CellSize = 6;
    const int Buckets = 256;
    const int MostNeighbours = 12;

    // Rates a second at which a place gives way to an overlap, and returns to its agent.
    const float Yielding = 30, Straightening = 1.2f;

    /// <summary>How much harder to move than a walker one is who stands, one who is planted or climbs, and a leader.</summary>
    const float StandingWeight = 3, PlantedWeight = 12, LeaderWeight = 3;

    /// <summary>The gap between bodies of different parties.</summary>
    const float FrontGap = .6f;

    /// <summary>The share of a distance in depth that does not show.</summary>
    const float Foreshortening = .3f;

    /// <summary>The shares of their room that two keep on a ladder, where one hides the other, and at its ends.</summary>
    const float LadderRoom = 1.25f, TightRoom = .8f;

    /// <summary>The share that two fixed bodies keep, so that they part only if one stands in the other.</summary>
    const float FixedRoom = .5f;

    /// <summary>The difference in velocity from which one passes another.</summary>
    const float PassingSpeed = 2.5f;

    // In a queue an agent slows from the first gap on, and would stand at the second. Rather than creep, it waits.
    const float FreeGap = 1.8f, ShortestGap = .9f, SlowestPace = .2f;

    struct Member
    {
        public MovementAgent Agent;
        public Vector3 Position, Velocity, View;
        public float Radius, Weight;
        public bool Climbs, IsFixed;
        public int Party, X, Z, Next;
    }

    readonly int[] heads = new int[Buckets];
    readonly List<(int Lane, float Progress, int Member)> queued = [];
    Member[] members = new Member[128];
    int count;
    long frame = -1;

    /// <summary>Tells every body its place and every agent how fast it may go; once a frame, whoever asks first.</summary>
    public void Refresh(Scene scene, NavigationGraph graph, float seconds)
    {
        if (frame == Clock.Frame) return;
        frame = Clock.Frame;
        Gather(scene.Live<MovementAgent>(), MathF.Exp(-Straightening * seconds));
        var yielding = 1 - MathF.Exp(-Yielding * seconds);
        for (var i = 0; i < count; i++) MakeRoom(i, graph, yielding);
        Queue();
    }

    void Gather(IReadOnlyList<MovementAgent> agents, float keptLean)
    {
        if (members.Length < agents.Count) members = new Member[agents.Count * 2];
        Array.Fill(heads, -1);
        queued.Clear();
        count = 0;
        for (var i = 0; i < agents.Count; i++)
        {
            var agent = agents[i];
            agent.Pace = 1;
            if (!agent.IsInCrowd) continue;
            var body = agent.Body!;
            body.Place = body.IsPlanted ? body.Lean : body.Place.LengthSquared() < 1e-4f ? Vector3.Zero : body.Place * keptLean;

            ref var member = ref members[count];
            member.Agent = agent;
            member.Position = agent.Transform.Position + body.Place;
            member.View = body.ElbowRoom > 0 ? body.View : Vector3.Zero;
            member.Velocity = body.IsPlanted ? Vector3.Zero : agent.Velocity;
            (member.Radius, member.Party, member.Climbs) = (body.Radius + (agent.Ladder == null ? body.ElbowRoom : 0), body.Party, agent.Ladder != null);
            member.IsFixed = body.IsFixed;
            member.Weight = GetWeight(agent, body);
            (member.X, member.Z) = ((int)MathF.Floor(member.Position.X / CellSize), (int)MathF.Floor(member.Position.Z / CellSize));

            ref var head = ref heads[Bucket(member.X, member.Z)];
            member.Next = head;
            if (agent.Queue is { } place) queued.Add((place.Lane, place.Progress, count));
            head = count++;
        }
    }

    static float GetWeight(MovementAgent agent, CrowdBody body)
    {
        var firmness = body.IsPlanted || agent.Ladder != null ? PlantedWeight : agent.Velocity == Vector3.Zero ? StandingWeight : 1;
        return body.Radius * body.Radius * firmness * (agent.GivesWay ? 1 : LeaderWeight);
    }

    static int Bucket(int x, int z) => (x & 15) << 4 | z & 15;

    /// <summary>Those who come later in the frame see the new place, so that two never both give up the same room.</summary>
    void MakeRoom(int index, NavigationGraph graph, float yielding)
    {
        ref var own = ref members[index];
        var body = own.Agent.Body!;
        var (push, touched) = SumPushes(index);
        push += body.GetPull(own.Position);
        if (push == Vector3.Zero && body.Place == Vector3.Zero) return;

        // Many neighbours together would throw it beyond the free place.
        var place = CrowdBody.Confine(own.Agent, graph, body.Place + push * (yielding / MathF.Max(1, touched * yielding / 2)));
        own.Position += place - body.Place;
        body.Place = place;
    }

    (Vector3 Push, int Touched) SumPushes(int index)
    {
        ref readonly var own = ref members[index];
        var (sum, touched) = (Vector3.Zero, 0);
        // Its own cell comes first: in a throng, the nearest count.
        foreach (var dx in (ReadOnlySpan<int>)[0, -1, 1])
            foreach (var dz in (ReadOnlySpan<int>)[0, -1, 1])
                for (var i = heads[Bucket(own.X + dx, own.Z + dz)]; i >= 0 && touched < MostNeighbours; i = members[i].Next)
                {
                    ref readonly var other = ref members[i];
                    var away = own.Position - other.Position;
                    var view = own.View == Vector3.Zero ? other.View : own.View;
                    away -= view * (Vector3.Dot(away, view) * Foreshortening);
                    var share = own.Climbs != other.Climbs ? TightRoom : own.Climbs ? LadderRoom : 1;
                    if (own.IsFixed) share = other.IsFixed ? FixedRoom : 0;
                    var room = (own.Radius + other.Radius + (own.Party == other.Party ? 0 : FrontGap)) * share;
                    if (away.LengthSquared() >= room * room || i == index) continue;

                    var passing = own.Velocity - other.Velocity;
                    var passes = passing.LengthSquared() > PassingSpeed * PassingSpeed && Vector3.Dot(passing, away) < 0;
                    var overlap = room - away.Length();

                    if (!own.Climbs) away.Y = 0;
                    // Two in a line, as along a wall, would only press on each other; a slight slant lets them slip side by side.
                    away += new Vector3(MathF.Cos(index + i), 0, MathF.Sin(index + i)) * (index < i ? .05f : -.05f);
                    // Who passes steps aside; leaning back would only put off the meeting.
                    if (passes && !own.Climbs) away = Vector3.Lerp(Maths.Normalise(away), Aside(passing, away), .7f);
                    sum += Maths.Normalise(away) * (overlap * other.Weight / (own.Weight + other.Weight));
                    touched++;
                }
        return (sum, touched);
    }

    static Vector3 Aside(Vector3 heading, Vector3 away)
    {
        var right = Maths.Normalise(new Vector3(heading.Z, 0, -heading.X));
        return Vector3.Dot(right, away) < 0 ? -right : right;
    }

    /// <summary>The first of a lane never waits for anybody behind it but a leader, who passes; so every queue moves.</summary>
    void Queue()
    {
        queued.Sort();
        for (var i = 0; i + 1 < queued.Count; i++)
        {
            var (own, ahead) = (queued[i], queued[i + 1]);
            if (own.Lane != ahead.Lane) continue;
            var (follower, front) = (members[own.Member].Agent, members[ahead.Member].Agent);
            var gap = ahead.Progress - own.Progress;
            if (follower.GivesWay || !front.GivesWay)
            {
                var pace = Maths.Clamp01((gap - ShortestGap) / (FreeGap - ShortestGap));
                follower.Pace = MathF.Min(follower.Pace, pace < SlowestPace ? 0 : pace);
            }
            // At equal speeds the two would climb the whole ladder inside each other.
            else if (gap < FreeGap - ShortestGap / 2) front.Pace = 0;
        }
    }
}
