/*
 * Shows one building's healing badge by listening to the badge's own UI entity. Init marks that
 * entity, registers the view for seven values and wires the heart's tap; from then on a listener
 * either copies its value straight into a widget or stores a flag. Draw works out from the two
 * flags together what is visible. SetBuildingId needs the entity to be linked already, and the id
 * it writes is the one that a tap on the heart reads.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;

/// <summary>The badge over a building: a heart where a wounded squad can go, or the squad inside with its timer.</summary>
public sealed class SquadHealingItemView : UiEntityLinker,
    ISquadHealingMenuItemTimeListener, ISquadHealingMenuItemTimePercentListener, ISquadHealingMenuItemTimerActiveListener,
    ISquadHealingMenuItemHealingButtonActiveListener, ISquadHealingMenuItemIconListener, ISquadsMenuSpriteListener, ISquadsMenuFrameSpriteListener
{
    public Image _unitImage = null!;
    public Image _bannerImage = null!;
    public Image _frameImage = null!;
    public SceneObject _healingButtonImage = null!;
    public PointerClickHandler _heartTaps = null!;
    public SceneObject _timerContainer = null!;
    public Image _timerImage = null!;
    public Label _timerText = null!;

    /// <summary>
    /// Kept as fields because the two flags arrive in separate calls, while Draw needs both. They
    /// start false, so the badge is hidden until one is reported.
    /// </summary>
    bool hasTimer, hasHeart;

    /// <summary>On the island map the badge has no entity and shows nothing.</summary>
    public void MetaCtor() => Draw();

    public void SetBuildingId(int id) => linkedEntity!.ReplaceSquadHealingMenuItemBuildingId(id);

    /// <summary>
    /// Rounds to the nearest whole number: 4.6 shows 5 and 0.4 shows 0. MathF.Round takes an exact
    /// half to the even neighbour, so 2.5 shows 2.
    /// </summary>
    public void OnSquadHealingMenuItemTime(UiEntity entity, float value) => _timerText.SetNumber((int)MathF.Round(value));

    public void OnSquadHealingMenuItemTimePercent(UiEntity entity, float value) => _timerImage.FillAmount = value;

    public void OnSquadHealingMenuItemTimerActive(UiEntity entity, bool value)
    {
        hasTimer = value;
        Draw();
    }

    public void OnSquadHealingMenuItemHealingButtonActive(UiEntity entity, bool value)
    {
        hasHeart = value;
        Draw();
    }

    public void OnSquadHealingMenuItemIcon(UiEntity entity, Sprite value) => _unitImage.Sprite = value;

    public void OnSquadsMenuSprite(UiEntity entity, Sprite value) => _bannerImage.Sprite = value;

    public void OnSquadsMenuFrameSprite(UiEntity entity, Sprite value) => _frameImage.Sprite = value;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isSquadHealingMenuItem = entity.isGameCleanup = true;
        entity.AddSquadHealingMenuItemTimeListener(this);
        entity.AddSquadHealingMenuItemTimePercentListener(this);
        entity.AddSquadHealingMenuItemTimerActiveListener(this);
        entity.AddSquadHealingMenuItemHealingButtonActiveListener(this);
        entity.AddSquadHealingMenuItemIconListener(this);
        entity.AddSquadsMenuSpriteListener(this);
        entity.AddSquadsMenuFrameSpriteListener(this);
        entity.AddSquadHealingMenuItemHeartButtonTransform(_healingButtonImage.Transform);
        // The heart counts as part of its building: else a tap on it would send the squad to whatever tile lies behind.
        _heartTaps.onClick = () => Contexts.sharedInstance.game.CreateEntity().AddRequestBuildingSelect(entity.squadHealingMenuItemBuildingId.value);
        Draw();
        return entity;
    }

    void Draw()
    {
        GetComponent<Canvas>()!.Enabled = hasTimer || hasHeart;
        _timerContainer.SetActive(hasTimer);
        // The timer wins when both flags are set. hasHeart is kept meanwhile, so the heart returns
        // by itself once the timer stops.
        _healingButtonImage.SetActive(hasHeart && !hasTimer);
    }
}
