using System.Text.Json;

namespace Engine;

/// <summary>
/// Authored data by name, for the main thread. A name is the file's path below the folder without its ending
/// ("units/swords"); a file can also hold many assets, as a folder would ("modifiers/PlayerHealth"). The same name is always
/// the same object. Whatever is wrong in the files of one load is told in one exception, with file and line.
/// </summary>
public sealed class Assets
{
    static Assets? current;

    readonly AssetTexts texts;
    readonly AssetProviders providers = new();
    readonly Dictionary<string, object> loaded = [];
    readonly Queue<Action> waiting = [];

    // These belong to the outermost load that is under way.
    readonly List<AssetProblem> problems = [];
    readonly List<string> fresh = [];
    readonly List<(IValidated Target, AssetReport Report)> checks = [];
    int depth;

    public Assets(string folder)
    {
        texts = new(folder);
        Register<Sprite>((_, name) => Pictures.Find(name), (_, name) => Pictures.Placeholder(name));
        Register<Texture>((_, name) => Pictures.Find(name)?.Texture, (_, name) => Pictures.Placeholder(name).Texture);
        Register<Template>(Templates.Find);
    }

    /// <summary>The program's configuration.</summary>
    public static Assets Current
    {
        get => current ??= new(ContentFolder.PathOf("config"));
        set => current = value;
    }

    /// <summary>What no load has asked for so far: authored in vain, once everything is loaded.</summary>
    public IEnumerable<string> Unused => texts.Unused;

    /// <summary>The names of all assets in a file that holds many.</summary>
    public IEnumerable<string> NamesIn(string file) => texts.NamesIn(file);

    /// <exception cref="AssetException">Something in the asset, or in one that it refers to, is wrong.</exception>
    public T Load<T>(string name) where T : class
    {
        depth++;
        var good = false;
        try
        {
            var asset = Open(typeof(T), name, null, 0);
            if (depth == 1) RunChecks();
            if (asset == null || depth == 1 && problems.Count > 0) throw new AssetException([.. problems.Distinct()]);
            good = true;
            return (T)asset;
        }
        finally
        {
            if (--depth == 0) Close(keep: good);
        }
    }

    /// <summary>A finding about an asset as a whole.</summary>
    public AssetProblem Tell(string name, string message) => texts.Find(name, []) is { } text
        ? new JsonSource(text.File, text.Text, []) { Start = text.Start }.At(0, null, message)
        : new(texts.Title(name), 0, message);

    /// <summary>Ends in the next <see cref="Update"/>; reading a text is too short to be worth another thread.</summary>
    public AssetLoad<T> LoadAsync<T>(string address) where T : class
    {
        var load = new AssetLoad<T>(address);
        waiting.Enqueue(() => load.Finish(() => Load<T>(address)));
        return load;
    }

    /// <summary>Ends the loads that were waiting when it was called.</summary>
    public void Update()
    {
        for (var count = waiting.Count; count > 0; count--) waiting.Dequeue()();
    }

    /// <summary>
    /// Says where objects of a kind, and of kinds derived from it, come from that are no configuration; pictures and templates
    /// are known already. With a placeholder a missing one is logged and replaced; without, it is a mistake of the asset that
    /// names it.
    /// </summary>
    public void Register<T>(Func<Type, string, T?> find, Func<Type, string, T>? placeholder = null) where T : class =>
        providers.Register(typeof(T), find, placeholder);

    internal bool Provides(Type type) => providers.Has(type);

    /// <summary>The object that a text refers to; none if it is missing, which has been reported then.</summary>
    internal object? Resolve(Type type, string name, JsonSource source, long place) =>
        providers.Has(type) ? providers.Find(type, name, source, place) : Open(type, name, source, place);

    internal void Remember(string name, object asset)
    {
        if (asset is ConfigurationAsset named) named.Name = name[(name.LastIndexOf('/') + 1)..];
        loaded[name] = asset;
        fresh.Add(name);
    }

    internal void CheckLater(IValidated target, JsonSource source, long place) => checks.Add((target, new(source, place)));

    object? Open(Type type, string name, JsonSource? asker, long place)
    {
        if (!loaded.TryGetValue(name, out var asset))
        {
            var known = problems.Count;
            try
            {
                if (texts.Find(name, problems) is { } text) return Read(type, name, text);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Report(error.Message);
            }
            if (problems.Count == known) Report($"there is no asset \"{name}\"{(Spelling.Nearest(name, texts.Names) is { } hint ? $"; {hint}" : "")}");
            return null;
        }
        if (type.IsInstanceOfType(asset)) return asset;
        Report($"expected a {type.Name}, but \"{name}\" is a {asset.GetType().Name}");
        return null;

        void Report(string message)
        {
            if (asker != null) asker.Report(place, message);
            else problems.Add(new(texts.Title(name), 0, message));
        }
    }

    object? Read(Type type, string name, AssetText text)
    {
        var source = new JsonSource(text.File, text.Text, problems, this) { Start = text.Start };
        try
        {
            var json = new Utf8JsonReader(text.Text.Span[text.Start..], JsonSource.Options);
            json.Read();
            var format = JsonFormat.Of(type);
            var asset = format is ObjectFormat whole ? whole.ReadObject(ref json, source, name) : format.Read(ref json, source);
            // Behind an entry of a collection others follow; behind a whole file nothing may.
            if (text.Start == 0) json.Read();
            if (asset == JsonFormat.Unusable) return null;
            if (!loaded.ContainsKey(name)) Remember(name, asset!);
            return asset;
        }
        catch (JsonException error)
        {
            source.Report(error);
            return null;
        }
        catch (Exception error) when (error is not AssetException)
        {
            source.Report(0, null, Explain(error));
            return null;
        }
    }

    void RunChecks()
    {
        foreach (var (target, report) in checks)
        {
            try
            {
                target.Validate(report);
            }
            catch (AssetException error)
            {
                problems.AddRange(error.Problems);
            }
            catch (Exception error)
            {
                // It mostly follows from a mistake that is reported already.
                if (problems.Count == 0) report.Error(Explain(error));
            }
        }
    }

    /// <summary>For what no rule foresees: the log keeps the whole story.</summary>
    static string Explain(Exception error)
    {
        Log.Detail($"{error}");
        return $"this cannot be used: {error.GetBaseException().Message}";
    }

    void Close(bool keep)
    {
        // The next attempt has to read the files again.
        if (!keep)
        {
            foreach (var name in fresh) loaded.Remove(name);
            texts.Forget();
        }
        problems.Clear();
        fresh.Clear();
        checks.Clear();
    }
}
