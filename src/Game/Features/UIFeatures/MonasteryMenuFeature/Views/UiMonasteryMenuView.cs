using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;

/// <summary>Shows nothing while the button is disabled.</summary>
public sealed class UiMonasteryMenuView : UiCanvasView, IMonasteryMenuPriceListener, IMonasteryMenuLevelListener
{
    /// <summary>The look before the first battle has set the button's state.</summary>
    public SceneObject Locked { get; set; } = null!;

    /// <summary>The next level is still locked.</summary>
    public SceneObject UnavailableLock { get; set; } = null!;

    /// <summary>The monastery is at its last level.</summary>
    public SceneObject UnavailableLast { get; set; } = null!;
    public SceneObject Inactive { get; set; } = null!;
    public SceneObject Active { get; set; } = null!;
    public Label[] Prices { get; set; } = [];
    public Image[] Icons { get; set; } = [];

    /// <summary>One for each level that can be bought.</summary>
    public Sprite[] LevelIcons { get; set; } = [];
    public UiMonasteryMenuButtonView MonasteryButton { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isMonasteryMenu = true;
        MonasteryButton.onClick = () => entity.isRequestSelfSelect = true;
        entity.AddMonasteryMenuPriceListener(this);
        entity.AddMonasteryMenuLevelListener(this);
        entity.OnAnyState(Draw);
        return entity;
    }

    public void OnMonasteryMenuPrice(UiEntity entity, int value)
    {
        foreach (var label in Prices) label.SetText($"{value}");
    }

    public void OnMonasteryMenuLevel(UiEntity entity, int value)
    {
        // Level 0 says that none can be bought; the grandest building then stands for what was reached or is still locked.
        var sprite = value > 0 ? LevelIcons[Math.Min(value, LevelIcons.Length) - 1] : LevelIcons[^1];
        foreach (var icon in Icons) icon.Sprite = sprite;
    }

    void Draw(UiEntity menu)
    {
        Locked.SetActive(!menu.isEnabledState && !menu.isDisabledState);
        UnavailableLock.SetActive(menu.isUnavailableState && !menu.isMonasteryMenuLevelLast);
        UnavailableLast.SetActive(menu.isUnavailableState && menu.isMonasteryMenuLevelLast);
        Inactive.SetActive(menu.isInactiveState);
        Active.SetActive(menu.isActiveState);
    }
}

public sealed class UiMonasteryMenuButtonView : UiActionButtonView;
