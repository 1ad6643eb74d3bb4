namespace Game.Runtime.Features.GameFeatures.HealthFeature;

// On a hero the health is that of the whole squad, counted in shares of one regular; regulars have none.
[Game, Event] public sealed class UnitHealthComponent : IComponent { public float value; }
[Game, Event] public sealed class UnitHealthMaximumComponent : IComponent { public float value; }
[Game] public sealed class UnitAliveComponent : IComponent;
[Game, Event] public sealed class UnitAliveEventComponent : IComponent;
[Game] public sealed class UnitDeadComponent : IComponent;
[Game, Event] public sealed class UnitDeadEventComponent : IComponent;
[Game] public sealed class UnitDelayBeforeBodyRemovedComponent : IComponent { public float value; }
[Game] public sealed class RequestSelfUnitKillComponent : IComponent;

/// <summary>The fraction taken off the damage.</summary>
[Game] public sealed class UnitDamageResistPhysicalComponent : IComponent { public float value; }
[Game] public sealed class UnitDamageResistMagicalComponent : IComponent { public float value; }

/// <summary>Seconds since the unit, or any of the squad, was last hit.</summary>
[Game] public sealed class LastGetDamageTimeComponent : IComponent { public float value; }

/// <summary>A critical or deadly hit has landed.</summary>
[Game] public sealed class UnitGetCriticalDamageEventComponent : IComponent;

[Game] public sealed class RequestSelfUnitHighlightGetDamageComponent : IComponent;
[Game] public sealed class RequestSelfUnitHighlightGetCriticalDamageComponent : IComponent;
[Game] public sealed class UnitHighlightGetDamageTimerComponent : IComponent { public float value; }
[Game] public sealed class UnitHighlightGetDamageTimerCounterComponent : IComponent { public float value; }
[Game, Event] public sealed class UnitHighlightGetDamageComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitClearHighlightGetDamageComponent : IComponent;
[Game, Event] public sealed class UnitHighlightGetCriticalDamageComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitClearHighlightGetCriticalDamageComponent : IComponent;

[Game] public sealed class SquadHealEventComponent : IComponent;

/// <summary>On a hero: the last of the regulars that a healing brought back has come out.</summary>
[Game] public sealed class SquadUnitHealEventComponent : IComponent;
[Game] public sealed class SquadRegenStartEventComponent : IComponent;
[Game] public sealed class SquadRegenEndEventComponent : IComponent;
[Game] public sealed class RequestSyncUnitWithHeroComponent : IComponent;
