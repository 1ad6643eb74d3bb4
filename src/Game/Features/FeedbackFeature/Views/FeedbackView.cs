using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Core;
using static Game.Runtime.Features.FeedbackFeature.FeedbackSettingsConfig;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>Plays a feedback name: its sound event, its haptic preset and its pooled effect. The scene has exactly one.</summary>
public sealed class FeedbackView : Component
{
    const int PoolCapacity = 10, MostIdleEffects = 30;

    public FeedbackConfig _feedbackConfig = null!;

    /// <summary>Null for a name without an entry, so that no name is searched twice.</summary>
    readonly Dictionary<string, FeedbackContainer?> _feedbackContainers = [];
    FeedbackContext _feedbackContext = null!;

    /// <summary>False where nobody looks, as in simulated battles: names then play as if their entries had no effect.</summary>
    public static bool ShowsEffects { get; set; } = true;

    public void Initialize(FeedbackContext feedbackContext) => _feedbackContext = feedbackContext;

    public void Preload()
    {
        if (!ShowsEffects) return;
        foreach (var entry in _feedbackConfig.FeedbackGroups.SelectMany(static group => group is { Preload: true } ? group.FeedbackData : []))
            foreach (var name in _feedbackConfig.GetEventNames(entry.name))
                if (!_feedbackContainers.ContainsKey(name)) (_feedbackContainers[name] = AddFeedbackContainer(entry)).pool?.Preload();
    }

    /// <summary>Sound and haptic only.</summary>
    public void PlayEvent(string eventName) => Begin(eventName, null, false);

    public void PlayEvent(string eventName, Vector3 position) => TryPlayEvent(eventName, position, out _);

    public void PlayEvent(string eventName, Vector3 position, Quaternion rotation) => TryPlayEvent(eventName, position, rotation, out _);

    public void PlayEvent(string eventName, Transform target, bool soundOnTarget) => PlayOn(eventName, target, default, soundOnTarget);

    /// <param name="position">An offset from the target, which a following effect keeps.</param>
    public void PlayEvent(string eventName, Transform target, Vector3 position, bool soundOnTarget) =>
        PlayOn(eventName, target, position, soundOnTarget)?.ReplaceVFXPositionOffset(position);

    public bool TryPlayEvent(string eventName, Vector3 position, [NotNullWhen(true)] out FeedbackEntity? effect) =>
        TryPlayEvent(eventName, position, Quaternion.Identity, out effect);

    /// <summary>False if no effect was spawned; sound and haptic may still have played.</summary>
    public bool TryPlayEvent(string eventName, Vector3 position, Quaternion rotation, [NotNullWhen(true)] out FeedbackEntity? effect)
    {
        effect = Begin(eventName, null, false) is { pool: not null } container ? PlayVFX(container, position, rotation) : null;
        return effect != null;
    }

    FeedbackEntity? PlayOn(string eventName, Transform target, Vector3 offset, bool soundOnTarget)
    {
        if (Begin(eventName, target, soundOnTarget) is not { pool: not null } container) return null;
        var effect = PlayVFX(container, target.Position + offset, Quaternion.Identity);
        effect.ReplaceVFXTarget(target);
        effect.isVFXFollowTarget = !container.feedbackData.worldPosition;
        return effect;
    }

    /// <summary>Everything that comes before the effect.</summary>
    FeedbackContainer? Begin(string eventName, Transform? target, bool soundOnTarget)
    {
        PlaySound(eventName, soundOnTarget ? target : null);
        if (!TryGetEvent(eventName, out var container)) return null;
        if (target != null) StopConflictingVFXs(container, target);
        PlayHaptic(eventName, container);
        return container;
    }

    static void PlaySound(string eventName, Transform? origin)
    {
        var audio = AudioService.Current;
        if (audio.Exists(eventName)) audio.Fire(eventName, origin?.Position, origin?.InstanceId ?? 0);
    }

    bool TryGetEvent(string eventName, [NotNullWhen(true)] out FeedbackContainer? container)
    {
        if (!_feedbackContainers.TryGetValue(eventName, out container))
        {
            // The skeletal events of a kind without a prefix begin with a blank, which the names of entries lose.
            var trimmed = eventName.Trim();
            container = _feedbackContainers.GetValueOrDefault(trimmed) ?? (_feedbackConfig.Find(trimmed) is { } entry ? AddFeedbackContainer(entry) : null);
            _feedbackContainers[eventName] = container;
        }
        if (container == null && Reports(LogType.Error)) Log.Error($"[{nameof(FeedbackView)}] Event {eventName} not found");
        return container != null;
    }

    void PlayHaptic(string eventName, FeedbackContainer container)
    {
        var preset = container.feedbackData.hapticPreset;
        if (preset != HapticPreset.None) AudioService.Current.Haptics.Play(preset);
        else if (Reports(LogType.Log)) Log.Info($"[{nameof(FeedbackView)}] Haptic for {eventName} is None");
    }

    static void StopConflictingVFXs(FeedbackContainer container, Transform target)
    {
        foreach (var pool in container.poolsToStop) pool.ReleaseByTarget(target);
    }

    FeedbackEntity PlayVFX(FeedbackContainer container, Vector3 position, Quaternion rotation)
    {
        var effect = container.pool!.Get();
        effect.transform.value.Position = position + container.feedbackData.positionOffset;
        effect.transform.value.Rotation = rotation;
        effect.isRequestSelfVFXAppear = true;
        AddStopEventContainer(container);
        return effect;
    }

    FeedbackContainer AddFeedbackContainer(FeedbackData entry)
    {
        var hasEffect = ShowsEffects && entry.feedbackVFXView != null;
        var pool = hasEffect ? new VFXPool(_feedbackContext, entry, PoolParent.FeedbackVFX, null, PoolCapacity, MostIdleEffects) : null;
        return new(entry, pool, _feedbackConfig.GetEventNames(entry.stopEventName));
    }

    /// <summary>Only a name with an effect of its own ends other effects.</summary>
    void AddStopEventContainer(FeedbackContainer container)
    {
        foreach (var stopName in container.stopNames)
            if (TryGetEvent(stopName, out var stopper) && stopper.pool != null) stopper.poolsToStop.Add(container.pool!);
    }

    bool Reports(LogType level) => _feedbackConfig.Settings.Log != LogType.None && level >= _feedbackConfig.Settings.Log;

    sealed class FeedbackContainer(FeedbackData entry, VFXPool? effects, string[] stoppedBy)
    {
        public readonly FeedbackData feedbackData = entry;
        public readonly VFXPool? pool = effects;
        public readonly string[] stopNames = stoppedBy;

        /// <summary>Their effects on a target end when this name is played on it.</summary>
        public readonly HashSet<VFXPool> poolsToStop = [];
    }
}
