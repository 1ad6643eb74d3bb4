/*
 * Hosts the game's systems in a bare scene so that tests can play battles step by step. The
 * constructor resets static state, builds the scene objects, adds the systems and hands itself to
 * a Loop, which drives them through Execute and Cleanup. Start asks for a battle, Load also waits
 * until it stands, and Run and Until advance time in frames of 0.05 s. Between frames the tests
 * read and change entities directly.
 */
using Content.Battle;
using Ecs;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

/// <summary>Plays whole battles without a picture: application states, campaign and battle over a scene of their own.</summary>
sealed class Battle : IEntry
{
    readonly Systems systems = new();
    readonly Loop loop;

    public Battle()
    {
        StaticState.Reset();
        Scene.Current.Create("PoolParent").AddComponent<PoolParent>().Ctor(Contexts.feedback);
        Scene.Current.Create("TweenTime").AddComponent<TweenTime>();
        CameraRig.Template.Instantiate();
        Contexts.camera.CreateEntity().isRequestInitializeCameraRig = true;
        systems.Add(new AppStateSystems(Contexts));
        systems.Add(new IslandSystems(Contexts));
        systems.Add(new GameSystems(Contexts));
        systems.Add(new CameraSystems(Contexts));
        loop = new(Scene.Current) { ThrowErrors = true };
        loop.Begin(this);
    }

    /// <summary>
    /// Initialized before the constructor's body runs, so the systems above can already be given
    /// it.
    /// </summary>
    public Contexts Contexts { get; } = new();

    public GameContext Game => Contexts.game;

    public GameEntity State => Game.GetGroup(GameMatcher.GameState).GetSingleEntity()!;

    /// <summary>
    /// Counts the objects of the scene with their children, so that something left behind shows as
    /// a difference between two moments.
    /// </summary>
    public int Objects => Count(Scene.Current.Roots.Select(static root => root.Transform));

    /// <summary>The application's states, the newest last.</summary>
    public string AppStates => string.Join(' ', Contexts.appState.GetGroup(AppStateMatcher.AppState).GetEntities().Select(static state =>
        state.isAppStateGameLoading ? "loading" : state.isAppStateGame ? "game" : state.isAppStateMain ? "main"
            : state.isAppStateVictory ? "victory" : state.isAppStateDefeat ? "defeat" : "?"));

    public static IslandMapData Island(string name) => IslandMaps.Read(ContentFolder.Root, name);

    public static IslandMapData Draw(string drawing) => IslandMapReader.Read("drawn here", "test", drawing);

    /// <summary>Loads a battle on an island and goes on to its first frame.</summary>
    public Battle Load(IslandMapData island, int difficulty = 0, float pause = 2, int moveDuration = 4, float skipped = 0)
    {
        Start(island, difficulty, pause, moveDuration, skipped);
        // Loading may still stand beside the game, so the last state decides and "loading game" is
        // accepted. Until looks before it runs a frame: if a game state already stands last, this
        // may return at once, and callers that load over a battle run on themselves.
        return Until(() => AppStates.EndsWith("game"));
    }

    public void Start(IslandMapData island, int difficulty = 0, float pause = 2, int moveDuration = 4, float skipped = 0)
    {
        var biome = new IslandBiomeConfig { look = "golden", ChunksConfig = new() { PhaseMoveDuration = moveDuration, StartSimulationTime = skipped } };
        PracticeBattle.Start(Contexts, island, biome, difficulty, pause);
    }

    public void Leave() => Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;

    public Battle Run(float seconds)
    {
        // The margin of .01 absorbs rounding from the repeated subtraction: Run(.1f) gives two
        // frames and not a third, Run(0) gives none.
        for (var left = seconds; left > .01f; left -= .05f) loop.RunFrame(.05f);
        return this;
    }

    public Battle Until(Func<bool> isReached, float seconds = 60)
    {
        // The condition is tested before the first frame, so one already met costs no time. With
        // the default of 60 s a wait fails after about 1200 frames.
        for (var left = seconds; !isReached(); left -= .05f)
        {
            Assert.True(left > 0, $"not reached within {seconds} s; the application is in: {AppStates}");
            loop.RunFrame(.05f);
        }
        return this;
    }

    public void Ask(Action<AppStateEntity> state) => state(Contexts.appState.CreateSetRequest());

    /// <summary>
    /// Single throws when no tile, or more than one, has the id.
    /// </summary>
    public GameEntity Tile(int id) => Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id)).GetEntities().Single(tile => tile.id.value == id);

    public GameEntity Chunk(int number) => Game.GetGroup(GameMatcher.IslandChunk).GetEntities().Single(chunk => chunk.islandChunkNumber.value == number);

    /// <summary>A hero as the battle's rules see it: nothing but components.</summary>
    public GameEntity AddHero(int id)
    {
        var hero = Game.CreateEntity();
        hero.AddId(id);
        hero.AddUnitHeroId(id);
        // isGameCleanup counts the hero among the entities that must be gone once the battle is
        // left.
        hero.isUnit = hero.isUnitPlayer = hero.isUnitHero = hero.isUnitAlive = hero.isSelectable = hero.isActiveState = hero.isGameCleanup = true;
        hero.AddUnitHealth(10);
        hero.AddUnitHealthMaximum(10);
        hero.AddUnitSquadAliveUnitsCount(0);
        hero.AddTransform(new SceneObject("Hero").Transform);
        return hero;
    }

    public void Initialize() { }

    public void Execute() => systems.Execute();

    public void Cleanup() => systems.Cleanup();

    public void TearDown() { }

    public string? SourceOf(Exception error) => error.FailingSystem();

    /// <summary>
    /// A tree counts itself and its descendants: a root with two leaves gives 3.
    /// </summary>
    static int Count(IEnumerable<Transform> trees) => trees.Sum(static tree => 1 + Count(tree.Children));
}
