using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;

/// <summary>
/// The words on the loading screen that say how to play. Loading is over before a new player could read them, so until the first
/// stage is won they stay a little longer than the rest of the screen.
/// </summary>
public sealed class UiHowToPlayView : UiFadingCanvasView
{
    const float ReadingSeconds = 8;

    Tween? reading;

    /// <summary>The rest of the loading screen has gone.</summary>
    public bool StaysInBattle { get; private set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isLoadingGameMenu = true;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        reading.Kill();
        StaysInBattle = false;
        base.OnOpenedStateEvent(entity);
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        StaysInBattle = !StorageData.IslandStageData.IsFirstIslandComplete();
        if (StaysInBattle) reading = Tweens.DelayedCall(ReadingSeconds, () => base.OnClosedStateEvent(entity)).Target(this);
        else base.OnClosedStateEvent(entity);
    }
}
