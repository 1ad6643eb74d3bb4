/*
 * Marks moments in a swordsman's fight with components that hold no data; BeginDuel sets
 * FightPairCreatedEvent on a player's swordsman that has just got a partner.
 */
namespace Game.Runtime.Features.GameFeatures.UnitSwordsmanFeature;

[Game] public sealed class UnitPlayerSwordsmanEndAttackEventComponent : IComponent;
[Game] public sealed class UnitPlayerSwordsmanGetDamageEventComponent : IComponent;
[Game] public sealed class UnitPlayerSwordsmanDeathEventComponent : IComponent;
[Game] public sealed class UnitEnemySwordsmanEndAttackEventComponent : IComponent;
[Game] public sealed class UnitEnemySwordsmanGetDamageEventComponent : IComponent;

[Game] public sealed class FightPairCreatedEventComponent : IComponent;
