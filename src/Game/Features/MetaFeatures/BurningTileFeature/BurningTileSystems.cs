/*
 * Answers the start-up request for burning tiles: the entity is created from the root config
 * first, and then the completed flag is raised on the entity that asked.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.BurningTileFeature;

public sealed class BurningTileSystems : Feature
{
    public BurningTileSystems(Contexts contexts) => Add(new InitializeSystem(contexts));
}

public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, MetaMatcher.RequestMetaDataBurningTileInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        RootConfig.Instance.metaConfig.BurningTileConfig.CreateEntity(contexts.meta);
        startUp.isMetaDataBurningTileInitializeCompleted = true;
    }
}
