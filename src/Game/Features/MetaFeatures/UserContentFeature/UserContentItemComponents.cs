/*
 * Declares the components of a user content item: its marker and kind, the texts and icon for its
 * unlocking, its states, their events and the requests that change them. A self-unlock request
 * turns a locked item into an unlocked one that is available for receiving, and a receive request
 * then makes it received.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.UserContentFeature;

// A part of the interface or the battle that opens with the campaign: locked, or unlocked and then received.

[Meta] public sealed class UserContentItemComponent : IComponent;
[Meta] public sealed class UserContentItemSquadsMenuUpgradeComponent : IComponent;
[Meta] public sealed class UserContentItemSquadsMenuHealComponent : IComponent;
[Meta] public sealed class UserContentItemSquadsMenuAbilityComponent : IComponent;
/// <summary>
/// Several items share this kind, one for each summon slot; their index, counted from 0, tells them
/// apart.
/// </summary>
[Meta] public sealed class UserContentItemSquadsMenuControlComponent : IComponent;
[Meta] public sealed class UserContentItemUnitUpgradeMenuComponent : IComponent;
[Meta] public sealed class UserContentItemUnitComponent : IComponent;
[Meta] public sealed class UserContentItemMonasteryComponent : IComponent;
[Meta] public sealed class UserContentItemManaComponent : IComponent;
[Meta] public sealed class UserContentItemNavigationMenuComponent : IComponent;
[Meta] public sealed class UserContentItemConsumablesComponent : IComponent;

[Meta] public sealed class UserContentUnlockHeaderComponent : IComponent { public string value; }
[Meta] public sealed class UserContentUnlockDescriptionComponent : IComponent { public string value; }
[Meta] public sealed class UserContentUnlockIconComponent : IComponent { public Sprite? value; }

/// <summary>
/// Locked and unlocked exclude each other, so code that changes one must change the other in the
/// same step.
/// </summary>
[Meta] public sealed class UserContentLockedStateComponent : IComponent;
[Meta] public sealed class UserContentUnlockedStateComponent : IComponent;
/// <summary>
/// Raised beside the lasting state when an item opens in play, but not when start-up restores it.
/// </summary>
[Meta] public sealed class UserContentUnlockedStateEventComponent : IComponent;

/// <summary>Opened during play; the player has not been shown it yet.</summary>
[Meta] public sealed class UserContentAvailableForReceivingStateComponent : IComponent;
[Meta] public sealed class UserContentAvailableForReceivingStateEventComponent : IComponent;
[Meta] public sealed class UserContentReceivedStateComponent : IComponent;
[Meta] public sealed class UserContentReceivedStateEventComponent : IComponent;
/// <summary>
/// Set at creation for content that the configuration has open from the start; opening by progress
/// does not set it.
/// </summary>
[Meta] public sealed class UserContentPermanentUnlockedStateComponent : IComponent;

[Meta] public sealed class RequestSelfUnlockUserContentItemComponent : IComponent;
/// <summary>
/// Sits on an entity of its own, whereas the self-unlock request sits on the item. The value is
/// compared with the item's MetaId.
/// </summary>
[Meta] public sealed class RequestReceiveUserContentItemByMetaIdComponent : IComponent { public string value; }
