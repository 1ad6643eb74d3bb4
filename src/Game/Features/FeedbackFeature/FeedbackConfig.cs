using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>The vibration and the effect of each feedback name. Its sound stands under the same name in sounds/events.json.</summary>
public sealed class FeedbackConfig : ConfigurationAsset, IValidated
{
    public const string AssetName = "feedback";

    [Required] public FeedbackSettingsConfig Settings = null!;

    /// <summary>Searched in this order.</summary>
    public FeedbackGroupConfig?[] FeedbackGroups = [];

    public IEnumerable<FeedbackData> Entries => FeedbackGroups.SelectMany(static group => group?.FeedbackData ?? []);

    /// <summary>The names of all entries.</summary>
    public IEnumerable<string> Names => Entries.SelectMany(entry => GetEventNames(entry.name));

    public string[] GetEventNames(string text) =>
        text.Split(Settings.NameSeparator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The first entry with this name, in any letter case.</summary>
    public FeedbackData? Find(string name) => Entries.FirstOrDefault(entry => GetEventNames(entry.name).Contains(name, StringComparer.OrdinalIgnoreCase));

    public void Validate(AssetReport report)
    {
        var known = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var name in Names) report.Expect(known.Add(name), $"\"{name}\" has two entries");
        foreach (var name in FeedbackNames.All) report.Expect(known.Contains(name), $"the game plays \"{name}\", which has no entry");
        foreach (var name in Entries.SelectMany(entry => GetEventNames(entry.stopEventName)))
            report.Expect(Find(name)?.feedbackVFXView != null, $"the stop name \"{name}\" has no effect, so it ends nothing");
    }

    /// <summary>Holds the entries against the sound events and against the events in the units' animations.</summary>
    public IEnumerable<string> FindGaps(SoundSources sounds, IEnumerable<UnitConfig> units)
    {
        string[] names = [.. Names];
        foreach (var name in names.Where(name => !sounds.Events.ContainsKey(name) && !sounds.Events.ContainsKey($" {name}")))
            yield return $"\"{name}\" has no event in sounds/events.json";
        foreach (var name in sounds.Events.Keys.Where(name => !names.Contains(name.Trim())))
            yield return $"the event \"{name}\" of sounds/events.json has no entry, so nothing fires it";
        var played = sounds.Events.Values.SelectMany(static actions => actions).Select(static action => action.Name);
        foreach (var sound in sounds.Effects.Keys.Except(played).Except(sounds.Playlists.Values.Select(static playlist => playlist.Bed)))
            yield return $"no event plays the sound \"{sound}\"";
        var animated =
            from unit in units
            from body in unit.Bodies
            from key in body.Prototype._animator?.FindEvents(isEnemy: unit is UnitEnemyConfig) ?? []
            select (Figure: body.Name, Event: $"{SideFeedbackTranslator.KindOf(unit.Type, unit is UnitPlayerConfig)} {key}".Trim());
        foreach (var (figure, name) in animated.Where(played => !names.Contains(played.Event)))
            yield return $"the animations of {figure} play \"{name}\", which has no entry";
    }
}

public sealed class FeedbackSettingsConfig : ConfigurationAsset
{
    public enum LogType { None, Log, Warning, Error, Exception }

    [Required] public string NameSeparator = ",";

    /// <summary>The lowest level of what the player reports.</summary>
    public LogType Log;
}

public sealed class FeedbackGroupConfig : ConfigurationAsset
{
    /// <summary>A label for the reader.</summary>
    public string Type = "";

    /// <summary>One effect for each name is made at start-up.</summary>
    public bool Preload;

    public FeedbackData[] FeedbackData = [];
}

public enum FeedbackType
{
    Unit, House, IslandWave, Squad, SquadUnit, SwordsUnit, BowsUnit, MagicUnit, UIButton, Music, Pause, SwordEnemyUnit, BowEnemyUnit, EarthGolemEnemy,
}

public sealed class FeedbackData
{
    /// <summary>One name, or several with the separator between them.</summary>
    [Required] public string name = "";

    /// <summary>Playing one of these names on a target ends this entry's effects on that target.</summary>
    public string stopEventName = "";

    /// <summary>A label for the reader.</summary>
    public FeedbackType type;

    public Template<FeedbackVFXView>? feedbackVFXView;
    public HapticPreset hapticPreset = HapticPreset.None;

    /// <summary>The effect stays where it began instead of following its target.</summary>
    public bool worldPosition;

    /// <summary>The particles heed neither the pause nor slow motion.</summary>
    public bool unscaledTime;

    public int addSortingOrder;

    /// <summary>Added to the place where the effect begins. An effect that follows its target loses it in the next frame.</summary>
    public Vector3 positionOffset;
}
