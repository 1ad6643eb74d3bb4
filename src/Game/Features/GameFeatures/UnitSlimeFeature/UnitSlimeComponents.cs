/*
 * Keeps what a slime's leap at a building needs: its speed and height, the two ends of its path,
 * and how far along it is.
 */
using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.UnitSlimeFeature;

[Game] public sealed class UnitSlimeComponent : IComponent;
[Game] public sealed class SlimeJumpAttackBuildingSpeedComponent : IComponent { public float value; }
[Game] public sealed class SlimeJumpAttackBuildingMaxHeightComponent : IComponent { public float value; }
[Game] public sealed class SlimeJumpAttackBuildingStateComponent : IComponent;
[Game] public sealed class SlimeJumpAttackBuildingStartPointComponent : IComponent { public Vector3 value; }
[Game] public sealed class SlimeJumpAttackBuildingEndPointComponent : IComponent { public Vector3 value; }
/// <summary>
/// Starts at 0 on take-off; at 1 the slime lands.
/// </summary>
[Game] public sealed class SlimeJumpAttackBuildingInterpolantComponent : IComponent { public float value; }
