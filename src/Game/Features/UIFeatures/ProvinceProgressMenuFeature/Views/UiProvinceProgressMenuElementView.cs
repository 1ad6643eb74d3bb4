/*
 * Shows one island of the strip as an icon, a check mark and a divider, and turns taps into select
 * requests. The strip view constructs the element once and calls SetActive for each new province;
 * afterwards events on the linked entity change the sprites and the icon's size. Construction has
 * to come first, since SetActive uses the linked entity.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;

/// <summary>An island on the strip.</summary>
public sealed class UiProvinceProgressMenuElementView : UiEntityLinker, IPointerClickHandler, IUiSelectedEventListener, IUiDeselectedEventListener,
    IProvinceProgressMenuIslandLockListener, IProvinceProgressMenuIslandUnlockListener,
    IProvinceProgressMenuIslandHeadListener, IProvinceProgressMenuIslandCompleteListener
{
    /// <summary>
    /// Must stay below every real id: ProvinceProgressItemInitializeSystem takes the highest id
    /// plus one, so -1 makes the first island 0.
    /// </summary>
    const int NoIsland = -1;
    const float SelectedScale = 1.2f, ScaleTime = 0.6f;

    Tween? scaling;

    public Image Icon { get; set; } = null!;
    public Image Check { get; set; } = null!;

    /// <summary>The way that leads here from the island before.</summary>
    public Image Divider { get; set; } = null!;
    public Sprite LockedSprite { get; set; } = null!;
    public Sprite UnlockedSprite { get; set; } = null!;
    public Sprite HeadSprite { get; set; } = null!;
    public Sprite CompletedSprite { get; set; } = null!;
    public Sprite LockDividerSprite { get; set; } = null!;
    public Sprite UnlockDividerSprite { get; set; } = null!;

    public int IslandId => linkedEntity?.id.value ?? NoIsland;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.AddProvinceProgressMenuIslandLockListener(this);
        entity.AddProvinceProgressMenuIslandUnlockListener(this);
        entity.AddProvinceProgressMenuIslandHeadListener(this);
        entity.AddProvinceProgressMenuIslandCompleteListener(this);
        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        return entity;
    }

    /// <summary>Forgets the island of the last province, and asks for a new one if it is in the row.</summary>
    public void SetActive(bool active)
    {
        var item = linkedEntity!;
        item.ReplaceId(NoIsland);
        // A leftover isSelected would make SelectSystem ignore the item when its new island is
        // selected, and leftover events would still speak of the last province.
        item.isSelected = item.isSelectedEvent = item.isDeselectedEvent = false;
        item.isProvinceProgressMenuItem = item.isRequestSelfProvinceProgressItemInitialize = active;
        // The flags are cleared without raising a deselected event, so the icon is sent back to
        // normal size here.
        ScaleIcon(item);
        SceneObject.SetActive(active);
    }

    /// <summary>
    /// Or-ing keeps a request that is already set; plain assignment would let a tap on a locked
    /// item erase the one raised by ProvinceProgressSelectedStateSystem.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect |= !linkedEntity.isProvinceProgressMenuItemLocked;

    public void OnSelectedEvent(UiEntity entity) => ScaleIcon(entity);

    public void OnDeselectedEvent(UiEntity entity) => ScaleIcon(entity);

    public void OnProvinceProgressMenuIslandLock(UiEntity entity) => Show(LockedSprite);

    public void OnProvinceProgressMenuIslandUnlock(UiEntity entity) => Show(UnlockedSprite);

    public void OnProvinceProgressMenuIslandHead(UiEntity entity) => Show(HeadSprite);

    public void OnProvinceProgressMenuIslandComplete(UiEntity entity) => Show(CompletedSprite);

    /// <summary>
    /// The state is told by comparing sprites, so the locked and completed sprites must differ from
    /// the others, or the divider or the check would be wrong.
    /// </summary>
    void Show(Sprite state)
    {
        Icon.Sprite = state;
        Divider.Sprite = state == LockedSprite ? LockDividerSprite : UnlockDividerSprite;
        Check.Enabled = state == CompletedSprite;
    }

    void ScaleIcon(UiEntity item)
    {
        scaling.Kill();
        scaling = Icon.Transform.Scale(item.isSelected ? SelectedScale : 1, ScaleTime).Ease(Ease.SineInOut);
    }
}
