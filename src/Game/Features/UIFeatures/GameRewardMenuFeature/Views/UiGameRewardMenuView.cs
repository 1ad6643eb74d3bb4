/*
 * Draws the reward panel from the values that the systems put on its entity. The panel view passes
 * a click on the button on as a request, fits the sheet to the button and words its label by the
 * number of payments. The items panel only constructs its rows, and each row listens on its own
 * entity and counts its amount up.
 */
using Engine;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;

public sealed class UiGameRewardMenuView : UiCanvasView, IGameRewardMenuAdsButtonAvailableListener, IGameRewardMenuTimesPaidListener
{
    public string AdsPlacementId { get; set; } = "";
    public Button ButtonAds { get; set; } = null!;
    public Label ButtonAdsLabel { get; set; } = null!;
    public UiGameRewardMenuItemsPanelView MenuItems { get; set; } = null!;

    /// <summary>Stands in place of the rows when the stage has paid before.</summary>
    public SceneObject NothingPaid { get; set; } = null!;

    /// <summary>Grows downwards by the room for the button.</summary>
    public RectTransform Sheet { get; set; } = null!;
    public float HeightWithButton { get; set; }
    public float HeightWithoutButton { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameRewardMenu = true;
        ButtonAds.Clicked += () => entity.isRequestSelfSelect = true;
        entity.AddGameRewardMenuAdsButtonPlacementId(AdsPlacementId);
        entity.AddGameRewardMenuAdsButtonAvailable(false);
        entity.AddGameRewardMenuAdsButtonAvailableListener(this);
        entity.AddGameRewardMenuTimesPaidListener(this);
        MenuItems.Ctor(context);
        return entity;
    }

    public void OnGameRewardMenuAdsButtonAvailable(UiEntity entity, bool value)
    {
        ButtonAds.SceneObject.SetActive(value);
        // Only the height changes, so the sheet grows or shrinks together with the button.
        Sheet.Size(Sheet.Width, value ? HeightWithButton : HeightWithoutButton);
    }

    public void OnGameRewardMenuTimesPaid(UiEntity entity, int value)
    {
        NothingPaid.SetActive(value == 0);
        // At 0 the advertisement would bring the first payment, at 1 the second, hence the two
        // wordings.
        ButtonAdsLabel.Text = value == 0 ? "Claim again" : "Double rewards";
        if (value > 0) ViewFeedback.Play(FeedbackNames.RewardsPaid);
    }
}

public sealed class UiGameRewardMenuItemsPanelView : Component
{
    public UiGameRewardMenuItemView[] Items { get; set; } = [];

    public void Ctor(UiContext context)
    {
        foreach (var row in Items) row.Ctor(context);
    }
}

/// <summary>One reward. Its amount counts up from what the row showed before.</summary>
public sealed class UiGameRewardMenuItemView : UiElementView, IGameRewardMenuItemInfoListener
{
    const float CountSeconds = .5f;

    /// <summary>
    /// The amount now on the label, and the start of the next count.
    /// </summary>
    int shown;

    public Image Icon { get; set; } = null!;
    public Label Label { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameRewardMenuItem = true;
        // The place among the siblings decides which reward the row shows, because
        // UpdateInfoSystem looks for a reward with the same index. Reordering the rows in the
        // scene reorders the rewards.
        entity.AddIndex(Transform.SiblingIndex);
        entity.AddGameRewardMenuItemInfoListener(this);
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity) => SceneObject.SetActive(true);

    public override void OnClosedStateEvent(UiEntity entity) => SceneObject.SetActive(false);

    public void OnGameRewardMenuItemInfo(UiEntity entity, Sprite icon, string label)
    {
        Icon.Sprite = icon;
        Show(shown);
        Tweens.Kill(this);
        // After a paid advertisement the label runs from 50 to 100, not from 0. Parsing throws on
        // anything but a whole number. The target ties the tween to this row, which lets Kill find
        // it.
        Tweens.Run(shown, int.Parse(label), CountSeconds, Show).Target(this);
    }

    protected override void OnDisabled()
    {
        // Stopped before the reset, or a running count would write its amount back. From 0 the
        // next victory counts up in full.
        Tweens.Kill(this);
        shown = 0;
    }

    void Show(float amount)
    {
        // Kept at every step, so an interrupted count goes on from the number the player last saw.
        shown = (int)MathF.Round(amount);
        Label.SetNumber(shown);
    }
}
