using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using Game.Runtime.Features.GameFeatures.HeroSelectFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.Features.GameFeatures.TimeControlFeature;
using Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>The battle. Listeners hear of the frame's changes after all of its features.</summary>
public sealed class GameSystems : Feature
{
    public GameSystems(Contexts contexts)
    {
        Add(new GameStateSystems(contexts));
        Add(new HeroSelectSystems(contexts));
        Add(new IslandSystems(contexts));
        Add(new IslandChunkSystems(contexts));
        Add(new TileSystems(contexts));
        Add(new BuildingSystems(contexts));
        Add(new ManaSystems(contexts));
        // HeroAbilitySystems
        // AiSystems
        // EnemyBehaviourSystems
        // EnemySiegeProjectileSystems
        Add(new NavigationSystems(contexts));
        // HeroPathDrawSystem
        // UnitSpawnSystems
        // HealthSystems
        Add(new UnitHealInBuildingSystems(contexts));
        // CombatSystems
        // MeleeHitSystems
        // ArcherProjectileSystems
        // UnitSwordsmanSystems
        // UnitArcherSystems
        // UnitMageSystems
        // UnitPikemanSystems
        // GolemSystems
        // IncorporealSystems
        // UnitCatapultSystems
        // UnitSlimeSystems
        // UnitWolfSystems
        // UnitAntiInfantryCatapultSystems
        // UnitNecromancerSystems
        // UnitShieldSystems
        // UnitShamanSystems
        // DamageOverTimeSystems
        // BurningTileSystems
        // ModifierSystems
        // UnitAnimationSystems
        Add(new TimeControlSystems(contexts));
        Add(new GameEventSystems(contexts));
        Add(new GameCleanupSystems(contexts));
    }
}
