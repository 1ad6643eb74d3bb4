using System.Collections.Concurrent;
using System.Reflection;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>
/// All recordings by name. They are rendered from their recipes once, in the background, and kept in the cache; what
/// is asked for comes first.
/// </summary>
public sealed class SoundLibrary
{
    /// <summary>Changes with the code that makes the sounds, so that kept ones are made anew.</summary>
    static readonly string Maker = typeof(SoundLibrary).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .FirstOrDefault(a => a.Key == "Synthesis")?.Value ?? "";

    readonly SoundSources sources;
    readonly Dictionary<string, Body> bodies;
    readonly Dictionary<string, Cue> cues = [];
    readonly Dictionary<Cue, Job> jobs = [];
    readonly ConcurrentQueue<Job> urgent = [], later = [];
    readonly int most = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    int workers;
    volatile bool open;

    /// <summary>One recipe or song: everything that is rendered together.</summary>
    sealed class Job(Cue[] cues, string key, Func<IEnumerable<Clip[]>> make)
    {
        int asked, begun;

        public Cue[] Cues => cues;

        public string Key => key;

        public Func<IEnumerable<Clip[]>> Make => make;

        public bool Ask() => Interlocked.Exchange(ref asked, 1) == 0;

        public bool Begin() => Interlocked.Exchange(ref begun, 1) == 0;
    }

    public SoundLibrary(SoundSources sources)
    {
        this.sources = sources;
        bodies = sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));
        foreach (var (name, (recipe, text)) in sources.Effects)
        {
            // A tuned sound that is played a little faster would be out of tune with the music.
            var speed = recipe.Variants > 1 ? Math.Min(0.025, Signal.Interval(recipe.Vary.Pitch) - 1) : 0;
            Add([new Cue(name, sources.Style.Classes[recipe.Class], speed, recipe.Streak)], DerivedCache.KeyOf(Maker, sources.StyleText, name, text), () => [Make(name, recipe)]);
        }
        foreach (var (name, (song, text)) in sources.Songs)
        {
            string[] names = song.Mixes.Count > 0 ? [.. song.Mixes.Keys] : [name];
            Add([.. names.Select(mix => new Cue(mix, sources.Style.Classes[song.Class]))], DerivedCache.KeyOf(Maker, sources.StyleText, sources.BandText, name, text), () =>
            {
                var made = new SongMaker(sources.Style, bodies, sources.Band).Make(name, song, new ParallelOptions { MaxDegreeOfParallelism = most });
                return names.Select(mix => new[] { Clip.From(made[mix]) });
            });
        }
    }

    public IEnumerable<Cue> Cues => cues.Values;

    public Cue? Find(string name) => cues.GetValueOrDefault(name);

    /// <summary>Begins to read or render everything. Before that, nothing is made and nothing sounds.</summary>
    public void Open()
    {
        foreach (var job in jobs.Values.Distinct()) later.Enqueue(job);
        open = true;
        for (var i = 0; i < most; i++) StartWorker();
    }

    /// <summary>Puts this one before all others.</summary>
    public void Hurry(Cue cue)
    {
        if (cue.Clips != null || !jobs[cue].Ask()) return;
        urgent.Enqueue(jobs[cue]);
        if (open) StartWorker();
    }

    /// <summary>The clips of a sound, even if that takes its time.</summary>
    public Clip[] Wait(Cue cue)
    {
        if (cue.Clips == null && jobs[cue].Begin()) Run(jobs[cue]);
        SpinWait.SpinUntil(() => cue.Clips != null);
        return cue.Clips!;
    }

    void Add(Cue[] together, string key, Func<IEnumerable<Clip[]>> make)
    {
        var job = new Job(together, key, make);
        foreach (var cue in together)
        {
            cues.Add(cue.Name, cue);
            jobs.Add(cue, job);
        }
    }

    void StartWorker()
    {
        if (Interlocked.Increment(ref workers) > most) Interlocked.Decrement(ref workers);
        else Task.Run(Work);
    }

    void Work()
    {
        while (urgent.TryDequeue(out var job) || later.TryDequeue(out job))
            if (job.Begin())
                try
                {
                    Run(job);
                }
                catch (Exception error)
                {
                    Log.Error($"Cannot make the sound '{job.Cues[0].Name}'", error);
                    foreach (var cue in job.Cues) cue.Clips = [Clip.Silence];
                }
        Interlocked.Decrement(ref workers);
    }

    static void Run(Job job)
    {
        var kept = DerivedCache.Get("sounds", job.Key, () => ClipFile.Write([.. job.Make()]));
        foreach (var (cue, made) in job.Cues.Zip(ClipFile.Read(kept))) cue.Clips = made;
    }

    Clip[] Make(string name, Recipe recipe)
    {
        var maker = new EffectMaker(sources.Style, bodies);
        return [.. Enumerable.Range(1, recipe.Variants).Select(variant => Clip.From(maker.Make(name, recipe, variant)))];
    }
}
