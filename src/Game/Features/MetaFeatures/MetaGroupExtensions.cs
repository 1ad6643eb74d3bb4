namespace Game.Runtime.Features.MetaFeatures;

public static class MetaGroupExtensions
{
    /// <summary>The first entity of the group with this text id.</summary>
    public static MetaEntity? Find(this IGroup<MetaEntity> group, string metaId)
    {
        foreach (var entity in group.GetEntities())
            if (entity.metaId.value == metaId) return entity;
        return null;
    }
}
