/*
 * Shows the battle's screens by setting their entities by hand, with no battle systems running.
 * Nearly everything depends on the shared contexts: Show replaces them, creates the event systems,
 * places a backdrop, lets the given action open screens and write states, then runs the events
 * once so that the views catch up. Within an action, screens are opened before their slots and
 * buttons are looked up by index.
 */
using Content.Screens;
using Engine;
using Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.InterfaceRoot;

namespace Content.Exhibits;

/// <summary>The battle's own screens without a battle: their entities are given the states that the systems would give them.</summary>
static class HudExhibits
{
    /// <summary>
    /// Read anew on each use, because Show replaces the shared contexts; a stored value would still
    /// point at the entities of an earlier exhibit.
    /// </summary>
    static UiContext Context => Contexts.sharedInstance.ui;

    [Exhibits]
    static void Add()
    {
        Gallery.Add("hud-selected", () => Show(ShowSelected));
        Gallery.Add("hud-summon", () => Show(ShowSummon));
        Gallery.Add("hud-pause", () => Show(() => Open(PauseScreen.Build()).isPauseMenuContentShowStateEvent = true));
        Gallery.Add("hud-victory", () => Show(() => ShowVictory(3, true, ("coin", 1250), ("pearl", 5), ("booster-staff", 1))), 1.5f);
        Gallery.Add("hud-victory-repeated", () => Show(() => ShowVictory(1, true)), 1.5f);
        Gallery.Add("hud-victory-legacy", () => Show(() => ShowVictory(1, false)), 1.5f);
        Gallery.Add("hud-defeat", () => Show(() => Open(ResultScreens.Defeat()).AddIslandLevelInfo(0, 1, 0, true)), 1.5f);
        Gallery.Add("hud-overlay", () => Show(ShowOverlay), 1);
    }

    static void Show(Action set)
    {
        // The slots of an earlier exhibit must not be found.
        var events = new UiEventSystems(Contexts.sharedInstance = new());
        // One step below the battle screens, so that they are drawn over it.
        Scene.Current.Place(Ui.Screen("Sea", Kit.Art("backdrop").Stretch()).With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Hud - 1).SceneObject);
        set();
        // Runs after all states are set; what is written later would not reach the views through
        // this pass.
        events.Execute();
    }

    /// <summary>
    /// Four slots in four conditions: selected, ready for an upgrade, lost without the means to
    /// pay, and open for hire. With 7 mana against a price of 10, the monastery button stays
    /// inactive.
    /// </summary>
    static void ShowSelected()
    {
        Open(BattleScreens.SlowMotion());
        ShowFrame(mana: 7, isFast: false);
        Select(Squad(0, "swords-hero-2", 1, .85f));
        Squad(1, "bows-hero", 0, 1).AddSquadsMenuUpgradeReadyNotification(true);
        // Squad has to come first: it activates the slot, and Lose then switches it off.
        Lose(Squad(2, "spears-hero", 0, 0), canPay: false);
        Context.SquadSlots.AtIndex(3)!.SetAvailable(true);

        var upgrade = Context.AllOf(UiMatcher.SquadsMenuItemUpgrade).AtIndex(0)!;
        upgrade.AddSquadsMenuUpgradePrice(6);
        upgrade.SetEnabled(true);
        upgrade.SetActive(true);
        upgrade.Show();
    }

    /// <summary>
    /// The counterpart with 10 mana, which just meets the monastery's price and so activates its
    /// button. The lost squad can be paid for here, and the first one is healing.
    /// </summary>
    static void ShowSummon()
    {
        ShowFrame(mana: 10, isFast: true);
        var healing = Squad(0, "swords-hero", 0, .4f);
        healing.AddSquadHealingMenuItemTimerActive(true);
        healing.AddSquadHealingMenuItemTime(4);
        healing.AddSquadHealingMenuItemTimePercent(.62f);
        Squad(1, "mages-hero-3", 2, .7f);
        Lose(Squad(2, "spears-hero", 0, 0), canPay: true);
        var hire = Context.SquadSlots.AtIndex(3)!;
        hire.SetAvailable(true);
        Select(hire);

        foreach (var button in Context.AllOf(UiMatcher.SquadsMenuItemSummon))
        {
            // The price is that of the slot for hire, which Squad never fills; it must already
            // carry a price once the bar is open.
            button.AddSquadsMenuSummonPrice(hire.squadsMenuItemPrice.value);
            button.SetEnabled(true);
            button.SetAvailable(true);
            button.SetActive(true);
        }
    }

    static void ShowFrame(int mana, bool isFast)
    {
        const int levelPrice = 10;
        Open(SquadBarScreen.Build());
        Open(PauseScreen.Build());
        Open(BattleScreens.Waves()).AddGameWavesMenuProgress(2, 4);
        Open(BattleScreens.Speed()).SetActive(isFast);

        var bar = Open(BattleScreens.Mana());
        bar.AddManaMenuImmediateProgress(mana, 12);
        // A fixed value below both immediate ones, which are 7/12 (about .58) and 10/12 (about
        // .83).
        bar.AddManaMenuSmoothProgress(.55f);
        var monastery = Open(BattleScreens.Monastery());
        monastery.SetEnabled(true);
        monastery.AddMonasteryMenuLevel(2);
        monastery.AddMonasteryMenuPrice(levelPrice);
        monastery.SetActive(mana >= levelPrice);
    }

    /// <summary>
    /// The index serves as hero id too. Components are added, not replaced, so a slot goes through
    /// here once per exhibit. The slot is returned for further states.
    /// </summary>
    static UiEntity Squad(int index, string hero, int tier, float health)
    {
        var slot = Context.SquadSlots.AtIndex(index)!;
        slot.SetEnabled(true);
        slot.SetActive(true);
        slot.AddUnitHeroId(index);
        slot.AddSquadsMenuHeroIcon(Pictures.Get($"face-{hero}"));
        slot.AddSquadsMenuSquadTier(tier, 2);
        slot.AddSquadsMenuSquadHealthPercent(health);
        return slot;
    }

    static void Select(UiEntity slot) => slot.isSelected = slot.isSelectedEvent = true;

    static void Lose(UiEntity slot, bool canPay)
    {
        slot.SetActive(false);
        // Slot and respawn button are matched by index. The button is shown in either case; canPay
        // only decides whether it is available.
        var button = Context.RespawnButtons.AtIndex(slot.index.value)!;
        button.AddSquadsMenuRespawnCurrency("id_currency-pearls");
        button.AddSquadsMenuRespawnPrice(12);
        button.SetEnabled(true);
        button.SetAvailable(canPay);
    }

    /// <summary>
    /// Without rewards, the times paid are 0 and no row is opened. Otherwise reward i fills row i,
    /// so there can't be more rewards than the panel has rows.
    /// </summary>
    static void ShowVictory(int stars, bool countsAllStars, params (string Icon, int Amount)[] paid)
    {
        var screen = Open(ResultScreens.Victory());
        screen.AddIslandLevelInfo(0, 1, stars, countsAllStars);
        screen.isShowContinueButton = true;

        var panel = Open(ResultScreens.Rewards());
        panel.AddGameRewardMenuTimesPaid(paid.Length > 0 ? 1 : 0);
        // Replace works whether or not the panel already has this component, where Add expects it
        // to be absent.
        panel.ReplaceGameRewardMenuAdsButtonAvailable(true);
        foreach (var (index, reward) in paid.Index())
        {
            var row = Context.AllOf(UiMatcher.GameRewardMenuItem).AtIndex(index)!;
            row.Open();
            row.AddGameRewardMenuItemInfo(Pictures.Get(reward.Icon), $"{reward.Amount}");
        }
    }

    static void ShowOverlay()
    {
        // The view goes into the scene first, since the static Show is given no reference to it.
        Scene.Current.Place(Ui.Screen("Overlay", Kit.Dim(.8f)).With<UiOverlayView>().SceneObject);
        UiOverlayView.Show();
    }
}
