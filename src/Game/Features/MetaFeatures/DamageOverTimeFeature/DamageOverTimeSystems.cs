using Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;

public sealed class DamageOverTimeSystems : Feature
{
    public DamageOverTimeSystems(Contexts contexts) => Add(new InitializeSystem(contexts));
}
