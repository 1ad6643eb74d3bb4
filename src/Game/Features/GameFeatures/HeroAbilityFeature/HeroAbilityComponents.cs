namespace Game.Runtime.Features.GameFeatures.HeroAbilityFeature;

// Every ability of a squad's hero is an entity of its own.
[Game] public sealed class UnitHeroAbilityComponent : IComponent;
[Game] public sealed class HeroAbilityActivatedEventComponent : IComponent;
