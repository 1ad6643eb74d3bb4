/*
 * Pays out a difficulty by joining two groups: for a reward request, Serve pairs the difficulty in
 * play with the rewards that belong to it and creates one income request entity for each match.
 */
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.RewardFeature;

public sealed class RewardSystems : Feature
{
    public RewardSystems(Contexts contexts) => Add(new RewardSystem(contexts));
}

/// <summary>Turns the rewards of the current difficulty into income, in the order in which they are authored.</summary>
public sealed class RewardSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestReward)
{
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, IslandCurrentState, IslandStageMetaId, Id);
    readonly IGroup<MetaEntity> rewards = contexts.meta.AllOf(IslandStageDifficultyReward, IslandStageMetaId, IslandStageDifficultyId);

    protected override void Serve(MetaEntity request)
    {
        // The new entities carry only an income request, so neither group gains a member while it
        // is being walked.
        foreach (var difficulty in current)
            foreach (var reward in rewards)
                if (reward.BelongsTo(difficulty))
                    contexts.meta.CreateEntity().AddRequestIncome(reward.islandStageDifficultyRewardId.value, reward.islandStageDifficultyRewardCount.value);
    }
}
