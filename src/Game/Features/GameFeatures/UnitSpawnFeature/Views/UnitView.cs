using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>A unit's body on the battlefield.</summary>
public sealed class UnitView : GameEntityLinker, IUnitAliveEventListener, IUnitDeadEventListener
{
    /// <summary>By which a hero is tapped.</summary>
    public UnitEntityColliderView? _entityCollider;

    /// <summary>What projectiles hit. Its radius also says how near a fight is.</summary>
    public CapsuleCollider _hitCollider = null!;

    /// <summary>Where shots leave, one from each.</summary>
    public Transform[] _shotPoints = [];

    /// <summary>Where it throws at buildings from.</summary>
    public Transform? _siegeShotPoint;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        if (_siegeShotPoint != null) entity.ReplaceEnemySiegeProjectileShotPoint(_siegeShotPoint);
        if (_shotPoints.Length > 0) entity.ReplaceShotPoints(_shotPoints);
        entity.ReplaceHitBoxCollider(_hitCollider);
        entity.AddUnitAliveEventListener(this);
        entity.AddUnitDeadEventListener(this);
        return entity;
    }

    public void OnUnitAliveEvent(GameEntity entity) => _hitCollider.Enabled = true;

    public void OnUnitDeadEvent(GameEntity entity) => _hitCollider.Enabled = false;
}
