/*
 * Shows the battle's loading screen, leaving the fade to the base class. The view marks its entity
 * and ties an optional particle effect to the opened and closed events.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;

public sealed class UiLoadingGameMenuView : UiFadingCanvasView
{
    /// <summary>Plays while the screen is shown.</summary>
    public ParticleSystem? Vfx { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isLoadingGameMenu = true;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        base.OnOpenedStateEvent(entity);
        Vfx?.Play();
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        base.OnClosedStateEvent(entity);
        // Clearing also removes particles already in the air, which a plain stop would leave to
        // live out their time.
        Vfx?.Stop(clear: true);
    }
}
