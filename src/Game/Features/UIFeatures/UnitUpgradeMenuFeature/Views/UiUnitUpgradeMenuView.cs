/*
 * Draws the upgrade screen from its entity and links the views that stand on it. Init adds the
 * listeners and gives the stats sheet, rows, cards, medals and descriptions entities of their own,
 * numbered by their place in the arrays. The level callback redraws the header, stage, stars and
 * button area from components that must already be written, and compares with the slot and level
 * shown before to tell a purchase from a change of squad. Price and affordability have callbacks
 * of their own. The begin and end events of an upgrade drive the overlay, the cheering and the
 * particles.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

/// <summary>The barracks' screen. All values of the header are written together, so it is redrawn whole when the level is.</summary>
public sealed class UiUnitUpgradeMenuView : UiCanvasView, IUnitUpgradeMenuLevelListener, IUnitUpgradeMenuPriceListener, IUnitUpgradeEnoughCurrencyListener,
    IUnitUpgradeMenuUpgradeProcessBegunEventListener, IUnitUpgradeMenuUpgradeProcessEndEventListener
{
    const float OverlayFadeSeconds = .5f;

    /// <summary>
    /// What the last level callback drew. Slot -1 matches no squad, so the first drawing never
    /// counts as a rise.
    /// </summary>
    int shownSlot = -1, shownLevel;

    public SquadStageView Stage { get; set; } = null!;
    public Image BannerIcon { get; set; } = null!;
    public Image Pennant { get; set; } = null!;

    /// <summary>One for each squad slot.</summary>
    public Sprite[] Pennants { get; set; } = [];
    public Label SquadNameLabel { get; set; } = null!;
    public Label SquadLevelLabel { get; set; } = null!;
    public UiMetaUpgradeLevelStarView[] UpgradeStars { get; set; } = [];

    public UiUnitUpgradeMenuButtonView UpgradeButton { get; set; } = null!;
    public Label UpgradePriceLabel { get; set; } = null!;
    public Color DefaultPriceColor { get; set; }
    public Color NotEnoughPriceColor { get; set; }

    /// <summary>Takes the button's place, together with the object that it stands on.</summary>
    public Label UpgradeMessage { get; set; } = null!;
    public Image MessageIcon { get; set; } = null!;
    public Sprite LockedIcon { get; set; } = null!;
    public Sprite FullyUpgradedIcon { get; set; } = null!;

    public UiUnitUpgradeMenuStatsView StatsView { get; set; } = null!;
    public UiUnitUpgradeMenuModifierItemView[] Modifiers { get; set; } = [];
    public UiUnitUpgradeMenuSquadItemView[] Squads { get; set; } = [];
    public UiUnitUpgradeMenuAbilityItemView[] Abilities { get; set; } = [];
    public UiUnitUpgradeMenuAbilityDescriptionView[] AbilityDescriptions { get; set; } = [];

    /// <summary>Lies over the bars, too, and takes all taps during an upgrade.</summary>
    public CanvasGroup UpgradeProcessOverlay { get; set; } = null!;

    /// <summary>An upgrade lasts as long as this effect emits.</summary>
    public ParticleSystem UpgradeProcessVfx { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isUnitUpgradeMenu = true;
        // Publishes the effect's length on the entity, so a change to the particle settings also
        // changes the duration found there.
        entity.AddUnitUpgradeMenuUpgradeProcessDuration(UpgradeProcessVfx.Settings.Duration);
        entity.AddUnitUpgradeMenuLevelListener(this);
        entity.AddUnitUpgradeMenuPriceListener(this);
        entity.AddUnitUpgradeEnoughCurrencyListener(this);
        entity.AddUnitUpgradeMenuUpgradeProcessBegunEventListener(this);
        entity.AddUnitUpgradeMenuUpgradeProcessEndEventListener(this);
        // Only leaves a request on the entity; nothing is bought or redrawn here.
        UpgradeButton.onClick = () => entity.isRequestSelfUnitUpgradeMenuButtonUpgrade = true;
        // Starts invisible and lets taps through until an upgrade begins.
        UpgradeProcessOverlay.Alpha = 0;
        UpgradeProcessOverlay.BlocksRaycasts = false;

        StatsView.Ctor(context);
        // The place in each array becomes the entity's index, so reordering an array changes what
        // a view stands for. The first modifier row is health and the second damage, as in
        // UpgradeCatalogue.
        LinkInOrder(Modifiers);
        LinkInOrder(Squads);
        LinkInOrder(Abilities);
        LinkInOrder(AbilityDescriptions);
        return entity;
    }

    public void OnUnitUpgradeMenuLevel(UiEntity entity, int value)
    {
        var squad = entity.unitUpgradeMenuSquad;
        var stars = entity.unitUpgradeMenuStarsCount.value;
        // A negative star count marks a squad that is still locked; zero is an unlocked squad
        // without stars.
        var isUnlocked = stars >= 0;
        // Must be worked out before the two fields are overwritten. Going from level 2 to 3 in one
        // slot is a rise; switching from a squad at level 2 to another at level 5 is not.
        var hasRisen = squad.slot == shownSlot && value > shownLevel;
        (shownSlot, shownLevel) = (squad.slot, value);

        Stage.Show(squad.slot, squad.followers, isUnlocked);
        // The slot indexes the array directly, so there must be a pennant for each slot.
        Pennant.Sprite = Pennants[squad.slot];
        BannerIcon.Sprite = entity.unitUpgradeMenuBannerIcon.value;
        SquadNameLabel.Text = entity.unitUpgradeMenuSquadName.value;
        // Levels count from 0 inside and from 1 on the screen: 0 shows as Lv.1.
        SquadLevelLabel.SetText($"Lv.{value + 1}");
        if (hasRisen) SquadLevelLabel.Transform.Parent!.Punch();

        for (var i = 0; i < UpgradeStars.Length; i++)
        {
            UpgradeStars[i].SceneObject.SetActive(i < entity.unitUpgradeMenuStarsLimit.value);
            // With 2 stars, a limit of 4 and a threshold level ahead, places 0 and 1 are filled, 2
            // is marked as next, 3 is empty and the rest are hidden. A negative count fills and
            // marks none.
            UpgradeStars[i].Show(isFilled: i < stars, isNext: i == stars && entity.unitUpgradeMenuThresholdLevel.value, dropsIn: hasRisen);
        }

        // Button and message share one place, so exactly one of them is active. The message is
        // written even while hidden.
        UpgradeButton.SceneObject.SetActive(!entity.isLockedState);
        UpgradeMessage.SceneObject.Parent!.SetActive(entity.isLockedState);
        UpgradeMessage.Text = isUnlocked ? "Fully upgraded" : $"Unlocks on island {entity.unitUpgradeMenuSquadUnlockIsland.value}";
        MessageIcon.Sprite = isUnlocked ? FullyUpgradedIcon : LockedIcon;
        // The rows still hold the gain of the level just bought, so this works only while their
        // new targets are written after the level.
        if (hasRisen)
            foreach (var row in Modifiers) row.CelebrateGain();
    }

    public void OnUnitUpgradeMenuPrice(UiEntity entity, int value) => UpgradePriceLabel.SetText($"{value}");

    public void OnUnitUpgradeEnoughCurrency(UiEntity entity, bool value) => UpgradePriceLabel.Color = value ? DefaultPriceColor : NotEnoughPriceColor;

    public void OnUnitUpgradeMenuUpgradeProcessBegunEvent(UiEntity entity) => ShowProcess(entity, isRunning: true);

    public void OnUnitUpgradeMenuUpgradeProcessEndEvent(UiEntity entity) => ShowProcess(entity, isRunning: false);

    void ShowProcess(UiEntity entity, bool isRunning)
    {
        // Without the effect neither event does anything. The flag has to stay the same from begin
        // to end, or the overlay would remain up and go on blocking taps.
        if (!entity.isUnitUpgradeMenuUpgradeEffectEnabled) return;
        Tweens.Kill(UpgradeProcessOverlay);
        // Blocking switches at once, while the picture takes half a second to fade. Taps therefore
        // pass again as soon as the upgrade ends.
        UpgradeProcessOverlay.BlocksRaycasts = isRunning;
        UpgradeProcessOverlay.Fade(isRunning ? 1 : 0, OverlayFadeSeconds).Ease(Ease.Linear);
        Stage.Cheer(isRunning);
        if (isRunning) UpgradeProcessVfx.Play();
        else UpgradeProcessVfx.Stop();
    }

    /// <summary>
    /// Ctor links each view to an entity, and the index is added to that entity straight
    /// afterwards.
    /// </summary>
    void LinkInOrder(Core.UiEntityLinker[] parts)
    {
        for (var i = 0; i < parts.Length; i++) parts[i].Ctor(context).AddIndex(i);
    }
}

/// <summary>Where the selected squad stands alive, behind the screen's controls.</summary>
public abstract class SquadStageView : Component
{
    public abstract void Show(int slot, int followers, bool isUnlocked);

    /// <summary>
    /// Called with true when an upgrade begins and with false when it ends.
    /// </summary>
    public abstract void Cheer(bool isCheering);
}

public sealed class UiUnitUpgradeMenuButtonView : ButtonsFeature.UiActionButtonView
{
    public Image EnabledImage { get; set; } = null!;
    public Image DisabledImage { get; set; } = null!;

    /// <summary>Changes only the look: a locked button still reports its taps.</summary>
    public void SetLocked(bool value)
    {
        // Exactly one of the two images is enabled.
        EnabledImage.Enabled = !value;
        DisabledImage.Enabled = value;
    }
}

public sealed class UiMetaUpgradeLevelStarView : Component
{
    public RectTransform Empty { get; set; } = null!;
    public RectTransform Filled { get; set; } = null!;

    /// <summary>The star that the next upgrade brings.</summary>
    public RectTransform NextUpgrade { get; set; } = null!;

    /// <param name="dropsIn">A star that was not filled before falls into its place.</param>
    public void Show(bool isFilled, bool isNext, bool dropsIn)
    {
        // Must be read before Filled is switched on below, or no star would ever count as new.
        var isNew = dropsIn && isFilled && !Filled.SceneObject.ActiveSelf;
        Filled.SceneObject.SetActive(isFilled);
        NextUpgrade.SceneObject.SetActive(isNext);
        // The empty place stays visible under a star that is dropping in, since that star starts
        // away from it.
        Empty.SceneObject.SetActive(isNew || !isFilled && !isNext);
        if (!isNew) return;

        // Sets the starting pose, larger, higher and tilted, from which the tweens lead back to
        // rest. The turn ends after .4 seconds, before the fall and the shrinking end at .6.
        Filled.LocalScale = new(3.4f);
        Filled.AnchoredPosition = new(0, 34);
        Filled.LocalEulerAngles = new(0, 0, 70);
        Filled.Scale(1, .6f).Ease(Ease.BounceOut);
        Filled.MoveAnchoredY(0, .6f).Ease(Ease.BounceOut);
        Filled.Rotate(default, .4f);
    }
}

static class Punches
{
    /// <summary>Draws the eye to a number that has just grown.</summary>
    public static void Punch(this Transform target)
    {
        // A second punch ends the first and starts again from full size, so the target still
        // settles at scale 1.
        Tweens.Kill(target);
        target.LocalScale = new(1.5f);
        target.Scale(1, .45f).Ease(Ease.BackOut);
    }
}
