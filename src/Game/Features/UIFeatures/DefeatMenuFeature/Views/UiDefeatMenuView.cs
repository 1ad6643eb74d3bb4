/*
 * Draws the defeat screen. Init marks the entity, which lets the display system find it,
 * subscribes to the level information and sets up the restart and exit buttons; the number of the
 * stage is written when that information arrives.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.DefeatMenuFeature;

public sealed class UiDefeatMenuView : UiCanvasView, IIslandLevelInfoListener
{
    public Label Level { get; set; } = null!;
    public SceneObject[] Stars { get; set; } = [];
    public UiButtonRestartView Restart { get; set; } = null!;
    public UiButtonExitView Exit { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isDefeatMenu = true;
        entity.AddIslandLevelInfoListener(this);
        Restart.Ctor(context);
        Exit.Ctor(context);
        return entity;
    }

    public void OnIslandLevelInfo(UiEntity entity, int islandId, int levelId, int stars, bool countsAllStars)
    {
        // The ids count from zero and the label from one: island 0, level 4 reads 1-5.
        Level.SetText($"{islandId + 1}-{levelId + 1}");
        // A defeat earns none, whatever the stage has earned before.
        foreach (var star in Stars) star.SetActive(false);
    }
}
