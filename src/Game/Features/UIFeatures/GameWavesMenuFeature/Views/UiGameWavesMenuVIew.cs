/*
 * Shows the wave counter as a label and a fill bar, both redrawn from the progress event for which
 * Init registers the view.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;

public sealed class UiGameWavesMenuVIew : UiCanvasView, IGameWavesMenuProgressListener
{
    public Image ProgressImage { get; set; } = null!;
    public Label ProgressLabel { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameWavesMenu = true;
        entity.AddGameWavesMenuProgressListener(this);
        return entity;
    }

    public void OnGameWavesMenuProgress(UiEntity entity, int current, int total)
    {
        ProgressLabel.SetText($"Wave {current}/{total}");
        // The cast keeps the fraction: wave 2 of 5 fills 0.4, where whole-number division would
        // give 0. A total of zero leaves the bar empty.
        ProgressImage.FillAmount = total > 0 ? (float)current / total : 0;
    }
}
