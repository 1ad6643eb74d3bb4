/*
 * Holds the data of siege shells: the request that asks for one, the points and prefab it is
 * launched with, and what it carries until it lands.
 */
using Engine;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

namespace Game.Runtime.Features.GameFeatures.EnemySiegeProjectileFeature;

[Game] public sealed class EnemySiegeProjectileComponent : IComponent;
[Game] public sealed class RequestCreateEnemySiegeProjectileComponent : IComponent { public int enemyId; public int buildingId; }
[Game] public sealed class EnemySiegeProjectileShotPointComponent : IComponent { public Transform value; }
[Game] public sealed class EnemySiegeProjectilePrefabComponent : IComponent { public Template<Projectile> value; }
[Game] public sealed class EnemySiegeProjectileTargetPointComponent : IComponent { public Transform value; }
/// <summary>
/// The damage is copied from the thrower at launch, so that the hit needs no living thrower.
/// </summary>
[Game] public sealed class EnemySiegeProjectileDataComponent : IComponent { public int enemyId; public int buildingId; public int damage; }
[Game] public sealed class EnemySiegeProjectileHitEventComponent : IComponent;
