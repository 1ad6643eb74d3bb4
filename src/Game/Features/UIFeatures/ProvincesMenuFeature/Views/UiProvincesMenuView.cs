/*
 * Ties the list of provinces to UI entities. The menu view marks its entity and constructs its
 * item views; an item registers itself as a listener on its own entity, so that changes of
 * availability, progress, texts and selection come back as calls that redraw it. Input travels the
 * other way as request flags: the close button puts one on a new entity, a tap puts one on the
 * item's entity. The views do not carry out these requests themselves.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.ProvincesMenuFeature;

public sealed class UiProvincesMenuView : UiFadingCanvasView
{
    /// <summary>The only children of one parent, in the order of the campaign.</summary>
    public UiProvinceItemView[] Provinces { get; set; } = [];
    public UiProvincesMenuButtonCloseProvincesView CloseButton { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isProvincesMenu = true;
        CloseButton.onClick = () => context.CreateEntity().isRequestHideProvincesMenu = true;
        foreach (var province in Provinces) province.Ctor(context);
        return base.Init(context, entity);
    }
}

public sealed class UiProvincesMenuButtonCloseProvincesView : UiActionButtonView;

public sealed class UiProvinceItemView : UiEntityLinker, IPointerClickHandler, IUiSelectedEventListener, IUiDeselectedEventListener,
    IProvincesMenuItemInfoListener, IProvincesMenuItemProgressListener, IProvincesMenuItemAvailableListener
{
    /// <summary>
    /// The width is the farthest offset from the centre, the time is in seconds, and the last
    /// number counts full swings.
    /// </summary>
    const float ShakeWidth = 7, ShakeTime = 0.4f, Shakes = 3;

    Image picture = null!;
    Tween? shake;

    public Label ProgressLabel { get; set; } = null!;
    public Label DescriptionLabel { get; set; } = null!;

    /// <summary>At the middle of a parent of its own, about which it shakes.</summary>
    public Image LockIcon { get; set; } = null!;

    /// <summary>The padlock of a province that cannot be entered yet, and of one that is won.</summary>
    public Sprite? LockedPicture { get; set; }
    public Sprite? WonPicture { get; set; }
    public Image SelectedIcon { get; set; } = null!;
    /// <summary>The tints of an available item, by its place in the list.</summary>
    public Color EvenColor { get; set; } = Color.White;
    public Color OddColor { get; set; } = Color.White;
    public Color LockColor { get; set; } = Color.Grey;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        picture = GetComponent<Image>()!;
        entity.isProvincesMenuItem = true;
        // Must come before the call of OnProvincesMenuItemAvailable below, which reads the index
        // to choose the tint.
        entity.AddIndex(Transform.SiblingIndex);
        entity.AddProvincesMenuItemInfoListener(this);
        entity.AddProvincesMenuItemProgressListener(this);
        entity.AddProvincesMenuItemAvailableListener(this);
        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        // Called directly so that the item starts locked and unselected, without waiting for a
        // first change of its components.
        OnProvincesMenuItemAvailable(entity, false);
        OnDeselectedEvent(entity);
        return entity;
    }

    /// <summary>
    /// Selection is requested for a locked province too. The padlock shakes in both cases, but on
    /// an available item it is switched off.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        linkedEntity!.isRequestSelfSelect = true;
        var padlock = (RectTransform)LockIcon.Transform;
        // Two shakes at once would both set the padlock's position, so a quick second tap ends the
        // first.
        shake.Kill();
        // The value falls evenly from 1 to 0 and both narrows and drives the swing. At 0.75 the
        // sine is 1 and the offset 7 × 0.75 = 5.25; at 0.25 the sine is -1 and the offset -1.75.
        // It is 0 at both ends, so the padlock starts and comes to rest at its centre.
        shake = Tweens.Run(1, 0, ShakeTime, left => padlock.At(ShakeWidth * left * MathF.Sin(left * Shakes * MathF.Tau), 0)).Ease(Ease.Linear).Target(this);
    }

    public void OnProvincesMenuItemAvailable(UiEntity entity, bool value)
    {
        ProgressLabel.Enabled = value;
        LockIcon.Enabled = !value;
        var tint = entity.index.value % 2 == 0 ? EvenColor : OddColor;
        picture.Color = value ? tint : LockColor;
    }

    public void OnProvincesMenuItemInfo(UiEntity entity, string header, string description) => DescriptionLabel.Text = $"{header}.<br><size=16>{description}";

    public void OnProvincesMenuItemProgress(UiEntity entity, int value)
    {
        ProgressLabel.Text = $"{value}%";
        // 99 still gives the locked picture, 100 the won one. The icon itself is switched on only
        // while the item is unavailable.
        LockIcon.Sprite = value < 100 ? LockedPicture : WonPicture;
    }

    public void OnSelectedEvent(UiEntity entity) => SelectedIcon.Enabled = true;

    public void OnDeselectedEvent(UiEntity entity) => SelectedIcon.Enabled = false;
}
