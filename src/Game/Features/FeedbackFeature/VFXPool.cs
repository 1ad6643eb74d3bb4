using Engine;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>The effects of one feedback name: entities with a copy of the entry's template each, kept for reuse.</summary>
/// <param name="poolName">Null for the entry's name without its blanks.</param>
/// <param name="maxSize">The most idle effects that are kept. Any number can be taken.</param>
public sealed class VFXPool(FeedbackContext feedbackContext, FeedbackData feedbackData, Transform parent, string? poolName, int defaultCapacity, int maxSize)
{
    readonly Transform _parent = new SceneObject($"Pool-{poolName ?? feedbackData.name.Replace(" ", "")}", parent).Transform;
    readonly Stack<FeedbackEntity> _pool = new(defaultCapacity);
    readonly List<FeedbackEntity> _activeVFXs = new(defaultCapacity);

    public FeedbackEntity Get()
    {
        // Cleared here and not on release: the amulet's trail is still read in the frame after its release.
        if (_pool.TryPop(out var effect)) ForgetLastUse(effect);
        else effect = CreateFromPool();
        _activeVFXs.Add(effect);
        return effect;
    }

    public void Release(FeedbackEntity effect)
    {
        _activeVFXs.Remove(effect);
        if (_pool.Count < maxSize) _pool.Push(effect);
        else effect.Destroy();
    }

    /// <summary>Leaves one idle effect.</summary>
    public void Preload()
    {
        var effect = Get();
        effect.sceneObject.value.SetActive(false);
        Release(effect);
    }

    /// <summary>Asks the effects that were played on this target to disappear.</summary>
    public void ReleaseByTarget(Transform target)
    {
        foreach (var effect in _activeVFXs)
            if (effect.hasVFXTarget && effect.vFXTarget.value == target) effect.isRequestSelfVFXDisappear = true;
    }

    FeedbackEntity CreateFromPool()
    {
        var effect = feedbackContext.CreateEntity();
        effect.isDisabledState = true;
        effect.AddSortingOrderAddition(feedbackData.addSortingOrder);
        var view = feedbackData.feedbackVFXView!.Instantiate(_parent);
        view.Ctor(feedbackContext, effect);
        view.Initialize(this, feedbackData.unscaledTime);
        return effect;
    }

    static void ForgetLastUse(FeedbackEntity effect)
    {
        effect.isRequestSelfVFXAppear = effect.isRequestSelfVFXDisappear = effect.isRequestSelfEnable = effect.isRequestSelfDisable = false;
        effect.ForgetTarget();
        effect.ForgetFlight();
    }
}

static class VFXEntityExtensions
{
    public static void ForgetTarget(this FeedbackEntity effect)
    {
        effect.isVFXFollowTarget = false;
        if (effect.hasVFXTarget) effect.RemoveVFXTarget();
        if (effect.hasVFXPositionOffset) effect.RemoveVFXPositionOffset();
    }

    public static void ForgetFlight(this FeedbackEntity effect)
    {
        if (effect.hasVFXStartPosition) effect.RemoveVFXStartPosition();
        if (effect.hasVFXEndPosition) effect.RemoveVFXEndPosition();
        if (effect.hasVFXStoppingDistance) effect.RemoveVFXStoppingDistance();
    }
}
