/*
 * Marks without data; UnitGolem selects whom the two golem movement systems steer, the second only
 * while AttackReady.
 */
namespace Game.Runtime.Features.GameFeatures.UnitGolemFeature;

[Game] public sealed class UnitGolemComponent : IComponent;
[Game] public sealed class UnitIncorporealComponent : IComponent;
[Game] public sealed class UnitEnemyGolemStartAttackEventComponent : IComponent;
[Game] public sealed class UnitEnemyGolemGetDamageEventComponent : IComponent;
