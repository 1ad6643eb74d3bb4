/*
 * Decides whether the battle is lost under the rules of the current difficulty. Execute passes the
 * difficulty's id to IsLost, which weighs buildings that have just been desecrated and, through
 * IsNoSquadLeft, whether any squad lives, is offered or can be bought back. A loss is marked on
 * the game entity as a state with a one-time event; CheckVictorySystem has to run afterwards,
 * since it can take both back.
 */
using Game.Runtime.Features.MetaFeatures;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>
/// The monastery must stand at every difficulty, each shrine at Hard and Insane, and only at Legacy the battle goes on without
/// any squad. A battle that has been won cannot be lost.
/// </summary>
public sealed class CheckDefeatSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.Id));
    /// <summary>
    /// A won game drops out of this group, and that is what keeps a later loss from counting.
    /// </summary>
    readonly IGroup<GameEntity> playing = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState).NoneOf(GameMatcher.GameStateVictory));
    readonly IGroup<GameEntity> lostMonasteries = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Building, GameMatcher.BuildingMonastery, GameMatcher.BuildingActiveState, GameMatcher.BuildingDesecratedStateEvent));
    readonly IGroup<GameEntity> lostShrines = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Building, GameMatcher.BuildingShrine, GameMatcher.BuildingActiveState, GameMatcher.BuildingDesecratedStateEvent));
    readonly IGroup<GameEntity> deadUnits = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitDeadEvent));
    /// <summary>
    /// Units that are inside a building still count as living.
    /// </summary>
    readonly IGroup<GameEntity> livingUnits = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.UnitPlayer, GameMatcher.UnitAlive)
        .AnyOf(GameMatcher.Unit, GameMatcher.UnitInBuilding));
    readonly IGroup<UiEntity> lostSquads = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItem, UiMatcher.SquadsMenuItemControl, UiMatcher.InactiveState, UiMatcher.UnitMetaId));
    readonly IGroup<UiEntity> offeredSquads = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItem, UiMatcher.SquadsMenuItemControl, UiMatcher.EnabledState)
        .AnyOf(UiMatcher.AvailableState, UiMatcher.UnavailableState));
    readonly IGroup<MetaEntity> units = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Unit, MetaMatcher.MetaId, MetaMatcher.UnitRespawnCost, MetaMatcher.UnitRespawnCurrency));
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId, MetaMatcher.WalletAmount));

    public void Execute()
    {
        foreach (var difficulty in difficulties.GetEntities())
        {
            if (!IsLost((IslandStageDifficulty)difficulty.id.value)) continue;
            foreach (var game in playing.GetEntities())
            {
                // The event marks the change: a game that is already lost gets no new one.
                game.isGameStateDefeatEvent |= !game.isGameStateDefeat;
                game.isGameStateDefeat = true;
            }
        }
    }

    /// <summary>
    /// The pattern takes in both Hard and Insane before the &amp;&amp; applies. So at Hard a lost
    /// shrine is enough, while at Legacy with the monastery standing neither shrines nor squads
    /// matter.
    /// </summary>
    bool IsLost(IslandStageDifficulty difficulty) =>
        lostMonasteries.count > 0
        || difficulty is IslandStageDifficulty.Hard or IslandStageDifficulty.Insane && lostShrines.count > 0
        || difficulty != IslandStageDifficulty.Legacy && IsNoSquadLeft();

    /// <summary>Looked at only when a unit has died: squads that never came cannot be lost.</summary>
    bool IsNoSquadLeft() => deadUnits.count > 0 && livingUnits.count == 0 && offeredSquads.count == 0 && !CanBuyBackAny();

    /// <summary>
    /// One lost squad whose price can be paid is enough to keep the battle going.
    /// </summary>
    bool CanBuyBackAny()
    {
        foreach (var slot in lostSquads.GetEntities())
            foreach (var unit in units.GetEntities())
                if (unit.metaId.value == slot.unitMetaId.value && CanPay(unit.unitRespawnCurrency.value, unit.unitRespawnCost.value)) return true;
        return false;
    }

    /// <summary>
    /// Without a wallet the comparison with null is false, even at cost 0; an amount of 50 pays a
    /// cost of 50.
    /// </summary>
    bool CanPay(string currency, int cost) => wallets.Find(currency)?.walletAmount.value >= cost;
}
