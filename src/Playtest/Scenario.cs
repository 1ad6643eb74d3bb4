using System.Runtime.CompilerServices;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.IslandPackage;
using static GameMatcher;

namespace Playtest;

/// <summary>
/// A battle in the whole game, with the squads and enemies that a test or benchmark asks for.
/// <code>
/// using var battle = new Scenario().Start();
/// var swords = battle.Squad("swords", battle.Tile(3, 3));
/// battle.Spawn("sword*3+bow", battle.Tile(6, 3));
/// battle.Until(() => battle.Enemies.Length == 0);
/// </code>
/// Kinds are named by the end of their id. The configuration can be changed before <see cref="Start(string, string[])"/>.
/// </summary>
public sealed class Scenario(PreferenceStore? profile = null, int seed = 1, bool isWatched = true) : IDisposable
{
    public HeadlessGame Game { get; } = new(profile ?? Profiles.AfterStages(1), seed, isWatched: isWatched);

    public Contexts Contexts => Game.Contexts;

    public int Difficulty { get; set; }

    /// <summary>Seconds before each wave.</summary>
    public float WaveDelay { get; init; } = .5f;

    /// <summary>The living heroes, in buildings too.</summary>
    public GameEntity[] Heroes => Contexts.game.AllOf(UnitHero, UnitAlive).GetEntities();

    /// <summary>The living enemies.</summary>
    public GameEntity[] Enemies => Contexts.game.LivingEnemies.GetEntities();

    BattleDirector Director => new(Contexts);

    /// <summary>Starts a battle without squads and runs until its island can be walked on.</summary>
    /// <param name="island">The name of a drawn island, or a drawing of several lines. "field" is level, 7 by 7.</param>
    /// <param name="waves">Such as "sword*3+bow*2"; each rides the next chunk. Without any the battle is never won.</param>
    public Scenario Start(string island = "field", params string[] waves)
    {
        var map = ReadIsland(island);
        if (Contexts.game.AllOf(GameState).IsEmpty) Game.UntilMainScreen();
        // How much was drawn before depends on the content, such as the number of daily tasks.
        RandomSource.SeedAll(seed);
        return Play(Director.Start(map, waves, Difficulty, WaveDelay));
    }

    /// <summary>Calls a squad and runs until all of it stands on the tile, or by default beside the monastery.</summary>
    /// <returns>Its hero.</returns>
    public GameEntity Squad(string kind, GameEntity? tile = null, int level = 1)
    {
        Play(Director.CallSquad(kind, level, tile));
        return Heroes[^1];
    }

    /// <summary>Puts active enemies such as "wolf*3+golem" on a tile and runs one frame. They belong to no wave.</summary>
    public GameEntity[] Spawn(string groups, GameEntity tile)
    {
        var earlier = Enemies;
        Director.SpawnEnemies(groups, tile);
        Game.Frames();
        return [.. Enemies.Except(earlier)];
    }

    /// <summary>Sends a hero to a tile and runs one frame.</summary>
    public Scenario Order(GameEntity hero, GameEntity tile)
    {
        Director.Order(hero, tile);
        return Frames();
    }

    /// <summary>Counted from 0, as in the tile's name.</summary>
    public GameEntity Tile(int x, int z) => Director.FindTile($"Tile-{x}-{z}");

    /// <summary>A hero's living regulars.</summary>
    public GameEntity[] RegularsOf(GameEntity hero) =>
        [.. Contexts.game.AllOf(UnitPlayer, UnitRegular, UnitAlive).GetEntities().Where(unit => unit.unitHeroId.value == hero.id.value)];

    /// <summary>The entities of the battle that have all these components.</summary>
    public GameEntity[] All(params Matcher<GameEntity>[] components) => Contexts.game.AllOf(components).GetEntities();

    public Scenario Frames(int count = 1)
    {
        Game.Frames(count);
        return this;
    }

    public Scenario Run(float seconds)
    {
        Game.Run(seconds);
        return this;
    }

    public Scenario Until(Func<bool> isReached, float seconds = 30, [CallerArgumentExpression(nameof(isReached))] string what = "")
    {
        Game.Until(isReached, seconds, what);
        return this;
    }

    public void Dispose() => Game.Dispose();

    internal static IslandMapData ReadIsland(string island) =>
        island.Contains('\n') ? IslandMapReader.Read("drawn", "scenario", island) : IslandMaps.Read(ContentFolder.Root, island);

    Scenario Play(IEnumerable<string?> frames)
    {
        foreach (var _ in frames) Game.Frames();
        return this;
    }
}
