/*
 * Starts a headless game with fixed store, battle and upgrade numbers and offers steps that tests
 * chain on it. Start builds the game, shortens the outside services, overwrites the shared
 * RootConfig.Instance and then runs to the main screen. The extension members act through taps and
 * frames and read results from the contexts and the shown labels. Item names such as [1-0-4]* hold
 * category, group and item positions, on which both the taps and SetNumbers rely.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures;

namespace Game.Tests.Features.Shopping;

/// <summary>What the player owns. Boosters are counted together.</summary>
record struct Holdings(int Coins, int Pearls, int Boosters = 0, int Levels = 0)
{
    /// <summary>
    /// Take after minus before, so that what was spent comes out negative: 1100 coins less 1000 is
    /// 100, 88 pearls less 100 is -12.
    /// </summary>
    public static Holdings operator -(Holdings a, Holdings b) => new(a.Coins - b.Coins, a.Pearls - b.Pearls, a.Boosters - b.Boosters, a.Levels - b.Levels);
}

/// <summary>Goes through store and barracks as a player does, with outside services that take next to no time.</summary>
static class Shopper
{
    public const string StarterPack = "[0-0-0]*", Gift = "[1-0-0]*", Staff = "[1-0-1]*", CatchOfPearls = "[1-0-4]*";
    public const string HandfulOfPearls = "[2-0-0]*", BowlOfPearls = "[2-0-1]*", SackOfCoins = "[2-1-0]*";

    /// <summary>A player to whom store and barracks are open.</summary>
    public static PreferenceStore Profile(int coins = 1000, int pearls = 100) => Profiles.With("menu_option-1", "menu_option-2").WithWallet(coins, pearls);

    public static HeadlessGame Start(PreferenceStore? profile = null, DateTime? now = null, Action<HeadlessGame>? prepare = null)
    {
        var game = new HeadlessGame(profile ?? Profile(), now: now) { FrameTime = .1f };
        game.ServiceSettings.LoadSeconds = game.ServiceSettings.PaymentSeconds = 0;
        game.ServiceSettings.RewardedSeconds = .5f;
        SetNumbers(RootConfig.Instance);
        // Runs after SetNumbers and before the way to the main screen, so a test can override
        // these numbers or set faults that must be there at startup.
        prepare?.Invoke(game);
        return game.UntilMainScreen().Frames(3);
    }

    /// <summary>Prices and goods of the tests' own, so that whoever tunes the real ones or adds an offer breaks no test.</summary>
    static void SetNumbers(RootConfig root)
    {
        // One entry per category, with the item count of each group: one group of 1, one of 6,
        // then two of 6 and 3. The slices throw if the loaded config has fewer, and SetItem can
        // reach no further than these shelves.
        int[][] shelves = [[1], [6], [6, 3]];
        root.storeMenuConfig.categories = root.storeMenuConfig.categories[..shelves.Length];
        foreach (var (category, sizes) in root.storeMenuConfig.categories.Zip(shelves))
        {
            category.groups = category.groups[..sizes.Length];
            foreach (var (group, size) in category.groups.Zip(sizes)) group.items = group.items[..size];
        }

        SetItem(Gift, 0, 100);
        SetItem(Staff, 12, 1);
        SetItem(CatchOfPearls, 0, 20);
        SetItem(HandfulOfPearls, 0, 200);
        SetItem(BowlOfPearls, 0, 650);
        SetItem(SackOfCoins, 60, 500);
        (root.storeMenuConfig.starterPack.coins, root.storeMenuConfig.starterPack.pearls) = (1000, 3000);
        foreach (var gift in root.storeMenuConfig.starterPack.gifts) gift.quantity = 5;
        (root.notificationConfig.HideDelay, root.notificationConfig.HideDuration) = (3, .5f);
        (root.battleEnergyConfig.limit, root.battleEnergyConfig.quantity, root.battleEnergyConfig.price.value) = (5, 5, 20);

        var units = root.unitsBundleConfig;
        var swords = units.UnitPlayerSwordsConfig;
        (swords.oneUnitHealth, swords.melee.damage, swords.melee.attackDuration, swords.melee.attackReloadTime) = (30, 10, .9f, .7f);
        units.PlayerUnitPassiveAbilitiesConfig.Swords.upgradeManaCostPassiveAbility.manaCostModifier = -1;
        // Integer division raises the two modifiers in turn. Level 1 costs 120 and gives 10 and
        // 10, level 2 costs 180 and gives 20 and 10, level 3 costs 240 and gives 20 and 20. Level
        // 0 costs 60 and leaves any second modifier alone.
        foreach (var (level, upgrade) in units.UnitMetaUpgradeConfig.swords.Index())
        {
            upgrade.cost = 60 * (level + 1);
            upgrade.modifiers[0].modifier!.values = [(level / 2 + 1) * 10];
            if (level > 0) upgrade.modifiers[1].modifier!.values = [(level + 1) / 2 * 10];
        }
        units.UnitMetaUpgradeConfig.bows[0].cost = 60;

        // Subtracting '0' turns one character into a position, so [2-1-0]* reaches category 2,
        // group 1, item 0. Positions must stay below 10.
        void SetItem(string place, int price, int quantity)
        {
            var item = root.storeMenuConfig.categories[place[1] - '0'].groups[place[3] - '0'].items[place[5] - '0'];
            (item.costData.price.value, item.productData.quantity) = (price, quantity);
        }
    }

    extension(HeadlessGame game)
    {
        // Level ids count from zero, so ids 0 and 2 add up to 1 + 3 = 4 levels. Both wallets must
        // exist.
        public Holdings Holdings => new(
            game.Contexts.meta.Wallets.Find("id_currency-coins")!.walletAmount.value,
            game.Contexts.meta.Wallets.Find("id_currency-pearls")!.walletAmount.value,
            game.Contexts.meta.AllOf(MetaMatcher.ConsumableQuantity).Sum(booster => booster.consumableQuantity.value),
            game.Contexts.meta.AllOf(MetaMatcher.UnitMetaUpgradeCurrentState).Sum(level => level.id.value + 1));

        public ScrollView List => game.Find("StoreScreen")!.GetComponentInChildren<ScrollView>()!;

        // Single throws unless exactly one tab is selected, so reading this checks that too.
        public string ChosenTab => game.Contexts.ui.AllOf(UiMatcher.StoreMenuTabsItem, UiMatcher.Selected).Single().storeMenuTitle.value;

        public HeadlessGame Visit(string place) => game.Tap($"Navigation/{place}").Run(.6f);

        /// <summary>Opens the store at the item's category and taps the item.</summary>
        public HeadlessGame Pick(string item) => game.Visit("Store").Tap($"Tabs/[{item[1]}]*").Run(.7f).Tap(item).Run(.4f);

        /// <summary>Presses and releases between two frames, and runs none.</summary>
        public HeadlessGame Click(string name)
        {
            game.Find(name)!.GetComponentInParent<IPointerClickHandler>()!.OnPointerClick(new());
            return game;
        }

        public HeadlessGame Pay()
        {
            game.Until(() => game.Services.PurchasePanel != null).Services.PurchasePanel!.Confirm();
            return game.Frames(6);
        }

        // The default of 1 second outlasts the RewardedSeconds of .5 set in Start. No frame runs
        // after Close, so callers add some before they look at the reward.
        public HeadlessGame CloseAdvertisement(float after = 1)
        {
            game.Until(() => game.Services.AdvertisementPanel != null).Run(after).Services.AdvertisementPanel!.Close();
            return game;
        }

        /// <summary>The texts on a shown object.</summary>
        public string TextOn(string name) =>
            string.Join(' ', game.Find(name)!.GetComponentsInChildren<Label>().Where(label => label.IsLive).Select(label => label.Text));
    }
}
