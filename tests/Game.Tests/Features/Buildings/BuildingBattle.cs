/*
 * Gives building tests a headless game, shortcuts to the buildings in it and a way to time them.
 * The constructor puts its own settings into the shared RootConfig before a test calls Start,
 * which sets the difficulty first and then builds the map from a drawing. Most shortcuts search
 * the game anew on each access and use Single, so they fail unless exactly one building matches.
 * Dispose ends the game after each test.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.BuildingFeature;

namespace Game.Tests.Features.Buildings;

/// <summary>The whole game with round numbers for its buildings, so that tuning them breaks no test.</summary>
public abstract class BuildingBattle : IDisposable
{
    protected const int Normal = 0, Hard = 1, Insane = 2;

    /// <summary>
    /// Tests address tiles by column from the left and row from the bottom: the monastery is above
    /// its door at (2, 3), the shrine is at (0, 0) and the cursed shrine at (4, 0).
    /// </summary>
    protected const string Yard = """
        0  0  0M 0  0
        0  0  0@ 0  0
        0  0  0  0  0
        0  0  0  0  0
        0S 0  0  0  0C
        """;

    /// <summary>
    /// Property initializers run before this body, so Battle and Config exist already when they are
    /// used here.
    /// </summary>
    protected BuildingBattle()
    {
        Game.FrameTime = .05f;
        RootConfig.Instance.buildingsConfig = Config;
        RootConfig.Instance.unitsBundleConfig.UnitPlayerSwordsConfig.squadSize = 6;
        RootConfig.Instance.userContentConfig.buildingMonasteryLevel3.disabled = true;
    }

    protected Scenario Battle { get; } = new(Profiles.With("monastery_level-2"));

    protected HeadlessGame Game => Battle.Game;

    /// <summary>
    /// Squad heal speeds are shares of full health per second: a squad that lacks .6 needs 3
    /// seconds in the monastery at .2 and 6 in a shrine at .1.
    /// </summary>
    protected BuildingsConfig Config { get; } = new()
    {
        shrineHealthRegenerationSpeed = 10,
        shrineHealthRegenerationCooldown = 2,
        shrineCleansingTime = 3,
        shrineSquadHealSpeed = .1f,
        monasterySquadHealSpeed = .2f,
        monasteryLevels =
        [
            new() { monasteryManaLimit = 10, monasteryManaChargeTime = 10, shrineManaLimit = 1, shrineManaChargeTime = 16 },
            new() { manaCost = 6, monasteryManaLimit = 20, monasteryManaChargeTime = 5, shrineManaLimit = 5 },
            new() { manaCost = 7, monasteryManaLimit = 30, monasteryManaChargeTime = 2 },
        ],
    };

    protected GameContext World => Game.Contexts.game;

    protected GameEntity Monastery => World.AllOf(GameMatcher.BuildingMonastery).Single();

    protected GameEntity Shrine => World.AllOf(GameMatcher.BuildingShrine).Single(static shrine => !shrine.isBuildingShrineDesecrationAtStart);

    protected GameEntity CursedShrine => World.AllOf(GameMatcher.BuildingShrineDesecrationAtStart).First!;

    protected GameEntity Pool => World.ManaPools.Single();

    public void Dispose() => Game.Dispose();

    protected void Start(int difficulty = Normal, string drawing = Yard, params string[] waves)
    {
        Battle.Difficulty = difficulty;
        Battle.Start(drawing, waves);
    }

    protected void Hit(GameEntity building, float damage) => World.CreateEntity().AddRequestBuildingHit(0, building.id.value, damage, damage);

    /// <summary>Seconds until the condition holds.</summary>
    protected float Measure(Func<bool> isReached, float most = 60)
    {
        // Time is read between frames, so the result can exceed the true span by about one frame
        // of .05 seconds; callers allow for that in their ranges.
        var start = Clock.Now;
        Game.Until(isReached, most);
        return (float)(Clock.Now - start);
    }

    protected static ShrineView ViewOf(GameEntity shrine) => shrine.sceneObject.value.GetComponent<ShrineView>()!;

    /// <summary>
    /// A sign is hidden by the alpha of its group, so its object being active would prove nothing.
    /// </summary>
    protected static bool IsShown(BuildingHudView? sign) => sign!.GetComponent<CanvasGroup>()!.Alpha > 0;
}
