using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;
using Game.Runtime.Features.GameFeatures.UnitMageFeature;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>A unit's body on the battlefield: the root of its template, which wires all other parts to the entity.</summary>
public sealed class UnitView : GameEntityLinker, IRequestSelfUpdateViewListener, IUnitAliveEventListener, IUnitDeadEventListener, IAiAllowMovementListener
{
    /// <summary>The collider by which a hero is tapped.</summary>
    public UnitEntityColliderView? _entityCollider;
    public UnitModelView? _modelView;
    public SkeletonAnimatorView _animator = null!;
    public HealthHUD? _healthHUD;
    public UnitMageChargeProjectileView? _chargeProjectileView;

    /// <summary>The hit box for projectiles. Its radius also sets the melee reach.</summary>
    public CapsuleCollider _hitCollider = null!;

    /// <summary>Where shots leave, one from each.</summary>
    public Transform[] _shotPoints = [];

    /// <summary>The origin of siege projectiles.</summary>
    public Transform? _siegeShotPoint;

    MovementAgent? _agent;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        GetComponent<AiAgentView>()?.Ctor(entity);
        GetComponent<UnitInfo>()?.Ctor(entity);
        _animator.Ctor(entity);
        _healthHUD?.Ctor(entity);
        _chargeProjectileView?.Ctor(entity);
        if (_siegeShotPoint != null) entity.ReplaceEnemySiegeProjectileShotPoint(_siegeShotPoint);
        if (_shotPoints.Length > 0) entity.ReplaceShotPoints(_shotPoints);
        entity.ReplaceHitBoxCollider(_hitCollider);
        LinkAgent(entity);

        entity.AddRequestSelfUpdateViewListener(this);
        entity.AddUnitAliveEventListener(this);
        entity.AddUnitDeadEventListener(this);
        entity.AddAiAllowMovementListener(this);
        return entity;
    }

    /// <summary>Detaches the view with all its parts and destroys its object, so that another view can take the entity.</summary>
    public void RemoveListeners(GameEntity entity)
    {
        entity.RemoveRequestSelfUpdateViewListener(this);
        entity.RemoveUnitAliveEventListener(this);
        entity.RemoveUnitDeadEventListener(this);
        entity.RemoveAiAllowMovementListener(this);
        GetComponent<UnitInfo>()?.RemoveListeners(entity);
        _animator.RemoveListeners(entity);
        _modelView?.RemoveListeners(entity);
        _healthHUD?.RemoveListeners(entity);
        _chargeProjectileView?.RemoveListeners(entity);
        _entityCollider?.RemoveListeners(entity);
        OnDestroyEntity(entity);
    }

    public void OnRequestSelfUpdateView(GameEntity entity)
    {
        _modelView?.Ctor(entity);
        if (entity.isUnitPlayer && entity.isUnitHero) _entityCollider?.Ctor(entity);
        else _entityCollider?.SceneObject.SetActive(false);
    }

    public void OnUnitAliveEvent(GameEntity entity) => _hitCollider.Enabled = true;

    public void OnUnitDeadEvent(GameEntity entity)
    {
        _hitCollider.Enabled = false;
        _agent?.LetGo();
    }

    public void OnAiAllowMovement(GameEntity entity)
    {
        if (_agent is PathAgent) _agent.KeepInside = true;
    }

    void LinkAgent(GameEntity entity)
    {
        _agent = GetComponent<MovementAgent>();
        if (_agent == null) Log.Error($"Unit {Name} does not have any navigator controllers!");
        else entity.ReplaceAiDefaultStoppingDistance(_agent.EndReachedDistance);

        // The systems steer only this kind. It is held to the graph once the unit may move: a rider is not on it yet.
        if (_agent is PathAgent steered)
        {
            steered.KeepInside = false;
            entity.ReplaceAiSimpleNavigator(steered);
        }
        entity.ReplaceAiVelocity(Vector3.Zero);
        entity.ReplaceAiCurrentSpeed(0);
        entity.ReplaceUnitMaxSpeed(0);
    }
}
