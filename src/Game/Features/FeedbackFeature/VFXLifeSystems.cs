/*
 * Drives pooled effects through flags on feedback entities: a request flag, set by playing code,
 * the view or the systems here, becomes a state flag plus an event flag that FeedbackVFXView
 * listens to. The duration, follow and linear move systems watch enabled effects and request the
 * disappearance when time runs out, the target is gone or the flight has arrived. The view answers
 * with a fade or an immediate disable request, and returns the entity to its VFXPool once
 * disabled. ResetMaterialsSystem has to see the event flags before CleanupStateEventsSystem clears
 * them.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static FeedbackMatcher;

namespace Game.Runtime.Features.FeedbackFeature;

// The life of an effect that was taken from its pool: appear, enable, disappear, disable.

public sealed class CleanupStateEventsSystem(Contexts contexts)
    : ClearComponentsSystem<FeedbackEntity>(contexts.feedback, [EnabledStateEvent, DisabledStateEvent, VFXAppearStateEvent, VFXDisappearStateEvent], VFX);

public sealed class DurationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<FeedbackEntity> effects = contexts.feedback.AllOf(VFX, VFXDuration, VFXSimulateTime, EnabledState);

    public void Execute()
    {
        foreach (var effect in effects)
        {
            effect.vFXSimulateTime.value += Time.deltaTimeVFX;
            if (effect.vFXSimulateTime.value < effect.vFXDuration.value) continue;
            effect.isRequestSelfVFXDisappear = true;
            // Leaving the group here makes the request a single one, though the effect stays
            // enabled while it fades. SelfEnableSystem puts the time back at 0 for the next play.
            effect.RemoveVFXSimulateTime();
        }
    }
}

public sealed class FollowTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<FeedbackEntity> effects = contexts.feedback.AllOf(VFX, VFXTarget, VFXFollowTarget, EnabledState);

    public void Execute()
    {
        foreach (var effect in effects)
        {
            var target = effect.vFXTarget.value;
            if (target.Exists())
            {
                effect.transform.value.Position = target.Position + (effect.hasVFXPositionOffset ? effect.vFXPositionOffset.value : default);
                // Nothing shows over a hero inside a building, or over a shrine whose chunk is still to come.
                if (!effect.isVFXDisappearState) effect.sceneObject.value.SetActive(target.SceneObject.ActiveInHierarchy);
                continue;
            }
            // Takes the effect out of this group, so it stays at the last position given here and
            // is not asked again.
            effect.ForgetTarget();
            effect.isRequestSelfVFXDisappear = true;
        }
    }
}

/// <summary>Each frame covers a share of the remaining distance, so an effect slows down as it arrives. It flies on while it fades.</summary>
public sealed class LinearMoveSystem(Contexts contexts) : IExecuteSystem
{
    const float DefaultStoppingDistance = 1;

    readonly IGroup<FeedbackEntity> effects = contexts.feedback.AllOf(VFX, VFXDuration, VFXStartPosition, VFXEndPosition, EnabledState);

    public void Execute()
    {
        foreach (var effect in effects)
        {
            // The step starts from the current position; VFXStartPosition only decides membership
            // of the group.
            var (from, end) = (effect.transform.value.Position, effect.vFXEndPosition.value);
            var duration = effect.vFXDuration.value;
            // With a frame of 0.1 and a duration of 0.5, a distance of 10 shrinks to 8, then to
            // 6.4. The first branch also catches a zero duration before the division.
            effect.transform.value.Position = Time.deltaTimeVFX >= duration ? end : Vector3.Lerp(from, end, Time.deltaTimeVFX / duration);
            // Measured before this frame's step, so an effect that comes within range now is ended
            // on the next frame.
            if (Vector3.Distance(from, end) > (effect.hasVFXStoppingDistance ? effect.vFXStoppingDistance.value : DefaultStoppingDistance)) continue;
            effect.ForgetFlight();
            effect.isRequestSelfVFXDisappear = true;
        }
    }
}

/// <summary>Hands the VFX scale to shown effects when it changes, and to each effect as it appears: a new one knows nothing of a slow motion.</summary>
public sealed class UpdateSimulationSpeedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<FeedbackEntity> shown = contexts.feedback.GetGroup(AllOf(VFX, EnabledState).NoneOf(VFXUnscaledTime));
    readonly IGroup<FeedbackEntity> appearing = contexts.feedback.GetGroup(AllOf(VFX, RequestSelfVFXAppear).NoneOf(VFXUnscaledTime));
    float speed = 1;

    public void Execute()
    {
        if (speed != Time.lastTimeScaleVFX)
        {
            speed = Time.lastTimeScaleVFX;
            foreach (var effect in shown) effect.ReplaceVFXSimulationSpeed(speed);
        }
        // The group holds an effect only while its appear request is pending, so this has to run
        // before that is cleared.
        foreach (var effect in appearing) effect.ReplaceVFXSimulationSpeed(speed);
    }
}

public sealed class SelfAppearSystem(Contexts contexts) : SelfRequestSystem<FeedbackEntity>(contexts.feedback, RequestSelfVFXAppear, VFX)
{
    protected override void Serve(FeedbackEntity effect)
    {
        effect.isRequestSelfEnable = true;
        effect.isVFXDisappearState = false;
        effect.isVFXAppearState = effect.isVFXAppearStateEvent = true;
    }
}

public sealed class SelfDisappearSystem(Contexts contexts) : SelfRequestSystem<FeedbackEntity>(contexts.feedback, RequestSelfVFXDisappear, VFX, EnabledState)
{
    protected override void Serve(FeedbackEntity effect)
    {
        effect.isVFXAppearState = false;
        // EnabledState stays set: the view may need more frames to fade, and requests the disable
        // itself when done.
        effect.isVFXDisappearState = effect.isVFXDisappearStateEvent = true;
    }
}

public sealed class SelfEnableSystem(Contexts contexts) : SelfRequestSystem<FeedbackEntity>(contexts.feedback, RequestSelfEnable, VFX, DisabledState)
{
    protected override void Serve(FeedbackEntity effect)
    {
        effect.isDisabledState = false;
        effect.isEnabledState = effect.isEnabledStateEvent = true;
        if (effect.hasVFXDuration) effect.ReplaceVFXSimulateTime(0);
    }
}

public sealed class SelfDisableSystem(Contexts contexts) : SelfRequestSystem<FeedbackEntity>(contexts.feedback, RequestSelfDisable, VFX, EnabledState)
{
    protected override void Serve(FeedbackEntity effect)
    {
        effect.isVFXAppearState = effect.isVFXDisappearState = effect.isEnabledState = false;
        // The view answers this event by releasing the entity to its pool, and SelfEnableSystem
        // can wake it again only with DisabledState set.
        effect.isDisabledState = effect.isDisabledStateEvent = true;
    }
}

/// <summary>
/// Has the view clear trails and zero its fade values at both switches, so a reused effect does not
/// start with leftovers of its last play.
/// </summary>
public sealed class ResetMaterialsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<FeedbackEntity> switched = contexts.feedback.GetGroup(AllOf(VFX).AnyOf(EnabledStateEvent, DisabledStateEvent));

    public void Execute()
    {
        foreach (var effect in switched) effect.isVFXResetMaterials = true;
    }
}
