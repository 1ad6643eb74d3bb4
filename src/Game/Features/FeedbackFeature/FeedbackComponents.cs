using System.Numerics;
using Engine;

namespace Game.Runtime.Features.FeedbackFeature;

// Every entity of this context is a visual effect that is kept for reuse. Times are seconds of VFX time.
[Feedback] public sealed class VFXComponent : IComponent;

/// <summary>Counts neither pauses nor slow motion.</summary>
[Feedback] public sealed class VFXUnscaledTimeComponent : IComponent;
[Feedback] public sealed class VFXDurationComponent : IComponent { public float value; }
[Feedback] public sealed class VFXSimulateTimeComponent : IComponent { public float value; }

[Feedback] public sealed class RequestSelfEnableComponent : IComponent;
[Feedback] public sealed class RequestSelfDisableComponent : IComponent;
[Feedback] public sealed class RequestSelfVFXAppearComponent : IComponent;
[Feedback] public sealed class RequestSelfVFXDisappearComponent : IComponent;
[Feedback] public sealed class VFXAppearStateComponent : IComponent;
[Feedback] public sealed class VFXDisappearStateComponent : IComponent;
[Feedback, Event] public sealed class VFXAppearStateEventComponent : IComponent;
[Feedback, Event] public sealed class VFXDisappearStateEventComponent : IComponent;
[Feedback, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class VFXResetMaterialsComponent : IComponent;
[Feedback, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class VFXSimulationSpeedComponent : IComponent { public float value; }

[Feedback] public sealed class VFXFollowTargetComponent : IComponent;
[Feedback] public sealed class VFXTargetComponent : IComponent { public Transform value; }
[Feedback] public sealed class VFXPositionOffsetComponent : IComponent { public Vector3 value; }
[Feedback] public sealed class VFXStartPositionComponent : IComponent { public Vector3 value; }
[Feedback] public sealed class VFXEndPositionComponent : IComponent { public Vector3 value; }
[Feedback] public sealed class VFXStoppingDistanceComponent : IComponent { public float value; }

[Feedback] public sealed class InputSwipeVFXComponent : IComponent;
[Feedback] public sealed class VFXManaAmuletTrailComponent : IComponent;

/// <summary>Added to the order in which units and effects are drawn, farthest first.</summary>
[Feedback] public sealed class SortingOrderAdditionComponent : IComponent { public int value; }
[Feedback, Game] public sealed class RenderersComponent : IComponent { public Renderer[] value; }

/// <summary>On an entity of its own: a view has come to a moment that no system knows of, such as a coin's arrival at its counter.</summary>
[Ui, Cleanup(CleanupMode.DestroyEntity)]
public sealed class ViewFeedbackEventComponent : IComponent
{
    public string name;

    /// <summary>Null for what is heard from everywhere.</summary>
    public Transform? target;
}
