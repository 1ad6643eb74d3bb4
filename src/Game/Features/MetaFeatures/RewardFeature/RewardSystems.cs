using Game.Runtime.Features.MetaFeatures.RewardFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.RewardFeature;

public sealed class RewardSystems : Feature
{
    public RewardSystems(Contexts contexts) => Add(new RewardSystem(contexts));
}
