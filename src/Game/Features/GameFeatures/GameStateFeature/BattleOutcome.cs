using Game.Runtime.Configs;
using Game.Runtime.Core;
using static Game.Runtime.Core.GlobalConstants;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

/// <summary>
/// The monastery must stand at every difficulty, each shrine at Hard and Insane, and only at Legacy the battle goes on without
/// any squad. A battle that has been won cannot be lost.
/// </summary>
public sealed class CheckDefeatSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;
    readonly IGroup<GameEntity> playing = contexts.game.GetGroup(AllOf(GameState).NoneOf(GameStateVictory));
    readonly IGroup<GameEntity> lostMonasteries = contexts.game.AllOf(
        Building, BuildingMonastery, BuildingActiveState, BuildingDesecratedStateEvent);

    // A shrine that enters the battle desecrated has not been lost.
    readonly IGroup<GameEntity> lostShrines = contexts.game.GetGroup(
        AllOf(Building, BuildingShrine, BuildingActiveState, BuildingDesecratedStateEvent).NoneOf(BuildingActiveStateEvent));
    readonly IGroup<GameEntity> deadUnits = contexts.game.AllOf(Unit, UnitPlayer, UnitDeadEvent);
    readonly IGroup<GameEntity> livingUnits = contexts.game.GetGroup(AllOf(UnitPlayer, UnitAlive).AnyOf(Unit, UnitInBuilding));
    readonly IGroup<UiEntity> lostSquads = contexts.ui.AllOf(
        UiMatcher.SquadsMenuItem, UiMatcher.SquadsMenuItemControl, UiMatcher.InactiveState, UiMatcher.UnitMetaId);
    readonly IGroup<UiEntity> offeredSquads = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItem, UiMatcher.SquadsMenuItemControl, UiMatcher.EnabledState)
        .AnyOf(UiMatcher.AvailableState, UiMatcher.UnavailableState));
    readonly IGroup<MetaEntity> units = contexts.meta.AllOf(
        MetaMatcher.Unit, MetaMatcher.MetaId, MetaMatcher.UnitRespawnCost, MetaMatcher.UnitRespawnCurrency);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;
    readonly IGroup<GameEntity> besiegers = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive).NoneOf(UnitBuildingIgnore));
    readonly IGroup<GameEntity> started = contexts.game.AllOf(GameState, GameStateStarted);
    readonly IGroup<GameEntity> newWaves = contexts.game.AllOf(GameStateWave, GameStateWaveActivatedStateEvent);
    float abandonedTime, stalemateTime;
    int fewestEnemies = int.MaxValue;

    public void Execute()
    {
        // When a battle is restarted, the enemies of the lost one are still there in the first frame of the loading.
        var isContested = !started.IsEmpty && !enemies.IsEmpty;
        // Wolves and anti-infantry catapults with nobody left to fight would else hold the battle open for ever.
        var isAbandoned = isContested && livingUnits.IsEmpty && besiegers.IsEmpty;
        abandonedTime = isAbandoned ? abandonedTime + Time.deltaTimeGame : 0;
        CountStalemate(isContested);

        foreach (var difficulty in difficulties)
        {
            if (!IsLost((IslandStageDifficulty)difficulty.id.value)) continue;
            foreach (var game in playing)
            {
                game.isGameStateDefeatEvent |= !game.isGameStateDefeat;
                game.isGameStateDefeat = true;
            }
        }
    }

    /// <summary>
    /// A squad that heals or dodges for ever, and never attacks, can hold off a catapult or a necromancer without end.
    /// Only a new low in the number of enemies is headway, so killing what a necromancer summons is none.
    /// </summary>
    void CountStalemate(bool isContested)
    {
        var isHeadway = !isContested || enemies.count < fewestEnemies;
        stalemateTime = isHeadway ? 0 : stalemateTime + Time.deltaTimeGame;
        if (isHeadway) fewestEnemies = enemies.count;
        // The new wave's enemies are counted in the next frame.
        if (!isContested || !newWaves.IsEmpty) fewestEnemies = int.MaxValue;
    }

    bool IsLost(IslandStageDifficulty difficulty) =>
        !lostMonasteries.IsEmpty
        || abandonedTime >= RootConfig.Instance.gameSettings.AbandonedIslandDefeatDelay
        || stalemateTime >= RootConfig.Instance.gameSettings.StalemateDefeatDelay
        || difficulty is IslandStageDifficulty.Hard or IslandStageDifficulty.Insane && !lostShrines.IsEmpty
        || difficulty != IslandStageDifficulty.Legacy && IsNoSquadLeft();

    /// <summary>Checked only after a death, so that a battle without preset squads is not lost at once.</summary>
    bool IsNoSquadLeft() => !deadUnits.IsEmpty && livingUnits.IsEmpty && offeredSquads.IsEmpty && !CanBuyBackAny();

    bool CanBuyBackAny()
    {
        foreach (var slot in lostSquads)
        {
            // Its price may have left the wallet already.
            if (slot.isSquadsMenuItemAwaitRespawn) return true;
            foreach (var unit in units)
                if (unit.metaId.value == slot.unitMetaId.value && CanPay(unit.unitRespawnCurrency.value, unit.unitRespawnCost.value)) return true;
        }
        return false;
    }

    bool CanPay(string currency, int cost) => wallets.Find(currency)?.walletAmount.value >= cost;
}

/// <summary>Declares victory when all waves are complete. That overrides a defeat whose result is not shown yet.</summary>
public sealed class CheckVictorySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> completed = contexts.game.AllOf(GameStateWave, GameStateWaveCompletedStateEvent);
    readonly IGroup<GameEntity> open = contexts.game.GetGroup(AllOf(GameStateWave).NoneOf(GameStateWaveCompletedState));
    readonly IGroup<GameEntity> games = contexts.game.AllOf(GameState);

    public void Execute()
    {
        if (completed.IsEmpty || !open.IsEmpty) return;
        foreach (var game in games)
        {
            game.isGameStateVictoryEvent |= !game.isGameStateVictory;
            game.isGameStateVictory = true;
            game.isGameStateDefeatEvent = false;
            game.isGameStateDefeat = false;
        }
    }
}

/// <summary>Shows the result a little after the decision.</summary>
public sealed class CompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> decided = contexts.game.AllOf(GameState, GameStateCompleteDelay);
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();

    public void Execute()
    {
        // A pending request to leave or restart wins over the result.
        if (!coming.IsEmpty) return;
        foreach (var game in decided)
        {
            game.gameStateCompleteDelay.value -= Time.deltaTimeGame;
            if (game.gameStateCompleteDelay.value > 0) continue;
            game.RemoveGameStateCompleteDelay();
            game.isGameStateCompleteEvent |= !game.isGameStateComplete;
            game.isGameStateComplete = true;
            var request = contexts.appState.CreateSetRequest();
            request.isAppStateVictory = game.isGameStateVictory;
            request.isAppStateDefeat = game.isGameStateDefeat;
        }
    }
}

/// <summary>Counts the stars of a victory by the shrines that are held at that moment.</summary>
public sealed class GameCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> decided = contexts.game.GetGroup(AllOf(GameState).AnyOf(GameStateVictoryEvent, GameStateDefeatEvent));
    readonly IGroup<GameEntity> shrines = contexts.game.AllOf(Building, BuildingShrine);
    readonly IGroup<GameEntity> cleansed = contexts.game.AllOf(Building, BuildingShrine, BuildingCleansedState);

    public void Execute()
    {
        foreach (var game in decided)
        {
            game.ReplaceGameStateCompleteDelay(GameStateCompletedDelay);
            if (!game.isGameStateDefeatEvent) game.ReplaceGameStateStars(CountStars());
        }
    }

    int CountStars() => cleansed.count == shrines.count ? 3 : !cleansed.IsEmpty ? 2 : 1;
}
