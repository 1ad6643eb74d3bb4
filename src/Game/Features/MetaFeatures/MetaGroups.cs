using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures;

/// <summary>Groups that many features want. Asking builds a matcher, so keep the group in a field.</summary>
public static class MetaGroups
{
    extension(MetaContext meta)
    {
        public IGroup<MetaEntity> Wallets => meta.AllOf(Wallet, MetaId, WalletAmount);

        public IGroup<MetaEntity> Boosters => meta.AllOf(Consumable, ConsumableBooster, MetaId);

        public IGroup<MetaEntity> SelectedIsland => meta.AllOf(Island, Id, IslandProvinceId, Selected);

        /// <summary>The island in front on the map. It takes over its island's selection with each move.</summary>
        public IGroup<MetaEntity> SelectedLevel => meta.AllOf(IslandsGearIslandLevel, IslandId, Selected);

        /// <summary>The farthest stage that is open.</summary>
        public IGroup<MetaEntity> HeadStage => meta.AllOf(IslandStage, IslandId, IslandStageMetaId, IslandHeadState);

        /// <summary>Islands that a victory has opened in this frame.</summary>
        public IGroup<MetaEntity> IslandsOpenedByPlay => meta.GetGroup(AllOf(Island, Id, IslandUnlockedStateEvent).NoneOf(IslandOnLoadedStateEvent));

        /// <summary>User content that play has unlocked and the player has not been shown yet.</summary>
        public IGroup<MetaEntity> ContentToReceive => meta.GetGroup(
            AllOf(UserContentItem, UserContentUnlockedState, UserContentAvailableForReceivingState).NoneOf(UserContentPermanentUnlockedState));

        /// <summary>The stage that is being played.</summary>
        public IGroup<MetaEntity> CurrentStage => meta.AllOf(IslandStage, IslandCurrentState);

        /// <summary>The difficulty that is being played, with its waves, squads, modifiers and rewards.</summary>
        public IGroup<MetaEntity> CurrentDifficulty => meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandCurrentState);
    }

    /// <summary>The first entity of the group with this text id.</summary>
    public static MetaEntity? Find(this IGroup<MetaEntity> group, string metaId)
    {
        foreach (var entity in group)
            if (entity.metaId.value == metaId) return entity;
        return null;
    }
}
