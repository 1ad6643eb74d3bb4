/*
 * Holds the state of boosters in the meta context, with the requests and events that drive them.
 * The configs create a booster with its catalogue values; in play its stock, armed state and
 * cooldown counter change. Some requests are entities of their own that name a booster by id,
 * while others are set on the very entity they concern. Events are raised by the system that made
 * the change and taken away by the cleanup systems.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

// A booster of the catalogue with the player's stock of it. It lives as long as the program; battles do not reset it.

[Meta] public sealed class ConsumableComponent : IComponent;
[Meta] public sealed class ConsumableTitleComponent : IComponent { public string value; }
[Meta] public sealed class ConsumableMetaDescriptionComponent : IComponent { public string value; }
[Meta] public sealed class ConsumableIconComponent : IComponent { public Sprite? value; }
[Meta] public sealed class ConsumableSelectedIconComponent : IComponent { public Sprite? value; }
[Meta] public sealed class ConsumableCooldownIconComponent : IComponent { public Sprite? value; }
[Meta] public sealed class ConsumableAdsPlacementIdComponent : IComponent { public string value; }
/// <summary>
/// The currency is kept apart, in the WalletId of the same entity.
/// </summary>
[Meta] public sealed class ConsumableCostComponent : IComponent { public int value; }
/// <summary>
/// The full length, which is copied into ConsumableCooldownCounter after a use; the countdown runs
/// on that copy.
/// </summary>
[Meta] public sealed class ConsumableCooldownComponent : IComponent { public float value; }

[Meta] public sealed class ConsumableBoosterComponent : IComponent;
[Meta] public sealed class ConsumableBoosterTheStaffOfFrostComponent : IComponent;
[Meta] public sealed class ConsumableBoosterThunderlordComponent : IComponent;
[Meta] public sealed class ConsumableBoosterManaAmuletComponent : IComponent;
[Meta] public sealed class ConsumableBoosterHealingPotionComponent : IComponent;
[Meta] public sealed class ConsumableBoosterDurationComponent : IComponent { public float value; }
[Meta] public sealed class ConsumableBoosterInstantDamageComponent : IComponent { public float value; }
/// <summary>
/// Compared by squares with the distance from the tile, so an enemy exactly on the edge is struck.
/// </summary>
[Meta] public sealed class ConsumableBoosterRadiusComponent : IComponent { public float value; }
/// <summary>
/// Cut to whole points on use: 5.9 gives 5.
/// </summary>
[Meta] public sealed class ConsumableBoosterManaAmountComponent : IComponent { public float value; }
/// <summary>
/// The two target flags choose which highlight is requested. The healing potion carries neither.
/// </summary>
[Meta] public sealed class ConsumableBoosterTargetTileComponent : IComponent;
[Meta] public sealed class ConsumableBoosterTargetMonasteryComponent : IComponent;

[Meta] public sealed class ConsumableQuantityComponent : IComponent { public int value; }
/// <summary>
/// The sum of the changes since the last cleanup: two increases and one decrease leave +1.
/// </summary>
[Meta] public sealed class ConsumableQuantityChangedEventComponent : IComponent { public int difference; }
[Meta] public sealed class ConsumableQuantityLoadEventComponent : IComponent;
[Meta] public sealed class RequestSelfConsumableQuantitySaveComponent : IComponent;
[Meta] public sealed class RequestConsumablesLoadDataComponent : IComponent;
[Meta] public sealed class RequestConsumableQuantityIncreaseComponent : IComponent { public string id; }
[Meta] public sealed class RequestConsumableQuantityDecreaseComponent : IComponent { public string id; }
/// <summary>
/// Here the quantity replaces the stock, whereas a plain increase adds one to it.
/// </summary>
[Meta] public sealed class RequestConsumableQuantityIncreaseLoadComponent : IComponent { public string id; public int quantity; }

/// <summary>The booster is picked and waits for its target.</summary>
[Meta] public sealed class ConsumableBoosterActiveStateComponent : IComponent;
[Meta] public sealed class ConsumableBoosterActivatedEventComponent : IComponent;
[Meta] public sealed class ConsumableBoosterDeactivatedSelectEventComponent : IComponent;
/// <summary>
/// The id of an entity in the battle, looked up among tiles or monasteries according to the
/// booster's kind.
/// </summary>
[Meta] public sealed class ConsumableBoosterTargetIdComponent : IComponent { public int value; }
[Meta] public sealed class RequestConsumableBoosterDeactivateSelectComponent : IComponent { public string id; }
[Meta] public sealed class RequestConsumableBoosterUseComponent : IComponent { public string boosterId; public int targetId; }

[Meta] public sealed class ConsumableBoosterUseEventComponent : IComponent;
[Meta] public sealed class RequestConsumableBoosterActivateSelectComponent : IComponent { public string id; }
/// <summary>
/// Set on the booster itself; the effect systems match it together with the booster's kind and
/// target id.
/// </summary>
[Meta] public sealed class RequestSelfConsumableBoosterUseComponent : IComponent;

/// <summary>Seconds of Game time until the booster can be armed again; absent when it is ready.</summary>
[Meta] public sealed class ConsumableCooldownCounterComponent : IComponent { public float value; }
[Meta] public sealed class ConsumableBoosterCooldownEndedEventComponent : IComponent;
