namespace Game.Runtime.Components;

// An enemy besieges the building of its target id (the building's index). Times are seconds of Game time.

[Game] public sealed class UnitBuildingTargetIdComponent : IComponent { public int value; }
[Game] public sealed class UnitInfluenceAtBuildingComponent : IComponent;
[Game, Event] public sealed class UnitInfluenceAtBuildingStartEventComponent : IComponent;
[Game, Event] public sealed class UnitInfluenceAtBuildingStopEventComponent : IComponent;

[Game] public sealed class EnemyReadyToAttackBuildingComponent : IComponent;
[Game] public sealed class EnemyAttackBuildingStateComponent : IComponent;
[Game, Event] public sealed class EnemyAttackBuildingStartEventComponent : IComponent;
[Game, Event] public sealed class EnemyAttackBuildingStopEventComponent : IComponent;

[Game] public sealed class UnitBuildingAttackCooldownCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitBuildingAttackDurationCounterComponent : IComponent { public float value; }

/// <summary>Removed once the attack has fired its one shot.</summary>
[Game] public sealed class UnitBuildingAttackShotDelayCounterComponent : IComponent { public float value; }
