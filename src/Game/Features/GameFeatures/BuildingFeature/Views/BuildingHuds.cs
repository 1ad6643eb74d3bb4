using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

/// <summary>A sign over a building. Its object needs a canvas group.</summary>
public abstract class BuildingHudView : Component, IDisplayHudListener
{
    CanvasGroup canvasGroup = null!;

    // The sign's own opacity, and that of all signs, which the end of the battle takes away.
    float _hudAlpha = 1, _hudAlphaMain = 1;

    /// <param name="entity">None on the island map, where the sign stays hidden.</param>
    public void Ctor(GameEntity? entity)
    {
        canvasGroup = GetComponent<CanvasGroup>()!;
        MetaInit();
        if (entity != null)
        {
            Init(entity);
            entity.AddDisplayHudListener(this);
        }
        Show();
    }

    public void OnDisplayHud(GameEntity entity, bool value)
    {
        if (value) Show();
        else Hide();
    }

    public void Show() => SetHUDAlphaMain(1);

    public void Hide() => SetHUDAlphaMain(0);

    /// <summary>Listens to what the sign shows.</summary>
    protected abstract void Init(GameEntity entity);

    /// <summary>The look before anything has happened to the building.</summary>
    protected virtual void MetaInit() => SetHUDAlpha(0);

    protected void SetHUDAlpha(float alpha)
    {
        _hudAlpha = alpha;
        canvasGroup.Alpha = Math.Clamp(_hudAlpha, 0, _hudAlphaMain);
    }

    void SetHUDAlphaMain(float alpha)
    {
        _hudAlphaMain = alpha;
        SetHUDAlpha(_hudAlpha);
    }
}

/// <summary>Shown while the building is damaged and stands. What a hit took lingers behind the bar; regeneration makes the bar pulse.</summary>
public sealed class BuildingHealthHUD : BuildingHudView, IBuildingHealthPercentListener, IStep
{
    const float LingerSeconds = .3f, ShrinkSeconds = .5f;

    /// <summary>Both are filled by their width, so that their round ends keep their shape.</summary>
    public Image _backFill = null!, _frontFill = null!;
    public float _blinkSpeed = 1;

    Color _baseColor;
    float fullWidth;
    float fillBeforeLoss;
    float secondsSinceLoss = float.MaxValue;

    public void OnBuildingHealthPercent(GameEntity entity, float value)
    {
        secondsSinceLoss = float.MaxValue;
        var before = GetFill(_frontFill);
        SetFill(_frontFill, value);
        if (value < before) ShowLoss(before);
        else
        {
            SetFill(_backFill, value);
            _frontFill.Color = Color.Lerp(_baseColor, Color.White, Maths.PingPong((float)Clock.Now * _blinkSpeed, 1));
        }
        SetHUDAlpha(value is > 0 and < 1 ? 1 : 0);
    }

    /// <summary>Not a tween: a siege hits several times a second, and each would leave garbage.</summary>
    public void Step()
    {
        if (secondsSinceLoss > LingerSeconds + ShrinkSeconds) return;
        secondsSinceLoss += Time.deltaTimeTween;
        SetFill(_backFill, Maths.Lerp(fillBeforeLoss, GetFill(_frontFill), (secondsSinceLoss - LingerSeconds) / ShrinkSeconds));
    }

    protected override void Init(GameEntity entity) => entity.AddBuildingHealthPercentListener(this);

    protected override void MetaInit()
    {
        base.MetaInit();
        _baseColor = _frontFill.Color;
        fullWidth = _frontFill.RectTransform.SizeDelta.X;
    }

    void ShowLoss(float before)
    {
        _frontFill.Color = _baseColor;
        SetFill(_backFill, before);
        fillBeforeLoss = before;
        secondsSinceLoss = 0;
    }

    float GetFill(Image bar) => bar.RectTransform.SizeDelta.X / fullWidth;

    void SetFill(Image bar, float fill) => bar.RectTransform.SizeDelta = bar.RectTransform.SizeDelta with { X = Maths.Clamp01(fill) * fullWidth };
}

/// <summary>The dial of a shrine that is being cleansed.</summary>
public sealed class BuildingInfectedHUD : BuildingHudView, IBuildingShrineCleansingPercentListener
{
    public Image _frontFill = null!;

    /// <summary>The start and the end of a cleansing set the percentage, too.</summary>
    public void OnBuildingShrineCleansingPercent(GameEntity entity, float value)
    {
        _frontFill.FillAmount = value;
        SetHUDAlpha(entity.hasBuildingShrineCleansingTimeCounter ? 1 : 0);
    }

    protected override void Init(GameEntity entity) => entity.AddBuildingShrineCleansingPercentListener(this);
}

/// <summary>The dial of a shrine that gathers mana.</summary>
public sealed class BuildingNormalHUD : BuildingHudView,
    IBuildingManaChargingStateStartEventListener, IBuildingManaChargingStateStopEventListener, IBuildingManaChargedPercentListener
{
    public Image _frontFill = null!;

    public void OnBuildingManaChargingStateStartEvent(GameEntity entity) => SetHUDAlpha(1);

    public void OnBuildingManaChargingStateStopEvent(GameEntity entity) => SetHUDAlpha(0);

    public void OnBuildingManaChargedPercent(GameEntity entity, float value) => _frontFill.FillAmount = value;

    protected override void Init(GameEntity entity)
    {
        entity.AddBuildingManaChargingStateStartEventListener(this);
        entity.AddBuildingManaChargingStateStopEventListener(this);
        entity.AddBuildingManaChargedPercentListener(this);
    }
}

/// <summary>The shield of a shrine that a hero has come to protect.</summary>
public sealed class BuildingShieldHUD : BuildingHudView, IBuildingShrineProtectedStateStartEventListener, IBuildingShrineProtectedStateEndEventListener
{
    public void OnBuildingShrineProtectedStateStartEvent(GameEntity entity) => SetHUDAlpha(1);

    public void OnBuildingShrineProtectedStateEndEvent(GameEntity entity) => SetHUDAlpha(0);

    protected override void Init(GameEntity entity)
    {
        entity.AddBuildingShrineProtectedStateStartEventListener(this);
        entity.AddBuildingShrineProtectedStateEndEventListener(this);
    }
}
