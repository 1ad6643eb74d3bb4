/*
 * Plays the game for long stretches to find faults that single tests miss: broken balances, dead
 * ends, leaks and fights that depend on the frame rate. LetMonkeyPlay sets a Monkey on a headless
 * game while a Ledger checks the wallets after every frame. Fight compares averaged battles at
 * different frame rates, and PlayBattles with Measure compares what is left after few and after
 * many battles. Time is counted in game time, and seeds drive the random choices.
 */
using Engine;
using Game.Runtime.Features.GameFeatures;

namespace Game.Tests.Endurance;

public sealed class EnduranceTests
{
    /// <summary>
    /// Picked by seed modulo 8, so six of eight seeds run at 20 frames, which needs a third of the
    /// frames of 60. Seed 3 gets 60 and seed 7 gets 144.
    /// </summary>
    static readonly int[] FrameRates = [20, 20, 20, 60, 20, 20, 20, 144];

    /// <summary>Forty half hours.</summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 40)];

    [Fact]
    public void A_monkey_finds_no_fault_in_a_few_minutes() => LetMonkeyPlay(seed: 0, stagesWon: 5, minutes: 3);

    /// <summary>
    /// Multiples of five start without a profile, and so does seed 36, as 36 % 36 is 0. Seed 37
    /// starts after one stage.
    /// </summary>
    [Theory]
    [Trait("Category", "Slow")]
    [MemberData(nameof(Seeds))]
    public void A_monkey_finds_no_fault_in_half_an_hour(int seed) => LetMonkeyPlay(seed, stagesWon: seed % 5 == 0 ? 0 : seed % 36, minutes: 30);

    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void A_fight_goes_the_same_way_at_any_frame_rate(int frameRate)
    {
        var (seconds, health) = Fight(frameRate);
        var (usualSeconds, usualHealth) = Fight(60);

        // Time may differ by 15 percent, so 20 seconds allow 17 to 23, but the share of health by
        // 0.1 in absolute terms.
        Assert.InRange(seconds, usualSeconds * .85, usualSeconds * 1.15);
        Assert.InRange(health, usualHealth - .1, usualHealth + .1);
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void Thirty_battles_leave_no_more_behind_than_three()
    {
        using var game = HeadlessGame.AtMainScreen(Profiles.AfterStages(5));
        game.FrameTime = 1 / 20f;
        PlayBattles(game, 3);
        var early = Measure(game);
        PlayBattles(game, 27);

        // A measure of 100 may grow to 110, but one that was 0 after three battles has to stay 0.
        Assert.All(Measure(game), late => Assert.True(late.Value <= early[late.Key] * 1.1, $"{late.Key}: {early[late.Key]}, then {late.Value}"));
    }

    static void LetMonkeyPlay(int seed, int stagesWon, int minutes)
    {
        // Seed 7 gives 679 coins and 40 pearls; the pearls take the values 0, 40 or 80.
        var profile = stagesWon == 0 ? null : Profiles.AfterStages(stagesWon).WithWallet(coins: seed * 97, pearls: seed % 3 * 40);
        using var game = new HeadlessGame(profile, seed) { FrameTime = 1f / FrameRates[seed % FrameRates.Length] };
        var monkey = new Monkey(game, seed);
        var random = new Random(seed);
        var played = 0f;
        game.FrameEnded += () => played += game.FrameTime;
        // The ledger subscribes itself to the frames of the game, so nobody needs to hold on to
        // it.
        _ = new Ledger(game);

        // The time is looked at only between rounds, so the last round may run past it.
        while (played < minutes * 60)
        {
            for (var acts = random.Next(10, 200); acts > 0; acts--) monkey.Act();
            if (random.Next(2) == 0) game.Restart();
            else monkey.FindNextBattle();
        }
        // Whatever state the last round left behind, there has to be a way from it into a battle.
        monkey.FindNextBattle();
    }

    /// <summary>How long swordsmen and archers take for a mixed group, and the share of health that they keep: the mean of some seeds.</summary>
    static (double Seconds, double Health) Fight(int frameRate)
    {
        var fights = Enumerable.Range(1, 10).Select(seed =>
        {
            using var battle = new Scenario(seed: seed).Start();
            GameEntity[] heroes = [battle.Squad("swords", battle.Tile(3, 3)), battle.Squad("bows", battle.Tile(2, 3))];
            battle.Game.FrameTime = 1f / frameRate;
            battle.Spawn("sword*6+wolf*2", battle.Tile(5, 3));
            var started = Clock.Now;
            battle.Until(() => battle.Contexts.game.LivingEnemies.IsEmpty, 90);
            return (Seconds: Clock.Now - started, Health: heroes.Average(static hero => hero.unitHealth.value / hero.unitHealthMaximum.value));
        }).ToArray();
        // ToArray above matters: without it, each of these two averages would play all ten fights
        // again.
        return (fights.Average(static fight => fight.Seconds), fights.Average(static fight => fight.Health));
    }

    /// <summary>The same three stages in turn, so that the first three battles fill every pool.</summary>
    static void PlayBattles(HeadlessGame game, int count)
    {
        // Stages 100000 to 100002 take turns, so 3 battles are one full round and 27 are nine
        // more.
        for (var i = 0; i < count; i++)
        {
            game.StartStage($"{100000 + i % 3}").Run(50);
            // Ends the battle by request, whether or not it has been decided by then.
            game.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
            game.UntilMainScreen().Run(5).Play("dismiss Advertisement/Close").Run(1);
        }
    }

    static Dictionary<string, long> Measure(HeadlessGame game) => new()
    {
        ["entities"] = game.Contexts.game.count + game.Contexts.ui.count + game.Contexts.meta.count + game.Contexts.feedback.count,
        // Few stay between battles, so a leak of one for each battle would drown in the sum. Pools grow to the largest need.
        ["battle entities"] = game.Contexts.game.GetEntities().Count(static entity => !entity.isPooled && !entity.hasTransform),
        ["scene objects"] = CountObjects(Scene.Current.Roots.Select(static root => root.Transform)),
        ["bytes"] = GC.GetTotalMemory(forceFullCollection: true),
    };

    /// <summary>
    /// Counts each tree with its root, so a root with two leaves gives 3.
    /// </summary>
    static int CountObjects(IEnumerable<Transform> trees) => trees.Sum(static tree => 1 + CountObjects(tree.Children));
}
