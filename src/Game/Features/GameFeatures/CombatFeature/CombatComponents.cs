using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>Where a swordsman of the squad stands while it fights.</summary>
[Game] public sealed class PositionInCombatComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitSearchForDuelComponent : IComponent;
[Game] public sealed class FightPairTargetCreatedEventComponent : IComponent;
