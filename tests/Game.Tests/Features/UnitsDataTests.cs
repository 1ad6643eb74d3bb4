/*
 * Checks how the units' configs, the data tables and the saved upgrades become records in the meta
 * context, and how upgrades are then bought. A test first changes numbers in the config or in
 * storage, then calls Build, which runs UnitsDataSystems once over an initialize request, and
 * reads the records back. Purchases are entities too: Buy only files a request, and the next
 * Execute carries it out or refuses it. Config, storage and content folder are reached through
 * static members, so the constructor sets up the first two anew before each test.
 */
using Ecs;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;

namespace Game.Tests.Features;

public class UnitsDataTests
{
    const string Swords = "id_unit_player_swords", Bows = "id_unit_player_bows", Coins = "id_currency-coins";

    /// <summary>
    /// Not readonly, because one test replaces it to play a second start of the game on the same
    /// saved data.
    /// </summary>
    Contexts contexts = new();

    // Read anew for each test, so that a test may change numbers.
    readonly UnitsBundleConfig units;
    /// <summary>
    /// Null until Build or the test itself creates the systems, so nothing may be executed before
    /// that.
    /// </summary>
    UnitsDataSystems? systems;

    public UnitsDataTests()
    {
        // The static state is cleared first, since storage and the root config are installed into
        // static members right after it. RootConfig gets the very object kept in units, which is
        // why a change made there before Build reaches the systems.
        StaticState.Reset();
        StorageData.Install();
        units = new Assets(ContentFolder.PathOf("config")).Load<UnitsBundleConfig>("units/all");
        RootConfig.Instance = new() { unitsBundleConfig = units };
    }

    [Fact]
    public void The_catalogue_is_complete_a_frame_after_it_was_asked_for()
    {
        systems = new(contexts);
        var startUp = contexts.meta.CreateEntity();
        startUp.isRequestMetaDataUnitsInitialize = true;
        systems.Execute();

        var kinds = Records(MetaMatcher.Unit);
        // Both lists are sorted and compared whole, so a missing, an extra and a doubled kind all
        // fail.
        Assert.Equal(LocalDataBase.DataTable[Table.PlayerUnits].Keys.Order(), kinds.Where(unit => unit.isUnitPlayer).Select(unit => unit.metaId.value).Order());
        Assert.Equal(LocalDataBase.DataTable[Table.EnemyUnits].Keys.Order(), kinds.Where(unit => unit.isUnitEnemy).Select(unit => unit.metaId.value).Order());
        Assert.Equal(8, Records(MetaMatcher.UnitUpgrade).Length);
        Assert.Equal(4, Records(MetaMatcher.UnitHeroAbility).Length);
        Assert.Equal(16, Records(MetaMatcher.UnitPassiveAbility).Length);
        // The records are there after the first Execute, but completion is reported only by the
        // second. Whoever waits for the flag has to let another frame pass.
        Assert.False(startUp.isMetaDataUnitsInitializeCompleted);
        systems.Execute();
        Assert.True(startUp.isMetaDataUnitsInitializeCompleted);
    }

    /// <summary>Battles copy what a record has, so nobody may have what their kind lacks.</summary>
    [Theory]
    [InlineData("id_unit_player_swords", "walks, sees, begins fights")]
    [InlineData("id_unit_player_bows", "walks, sees, shoots")]
    [InlineData("id_unit_player_spears", "walks, sees, begins fights")]
    [InlineData("id_unit_player_mages", "walks, sees, defends itself, shoots")]
    [InlineData("id_unit_enemy_sword", "walks, sees, begins fights, besieges")]
    [InlineData("id_unit_enemy_bow", "walks, sees, shoots, besieges")]
    [InlineData("id_unit_enemy_golem", "walks, sees, begins fights, besieges")]
    [InlineData("id_unit_enemy_incorporeal", "walks, defends itself, besieges, is left alone")]
    [InlineData("id_unit_enemy_catapult", "stands, besieges, is left alone")]
    [InlineData("id_unit_enemy_slime", "walks, sees, begins fights, leaps at buildings")]
    [InlineData("id_unit_enemy_wolf", "walks, sees, begins fights, passes buildings by")]
    [InlineData("id_unit_enemy_rootshot", "shoots however far, passes buildings by")]
    [InlineData("id_unit_enemy_necromancer", "walks, sees, shoots, besieges")]
    [InlineData("id_unit_enemy_shield", "walks, sees, begins fights, besieges")]
    [InlineData("id_unit_enemy_shaman", "walks, besieges, is left alone")]
    public void Each_kind_has_what_it_does_in_battle(string id, string expected)
    {
        Build();
        var unit = Kind(id);
        // Turns the components a record has into words, in a fixed order, with null for what is
        // absent. A swordsman has acceleration, a detection range and melee with an action radius,
        // which gives "walks, sees, begins fights". A catapult has a maximum speed but no
        // acceleration, so it "stands", while a rootshot has neither and gets no word for
        // movement.
        string?[] does =
        [
            unit.hasUnitAcceleration ? "walks" : unit.hasUnitMaxSpeed ? "stands" : null,
            unit.hasDetectionRange ? "sees" : null,
            unit.isUnitMelee ? unit.hasUnitMeleeActionRadius ? "begins fights" : "defends itself" : null,
            unit.isUnitRange ? unit.hasUnitRangeAttackRadius ? "shoots" : "shoots however far" : null,
            unit.hasUnitBuildingAttackCooldown ? "besieges" : unit.hasUnitBuildingDamage ? "leaps at buildings" : null,
            unit.isUnitBuildingIgnore ? "passes buildings by" : null,
            unit.isUnitFightIgnore ? "is left alone" : null,
        ];
        Assert.Equal(expected, string.Join(", ", does.OfType<string>()));
        // The word boundaries keep a longer component name that merely contains the type's name
        // from passing.
        Assert.Matches($@"\bUnit{unit.unitType.value}\b", unit.ToString());
    }

    [Fact]
    public void Numbers_that_follow_from_others_are_reckoned()
    {
        // All changes have to come before Build, which reads the config just once.
        units.UnitPlayerSwordsConfig.detectionRangeInTiles = 1.5f;
        units.UnitEnemySwordsConfig.detectionRadiusInTiles = 2;
        units.UnitEnemyBowsConfig.range.attackRadius = 20;
        units.UnitEnemyAntiInfantryCatapultConfig.sphere.castTimer = 2;
        units.UnitEnemyWolfConfig.manaDrops = [];
        units.UnitMetaUpgradeConfig.bows = [];
        Build();

        string[] seeing = [Swords, "id_unit_enemy_sword", "id_unit_enemy_bow", "id_unit_enemy_wolf"];
        // The second number is the square of the first, as 12 and 144. The swordsman's 12 comes
        // from 1.5 tiles, and the enemy bow's 20 from its attack radius.
        Assert.Equal([(12, 144), (15, 225), (20, 400), (15, 225)], seeing.Select(id => (Kind(id).detectionRange.value, Kind(id).detectionRange.sqr)));
        Assert.Equal(2.6f, Kind("id_unit_enemy_rootshot").unitRangeAttackDuration.value);
        // An empty list of drops leaves the component out altogether, so code that asks for it
        // must check first.
        Assert.False(Kind("id_unit_enemy_wolf").hasUnitManaDrops);
        // Without any upgrade levels a unit still has its first star.
        Assert.Equal(1, Kind(Bows).unitStars.value);
        Assert.Equal([2, 3, 4, 5], Records(MetaMatcher.UnitPassiveAbility).Where(passive => passive.hasModifierId).Select(passive => passive.unitStars.value));
    }

    [Fact]
    public void A_higher_tier_multiplies_health_and_strength()
    {
        var swords = units.UnitPlayerSwordsConfig;
        (swords.oneUnitHealth, swords.squadSize, swords.heroHealthMultiplier, swords.melee.damage) = (30, 4, 2, 10);
        (swords.level2.oneUnitHealth, swords.level2.damage) = (1.5f, 1.2f);
        Build();

        var unit = Kind(Swords);
        var tier = Records(MetaMatcher.UnitUpgrade).Single(tier => tier.unitMetaId.value == Swords && tier.unitTier.value == 1);
        // The squad's health is 4 regulars of 30 and a hero of twice that, 120 + 60 = 180.
        Assert.Equal((30, 180, 10), (unit.unitRegularHealth.value, unit.unitHealthBase.value, unit.unitMeleeDamage.damageValue));
        // The tier multiplies the health of one unit, 30 * 1.5 = 45, and the squad's follows from
        // it: 45 * 4 + 45 * 2 = 270. Damage is 10 * 1.2 = 12.
        Assert.Equal((45, 270, 12), (tier.unitRegularHealth.value, tier.unitHealthBase.value, tier.unitMeleeDamage.damageValue));
    }

    /// <summary>
    /// Saved is the index of the last level bought, -1 for none. Stars are 1 plus the threshold
    /// levels reached: with thresholds at 1 and 4, level 1 gives 2 stars and level 4 gives 3. The
    /// last of the five levels has nothing following it, and a saved 9 is brought down to 4.
    /// </summary>
    [Theory]
    [InlineData(-1, null, 0, 1)]
    [InlineData(1, 1, 2, 2)]
    [InlineData(4, 4, null, 3)]
    [InlineData(9, 4, null, 3)]
    public void What_was_bought_comes_back(int saved, int? current, int? following, int stars)
    {
        // Slot 0 belongs to the swordsmen. It must be saved before Build, where the current level
        // is restored.
        StorageData.UnitMetaUpgradeData.Save(0, saved);
        units.UnitMetaUpgradeConfig.swords = Levels(starsAt: [1, 4]);
        Build();
        Assert.Equal((current, following, stars), State(Swords));
    }

    /// <summary>
    /// The price is 100. Exactly 100 coins are enough and 99 are not, while level 1 is refused even
    /// with 500 because level 0 has not been bought.
    /// </summary>
    [Theory]
    [InlineData(100, 0, true)]
    [InlineData(99, 0, false)]
    [InlineData(500, 1, false)]
    public void Only_the_next_level_is_sold_and_for_its_full_price(int coins, int level, bool isSold)
    {
        units.UnitMetaUpgradeConfig.swords = Levels(starsAt: [0]);
        Build();
        Fill(coins);
        Buy(Swords, level);
        systems!.Execute();

        Assert.Equal(isSold ? (0, 1, 2) : (null, 0, 1), State(Swords));
        Assert.Equal(isSold ? 0 : -1, StorageData.UnitMetaUpgradeData.Load(0));
        // The sale asks for the coins by a spend request, and a refused one must not leave any.
        Assert.Equal(isSold ? [(Coins, 100)] : [], Records(MetaMatcher.RequestSpend).Select(spend => (spend.requestSpend.id, spend.requestSpend.amount)));
        // The purchase request is used up whether it was granted or not, so a refused one is not
        // tried again in the next frame.
        Assert.Empty(Records(MetaMatcher.RequestSetCurrentUnitMetaUpgrade));
        Assert.Equal(isSold ? 1 : 0, Records(MetaMatcher.UnitMetaUpgradeCurrentStateEvent).Length);
        // The event lives for one Execute only, so listeners have to read it in the frame of the
        // sale.
        systems.Execute();
        Assert.Empty(Records(MetaMatcher.UnitMetaUpgradeCurrentStateEvent));
    }

    [Fact]
    public void Coins_pay_for_one_purchase_only()
    {
        (units.UnitMetaUpgradeConfig.swords, units.UnitMetaUpgradeConfig.bows) = (Levels(), Levels());
        Build();
        // Enough for either purchase but not for both at 100 each. Both are filed before a single
        // Execute, so the second must be checked against what the first has left over, 50.
        Fill(150);
        Buy(Swords, 0);
        Buy(Bows, 0);
        systems!.Execute();
        Assert.Equal((0, null), (State(Swords).Current, State(Bows).Current));
    }

    [Fact]
    public void Swordsmen_with_the_stars_for_it_are_promoted_for_less()
    {
        units.UnitMetaUpgradeConfig.swords = Levels(starsAt: [1, 4]);
        // The discount needs 2 stars, and with thresholds at 1 and 4 these are reached by level 1,
        // not by level 0.
        var veterans = units.PlayerUnitPassiveAbilitiesConfig.Swords.upgradeManaCostPassiveAbility;
        (veterans.requiredStars, veterans.manaCostModifier) = (2, -1);
        Build();
        Fill(1000);
        int[] full = [units.UnitPlayerSwordsConfig.level2.cost, units.UnitPlayerSwordsConfig.level3.cost];
        int[] lower = [full[0] - 1, full[1] - 1];
        // The end of the bootstrap applies abilities already earned. Nothing has been bought yet,
        // so prices stay full.
        EndBootstrap();
        Assert.Equal(full, Prices());

        // One entry for each level bought. The price drops by 1 at level 1 and must not drop again
        // at levels 2 to 4.
        int[][] expected = [full, lower, lower, lower, lower];
        for (var level = 0; level < expected.Length; level++)
        {
            Buy(Swords, level);
            systems!.Execute();
            Assert.Equal(expected[level], Prices());
        }

        // The next start builds the catalogue anew.
        contexts = new();
        Build();
        Assert.Equal(full, Prices());
        EndBootstrap();
        Assert.Equal(lower, Prices());

        int[] Prices() => [.. Records(MetaMatcher.UnitUpgrade).Where(tier => tier.unitMetaId.value == Swords).Select(tier => tier.unitHireCost.value)];

        // The state is destroyed after one Execute, so that its end event is not handled again by
        // later ones.
        void EndBootstrap()
        {
            var state = contexts.appState.CreateEntity();
            state.isAppState = state.isAppStateBootstrap = state.isAppStateEndEvent = true;
            systems!.Execute();
            state.Destroy();
        }
    }

    /// <summary>
    /// The cases sit on the borders: a speed of 5 is already Medium and 6 already Fast, while a
    /// reach of exactly 6 still counts as Melee.
    /// </summary>
    [Theory]
    [InlineData(4.99f, 6, "Slow", "Melee")]
    [InlineData(5, 6.1f, "Medium", "Range")]
    [InlineData(6, 18, "Fast", "Range")]
    public void Players_read_speed_and_reach_in_words(float speed, float reach, string speedName, string reachName)
    {
        (units.UnitPlayerBowsConfig.movement.movementSpeed, units.UnitPlayerBowsConfig.range.attackRadius) = (speed, reach);
        Build();
        var unit = Kind(Bows);
        Assert.Equal(("Bows", speedName, reachName), (unit.ConvertUnitToString(), unit.GetSpeedType(), unit.GetAttackRangeType()));
    }

    /// <summary>
    /// With neither agro1 nor agro2 both taunts last 2 s, and a plain "agro" does not count. With
    /// agro1 alone the second taunt borrows its 1.2 s. With both, the name decides and not the
    /// order in the file.
    /// </summary>
    [Theory]
    [InlineData("", 2, 2)]
    [InlineData("animation agro 5", 2, 2)]
    [InlineData("animation agro1 1.2", 1.2f, 1.2f)]
    [InlineData("animation agro2 1.5\nanimation agro1 .8", .8f, 1.5f)]
    public void Taunts_last_as_long_as_the_figures_animations(string animations, float first, float second)
    {
        var root = ContentFolder.Root;
        var folder = Directory.CreateTempSubdirectory();
        // A name of its own for each case keeps one case from getting the skeleton of another.
        var name = $"taunting-{Guid.NewGuid():N}";
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "skeletons"));
            // Each animation line gets a key below it. Empty lines are dropped, so the first case
            // writes a rig with a bone and no animation.
            var motions = string.Concat(animations.Split('\n').Where(line => line != "").Select(line => line + "\n  0 root 0\n"));
            File.WriteAllText(Path.Combine(folder.FullName, "skeletons", name + ".rig"), $"bone root at 0 0\n{motions}");
            ContentFolder.Root = folder.FullName;
            var unit = new SceneObject("unit");
            new SceneObject("figure", unit.Transform).AddComponent(new SkeletonAnimation(name));
            Assert.Equal([first, second], UnitDataMetaUtils.GetAgroAnimationDurations(unit));
        }
        finally
        {
            // The root is static and would mislead later tests, so it is restored even after a
            // failed assertion, and before the folder it pointed to is deleted.
            ContentFolder.Root = root;
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Call it after all changes to config and storage. One Execute is enough for the records,
    /// though not for the completed flag.
    /// </summary>
    void Build()
    {
        systems = new(contexts);
        contexts.meta.CreateEntity().isRequestMetaDataUnitsInitialize = true;
        systems.Execute();
    }

    void Fill(int coins)
    {
        var wallet = contexts.meta.CreateEntity();
        wallet.isWallet = true;
        wallet.AddMetaId(Coins);
        wallet.AddWalletAmount(coins);
    }

    /// <summary>
    /// Only files the request; nothing is sold until the next Execute.
    /// </summary>
    void Buy(string unit, int level) => contexts.meta.CreateEntity().AddRequestSetCurrentUnitMetaUpgrade(unit, level);

    MetaEntity[] Records(Matcher<MetaEntity> matcher) => contexts.meta.GetGroup(matcher).GetEntities();

    /// <summary>
    /// Throws when the kind is missing and also when it is there twice.
    /// </summary>
    MetaEntity Kind(string id) => Records(MetaMatcher.Unit).Single(unit => unit.metaId.value == id);

    (int? Current, int? Following, int Stars) State(string unit)
    {
        var levels = Records(MetaMatcher.UnitMetaUpgrade).Where(level => level.unitMetaId.value == unit).ToArray();
        // A level without the flag anywhere gives null, meaning nothing bought yet or nothing left
        // to buy. Two levels with the same flag throw, so each call also checks that there is at
        // most one.
        return (levels.SingleOrDefault(level => level.isUnitMetaUpgradeCurrentState)?.id.value,
            levels.SingleOrDefault(level => level.isUnitMetaUpgradeFollowingState)?.id.value, Kind(unit).unitStars.value);
    }

    /// <summary>
    /// Makes five levels, 0 to 4, at 100 coins each. Those named in starsAt are thresholds that
    /// bring a star; without arguments none does.
    /// </summary>
    static UnitMetaUpgradeData[] Levels(params int[] starsAt) =>
        [.. Enumerable.Range(0, 5).Select(level => new UnitMetaUpgradeData { cost = 100, thresholdLevel = starsAt.Contains(level) })];
}
