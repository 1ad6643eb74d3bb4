using Game.Runtime.Features.MetaFeatures.BurningTileFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.BurningTileFeature;

public sealed class BurningTileSystems : Feature
{
    public BurningTileSystems(Contexts contexts) => Add(new InitializeSystem(contexts));
}
