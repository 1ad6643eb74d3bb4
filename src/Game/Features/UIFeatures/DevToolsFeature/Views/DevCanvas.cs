/*
 * Holds the canvas of the developer overlay and its buttons. Each Init puts a mark on the view's
 * entity, by which the systems tell the buttons apart. The pause state comes back as an event to
 * the pause button, which changes its label, and to the end-phase button, which locks itself.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.DevToolsFeature;

public sealed class DevCanvas : UiCanvasView, IDevToolsIslandNameListener
{
    /// <summary>The one that opens the canvas has to stand outside of it.</summary>
    public UiEntityButtonView[] Buttons { get; set; } = [];
    public Label LevelName { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isDevTools = true;
        entity.AddDevToolsIslandNameListener(this);
        // A button that is switched off in the scene is not set up, so it never gets its mark.
        foreach (var button in Buttons)
            if (button.Enabled && button.SceneObject.ActiveSelf) button.Ctor(context);
        return entity;
    }

    public void OnDevToolsIslandName(UiEntity entity, string value) => LevelName.Text = value;
}

public sealed class UiButtonDevToolsDisplayedView : UiEntityButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isDevToolsButtonDisplayed = true;
        return entity;
    }
}

public sealed class UiButtonDevToolsPauseGameView : UiEntityButtonView, IDevToolsGamePauseListener
{
    public Label Label { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isDevToolsButtonPause = true;
        entity.AddDevToolsGamePauseListener(this);
        return entity;
    }

    /// <summary>
    /// Shows what the next tap does: go on while paused, pause while running.
    /// </summary>
    public void OnDevToolsGamePause(UiEntity entity, bool value) => Label.Text = value ? ">" : "II";
}

/// <summary>Acts only when its fill is nearly full, and every tap empties that.</summary>
public sealed class UiButtonDevToolsEndPhaseView : UiEntityButtonView, IDevToolsGamePauseListener
{
    /// <summary>
    /// The refill is linear over 1 second, so the button is ready again 0.9 seconds after the last
    /// tap.
    /// </summary>
    const float ReadyFill = 0.9f, RefillTime = 1, PausedAlpha = 0.5f;

    /// <summary>
    /// Kept so that the next tap can stop a refill that is still running.
    /// </summary>
    Tween? refill;
    bool isPaused;

    public Image Fill { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isDevToolsButtonEndPhase = true;
        entity.AddDevToolsGamePauseListener(this);
        return entity;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // Only the base call passes the tap on. A tap that comes too early or during a pause just
        // starts the refill over.
        if (Fill.FillAmount >= ReadyFill && !isPaused) base.OnPointerClick(pointer);
        // Without this, the old refill would go on filling the image alongside the new one.
        refill.Kill();
        Fill.FillAmount = 0;
        refill = Fill.FillTo(1, RefillTime).Ease(Ease.Linear);
    }

    /// <summary>
    /// Keeps its own copy of the pause for the check in OnPointerClick, besides locking the entity
    /// and fading the button.
    /// </summary>
    public void OnDevToolsGamePause(UiEntity entity, bool value)
    {
        isPaused = value;
        entity.isButtonInteractable = !value;
        GetComponent<CanvasGroup>()!.Alpha = value ? PausedAlpha : 1;
    }
}
