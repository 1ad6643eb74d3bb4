/*
 * Puts the battle's features into the order in which they run in each frame. They work together
 * through components, events and request entities in the shared contexts, so a feature's place
 * decides whether it sees another's result in the same frame or in the next. Input to health, such
 * as spawning, stands before HealthSystems, and the fighting features stand after it. The
 * generated event and clean-up systems close the list.
 */
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.BurningTileFeature;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using Game.Runtime.Features.GameFeatures.DamageOverTimeFeature;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using Game.Runtime.Features.GameFeatures.EnemySiegeProjectileFeature;
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.GameFeatures.HeroAbilityFeature;
using Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;
using Game.Runtime.Features.GameFeatures.HeroSelectFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.Features.GameFeatures.MeleeHitFeature;
using Game.Runtime.Features.GameFeatures.ModifierFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.Features.GameFeatures.TimeControlFeature;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;
using Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;
using Game.Runtime.Features.GameFeatures.UnitArcherFeature;
using Game.Runtime.Features.GameFeatures.UnitCatapultFeature;
using Game.Runtime.Features.GameFeatures.UnitGolemFeature;
using Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;
using Game.Runtime.Features.GameFeatures.UnitMageFeature;
using Game.Runtime.Features.GameFeatures.UnitNecromancerFeature;
using Game.Runtime.Features.GameFeatures.UnitPikemanFeature;
using Game.Runtime.Features.GameFeatures.UnitShamanFeature;
using Game.Runtime.Features.GameFeatures.UnitShieldFeature;
using Game.Runtime.Features.GameFeatures.UnitSlimeFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;
using Game.Runtime.Features.GameFeatures.UnitSwordsmanFeature;
using Game.Runtime.Features.GameFeatures.UnitWolfFeature;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>The battle. Listeners hear of the frame's changes after all of its features.</summary>
public sealed class GameSystems : Feature
{
    public GameSystems(Contexts contexts)
    {
        // Features from here down to HealthSystems see the death and hit events raised there one
        // frame later, those below it in the same frame. Both get to see them because
        // HealthEventCleanupSystem clears them only when HealthSystems runs again.
        Add(new GameStateSystems(contexts));
        Add(new HeroSelectSystems(contexts));
        Add(new IslandSystems(contexts));
        Add(new IslandChunkSystems(contexts));
        Add(new TileSystems(contexts));
        Add(new BuildingSystems(contexts));
        Add(new ManaSystems(contexts));
        Add(new HeroAbilitySystems(contexts));
        Add(new AiSystems());
        Add(new EnemyBehaviourSystems(contexts));
        Add(new EnemySiegeProjectileSystems(contexts));
        Add(new NavigationSystems(contexts));
        Add(new HeroPathDrawSystem(contexts));
        Add(new UnitSpawnSystems(contexts));
        // Looks for JustSpawnedEvent to give new units their highlight time and to set regulars
        // alive. Whatever raises that event must run earlier if new units are to be ready in the
        // same frame.
        Add(new HealthSystems(contexts));
        Add(new UnitHealInBuildingSystems(contexts));
        // Hit requests made from here on find the health step of this frame already over. They are
        // entities of their own and wait for the next one.
        Add(new CombatSystems(contexts));
        Add(new MeleeHitSystems(contexts));
        Add(new ArcherProjectileSystems(contexts));
        Add(new UnitSwordsmanSystems(contexts));
        Add(new UnitArcherSystems(contexts));
        Add(new UnitMageSystems(contexts));
        Add(new UnitPikemanSystems(contexts));
        Add(new GolemSystems(contexts));
        Add(new IncorporealSystems());
        Add(new UnitCatapultSystems(contexts));
        Add(new UnitSlimeSystems(contexts));
        Add(new UnitWolfSystems(contexts));
        Add(new UnitAntiInfantryCatapultSystems(contexts));
        Add(new UnitNecromancerSystems(contexts));
        Add(new UnitShieldSystems(contexts));
        Add(new UnitShamanSystems(contexts));
        // HitIgnitionSystem makes its fire requests within HealthSystems, so they exist by the
        // time this feature runs.
        Add(new DamageOverTimeSystems(contexts));
        Add(new BurningTileSystems());
        Add(new ModifierSystems(contexts));
        Add(new UnitAnimationSystems(contexts));
        Add(new TimeControlSystems(contexts));
        // Must stay below the features, or listeners would miss what the ones after it change.
        Add(new GameEventSystems(contexts));
        // Comes after the listeners: the flags that clear a highlight are removed by clean-up and
        // would otherwise be gone before anyone heard of them.
        Add(new GameCleanupSystems(contexts));
    }
}
