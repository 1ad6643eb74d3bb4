/*
 * Holds the data and the signals of the squad upgrade screen as components of UI entities, without
 * any logic. Classes without fields act as flags, read and set as isX on an entity, while those
 * with fields are added, replaced or removed with their values. Flags mark kinds of entity, carry
 * requests or report events; requests and events do not go away by themselves, so the systems have
 * to clear them. Event on a component lets listeners hear of its changes.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

[Ui] public sealed class UnitUpgradeMenuComponent : IComponent;
[Ui] public sealed class RequestUnitUpgradeMenuOpenComponent : IComponent;
[Ui] public sealed class RequestUnitUpgradeMenuCloseComponent : IComponent;
[Ui] public sealed class RequestSelfUnitUpgradeMenuButtonUpgradeComponent : IComponent;
/// <summary>
/// Raised after selection, unlocks and level changes, read by both UpdateDataSystem subclasses, and
/// cleared after them in the same pass.
/// </summary>
[Ui] public sealed class RequestSelfUnitUpgradeMenuUpdateDataComponent : IComponent;
[Ui] public sealed class UnitUpgradeMenuSquadItemComponent : IComponent;
/// <summary>
/// Item 0 is paired with the stats panel, item n above 0 with description item n - 1.
/// </summary>
[Ui] public sealed class UnitUpgradeMenuAbilityItemComponent : IComponent;
[Ui] public sealed class UnitUpgradeMenuModifierItemComponent : IComponent;
[Ui] public sealed class UnitUpgradeMenuStatsComponent : IComponent;
[Ui] public sealed class UnitUpgradeMenuAbilityDescriptionItemComponent : IComponent;
[Ui] public sealed class NextUpgradeStateComponent : IComponent;
/// <summary>
/// Raised once when an item becomes the next upgrade, while NextUpgradeStateComponent keeps the
/// state itself.
/// </summary>
[Ui, Event] public sealed class NextUpgradeStateEventComponent : IComponent;
[Ui] public sealed class UnitUpgradeMenuUpgradeEffectEnabledComponent : IComponent;
/// <summary>
/// Has to be on the menu before the first accepted press, since ButtonUpgradeActionSystem reads its
/// value directly. InitializeSystem sets it to 0 when the effect is off, and the process then ends
/// in the pass in which it begins.
/// </summary>
[Ui] public sealed class UnitUpgradeMenuUpgradeProcessDurationComponent : IComponent { public float value; }

/// <summary>Counted down in place.</summary>
[Ui] public sealed class UnitUpgradeMenuUpgradeProcessComponent : IComponent { public float timeLeft; }
/// <summary>
/// Fixed at the press, so selecting another squad meanwhile does not change what is bought. Added
/// and removed together with UnitUpgradeMenuUpgradeProcessComponent.
/// </summary>
[Ui] public sealed class UnitUpgradeMenuUpgradeProcessDataComponent : IComponent { public string unitMetaId; public int followingUpgradeId; }
[Ui, Event] public sealed class UnitUpgradeMenuUpgradeProcessBegunEventComponent : IComponent;
[Ui, Event] public sealed class UnitUpgradeMenuUpgradeProcessEndEventComponent : IComponent;

/// <summary>On the menu: the selected squad's slot, and how many follow its hero.</summary>
[Ui] public sealed class UnitUpgradeMenuSquadComponent : IComponent { public int slot; public int followers; }
[Ui, Event] public sealed class UnitUpgradeMenuSquadNameComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuSquadIconComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class UnitUpgradeMenuBannerIconComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class UnitUpgradeMenuSquadNavigationIconComponent : IComponent { public Sprite value; }
[Ui, Event] public sealed class UnitUpgradeMenuLevelLimitComponent : IComponent { public int value; }
/// <summary>
/// 0 when the squad has no current level, otherwise the level's id plus 1: id 3 gives 4.
/// </summary>
[Ui, Event] public sealed class UnitUpgradeMenuLevelComponent : IComponent { public int value; }
/// <summary>
/// True when the next level to buy brings a star; false when there is no next level.
/// </summary>
[Ui, Event] public sealed class UnitUpgradeMenuThresholdLevelComponent : IComponent { public bool value; }

/// <summary>-1 while the squad's content is locked.</summary>
[Ui, Event] public sealed class UnitUpgradeMenuStarsCountComponent : IComponent { public int value; }

/// <summary>The stars that the squad has at its last level.</summary>
[Ui] public sealed class UnitUpgradeMenuStarsLimitComponent : IComponent { public int value; }
[Ui, Event] public sealed class UnitUpgradeMenuSquadUnlockIslandComponent : IComponent { public int value; }
[Ui, Event] public sealed class UnitUpgradeMenuPriceComponent : IComponent { public int value; }
[Ui, Event] public sealed class UnitUpgradeEnoughCurrencyComponent : IComponent { public bool value; }

/// <summary>
/// Used on the stats panel for the unit's name, and on an ability description item for the
/// passive's name.
/// </summary>
[Ui, Event] public sealed class UnitUpgradeMenuStatsLabelComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsDescriptionComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsHealthComponent : IComponent { public float value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsDamageComponent : IComponent { public float value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsDPSComponent : IComponent { public float value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsAttackRateComponent : IComponent { public float value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsRangeComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsTargetsComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsSpeedComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuStatsUpgradesComponent : IComponent { public int[] value; }

/// <summary>Null where the squad has no ability for the item.</summary>
[Ui, Event] public sealed class UnitUpgradeMenuAbilityNavigationIconComponent : IComponent { public Sprite? value; }
[Ui, Event] public sealed class UnitUpgradeMenuAbilityLabelComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuAbilityDescriptionComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuModifierHeaderComponent : IComponent { public string value; }
[Ui, Event] public sealed class UnitUpgradeMenuModifierCurrentComponent : IComponent { public int value; }
/// <summary>
/// A difference, not a total: with 12 shown now and 15 at the next level it holds 3.
/// </summary>
[Ui, Event] public sealed class UnitUpgradeMenuModifierTargetComponent : IComponent { public int value; }
