/*
 * Describes the battle button: a battle and an unlock state, each with an event twin that
 * announces the change, and the texts it shows.
 */
namespace Game.Runtime.Features.UIFeatures.BattleButtonMenuFeature;

[Ui] public sealed class BattleButtonMenuComponent : IComponent;
[Ui] public sealed class BattleButtonMenuBattleStateComponent : IComponent;
[Ui, Event] public sealed class BattleButtonMenuBattleStateEventComponent : IComponent;
[Ui] public sealed class BattleButtonMenuUnlockStateComponent : IComponent;
[Ui, Event] public sealed class BattleButtonMenuUnlockStateEventComponent : IComponent;

/// <summary>
/// The cleanup removes it again, so it is news for listeners and not a lasting state.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class BattleButtonInfoComponent : IComponent
{
    public string island;
    public string level;
}
