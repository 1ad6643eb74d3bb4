using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.IslandPackage;

namespace Playtest;

/// <summary>
/// One battle made up from a seed: island, waves, difficulty, squads, frame rate, and a player who watches, acts at random for a while,
/// or holds on to the end by healing and cleansing.
/// Playing it throws unless it ends in victory or defeat, without an error, and leaves nothing behind.
/// </summary>
public sealed class RandomBattle
{
    // Seconds of Game time. A lone archer needs a quarter of an hour to wear down one strong squad.
    const float LongestBattle = 3600;
    const float LongestActing = 70;

    /// <summary>Weak buildings shorten the sieges that nobody answers, which take most of the time.</summary>
    const int MonasteryHealth = 120, ShrineHealth = 40;

    readonly int seed;
    readonly Random random;
    readonly string island;
    readonly string[] waves;
    readonly string[] squads;
    readonly int difficulty;
    readonly float frameTime;
    readonly float actingTime;
    readonly bool isHoldingOn;

    public RandomBattle(int seed)
    {
        this.seed = seed;
        random = new(seed);
        island = random.Next(3) == 0 ? random.Pick([.. IslandMaps.Names(ContentFolder.Root).Where(static name => ChunksToFill(name) > 0)]) : DrawIsland();

        // Few kinds in a battle, so that it often comes down to one kind alone.
        var kinds = random.GetItems<string>([.. LocalDataBase.DataTable[Table.EnemyUnits].Keys.Select(EndOf)], random.Pick([1, 1, 2, 3, 6]));
        waves = [.. Enumerable.Range(0, random.Next(ChunksToFill(island)) + 1).Select(_ => DrawWave(kinds))];
        squads = random.GetItems<string>([.. LocalDataBase.DataTable[Table.PlayerUnits].Keys.Select(EndOf)], random.Next(4));
        difficulty = random.Pick([0, 0, 0, 1, 2, 3]);
        frameTime = random.Pick([1f / 60, 1f / 30, 1f / 20, 1f / 20, .1f, .1f]);
        actingTime = random.Next(2) * random.NextSingle() * LongestActing;
        isHoldingOn = seed % 3 == 2;
    }

    /// <returns>Whether it was won.</returns>
    public bool Play()
    {
        using var battle = new Scenario(DrawProfile(), seed) { Difficulty = difficulty, WaveDelay = 1 + random.Next(12) };
        RootConfig.Instance.buildingsConfig.monasteryHealth = MonasteryHealth;
        RootConfig.Instance.buildingsConfig.shrineHealth = ShrineHealth;
        // A battle that is left alone has to end by itself: the rule against stalemates would hide one that does not.
        if (!isHoldingOn) RootConfig.Instance.gameSettings.StalemateDefeatDelay = float.MaxValue;
        battle.Game.FrameTime = frameTime;
        // An advertisement would stop the time in which the last effects play out.
        battle.Game.ServiceSettings.ShowsPerPlacement = 0;
        try
        {
            battle.Game.UntilMainScreen();
            var before = new Inventory(battle.Contexts);
            battle.Start(island, waves);
            Fight(battle);
            var isWon = battle.Game.IsIn(AppStateMatcher.AppStateVictory);

            battle.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
            battle.Game.UntilMainScreen().Run(2);
            if (before.FindNewcomer() is { } left) throw new PlaytestException($"Left behind: {left}");
            return isWon;
        }
        catch (Exception error)
        {
            throw new PlaytestException($"{this}\n{(error is PlaytestException ? error.Message : error)}");
        }
    }

    public override string ToString() =>
        $"Battle {seed}: difficulty {difficulty}, squads {string.Join('+', squads)}, waves {string.Join(' ', waves)}, " +
        $"acting {actingTime:0} s{(isHoldingOn ? " and holding on" : "")}, {1 / frameTime:0} frames a second, on\n{island}";

    void Fight(Scenario battle)
    {
        float time = 0;
        battle.Game.FrameEnded += () => time += Time.deltaTimeGame;
        bool IsOver() => !battle.Game.IsIn(AppStateMatcher.AppStateGame);

        var player = new RandomPlayer(battle, random);
        player.PickPerk();
        foreach (var kind in squads)
        {
            battle.Contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero($"id_unit_player_{kind}", random.Next(3));
            battle.Run(.3f);
        }
        while (time < actingTime && !IsOver())
        {
            player.Act();
            battle.Run(random.NextSingle() * 1.5f);
        }
        player.LetGo();
        while (isHoldingOn && time < LongestBattle && !IsOver())
        {
            player.HoldOn();
            battle.Run(1);
        }

        battle.Until(() => IsOver() || time > LongestBattle, 2 * LongestBattle, "the battle's time to pass");
        if (IsOver()) return;
        var fighters = battle.Enemies.Take(3).Concat(battle.Heroes.SelectMany(hero => battle.RegularsOf(hero).Take(2).Prepend(hero)));
        throw new PlaytestException($"It does not end:\n{string.Join('\n', fighters.Select(Describe))}");
    }

    PreferenceStore DrawProfile()
    {
        var profile = Profiles.AfterStages(random.Next(1, 7)).WithWallet(coins: 0, pearls: random.Next(2) * 100);
        // Upgrades bring the passive abilities, such as the pikemen's push.
        for (var kind = 0; kind < 4; kind++) profile.SetInt($"UnitMetaUpgrade-{kind}", random.Pick([-1, -1, 5, 11]));
        return profile;
    }

    string DrawIsland()
    {
        while (true)
            if (RandomIsland.Draw(random) is var drawing && ChunksToFill(drawing) > 0) return drawing;
    }

    string DrawWave(string[] kinds) =>
        string.Join('+', random.GetItems(kinds, random.Next(1, 4)).Distinct().Select(kind => $"{kind}*{random.Pick([1, 1, 2, 3, 5, 12])}"));

    /// <summary>How many of the chunks that come, counted from the first, have free ground for enemies.</summary>
    static int ChunksToFill(string island)
    {
        var map = Scenario.ReadIsland(island);
        return Enumerable.Range(2, map.Chunks - 1).TakeWhile(chunk => map.phases.Index().Any(cell => cell.Item == chunk && map.IsWalkable(cell.Index))).Count();
    }

    static string EndOf(string id) => id[(id.LastIndexOf('_') + 1)..];

    static string Describe(GameEntity unit) => $"at {unit.transform.value.Position}: {EntityPrinter.Describe(unit)}";

    /// <summary>The entities of the battle's context and the loose scene objects that there are at one moment.</summary>
    sealed class Inventory(Contexts contexts)
    {
        readonly HashSet<int> entities = [.. contexts.game.GetEntities().Select(static entity => entity.creationIndex)];
        readonly HashSet<SceneObject> objects = [.. LooseObjects()];

        /// <summary>Describes something that has come since. Pools, the battle speed and the record of the latest battle are meant to stay.</summary>
        public string? FindNewcomer()
        {
            foreach (var entity in contexts.game.GetEntities())
            {
                var isMeantToStay = entity.isPooled || entity.isTimeState || entity.isGameState;
                if (!entities.Contains(entity.creationIndex) && !isMeantToStay) return EntityPrinter.Describe(entity);
            }
            return LooseObjects().FirstOrDefault(loose => !objects.Contains(loose) && loose.ActiveInHierarchy)?.Name;
        }

        static IEnumerable<SceneObject> LooseObjects() => Scene.Current.Roots.Concat(
            from holder in PoolParent.Head.Children.Append(PoolParent.Head)
            from child in holder.Children
            select child.SceneObject);
    }
}
