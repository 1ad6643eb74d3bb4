using Game.Runtime.Features.GameFeatures.GameStateFeature;
using Game.Runtime.Features.GameFeatures.HeroSelectFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.Features.GameFeatures.TimeControlFeature;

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
        // BuildingSystems
        // ManaSystems
        // HeroAbilitySystems
        // AiSystems
        // EnemyBehaviourSystems
        // EnemySiegeProjectileSystems
        Add(new NavigationSystems(contexts));
        // HeroPathDrawSystem
        // UnitSpawnSystems
        // HealthSystems
        // UnitHealInBuildingSystems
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
