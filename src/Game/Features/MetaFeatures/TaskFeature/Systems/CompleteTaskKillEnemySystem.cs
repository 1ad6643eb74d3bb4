/*
 * Reports one kill for each enemy unit marked dead, with its MetaId as subject; hasMetaId is
 * tested first because not every unit need carry one.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskKillEnemySystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> dead = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitEnemy, GameMatcher.UnitDeadEvent));

    public void Execute()
    {
        foreach (var enemy in dead.GetEntities()) counting.Count(GameEvents.KillEnemy, subject: enemy.hasMetaId ? enemy.metaId.value : "");
    }
}
