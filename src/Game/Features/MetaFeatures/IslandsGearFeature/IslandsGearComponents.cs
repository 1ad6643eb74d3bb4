/*
 * Holds the data and flags of the map, its camera rig and its island levels. States stay until a
 * system changes them, events tell later systems of a change, and requests ask a system for one
 * piece of work. A level in motion carries the time counter and the target path, which are added
 * together when a move starts and removed together when it ends.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

// The map between battles: a wheel of islands that turns to the chosen one.
[Meta] public sealed class IslandsGearComponent : IComponent;

[Meta]
public sealed class IslandsGearDataComponent : IComponent
{
    public Transform islandsContent;
    public Template<MetaIslandLevelBannerView> bannerTemplate;
    public IslandsGearConfig config;
}

[Meta] public sealed class IslandsGearPointComponent : IComponent;
[Meta] public sealed class IslandsGearEnableStateComponent : IComponent;
[Meta] public sealed class IslandsGearDisableStateComponent : IComponent;
[Meta, Event] public sealed class IslandsGearEnableStateEventComponent : IComponent;
[Meta, Event] public sealed class IslandsGearDisableStateEventComponent : IComponent;

[Meta] public sealed class IslandsGearCameraRigComponent : IComponent { public Camera value; }
[Meta] public sealed class IslandsGearCameraRigTransformComponent : IComponent { public Transform value; }
[Meta] public sealed class IslandsGearCameraRigDataComponent : IComponent { public IslandsGearCameraRigConfig value; }
[Meta] public sealed class IslandsGearCameraRigTargetDistanceComponent : IComponent { public Vector3 value; }

/// <summary>
/// Carries an island's id, not a point's index: the island that is to stand on slot 0.
/// </summary>
[Meta] public sealed class RequestSelectIslandsGearIslandPointTargetIdComponent : IComponent { public int value; }
/// <summary>
/// The level's slot relative to the requested island: 0 at the front, negative for lower ids.
/// </summary>
[Meta] public sealed class IslandsGearIslandPointCurrentIdComponent : IComponent { public int value; }

// An island level is an island as the map shows it. The thresholds are fractions of the move still to go.
[Meta] public sealed class IslandsGearIslandLevelComponent : IComponent;
/// <summary>
/// Set on the gear, where one request updates all levels.
/// </summary>
[Meta] public sealed class RequestSelfIslandsGearLevelUpdateComponent : IComponent;
/// <summary>
/// Served on a banner, in spite of its name, by BannerSelectSystem.
/// </summary>
[Meta] public sealed class RequestSelfIslandsGearIslandLevelStageSelectComponent : IComponent;
[Meta, Event] public sealed class IslandsGearIslandLevelUpdateRendererComponent : IComponent { public bool enabled; }

[Meta, Event]
public sealed class IslandsGearIslandLevelTargetPathPositionComponent : IComponent
{
    public Vector3[] value;
    public Vector3 eulerRotation;
    public bool isActive;
}

/// <summary>
/// The ratio is 1 / value, so seconds left times ratio gives the share left: 0.5 seconds of a 2
/// second move is 0.25.
/// </summary>
[Meta]
public sealed class IslandsGearIslandLevelMoveTimeComponent : IComponent
{
    public float value;
    public float ratio;
    public float beginMoveThreshold;
    public float endMoveThreshold;
}

[Meta] public sealed class IslandsGearIslandLevelMoveTimeCounterComponent : IComponent { public float value; }
[Meta] public sealed class IslandsGearIslandLevelBeginMoveEventComponent : IComponent;
/// <summary>
/// Keeps the matching event from being raised again in the later passes of the same move.
/// </summary>
[Meta] public sealed class IslandsGearIslandLevelBeginMoveThresholdReachedComponent : IComponent;
[Meta] public sealed class IslandsGearIslandLevelBeginMoveThresholdEventComponent : IComponent;
[Meta] public sealed class IslandsGearIslandLevelEndMoveThresholdReachedComponent : IComponent;
[Meta] public sealed class IslandsGearIslandLevelEndMoveThresholdEventComponent : IComponent;
[Meta] public sealed class IslandsGearIslandLevelEndMoveEventComponent : IComponent;
