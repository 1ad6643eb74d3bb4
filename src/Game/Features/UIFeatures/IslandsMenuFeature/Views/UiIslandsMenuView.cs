/*
 * Binds the island menu's widgets to its UI entity. Taps only set request flags or create a
 * request entity; the menu's systems decide, and their results come back through the listener
 * methods as island info and arrow states. Init also constructs the strip and the lock panel with
 * the same context.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.IslandsMenuFeature;

public sealed class UiIslandsMenuView : UiCanvasView, IIslandInfoListener, IIslandMenuButtonPreviousEnabledListener, IIslandMenuButtonNextEnabledListener
{
    const float HeadlineDip = 0.9f, HeadlineTime = 0.3f;

    public UiIslandsMenuButtonPreviousIslandView PreviousButton { get; set; } = null!;
    public UiIslandsMenuButtonNextIslandView NextButton { get; set; } = null!;
    public UiIslandsMenuButtonOpenProvincesView ProvincesButton { get; set; } = null!;

    /// <summary>Holds both labels, and springs when they change.</summary>
    public RectTransform Headline { get; set; } = null!;
    public Label HeaderLabel { get; set; } = null!;
    public Label DescriptionLabel { get; set; } = null!;
    public UiIslandsMenuLockPanelView LockPanel { get; set; } = null!;
    public UiProvinceProgressMenuView ProvinceProgressView { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isIslandsMenu = true;
        PreviousButton.onClick = () => entity.isRequestSetIslandMenuPreviousIsland = true;
        NextButton.onClick = () => entity.isRequestSetIslandMenuNextIsland = true;
        ProvincesButton.onClick = () => context.CreateEntity().isRequestShowProvincesMenu = true;
        // SwitchIslandSystem reads these values when it serves a request, so both components must
        // exist from the start. False refuses a switch until UpdateInfoSystem has written the
        // state of the selected island.
        entity.AddIslandMenuButtonPreviousEnabled(false);
        entity.AddIslandMenuButtonNextEnabled(false);
        entity.AddIslandInfoListener(this);
        entity.AddIslandMenuButtonPreviousEnabledListener(this);
        entity.AddIslandMenuButtonNextEnabledListener(this);
        ProvinceProgressView.Ctor(context);
        LockPanel.Ctor(context);
        return base.Init(context, entity);
    }

    public void OnIslandInfo(UiEntity entity, string header, string description)
    {
        DescriptionLabel.Text = description;
        // One move of the map can refresh the info twice, at the threshold and at the end.
        // Returning on an unchanged header keeps the headline from springing again, while the
        // description above is still updated.
        if (HeaderLabel.Text == header) return;
        HeaderLabel.Text = header;
        // An earlier spring must stop first, or two tweens would drive the same scale. The new one
        // starts at 0.9 and reaches 1 in 0.3 seconds, with BackOut going slightly past 1 before it
        // settles.
        Tweens.Kill(Headline);
        Headline.LocalScale = new(HeadlineDip);
        Headline.Scale(1, HeadlineTime).Ease(Ease.BackOut);
    }

    public void OnIslandMenuButtonPreviousEnabled(UiEntity entity, bool value) => PreviousButton.ShowEnabled(value);

    public void OnIslandMenuButtonNextEnabled(UiEntity entity, bool value) => NextButton.ShowEnabled(value);
}

/// <summary>A dim arrow still takes taps, so that the refusal is heard.</summary>
public abstract class UiIslandsMenuArrowView : UiActionButtonView
{
    const float DimAlpha = 0.25f;

    public Image Icon { get; set; } = null!;

    /// <summary>
    /// Changes only the icon's alpha, to 1 or 0.25. The refusal itself is decided in
    /// SwitchIslandSystem from the same enabled value.
    /// </summary>
    public void ShowEnabled(bool value) => Icon.Alpha = value ? 1 : DimAlpha;
}

public sealed class UiIslandsMenuButtonPreviousIslandView : UiIslandsMenuArrowView;

public sealed class UiIslandsMenuButtonNextIslandView : UiIslandsMenuArrowView;

public sealed class UiIslandsMenuButtonOpenProvincesView : UiActionButtonView;
