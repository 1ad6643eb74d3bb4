/*
 * Shows one of two groups by the toggle's active state and turns a tap into a select request. The
 * tap draws nothing; the look follows once the state has changed.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;

public sealed class UiTimeControlMenuView : UiCanvasView
{
    public SceneObject ActiveGroup { get; set; } = null!;
    public SceneObject InactiveGroup { get; set; } = null!;
    public UiTimeControlMenuButtonView Button { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isTimeControlMenu = true;
        Button.onClick = () => entity.isRequestSelfSelect = true;
        entity.OnAnyState(Draw);
        return entity;
    }

    void Draw(UiEntity toggle)
    {
        // Both groups are set from the same flag, so exactly one is active after each draw.
        ActiveGroup.SetActive(toggle.isActiveState);
        InactiveGroup.SetActive(!toggle.isActiveState);
    }
}

public sealed class UiTimeControlMenuButtonView : UiActionButtonView;
