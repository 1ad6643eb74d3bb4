using Engine;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>Has a feedback name played on its object each time that is switched on.</summary>
/// <param name="delay">Seconds of real time, to match an animation.</param>
public sealed class ViewFeedback(string name, float delay = 0) : Component, IStep
{
    float? left;

    /// <summary>The interface's translator plays it later in this frame.</summary>
    public static void Play(string name, Transform? target = null) => Contexts.sharedInstance.ui.CreateEntity().AddViewFeedbackEvent(name, target);

    public void Step()
    {
        if (left == null || (left -= Clock.UnscaledDelta) > 0) return;
        left = null;
        Play(name, Transform);
    }

    protected override void OnEnabled() => left = delay;
}
