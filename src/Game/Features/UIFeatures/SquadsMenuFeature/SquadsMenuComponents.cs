/*
 * Holds the data and marks through which the squads menu's systems and views talk to each other on
 * UI entities; there is no logic here. A component without fields is a flag that is present or
 * absent, and one with fields is replaced as a whole. The Event attribute lets views listen for
 * changes, as with ISquadsMenuSpriteListener. Cleanup with RemoveComponent takes the component off
 * again at the end of the frame, so its value has to be picked up before that.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

[Ui] public sealed class SquadsMenuComponent : IComponent;
[Ui] public sealed class SquadsMenuItemComponent : IComponent;
/// <summary>
/// Marks the slot itself. The upgrade and respawn buttons are entities of their own that carry the
/// slot's index.
/// </summary>
[Ui] public sealed class SquadsMenuItemControlComponent : IComponent;
[Ui] public sealed class SquadsMenuItemSummonComponent : IComponent;
[Ui] public sealed class SquadsMenuItemUpgradeComponent : IComponent;
[Ui] public sealed class SquadsMenuItemRespawnButtonComponent : IComponent;
[Ui, Event] public sealed class SquadsMenuColorComponent : IComponent { public Color value; }
[Ui, Event] public sealed class SquadsMenuSpriteComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class SquadsMenuFrameSpriteComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class SquadsMenuTextureComponent : IComponent { public Texture value; }
/// <summary>
/// What the hire slot costs, compared with the mana. SquadsMenuSummonPrice is set apart from it,
/// from the hire cost of the kind in the slot.
/// </summary>
[Ui, Event] public sealed class SquadsMenuItemPriceComponent : IComponent { public int value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SquadsMenuHeroIconComponent : IComponent { public Sprite value; }
/// <summary>
/// The current tier also decides which slot a hero that was bought back returns to, so it has to
/// outlast the loss of the squad.
/// </summary>
[Ui, Event] public sealed class SquadsMenuSquadTierComponent : IComponent { public int current; public int max; }
[Ui, Event] public sealed class SquadsMenuSquadHealthPercentComponent : IComponent { public float value; }
[Ui, Event] public sealed class SquadsMenuSummonPriceComponent : IComponent { public int value; }
/// <summary>
/// Zero stands for no further tier.
/// </summary>
[Ui, Event] public sealed class SquadsMenuUpgradePriceComponent : IComponent { public int value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SquadsMenuUpgradeReadyNotificationComponent : IComponent { public bool value; }
[Ui, Event] public sealed class SquadsMenuRespawnPriceComponent : IComponent { public int value; }

/// <summary>The id of the currency in which the squad is bought back.</summary>
[Ui] public sealed class SquadsMenuRespawnCurrencyComponent : IComponent { public string value; }
[Ui] public sealed class RequestSelfSquadsMenuItemRespawnSquadComponent : IComponent;
/// <summary>
/// Sits on the button, from the accepted tap until the wallet's answer is handled or the battle
/// ends.
/// </summary>
[Ui] public sealed class SquadsMenuRespawnButtonAwaitWalletComponent : IComponent;
[Ui] public sealed class SquadsMenuRespawnConfirmedEventComponent : IComponent;
/// <summary>
/// Sits on the slot and outlasts the button's mark: after payment it stays until the hero is bound
/// again.
/// </summary>
[Ui] public sealed class SquadsMenuItemAwaitRespawnComponent : IComponent;
/// <summary>
/// Carries a select or deselect request over one run of SelfSelectCleanupSystem, which then removes
/// this mark.
/// </summary>
[Ui] public sealed class SquadsMenuIgnoreCleanupRequestComponent : IComponent;
[Ui] public sealed class SquadsMenuItemSummonEventComponent : IComponent;

// Reserved for buttons that use the hero's ability and heal the squad.
[Ui] public sealed class SquadsMenuItemAbilityComponent : IComponent;
[Ui, Event] public sealed class SquadsMenuItemAbilityDurationComponent : IComponent { public float current; public float target; }
[Ui, Event] public sealed class SquadsMenuItemAbilityRechargeComponent : IComponent { public float current; public float target; }
[Ui] public sealed class SquadsMenuItemHealComponent : IComponent;

/// <summary>
/// Taken from the kind's heal cost when a hero is bound, and removed when the battle ends.
/// </summary>
[Ui, Event] public sealed class SquadsMenuHealPriceComponent : IComponent { public int value; }
[Ui, Event] public sealed class SquadsMenuAbilityPriceComponent : IComponent { public int value; }
[Ui, Event] public sealed class SquadsMenuUnitsCountComponent : IComponent { public int current; public int total; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SquadsMenuSquadTypeIconComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class SquadsMenuSquadAbilityIconComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class SquadsMenuRespawnPercentComponent : IComponent { public float value; } // Reserved for a squad that takes time to return.
