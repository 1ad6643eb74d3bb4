/*
 * Holds the state of a squad that heals in a building: requests, timers, the place inside and
 * events. HealingSquadSystem reads UnitInBuildingComponent, raises the squad's health and, once it
 * is full, creates an entity with RequestUnitHeroExitBuildingComponent. CleanupHealingEventsSystem
 * comes first in the feature and clears the event components, so an event set in one run lasts
 * until the next.
 */
using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;

// Times are seconds of Game time.
[Game] public sealed class RequestSendUnitToBuildingComponent : IComponent { public int heroId; public int buildingId; }
[Game] public sealed class RequestUnitHeroExitBuildingComponent : IComponent { public int heroId; }
[Game] public sealed class UnitHeroMoveToBuildingComponent : IComponent { public int tileId; public int buildingId; }
[Game] public sealed class UnitHeroTargetBuildingEnteranceComponent : IComponent { public Transform value; }
[Game] public sealed class UnitEnterBuildingTimerComponent : IComponent { public float value; }
[Game] public sealed class UnitEntersBuildingComponent : IComponent;
[Game] public sealed class UnitInBuildingComponent : IComponent { public int buildingId; }
[Game] public sealed class UnitHealingComponent : IComponent;
/// <summary>
/// Regulars to bring back: the health share times the squad size, less those alive, rounded up. At
/// 0.55 of a squad of 10 with 4 alive, 1.5 becomes 2.
/// </summary>
[Game] public sealed class UnitHeroRecoverRegularCountComponent : IComponent { public int value; }
/// <summary>
/// While the hero has it, HealingSquadSystem passes it over.
/// </summary>
[Game] public sealed class UnitHeroExitBuildingTimerComponent : IComponent { public float value; }

/// <summary>Kept after the unit has left.</summary>
[Game] public sealed class LastVisitedBuildingComponent : IComponent { public int buildingId; }
[Game] public sealed class UnitHeroEnterBuildingEventComponent : IComponent;
[Game] public sealed class UnitHeroStartHealingEventComponent : IComponent;
[Game] public sealed class UnitRegularRecoveredEventComponent : IComponent;
[Game] public sealed class UnitHeroStopHealingEventComponent : IComponent;
[Game] public sealed class UnitHeroLeavingBuildingEventComponent : IComponent { public int buildingId; }
[Game] public sealed class UnitHeroExitBuildingEventComponent : IComponent;

[Game] public sealed class UnitEnterBuildingEventComponent : IComponent;
[Game] public sealed class UnitExitBuildingEventComponent : IComponent;

/// <summary>On a hero: its squad heals so many times as fast in buildings. Without it, 1.</summary>
[Game] public sealed class SquadHealSpeedFactorComponent : IComponent { public float value; }
