/*
 * Draws the parts of the unit upgrade menu that repeat or open: squad cards, ability medals, the
 * health and damage rows, and the sheets for an ability or the stats. In Init each view marks its
 * linked entity with a flag and adds itself as a listener, and from then on it redraws in the
 * callbacks. A tap changes no look by itself; it only sets a select request on the entity, and the
 * look follows from the events that come back. Several callbacks also read other components of the
 * entity, so those must be written before the component that is listened to.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using BadgeView = Game.Runtime.Features.UIFeatures.MiscFeatures.UiNavigationMenuOptionView;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

/// <summary>A squad's card or an ability's medal: a tap asks for its selection, and it grows while it is selected.</summary>
public abstract class UiUnitUpgradeMenuSelectableView : UiEntityLinker, IPointerClickHandler, IUiSelectedEventListener, IUiDeselectedEventListener
{
    public RectTransform SizePivot { get; set; } = null!;
    public RectTransform EnabledState { get; set; } = null!;
    public RectTransform DisabledState { get; set; } = null!;

    /// <summary>The same picture in each of the looks.</summary>
    public Image[] Icons { get; set; } = [];
    public float SelectAnimationDuration { get; set; } = .2f;
    public float SelectSize { get; set; } = 1.2f;

    /// <summary>
    /// Subclasses call this first, then set their own marking flag and add their own listeners on
    /// the same entity.
    /// </summary>
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        return entity;
    }

    /// <summary>
    /// Needs a linked entity, so the view must have gone through Ctor before it can be tapped.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = true;

    public void OnSelectedEvent(UiEntity entity) => DrawSelection(entity.isSelected);

    /// <summary>
    /// Both events draw from the entity's current flag instead of assuming a value, so the look
    /// agrees with the entity whichever event calls.
    /// </summary>
    public void OnDeselectedEvent(UiEntity entity) => DrawSelection(entity.isSelected);

    protected virtual void DrawSelection(bool isSelected)
    {
        // Ends a resize that is still running, so that a quick change of selection does not leave
        // two tweens pulling at one scale. The new tween starts from whatever size was reached.
        Tweens.Kill(SizePivot);
        SizePivot.Scale(isSelected ? SelectSize : 1, SelectAnimationDuration).Unscaled();
    }

    protected void ShowIcon(Sprite? picture)
    {
        foreach (var icon in Icons) icon.Sprite = picture;
    }
}

public sealed class UiUnitUpgradeMenuSquadItemView : UiUnitUpgradeMenuSelectableView,
    IUnitUpgradeMenuSquadNavigationIconListener, IUnitUpgradeMenuSquadUnlockIslandListener
{
    /// <summary>Shown only while the squad is selected.</summary>
    public RectTransform[] Selected { get; set; } = [];
    public Label UnlockIslandText { get; set; } = null!;
    public BadgeView Notification { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnitUpgradeMenuSquadItem = true;
        entity.AddUnitUpgradeMenuSquadNavigationIconListener(this);
        entity.AddUnitUpgradeMenuSquadUnlockIslandListener(this);
        entity.OnAnyState(DrawState);
        // The badge is linked to the card's own entity and gets none of its own.
        Notification.Ctor(entity);
        // No selection event has come yet, so this sets the starting look and hides the selected
        // parts.
        DrawSelection(false);
        return entity;
    }

    public void OnUnitUpgradeMenuSquadNavigationIcon(UiEntity entity, Sprite value) => ShowIcon(value);

    public void OnUnitUpgradeMenuSquadUnlockIsland(UiEntity entity, int value) => UnlockIslandText.Text = $"Island {value}";

    protected override void DrawSelection(bool isSelected)
    {
        // The size is animated, while the selected parts switch at once.
        base.DrawSelection(isSelected);
        foreach (var part in Selected) part.SceneObject.SetActive(isSelected);
    }

    void DrawState(UiEntity entity)
    {
        // The two looks exclude each other and depend on the enabled state alone; a locked state
        // changes nothing here.
        EnabledState.SceneObject.SetActive(entity.isEnabledState);
        DisabledState.SceneObject.SetActive(!entity.isEnabledState);
    }
}

/// <summary>Owned, coming with the next upgrade, or later. It is redrawn with its icon, which every update writes.</summary>
public sealed class UiUnitUpgradeMenuAbilityItemView : UiUnitUpgradeMenuSelectableView, IUnitUpgradeMenuAbilityNavigationIconListener
{
    public RectTransform UpgradeNextState { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnitUpgradeMenuAbilityItem = true;
        entity.AddUnitUpgradeMenuAbilityNavigationIconListener(this);
        return entity;
    }

    /// <summary>
    /// The icon triggers the whole redraw, so the enabled and next-upgrade flags must be set on the
    /// entity before it is written. A null icon hides the medal altogether.
    /// </summary>
    public void OnUnitUpgradeMenuAbilityNavigationIcon(UiEntity entity, Sprite? value)
    {
        SceneObject.SetActive(value != null);
        ShowIcon(value);
        EnabledState.SceneObject.SetActive(entity.isEnabledState);
        UpgradeNextState.SceneObject.SetActive(entity.isNextUpgradeState);
        // What remains when neither flag is set. The other two looks are switched independently of
        // each other.
        DisabledState.SceneObject.SetActive(!entity.isEnabledState && !entity.isNextUpgradeState);
    }
}

/// <summary>Health or damage as it is, and what the next level adds. The increase is written last in every update.</summary>
public sealed class UiUnitUpgradeMenuModifierItemView : UiEntityLinker, IUnitUpgradeMenuModifierHeaderListener, IUnitUpgradeMenuModifierTargetListener
{
    /// <summary>
    /// The gain written last. It outlives the purchase until the next target arrives, which is what
    /// CelebrateGain relies on.
    /// </summary>
    int promised;

    public Label HeaderLabel { get; set; } = null!;
    public Label ValueLabel { get; set; } = null!;
    public Label UpgradeLabel { get; set; } = null!;
    public Color GainColor { get; set; }
    public Color NoGainColor { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isUnitUpgradeMenuModifierItem = true;
        entity.AddUnitUpgradeMenuModifierHeaderListener(this);
        entity.AddUnitUpgradeMenuModifierTargetListener(this);
        return entity;
    }

    public void OnUnitUpgradeMenuModifierHeader(UiEntity entity, string value) => HeaderLabel.Text = value;

    /// <summary>
    /// Reads the current value from the entity, so that component must be present and up to date
    /// before the target is written.
    /// </summary>
    public void OnUnitUpgradeMenuModifierTarget(UiEntity entity, int value)
    {
        promised = value;
        ValueLabel.SetText($"{entity.unitUpgradeMenuModifierCurrent.value}");
        // The sign is always written: 12 gives +12, -3 gives -3, and 0 takes the first pattern and
        // gives +0.
        UpgradeLabel.SetText($"{value:+0;-0}");
        // Zero counts as no gain.
        UpgradeLabel.Color = value > 0 ? GainColor : NoGainColor;
        // A locked row hides the increase but keeps its current value in sight.
        UpgradeLabel.SceneObject.SetActive(!entity.isLockedState);
    }

    /// <summary>Call when a level has arrived and the row still shows what that level promised.</summary>
    public void CelebrateGain()
    {
        // Tests the stored gain, not the entity's, because the row has not been redrawn for the
        // new level yet. A gain of zero or less stays still.
        if (promised > 0) ValueLabel.Transform.Punch();
    }
}

/// <summary>A sheet with a name and a text that opens from an ability; a tap on it closes it.</summary>
public abstract class UiUnitUpgradeMenuPanelView : UiSwitchedElementView,
    IPointerClickHandler, IUnitUpgradeMenuStatsLabelListener, IUnitUpgradeMenuStatsDescriptionListener
{
    public Label Label { get; set; } = null!;
    public Label Description { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.AddUnitUpgradeMenuStatsLabelListener(this);
        entity.AddUnitUpgradeMenuStatsDescriptionListener(this);
        return base.Init(context, entity);
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = true;

    /// <summary>
    /// Virtual so that a sheet with more to show can use the arrival of the name as its signal to
    /// redraw.
    /// </summary>
    public virtual void OnUnitUpgradeMenuStatsLabel(UiEntity entity, string value) => Label.Text = value;

    public void OnUnitUpgradeMenuStatsDescription(UiEntity entity, string value) => Description.Text = value;
}

public sealed class UiUnitUpgradeMenuAbilityDescriptionView : UiUnitUpgradeMenuPanelView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnitUpgradeMenuAbilityDescriptionItem = true;
        return entity;
    }
}

/// <summary>All stats are written together with the squad's name.</summary>
public sealed class UiUnitUpgradeMenuStatsView : UiUnitUpgradeMenuPanelView
{
    public Label HealthValue { get; set; } = null!;
    public Label DamageValue { get; set; } = null!;
    public Label DpsValue { get; set; } = null!;
    public Label AttackRateValue { get; set; } = null!;
    public Label RangeValue { get; set; } = null!;
    public Label TargetsValue { get; set; } = null!;
    public Label SpeedValue { get; set; } = null!;
    public Label UpgradesValue { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnitUpgradeMenuStats = true;
        return entity;
    }

    /// <summary>
    /// Replaces the base method without calling it, since the title gets a prefix. Every stat read
    /// below must be on the entity before the name is written; a stat changed alone is not redrawn.
    /// </summary>
    public override void OnUnitUpgradeMenuStatsLabel(UiEntity entity, string value)
    {
        Label.Text = "Stats: " + value;
        // Round lifts halves, so 12.5 shows as 13, where plain rounding to even would give 12.
        HealthValue.SetText($"{UpgradeCatalogue.Round(entity.unitUpgradeMenuStatsHealth.value)}");
        DamageValue.SetText($"{UpgradeCatalogue.Round(entity.unitUpgradeMenuStatsDamage.value)}");
        // One decimal at most, and none when it is zero: 8 shows as 8, and 8.46 as 8.5.
        DpsValue.SetText($"{entity.unitUpgradeMenuStatsDPS.value:0.#}");
        AttackRateValue.SetText($"{entity.unitUpgradeMenuStatsAttackRate.value:0.#} sec");
        RangeValue.Text = entity.unitUpgradeMenuStatsRange.value;
        TargetsValue.Text = entity.unitUpgradeMenuStatsTargets.value;
        SpeedValue.Text = entity.unitUpgradeMenuStatsSpeed.value;
        // Entries 10 and 20 become "10 / 20"; an empty list leaves the label empty.
        UpgradesValue.Text = string.Join(" / ", entity.unitUpgradeMenuStatsUpgrades.value);
    }
}
