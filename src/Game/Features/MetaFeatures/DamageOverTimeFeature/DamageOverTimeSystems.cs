/*
 * Serves the start-up request for damage over time by creating the fire entity from the
 * configuration.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;

public sealed class DamageOverTimeSystems : Feature
{
    public DamageOverTimeSystems(Contexts contexts) => Add(new InitializeSystem(contexts));
}

public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, MetaMatcher.RequestMetaDataDamageOverTimeInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        RootConfig.Instance.metaConfig.DamageOverTimeFireConfig.CreateEntity(contexts.meta);
        // Set last, so completion is not reported if creating the entity throws.
        startUp.isMetaDataDamageOverTimeInitializeCompleted = true;
    }
}
