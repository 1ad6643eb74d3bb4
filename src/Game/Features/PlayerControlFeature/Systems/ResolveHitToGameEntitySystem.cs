/*
 * Looks up the game entity whose select collider id equals that of the hit and puts it on the
 * command. Misses and unknown colliders leave the command without an entity.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Finds whom the tapped collider stands for.</summary>
public sealed class ResolveHitToGameEntitySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHit)
            .NoneOf(InputMatcher.PlayerControlCommandHitEntity));
    /// <summary>
    /// Entities without an Id are not found, which suits the handlers that read the id of a hit
    /// unchecked.
    /// </summary>
    readonly IGroup<GameEntity> selectable = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Id, GameMatcher.SelectColliderId));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
            if (command.playerControlCommandHit.hasHit && Find(command.playerControlCommandHit.colliderId) is { } entity)
                command.AddPlayerControlCommandHitEntity(entity);
    }

    /// <summary>
    /// Searches one by one and takes the first match; null means that no entity has this collider.
    /// </summary>
    GameEntity? Find(int colliderId)
    {
        foreach (var entity in selectable.GetEntities())
            if (entity.selectColliderId.value == colliderId) return entity;
        return null;
    }
}
