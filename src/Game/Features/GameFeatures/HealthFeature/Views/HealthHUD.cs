/*
 * Draws a unit's health as a bar that turns with the camera. Ctor has to run first, because it
 * fetches the canvas that Refresh switches on and off. After that, a change of health, maximum or
 * display flag leads to Refresh, which works from the entity and ignores the value passed in.
 * LateStep turns the bar only while it is showing.
 */
using Engine;
using Game.Runtime.Features.CameraFeature;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

/// <summary>The bar over a unit, shown while the unit is hurt but alive.</summary>
public sealed class HealthHUD : Component, ILateStep, IUnitHealthListener, IUnitHealthMaximumListener, IDisplayHudListener
{
    /// <summary>The back of the bar.</summary>
    public Image _progress0 = null!;

    /// <summary>The front, filled to the share of health left.</summary>
    public Image _progress1 = null!;

    Canvas _canvas = null!;

    public void Ctor(GameEntity entity)
    {
        entity.AddUnitHealthListener(this);
        entity.AddUnitHealthMaximumListener(this);
        entity.AddDisplayHudListener(this);
        _canvas = GetComponent<Canvas>()!;
        GetComponent<CanvasGroup>()!.Alpha = 1;
        _progress0.FillAmount = 1;
        Refresh(entity);
    }

    public void RemoveListeners(GameEntity entity)
    {
        if (entity.hasUnitHealthListener) entity.RemoveUnitHealthListener(this);
        if (entity.hasUnitHealthMaximumListener) entity.RemoveUnitHealthMaximumListener(this);
        if (entity.hasDisplayHudListener) entity.RemoveDisplayHudListener(this);
    }

    public void OnUnitHealth(GameEntity entity, float value) => Refresh(entity);

    public void OnUnitHealthMaximum(GameEntity entity, float value) => Refresh(entity);

    public void OnDisplayHud(GameEntity entity, bool value) => Refresh(entity);

    public void LateStep()
    {
        if (_canvas is not { Enabled: true } || CameraView.Camera is not { } camera) return;
        _canvas.WorldCamera = camera;
        Transform.Rotation = Maths.LookRotation(camera.Transform.Forward);
    }

    void Refresh(GameEntity entity)
    {
        // A missing component or a maximum of zero gives a share of 0, which avoids the division
        // and hides the bar.
        var hasHealth = entity is { hasUnitHealth: true, hasUnitHealthMaximum: true } && entity.unitHealthMaximum.value > 0;
        var share = hasHealth ? Maths.Clamp01(entity.unitHealth.value / entity.unitHealthMaximum.value) : 0;
        // 30 of 40 health gives 0.75 and shows the bar; 40 of 40 gives 1 and hides it. An entity
        // without DisplayHud counts as allowed.
        _canvas.Enabled = share is > 0 and < 1 && entity is not { hasDisplayHud: true, displayHud.value: false };
        _progress1.FillAmount = share;
    }
}
