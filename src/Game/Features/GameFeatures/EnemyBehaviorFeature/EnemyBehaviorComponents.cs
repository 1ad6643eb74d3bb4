using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

// An enemy is in one state at most. States are asked for by request and set by the first systems of the feature.
[Game] public sealed class EnemyIdleStateComponent : IComponent;
[Game] public sealed class EnemySiegeStateComponent : IComponent;
[Game] public sealed class EnemyCombatStateComponent : IComponent;
[Game] public sealed class EnemyIdleStateEventComponent : IComponent;
[Game] public sealed class EnemySiegeStateEventComponent : IComponent;
[Game] public sealed class EnemyCombatStateEventComponent : IComponent;
[Game] public sealed class RequestSelfEnemyIdleStateComponent : IComponent;
[Game] public sealed class RequestSelfEnemySiegeStateComponent : IComponent;
[Game] public sealed class RequestSelfEnemyCombatStateComponent : IComponent;
[Game] public sealed class RequestSelfMoveToTileNearTargetBuildingComponent : IComponent;

/// <summary>Busy shooting: starts no siege and follows no path.</summary>
[Game] public sealed class EnemyArcherRangeAttackStateComponent : IComponent;
[Game] public sealed class UnitBuildingIgnoreComponent : IComponent;

[Game] public sealed class EnemySiegePositionComponent : IComponent { public Vector3 value; }

/// <summary>Four places around a player unit, true where a melee enemy stands.</summary>
[Game] public sealed class EnemyAttackOccupiedPositionsComponent : IComponent { public bool[] value; }
[Game] public sealed class EnemyAttackOccupiedPositionIndexComponent : IComponent { public int value; }
[Game] public sealed class EnemyAttackPositionOffsetComponent : IComponent { public Vector3 value; }
[Game] public sealed class EnemyTauntCooldownComponent : IComponent { public float value; }
[Game] public sealed class EnemyTauntCooldownRadiusComponent : IComponent { public float value; }
[Game] public sealed class TauntDurationsComponent : IComponent { public float[] value; }
[Game] public sealed class EnemyTauntCooldownCounterComponent : IComponent { public float value; }

/// <summary>How far the enemy still has to walk, as last measured.</summary>
[Game] public sealed class PathRemainingDistanceComponent : IComponent { public float value; }

/// <summary>Present while the enemy closely follows another; the further behind in its wave, the lower.</summary>
[Game] public sealed class CrowdMovementPriorityComponent : IComponent { public float value; }
