/*
 * Reacts to a victory or defeat event by setting the delay that CompleteStateSystem counts down,
 * and rates a victory.
 */
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Counts the stars of a victory by the shrines that are held at that moment.</summary>
public sealed class GameCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> decided = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState)
        .AnyOf(GameMatcher.GameStateVictoryEvent, GameMatcher.GameStateDefeatEvent));
    readonly IGroup<GameEntity> shrines = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Building, GameMatcher.BuildingShrine));
    readonly IGroup<GameEntity> cleansed = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Building, GameMatcher.BuildingShrine, GameMatcher.BuildingCleansedState));

    public void Execute()
    {
        foreach (var game in decided.GetEntities())
        {
            // A victory that turns a waiting defeat starts the delay anew.
            game.ReplaceGameStateCompleteDelay(GameStateCompletedDelay);
            if (!game.isGameStateDefeatEvent) game.ReplaceGameStateStars(CountStars());
        }
    }

    /// <summary>
    /// Of three shrines, three cleansed give 3 stars, one or two give 2, none gives 1; a stage
    /// without shrines has equal counts and gives 3.
    /// </summary>
    int CountStars() => cleansed.count == shrines.count ? 3 : cleansed.count > 0 ? 2 : 1;
}
