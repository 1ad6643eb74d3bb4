using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

/// <summary>One mage's thread to the sphere that its squad is charging. The hero's view also lets the sphere swell and settle.</summary>
public sealed class UnitMageChargeProjectileView : Component,
    IUnitMageStartChargingProjectileViewListener, IUnitMageChargePercentListener, IUnitMageEndChargingProjectileViewListener, IUnitDeadEventListener
{
    /// <summary>How much of the thread shows just before it is fully there.</summary>
    const float FaintThread = 0.6f;

    static readonly ShaderProperty TargetPosProperty = "_TargetPos", AppearProperty = "_Appear", DisappearProperty = "_Disappear";

    public ParticleSystem _chargeThreadEffect = null!;
    public ParticleSystem _chargeThreadGlowEffect = null!;

    /// <summary>Seconds in which the thread fades in; the sphere begins to grow after them.</summary>
    public float _treadAppearTime = 0.8f;
    public float _scaleMaxIncrease = 1.1f;

    /// <summary>The last seconds of the charge, in which the thread fades out and the sphere settles.</summary>
    public float _scaleDecreaseBackTime = 0.25f;

    readonly PropertyBlock block = new();
    float _chargeTime;
    float _defaultScale;
    Vector3 _targetPosition;

    /// <summary>Null between charges: a new charge's first percent comes before its start, and must not shrink the sphere in flight.</summary>
    SceneObject? _projectile;

    public void Ctor(GameEntity entity)
    {
        entity.AddUnitMageChargePercentListener(this);
        entity.AddUnitMageStartChargingProjectileViewListener(this);
        entity.AddUnitMageEndChargingProjectileViewListener(this);
        entity.AddUnitDeadEventListener(this);

        // A hero that is promoted in mid-charge gets a new view, which carries the charge on.
        if (!entity.hasUnitMageProjectileVisualEffect) return;
        var scale = entity.unitMageProjectilePrefab.value.Prototype.Transform.LocalScale.X;
        OnUnitMageStartChargingProjectileView(
            entity, entity.unitMageChargeTime.value, entity.unitMageProjectileStartPosition.value, scale, entity.unitMageProjectileVisualEffect.value);
    }

    public void RemoveListeners(GameEntity entity)
    {
        if (entity.hasUnitMageChargePercentListener) entity.RemoveUnitMageChargePercentListener(this);
        if (entity.hasUnitMageStartChargingProjectileViewListener) entity.RemoveUnitMageStartChargingProjectileViewListener(this);
        if (entity.hasUnitMageEndChargingProjectileViewListener) entity.RemoveUnitMageEndChargingProjectileViewListener(this);
        if (entity.hasUnitDeadEventListener) entity.RemoveUnitDeadEventListener(this);
    }

    public void OnUnitMageStartChargingProjectileView(GameEntity entity, float chargeTime, Vector3 targetPosition, float basicScale, SceneObject projectile)
    {
        _projectile = projectile;
        _chargeTime = chargeTime;
        _defaultScale = basicScale;
        _targetPosition = targetPosition;
        SetThreadActive(true);
        FadeThread(0, 0);
    }

    public void OnUnitMageChargePercent(GameEntity entity, float value)
    {
        if (!_projectile.Exists() || !_projectile.ActiveSelf) return;
        var seconds = _chargeTime * value;
        var settleStart = _chargeTime - _scaleDecreaseBackTime;
        var settled = seconds > settleStart ? (seconds - settleStart) / _scaleDecreaseBackTime : 0;
        FadeThread(seconds < _treadAppearTime ? FaintThread * seconds / _treadAppearTime : 1, settled);
        if (!entity.isUnitHero) return;

        var size = seconds < _treadAppearTime ? 0
            : seconds < settleStart ? _scaleMaxIncrease * (seconds - _treadAppearTime) / (settleStart - _treadAppearTime)
            : Maths.Lerp(_scaleMaxIncrease, 1, settled);
        _projectile.Transform.LocalScale = new(_defaultScale * size);
    }

    public void OnUnitMageEndChargingProjectileView(GameEntity entity) => StopCharge();

    /// <summary>A fallen regular feeds the sphere no more; a fallen hero's charge winds down by its percent.</summary>
    public void OnUnitDeadEvent(GameEntity entity)
    {
        if (!entity.isUnitHero) StopCharge();
    }

    void StopCharge()
    {
        _projectile = null;
        SetThreadActive(false);
        FadeThread(0, 0);
    }

    void SetThreadActive(bool isActive)
    {
        _chargeThreadEffect.SceneObject.SetActive(isActive);
        _chargeThreadGlowEffect.SceneObject.SetActive(isActive);
    }

    void FadeThread(float appear, float disappear)
    {
        foreach (var renderer in (ReadOnlySpan<Renderer>)[_chargeThreadEffect, _chargeThreadGlowEffect])
        {
            renderer.GetPropertyBlock(block);
            block.SetVector(TargetPosProperty, new(_targetPosition, 0));
            block.SetFloat(AppearProperty, appear);
            block.SetFloat(DisappearProperty, disappear);
            renderer.SetPropertyBlock(block);
        }
    }
}
