namespace Engine;

/// <summary>What outside services are about to answer, by the time that it takes them.</summary>
sealed class DelayedCalls
{
    readonly List<(double Due, Action Run)> waiting = [];
    double now;

    /// <summary>Never runs before the next update, however short the time.</summary>
    public void After(float seconds, Action run) => waiting.Add((now + seconds, run));

    public void Soon(Action run) => After(0, run);

    public void Update(float seconds)
    {
        now += seconds;
        // What is asked for meanwhile is answered in a later update.
        for (int i = 0, count = waiting.Count; i < count;)
        {
            if (waiting[i].Due > now)
            {
                i++;
                continue;
            }
            var run = waiting[i].Run;
            waiting.RemoveAt(i);
            count--;
            run();
        }
    }
}
