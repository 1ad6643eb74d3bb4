/*
 * Answers reward requests in Execute: each one is destroyed, then every reward that belongs to a
 * current difficulty becomes an income request entity of its own. Two requests in one pass pay the
 * same rewards twice.
 */
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.MetaFeatures.RewardFeature.Systems;

/// <summary>Turns the rewards of the current difficulty into income, in the order in which they are authored.</summary>
public sealed class RewardSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestReward);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageMetaId, MetaMatcher.Id));
    readonly IGroup<MetaEntity> rewards = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficultyReward, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandStageDifficultyId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Destroyed before the search, so a request is used up even when no difficulty is
            // current or no reward matches, and then pays nothing.
            request.Destroy();
            foreach (var difficulty in current.GetEntities())
                foreach (var reward in rewards.GetEntities())
                    if (reward.BelongsTo(difficulty))
                        contexts.meta.CreateEntity().AddRequestIncome(reward.islandStageDifficultyRewardId.value, reward.islandStageDifficultyRewardCount.value);
        }
    }
}
