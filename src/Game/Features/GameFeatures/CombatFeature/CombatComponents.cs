using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>Where a swordsman of the squad stands while it fights.</summary>
[Game] public sealed class PositionInCombatComponent : IComponent { public Vector3 value; }
/// <summary>Seconds by which the unit's reload overshot. Its next attack begins so far along.</summary>
[Game] public sealed class AttackHeadStartComponent : IComponent { public float value; }
[Game] public sealed class UnitSearchForDuelComponent : IComponent;
[Game] public sealed class FightPairTargetCreatedEventComponent : IComponent;
