/*
 * Holds the data of the battle energy: its quantity, limit and recharge state, the events that
 * tell of changes, and the requests that ask for them.
 */
namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;

[Meta] public sealed class BattleEnergyComponent : IComponent;
[Meta] public sealed class BattleEnergyCurrentComponent : IComponent { public int value; }
[Meta] public sealed class BattleEnergyLimitComponent : IComponent { public int value; }

/// <summary>Seconds for one energy.</summary>
[Meta] public sealed class BattleEnergySpendTimeComponent : IComponent { public int value; }

/// <summary>Seconds that count towards the next energy.</summary>
[Meta] public sealed class BattleEnergyRechargeCounterComponent : IComponent { public float value; }

[Meta] public sealed class BattleEnergyCountChangedEventComponent : IComponent;
[Meta] public sealed class BattleEnergyTimerCounterChangedEventComponent : IComponent;
/// <summary>
/// What was really gained: 3 added to 4 with a limit of 5 gives 1.
/// </summary>
[Meta] public sealed class BattleEnergyAddedEventComponent : IComponent { public int value; }

[Meta] public sealed class RequestAddBattleEnergyComponent : IComponent { public int value; }
/// <summary>
/// Carries no amount, since one request takes one energy.
/// </summary>
[Meta] public sealed class RequestBattleEnergySpendComponent : IComponent;
