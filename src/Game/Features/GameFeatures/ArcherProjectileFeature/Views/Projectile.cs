using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

/// <summary>Anything that is shot or thrown. Projectiles are pooled, so trails are cleared for every flight.</summary>
public class Projectile : GameEntityLinker, IGamePooledListener, IGamePooledRemovedListener
{
    /// <summary>World units a second along the straight line.</summary>
    public float Speed = 10;

    List<TrailRenderer> trails = [];

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        trails = SceneObject.GetComponentsInChildren<TrailRenderer>();
        entity.isProjectile = true;
        entity.AddProjectileSpeed(Speed);
        entity.AddGamePooledListener(this);
        entity.AddGamePooledRemovedListener(this);
        return entity;
    }

    public void OnPooled(GameEntity entity) => ClearTrails();

    public void OnPooledRemoved(GameEntity entity) => ClearTrails();

    void ClearTrails()
    {
        foreach (var trail in trails) trail.Clear();
    }
}

/// <summary>Flies in an arc.</summary>
public sealed class Bullet : Projectile
{
    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.isProjectileBullet = true;
        return base.Init(context, entity);
    }
}

/// <summary>Flies straight.</summary>
public sealed class LinearBullet : Projectile
{
    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.isProjectileLinearBullet = true;
        return base.Init(context, entity);
    }
}

/// <summary>Moved by the systems of the unit that threw it.</summary>
public sealed class EnergyBlob : Projectile;
