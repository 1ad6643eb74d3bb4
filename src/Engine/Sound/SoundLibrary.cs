using System.Collections.Concurrent;
using System.Reflection;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>
/// All recordings by name. They are rendered from their recipes once, in the background, and kept in the cache; what
/// is asked for comes first. All stay packed while they are played.
/// </summary>
public sealed class SoundLibrary
{
    const string Kind = "sounds";

    /// <summary>Changes with the code that makes the sounds, so that kept ones are made anew.</summary>
    static readonly string Maker = typeof(SoundLibrary).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .FirstOrDefault(a => a.Key == "Synthesis")?.Value ?? "";

    readonly SoundSources sources;
    readonly Dictionary<string, Body> bodies;
    readonly Dictionary<string, Cue> cues = [];
    readonly Dictionary<Cue, Job> jobs = [];
    readonly Line effects = new(Threads);

    // A song takes some hundred MB while it is rendered, so they take turns.
    readonly Line songs = new(1);
    int unfinished;
    volatile bool open, hasRendered;

    static int Threads => Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    /// <summary>Jobs that wait, and how many work on them at a time.</summary>
    sealed class Line(int most)
    {
        public readonly ConcurrentQueue<Job> Urgent = [], Later = [];
        public int Workers;

        public int Most => most;
    }

    /// <summary>One recipe or song: everything that is rendered together.</summary>
    sealed class Job(Line line, Cue[] cues, string key, Func<IEnumerable<Clip[]>> make)
    {
        int asked, begun;

        public Line Line => line;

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
            var key = DerivedCache.KeyOf(Maker, sources.StyleText, name, text);
            Add(effects, [new Cue(name, sources.Style.Classes[recipe.Class], speed, recipe.Streak)], key, () => [Make(name, recipe)]);
        }
        foreach (var (name, (song, text)) in sources.Songs)
        {
            var names = sources.RecordingsOf(name);
            var key = DerivedCache.KeyOf(Maker, sources.StyleText, sources.BandText, name, text);
            Add(songs, [.. names.Select(mix => new Cue(mix, sources.Style.Classes[song.Class]))], key, () =>
            {
                var made = new SongMaker(sources.Style, bodies, sources.Band).Make(name, song, new ParallelOptions { MaxDegreeOfParallelism = Threads });
                return names.Select(mix => new[] { Clip.From(made[mix]) });
            });
        }
    }

    /// <summary>Raised on a worker's thread when all recordings are there, if some had to be rendered: that leaves much garbage.</summary>
    public event Action? Rendered;

    public IEnumerable<Cue> Cues => cues.Values;

    /// <summary>True from <see cref="Open"/> until all recordings are there.</summary>
    public bool IsBusy => open && Volatile.Read(ref unfinished) > 0;

    public Cue? Find(string name) => cues.GetValueOrDefault(name);

    /// <summary>Begins to read or render everything. Before that, nothing is made and nothing sounds.</summary>
    public void Open()
    {
        foreach (var job in jobs.Values.Distinct()) job.Line.Later.Enqueue(job);
        open = true;
        for (var i = 0; i < effects.Most; i++) StartWorker(effects);
        StartWorker(songs);
    }

    /// <summary>Puts this one before all others.</summary>
    public void Hurry(Cue cue)
    {
        if (cue.Clips != null || !jobs[cue].Ask()) return;
        jobs[cue].Line.Urgent.Enqueue(jobs[cue]);
        if (open) StartWorker(jobs[cue].Line);
    }

    /// <summary>The clips of a sound, even if that takes its time.</summary>
    public Clip[] Wait(Cue cue)
    {
        if (cue.Clips == null && jobs[cue].Begin())
        {
            Run(jobs[cue]);
            Finish();
        }
        SpinWait.SpinUntil(() => cue.Clips != null);
        return cue.Clips!;
    }

    void Add(Line line, Cue[] together, string key, Func<IEnumerable<Clip[]>> make)
    {
        var job = new Job(line, together, key, make);
        unfinished++;
        foreach (var cue in together)
        {
            cues.Add(cue.Name, cue);
            jobs.Add(cue, job);
        }
    }

    void StartWorker(Line line)
    {
        if (Interlocked.Increment(ref line.Workers) > line.Most) Interlocked.Decrement(ref line.Workers);
        else Task.Run(() => Work(line));
    }

    void Work(Line line)
    {
        while (line.Urgent.TryDequeue(out var job) || line.Later.TryDequeue(out job))
        {
            if (!job.Begin()) continue;
            try
            {
                Run(job);
            }
            catch (Exception error)
            {
                Log.Error($"Cannot make the sound '{job.Cues[0].Name}'", error);
                foreach (var cue in job.Cues) cue.Clips = [Clip.Silence];
            }
            Finish();
        }
        Interlocked.Decrement(ref line.Workers);
    }

    void Finish()
    {
        if (Interlocked.Decrement(ref unfinished) == 0 && hasRendered) Rendered?.Invoke();
    }

    void Run(Job job)
    {
        var file = OpenKept(job) ?? Render(job);
        foreach (var (cue, made) in job.Cues.Zip(ClipFile.Read(file))) cue.Clips = made;
    }

    /// <summary>An effect must sound at once and is small; songs are large and are read bit by bit.</summary>
    Stream? OpenKept(Job job) =>
        job.Line == songs ? DerivedCache.TryOpen(Kind, job.Key) : DerivedCache.TryRead(Kind, job.Key) is { } bytes ? new MemoryStream(bytes) : null;

    /// <summary>Where the cache cannot be written, a song too stays in memory.</summary>
    Stream Render(Job job)
    {
        hasRendered = true;
        var bytes = ClipFile.Write([.. job.Make()]);
        DerivedCache.Write(Kind, job.Key, bytes);
        return OpenKept(job) ?? new MemoryStream(bytes);
    }

    Clip[] Make(string name, Recipe recipe)
    {
        var maker = new EffectMaker(sources.Style, bodies);
        return [.. Enumerable.Range(1, recipe.Variants).Select(variant => Clip.From(maker.Make(name, recipe, variant)))];
    }
}
