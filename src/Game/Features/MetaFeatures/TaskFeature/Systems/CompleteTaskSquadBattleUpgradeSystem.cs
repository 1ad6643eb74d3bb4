/*
 * Reports one battle upgrade for each hero unit marked as upgraded, so two heroes upgraded in one
 * pass make two reports.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSquadBattleUpgradeSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> upgraded = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.UnitHero, GameMatcher.UnitWasUpgradedEvent));

    public void Execute()
    {
        foreach (var _ in upgraded.GetEntities()) counting.Count(GameEvents.SquadUpgradeBattle);
    }
}
