/*
 * Carries a stun from the request, by unit id and duration, through the counter of time left, to
 * the flags and events of stun and frost.
 */
namespace Game.Runtime.Features.GameFeatures.UnitStunFeature;

[Game] public sealed class RequestSetUnitStunComponent : IComponent { public int unitId; public float duration; }
[Game] public sealed class StunTimerCounterComponent : IComponent { public float value; }

[Game] public sealed class UnitUnderStunComponent : IComponent;
[Game] public sealed class UnitFrozenComponent : IComponent;
[Game] public sealed class UnitFreezeStartEventComponent : IComponent;
[Game] public sealed class UnitFreezeEndEventComponent : IComponent;
