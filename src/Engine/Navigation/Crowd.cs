using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps agents out of each other without ever blocking one. They queue at ladders, and their bodies lean away from their
/// neighbours while the agents themselves stay exactly where they were sent.
/// </summary>
sealed class Crowd
{
    // As wide as two of the largest bodies.
    const float CellSize = 5;
    const int Buckets = 256;
    const int MostNeighbours = 10;
    const float SameFloor = 2;

    /// <summary>How much one who stands yields to one who walks by.</summary>
    const float StandingYield = .15f;

    // In a queue an agent slows from the first gap on, down to a creep at the second.
    const float FreeGap = 1.8f, ShortestGap = .9f, Creep = .15f;

    struct Member
    {
        public MovementAgent Agent;
        public Vector3 Body;
        public float Room;
        public bool Walks;
        public int X, Z, Next;
    }

    readonly int[] heads = new int[Buckets];
    readonly List<(int Lane, float Progress, int Member)> queued = [];
    Member[] members = [];
    int count;
    long frame = -1;

    /// <summary>Tells every agent how it is pressed and how fast it may go; once a frame, whoever asks first.</summary>
    public void Refresh(Scene scene)
    {
        if (frame == Clock.Frame) return;
        frame = Clock.Frame;
        Gather(scene.Live<MovementAgent>());
        for (var i = 0; i < count; i++) members[i].Agent.Pressure = GetPressure(i);
        Queue();
    }

    void Gather(IReadOnlyList<MovementAgent> agents)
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
            var body = agent.Transform.Position + agent.Lean;
            int x = (int)MathF.Floor(body.X / CellSize), z = (int)MathF.Floor(body.Z / CellSize);
            ref var head = ref heads[Bucket(x, z)];
            members[count] = new() { Agent = agent, Body = body, Room = agent.BodyRadius, Walks = agent.Velocity != Vector3.Zero, X = x, Z = z, Next = head };
            if (agent.Queue is { } place && members[count].Walks) queued.Add((place.Lane, place.Progress, count));
            head = count++;
        }
    }

    static int Bucket(int x, int z) => (x & 15) << 4 | z & 15;

    /// <summary>The sum of its overlaps with others, as a direction away from them.</summary>
    Vector3 GetPressure(int index)
    {
        ref readonly var own = ref members[index];
        var heading = Maths.Normalise(own.Agent.Velocity with { Y = 0 });
        var sum = Vector3.Zero;
        var touched = 0;
        // Its own cell comes first: in a throng, the nearest count.
        foreach (var dx in (ReadOnlySpan<int>)[0, -1, 1])
            foreach (var dz in (ReadOnlySpan<int>)[0, -1, 1])
                for (var i = heads[Bucket(own.X + dx, own.Z + dz)]; i >= 0 && touched < MostNeighbours; i = members[i].Next)
                {
                    ref readonly var other = ref members[i];
                    var away = own.Body - other.Body;
                    var room = own.Room + other.Room;
                    if (away.X * away.X + away.Z * away.Z >= room * room || MathF.Abs(away.Y) > SameFloor || i == index) continue;

                    away.Y = 0;
                    var overlap = room - away.Length();
                    if (away.LengthSquared() < 1e-6f) away = new(MathF.Cos(index), 0, MathF.Sin(index));
                    // Who walks steps aside; leaning back would only put off the meeting.
                    if (heading != Vector3.Zero) away = Aside(heading, away);
                    var share = other.Room / room * (other.Walks && !own.Walks ? StandingYield : 1) * 2;
                    sum += Maths.Normalise(away) * (overlap * share);
                    touched++;
                }
        // Many neighbours together would shake the body.
        return sum / MathF.Max(1, touched / 3f);
    }

    static Vector3 Aside(Vector3 heading, Vector3 away)
    {
        var right = new Vector3(heading.Z, 0, -heading.X);
        return Vector3.Dot(right, away) < 0 ? -right : right;
    }

    void Queue()
    {
        queued.Sort();
        for (var i = 0; i + 1 < queued.Count; i++)
        {
            var (own, ahead) = (queued[i], queued[i + 1]);
            if (own.Lane != ahead.Lane) continue;
            var (follower, leader) = (members[own.Member].Agent, members[ahead.Member].Agent);
            var gap = ahead.Progress - own.Progress;
            if (follower.GivesWay) follower.Pace = MathF.Min(follower.Pace, Maths.Lerp(Creep, 1, (gap - ShortestGap) / (FreeGap - ShortestGap)));
            // One who does not wait is let past; at equal speeds the two would climb the whole ladder inside each other.
            else if (leader.GivesWay && gap < ShortestGap) leader.Pace = Creep;
        }
    }
}
