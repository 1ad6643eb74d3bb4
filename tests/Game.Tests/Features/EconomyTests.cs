/*
 * Checks how coins, energy and boosters are loaded from the preference store, changed by income
 * and spend requests, and written back. The constructor resets the static state, installs a small
 * RootConfig and registers the three groups of systems. A test then writes saved values to the
 * store, calls Start to load them, files requests with Income or Spend and lets Frame process
 * them. Saved values have to be in place before Start, because they are read there.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;
using Game.Runtime.Features.MetaFeatures.ConsumablesFeature;
using Game.Runtime.Features.MetaFeatures.WalletFeature;

namespace Game.Tests.Features;

/// <summary>Wallets, energy and boosters behind the two requests that give and take.</summary>
public class EconomyTests
{
    const string Coins = "id_currency-coins";
    const string Energy = "id_currency-energy";
    const string Frost = "id_consumables-booster_item1";

    readonly PreferenceStore store;
    readonly Contexts contexts = new();
    readonly Ecs.Systems systems = new();

    public EconomyTests()
    {
        // The state is static and outlives a single test, so it is reset before the store is
        // fetched and filled.
        StaticState.Reset();
        store = StorageData.Preferences;
        RootConfig.Instance = new()
        {
            battleEnergyConfig = new() { id = Energy, limit = 5, recoveryTime = 10 },
            consumablesBundleConfig = new()
            {
                boosters = [new ConsumablesBoosterTheStaffOfFrostConfig { metaId = Frost, currency = Coins, initialQuantity = 2 }],
            },
        };
        systems.Add(new BattleEnergySystems(contexts)).Add(new WalletSystems(contexts)).Add(new ConsumablesSystems(contexts));
    }

    [Fact]
    public void A_wallet_pays_once_a_frame_and_refuses_what_it_does_not_hold()
    {
        store.SetInt("Wallet.id_currency-coins", 100);
        Start();
        // Both requests are filed in the same frame, but the wallet handles one per frame: 100
        // less 80 is confirmed, then 30 is more than the remaining 20 and is rejected as a whole.
        Spend(Coins, 80);
        Spend(Coins, 30);
        Frame();
        Assert.Equal(20, store.GetInt("Wallet.id_currency-coins"));
        Assert.True(CoinWallet.isWalletOperationConfirmedEvent);
        Frame();
        Assert.True(CoinWallet.isWalletOperationRejectedEvent && !CoinWallet.isWalletOperationConfirmedEvent);
        Frame();
        Assert.Equal(20, CoinWallet.walletAmount.value);
        var (wallets, energies) = (contexts.meta.GetGroup(MetaMatcher.WalletAmount), contexts.meta.GetGroup(MetaMatcher.BattleEnergy));
        Assert.Equal(3, wallets.count + energies.count);
    }

    [Theory]
    [InlineData("id_chest-0")]
    [InlineData("id_currency-mana")]
    [InlineData("id_consumables-booster_item0")]
    public void What_nobody_keeps_an_account_of_is_reported_and_dropped(string id)
    {
        Start();
        var told = new List<string>();
        void Hear(LogLevel level, string text) => told.Add($"{level}: {text}");
        Log.Written += Hear;
        Income(id, 1);
        Frame();
        // The second frame shows that the request was dropped after its one error and is not
        // reported again.
        Frame();
        Log.Written -= Hear;
        Assert.Contains($"\"{id}\"", Assert.Single(told, line => line.StartsWith("Error")));
        Assert.Equal(0, contexts.meta.GetGroup(MetaMatcher.RequestIncome).count);
    }

    /// <summary>
    /// The sign of an income is ignored, so -25 turns 5 into 30. Sums beyond the range of int stop
    /// at int.MaxValue instead of wrapping round, and so does int.MinValue, whose positive
    /// counterpart does not fit into an int.
    /// </summary>
    [Theory]
    [InlineData(5, 25, 30)]
    [InlineData(5, -25, 30)]
    [InlineData(int.MaxValue - 3, 10, int.MaxValue)]
    [InlineData(5, int.MinValue, int.MaxValue)]
    public void Riches_only_grow_by_an_income(int before, int amount, int after)
    {
        store.SetInt("Wallet.id_currency-coins", before);
        Start();
        Income(Coins, amount);
        Frame();
        Assert.Equal(after, CoinWallet.walletAmount.value);
        Assert.Equal(after, store.GetInt("Wallet.id_currency-coins"));
    }

    /// <summary>
    /// With 10 seconds a unit, 1 saved 25 seconds ago becomes 3 with 5 seconds counted towards the
    /// next. After 95 seconds the amount stops at 5 while the counter still keeps the remainder. A
    /// start 25 seconds in the future credits nothing and leaves the counter at -5, and a saved 9
    /// is cut to the limit.
    /// </summary>
    [Theory]
    [InlineData(1, 25, 3, 5)]
    [InlineData(2, 95, 5, 5)]
    [InlineData(1, 47, 5, 7)]
    [InlineData(3, -25, 3, -5)]
    [InlineData(9, 0, 5, 0)]
    public void Energy_comes_back_while_the_game_is_closed(int saved, int secondsAgo, int quantity, float counter)
    {
        StorageData.Energy.SaveQuantity(saved);
        StorageData.Energy.SaveRechargeStartTime(WallClock.Now.AddSeconds(-secondsAgo));
        Start();
        Assert.Equal(quantity, Battery.battleEnergyCurrent.value);
        // The margins allow for real time passing during the test and for the frame played by
        // Start.
        Assert.InRange(Battery.battleEnergyRechargeCounter.value, counter - 1, counter + 1.2f);
    }

    [Fact]
    public void A_recovery_without_time_cannot_stop_the_start()
    {
        // Dividing by this period, or stepping through it in a loop, would fail or never end;
        // Start has to finish with a sensible amount all the same.
        RootConfig.Instance.battleEnergyConfig.recoveryTime = 0;
        StorageData.Energy.SaveQuantity(1);
        Start();
        Assert.InRange(Battery.battleEnergyCurrent.value, 1, 2);
    }

    [Fact]
    public void No_period_is_credited_twice()
    {
        StorageData.Energy.SaveQuantity(1);
        StorageData.Energy.SaveRechargeStartTime(WallClock.Now.AddSeconds(-25));
        Start();
        Spend(Energy, 1);
        Frame();
        // 25 seconds give two units, so 1 becomes 3, and spending one leaves 2.
        Assert.Equal(2, Battery.battleEnergyCurrent.value);

        // Removing the entities but keeping the store imitates a restart. If the old start time
        // were still saved, the same two periods would be credited again and give 4.
        foreach (var old in contexts.meta.GetEntities()) old.Destroy();
        Start();
        Assert.Equal(2, Battery.battleEnergyCurrent.value);
    }

    [Fact]
    public void A_clock_that_was_ahead_does_not_stop_the_recharge()
    {
        StorageData.Energy.SaveQuantity(1);
        StorageData.Energy.SaveRechargeStartTime(WallClock.Now.AddYears(1));
        Start();
        Assert.Equal(1, Battery.battleEnergyCurrent.value);
        // A start time a year ahead must be replaced by one close to now, or the next unit would
        // be a year away.
        Assert.InRange(StorageData.Energy.Load().RechargeStartTime, WallClock.Now.AddSeconds(-2), WallClock.Now.AddSeconds(10));
    }

    [Fact]
    public void Energy_is_taken_from_what_is_there_and_given_up_to_the_limit()
    {
        Start();
        // Unlike a wallet, energy does not refuse a request larger than its stock; it goes down to
        // 0.
        Spend(Energy, 7);
        Frame();
        Assert.Equal((0, 0), (Battery.battleEnergyCurrent.value, store.GetInt("Energy.Quantity")));
        // 101 frames of .1 seconds are 10.1 seconds, just over one recovery period.
        for (var i = 0; i < 101; i++) Frame();
        Assert.Equal(1, Battery.battleEnergyCurrent.value);
        Income(Energy, 50);
        Frame();
        // The event reports what was really added: of 50 only 4 fit between 1 and the limit of 5.
        Assert.Equal((5, 4), (Battery.battleEnergyCurrent.value, Battery.battleEnergyAddedEvent.value));
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 7)]
    public void A_new_player_is_given_boosters(bool isFirstLaunch, int quantity)
    {
        // A stored install version marks a player who has been here before. He keeps the saved 7,
        // while on a first launch the initial quantity of 2 replaces it.
        if (!isFirstLaunch) store.SetString("App.InstallVersion", "1.5.0");
        store.SetInt("Consumables.Quantity-" + Frost, 7);
        Start();
        Assert.Equal((quantity, quantity), (Booster.consumableQuantity.value, store.GetInt("Consumables.Quantity-" + Frost)));
        Spend(Frost, quantity + 3);
        Frame();
        // The request asks for 3 more than there are, but the reported difference is only what was
        // taken.
        Assert.Equal((0, -quantity), (Booster.consumableQuantity.value, Booster.consumableQuantityChangedEvent.difference));
        Income(Frost, 3);
        Frame();
        Assert.Equal((3, 3), (Booster.consumableQuantityChangedEvent.difference, store.GetInt("Consumables.Quantity-" + Frost)));
    }

    /// <summary>
    /// The three accounts are looked up at each access, because a test may destroy the entities and
    /// start again.
    /// </summary>
    MetaEntity CoinWallet => contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId)).Find(Coins)!;

    MetaEntity Battery => contexts.meta.GetGroup(MetaMatcher.BattleEnergy).GetSingleEntity()!;

    MetaEntity Booster => contexts.meta.GetGroup(MetaMatcher.ConsumableBooster).GetSingleEntity()!;

    void Start()
    {
        StorageData.Install();
        var startUp = contexts.meta.CreateEntity();
        // One entity carries all three requests and later the three completion flags, so it can be
        // checked and then removed before the test's own frames.
        startUp.isRequestWalletInitialize = startUp.isRequestConsumablesInitialize = startUp.isRequestBattleEnergyInitialize = true;
        Frame();
        Assert.True(startUp.isWalletInitializeCompleted && startUp.isMetaDataConsumablesInitializeCompleted && startUp.isBattleEnergyInitializeCompleted);
        startUp.Destroy();
    }

    void Income(string id, int amount) => contexts.meta.CreateEntity().AddRequestIncome(id, amount);

    void Spend(string id, int amount) => contexts.meta.CreateEntity().AddRequestSpend(id, amount);

    void Frame()
    {
        // The clock moves before the systems run, so that they already see the new time.
        Clock.Advance(0.1f);
        systems.Execute();
    }
}
