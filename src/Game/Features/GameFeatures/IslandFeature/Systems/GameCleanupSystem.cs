namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

/// <summary>Takes away everything that belongs to the old battle, before a new one and when the battle is left.</summary>
public sealed class GameCleanupSystem(Contexts contexts) : IExecuteSystem
{
    // An island that is still growing has had its place cleared; by now the new battle is being laid out there.
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.RequestIslandLoadWithPrefab, GameMatcher.RequestIslandUnload)
        .NoneOf(GameMatcher.IslandClearedEvent));
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(GameMatcher.IslandClearedEvent);
    readonly IGroup<GameEntity> entities = contexts.game.GetGroup(GameMatcher.GameCleanup);
    readonly IGroup<UiEntity> uiEntities = contexts.ui.GetGroup(UiMatcher.GameCleanup);

    public void Execute()
    {
        if (requests.count == 0) return;
        // Whoever asks now has changed their mind about an island that has not come yet.
        foreach (var older in waiting.GetEntities()) older.Destroy();
        foreach (var request in requests.GetEntities())
        {
            contexts.game.CreateEntity().isRequestReturnToPool = true;
            Destroy(entities);
            Destroy(uiEntities);
            if (request.hasRequestIslandLoadWithPrefab)
            {
                request.isIslandClearedEvent = true;
                request.isRequestIslandUnload = false;
            }
            else request.Destroy();
        }
    }

    /// <summary>An entity may take others with it.</summary>
    static void Destroy<TEntity>(IGroup<TEntity> group) where TEntity : Entity
    {
        foreach (var entity in group.GetEntities())
            if (entity.isEnabled) entity.Destroy();
    }
}
