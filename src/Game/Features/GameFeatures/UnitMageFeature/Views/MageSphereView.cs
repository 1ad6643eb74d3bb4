using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

/// <summary>Ties a sphere to an entity from the start of its charge, so that it ends with the battle. The shot makes that entity the projectile.</summary>
public sealed class MageSphereView : GameEntityLinker
{
    public GameEntity Entity => linkedEntity!;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.isGameCleanup = true;
        return entity;
    }
}
