using Desktop.Graphics;

namespace Desktop.World;

/// <summary>How long the graphics card works on a frame, answered some frames later so that nobody waits for it.</summary>
sealed unsafe class DrawTimer
{
    const int Delay = 4;
    readonly uint[] queries = new uint[Delay];
    int next, waiting;

    public DrawTimer()
    {
        fixed (uint* made = queries) Gl.GenQueries(Delay, made);
    }

    /// <summary>Milliseconds of the oldest frame not read yet, once it is known.</summary>
    public float? Read()
    {
        if (waiting == 0) return null;
        var oldest = queries[(next + Delay - waiting) % Delay];
        uint ready, nanoseconds;
        Gl.GetQueryObjectuiv(oldest, Gl.QueryResultAvailable, &ready);
        if (ready == 0 && waiting < Delay) return null;
        Gl.GetQueryObjectuiv(oldest, Gl.QueryResult, &nanoseconds);
        waiting--;
        return nanoseconds / 1e6f;
    }

    public void Begin() => Gl.BeginQuery(Gl.TimeElapsed, queries[next]);

    public void End()
    {
        Gl.EndQuery(Gl.TimeElapsed);
        next = (next + 1) % Delay;
        waiting++;
    }
}
