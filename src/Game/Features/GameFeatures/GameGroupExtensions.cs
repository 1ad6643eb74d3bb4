namespace Game.Runtime.Features.GameFeatures;

public static class GameGroupExtensions
{
    /// <summary>The first entity of the group with this id.</summary>
    public static GameEntity? Find(this IGroup<GameEntity> group, int id)
    {
        foreach (var entity in group.GetEntities())
            if (entity.id.value == id) return entity;
        return null;
    }
}
