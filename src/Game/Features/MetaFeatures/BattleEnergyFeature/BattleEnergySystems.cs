using Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;

/// <summary>Energy that comes back with time, also while the game is closed.</summary>
public sealed class BattleEnergySystems : Feature
{
    public BattleEnergySystems(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new RequestHandlerSystem(contexts));
        Add(new GainSystem(contexts));
        Add(new SpendSystem(contexts));
        Add(new AddSystem(contexts));
    }
}
