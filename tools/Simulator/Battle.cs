using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using Simulator.Players;

namespace Simulator;

/// <summary>One battle to simulate. The same order gives the same battle.</summary>
/// <param name="Stage">Its place in the campaign, from 1.</param>
/// <param name="OnlyKind">If set, every squad of the battle is of this kind, such as "bows".</param>
/// <param name="Pearls">In the purse. Lost squads are bought back with them.</param>
public sealed record BattleOrder(
    int Stage, Skill Skill, int Seed, int Difficulty = 0, int FrameRate = Battle.FrameRate, string? OnlyKind = null, int Pearls = 0);

/// <param name="Stars">0 for a defeat.</param>
/// <param name="Seconds">Of the battle's own time.</param>
/// <param name="Waves">How many were beaten.</param>
/// <param name="Quiet">The longest stretch without an enemy on the island or sailing in on the screen, in seconds.</param>
/// <param name="Error">Set if the game failed or the battle never ended.</param>
/// <param name="Idle">Set if units did nothing, see <see cref="IdleWatch"/>. The battle was played to its end and counts.</param>
public sealed record BattleResult(int Stars, float Seconds, int Waves, int SquadsLost, float Quiet, string? Error = null, string? Idle = null)
{
    public bool IsWon => Stars > 0;
}

public static class Battle
{
    public const int FrameRate = 30;

    /// <summary>Seconds in which no enemy came, fell or was hurt and no building suffered: the battle is stuck.</summary>
    const float LongestStandstill = 180;

    const float LongestBattle = 3600;

    /// <summary>Starts a game of its own and plays the stage. Errors are returned, not thrown.</summary>
    public static BattleResult Simulate(Campaign campaign, BattleOrder order, Action<string>? diary = null)
    {
        try
        {
            using var game = Start(campaign, order);
            return Fight(game, order.Skill, order.Seed, diary, order.OnlyKind);
        }
        catch (Exception error)
        {
            return new(0, 0, 0, 0, 0, error is PlaytestException ? error.Message : error.ToString());
        }
    }

    /// <summary>A game in the first frame of the battle.</summary>
    public static HeadlessGame Start(Campaign campaign, BattleOrder order, bool isWatched = true)
    {
        var stage = campaign.Stages[order.Stage - 1];
        var game = new HeadlessGame(campaign.ProfileAt(stage, order.Pearls), order.Seed, isWatched: isWatched) { FrameTime = 1f / order.FrameRate };
        // A stage that comes to a stalemate is reported as stuck instead of counting as lost.
        RootConfig.Instance.gameSettings.StalemateDefeatDelay = float.MaxValue;
        try
        {
            if (order.OnlyKind is { } kind) ReplaceFirstSquads(kind);
            // A new player is taken straight into the first battle.
            if (stage.Number == 1) game.Until(AppStateMatcher.AppStateGame);
            else game.UntilMainScreen();
            return stage.Number == 1 && order.Difficulty == 0 ? game : game.StartStage($"{stage.Id}", order.Difficulty);
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Plays the running battle to its result. Throws if it is stuck.</summary>
    public static BattleResult Fight(HeadlessGame game, Skill skill, int seed, Action<string>? diary = null, string? onlyKind = null)
    {
        var context = game.Contexts.game;
        var enemies = context.LivingEnemies;
        var fallenHeroes = context.AllOf(GameMatcher.UnitHero, GameMatcher.UnitDeadEvent);
        var cameras = game.Contexts.camera.AllOf(CameraMatcher.Camera);
        float seconds = 0, lastEnemyAt = 0, quiet = 0;
        var squadsLost = 0;
        void Count()
        {
            seconds += Time.deltaTimeGame;
            if (IsAnyInSight(enemies, cameras)) lastEnemyAt = seconds;
            quiet = MathF.Max(quiet, seconds - lastEnemyAt);
            squadsLost += fallenHeroes.count;
        }

        var player = Player.Create(skill, game, seed);
        player.OnlyKind = onlyKind;
        if (diary != null) player.Diary = line => diary($"{seconds,6:0.0} s, {enemies.count,2} enemies: {line}");
        var watch = new IdleWatch(context);
        game.FrameEnded += Count;
        game.FrameEnded += watch.Look;
        var (started, changedAt, health) = (Clock.Now, Clock.Now, 0f);
        while (game.IsIn(AppStateMatcher.AppStateGame))
        {
            player.TakeTurn();
            var now = SumHealth(context);
            if (now != health) (health, changedAt) = (now, Clock.Now);
            if (Clock.Now - changedAt > LongestStandstill || Clock.Now - started > LongestBattle) throw Stuck(context, seconds);
        }
        game.FrameEnded -= Count;
        game.FrameEnded -= watch.Look;

        var state = context.AllOf(GameMatcher.GameState).First!;
        var stars = game.IsIn(AppStateMatcher.AppStateVictory) ? state.gameStateStars.value : 0;
        return new(stars, seconds, state.gameStateCurrentWaveNumber.value, squadsLost, quiet, Idle: watch.Findings);
    }

    static void ReplaceFirstSquads(string kind)
    {
        var squads = from province in RootConfig.Instance.islandsBundleConfig.provinces
                     from island in province.islandData
                     from stage in island.islandStages
                     from squad in stage.squadsPreset.MasterySquads.Concat(stage.squadsPreset.TacticsSquads)
                     select squad;
        foreach (var squad in squads) squad.squadType = $"id_unit_player_{kind}";
    }

    static bool IsAnyInSight(IGroup<GameEntity> enemies, IGroup<CameraEntity> cameras)
    {
        foreach (var enemy in enemies)
            if (enemy.isActiveState || Hand.FindOnScreen(cameras.First!.camera.value, enemy.Position) != null) return true;
        return false;
    }

    static float SumHealth(GameContext game)
    {
        float sum = 0;
        foreach (var unit in game.GetGroup(GameMatcher.UnitHealth)) sum += unit.unitHealth.value;
        foreach (var building in game.GetGroup(GameMatcher.BuildingHealthCurrent)) sum += building.buildingHealthCurrent.value;
        return sum;
    }

    static PlaytestException Stuck(GameContext game, float seconds)
    {
        var units = game.LivingEnemies.GetEntities().Take(3).Concat(game.LivingHeroes.GetEntities());
        return new($"Stuck after {seconds:0} s:\n{string.Join('\n', units.Select(static unit => $"at {unit.Position}: {EntityPrinter.Describe(unit)}"))}");
    }
}
