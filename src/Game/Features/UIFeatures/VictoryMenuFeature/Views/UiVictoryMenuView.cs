using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.VictoryMenuFeature;

public sealed class UiVictoryMenuView : UiCanvasView, IIslandLevelInfoListener, IShowContinueButtonListener, IHideContinueButtonListener
{
    /// <summary>A tap that was still meant for the battle must not skip the screen.</summary>
    const float ContinueDelay = .5f;

    public Label Level { get; set; } = null!;

    /// <summary>In the order in which they are earned.</summary>
    public SceneObject[] Stars { get; set; } = [];

    /// <summary>Holds <see cref="Stars"/> and the places of those that are missing.</summary>
    public SceneObject AllStars { get; set; } = null!;

    /// <summary>Shown instead where a battle wins one star at most.</summary>
    public SceneObject OnlyStar { get; set; } = null!;

    /// <summary>Says how the missing stars are earned.</summary>
    public SceneObject StarsHint { get; set; } = null!;
    public UiVictoryContinueButtonView CloseMenu { get; set; } = null!;
    public CanvasGroup CloseCanvasGroup { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isVictoryMenu = true;
        entity.AddIslandLevelInfoListener(this);
        entity.AddShowContinueButtonListener(this);
        entity.AddHideContinueButtonListener(this);
        CloseMenu.onClick = () => context.CreateEntity().isRequestHideVictoryMenu = true;
        CloseCanvasGroup.SetShown(false);
        return entity;
    }

    public void OnIslandLevelInfo(UiEntity entity, int islandId, int levelId, int stars, bool countsAllStars)
    {
        Level.SetText($"{islandId + 1}-{levelId + 1}");
        for (var index = 0; index < Stars.Length; index++) Stars[index].SetActive(index < stars);
        AllStars.SetActive(countsAllStars);
        OnlyStar.SetActive(!countsAllStars && stars > 0);
        StarsHint.SetActive(countsAllStars && stars < Stars.Length);
    }

    public void OnShowContinueButton(UiEntity entity)
    {
        CloseCanvasGroup.SetShown(false);
        CloseCanvasGroup.FadeShown(true).Delay(ContinueDelay).Unscaled();
    }

    public void OnHideContinueButton(UiEntity entity) => CloseCanvasGroup.FadeShown(false);
}

public sealed class UiVictoryContinueButtonView : UiActionButtonView;
