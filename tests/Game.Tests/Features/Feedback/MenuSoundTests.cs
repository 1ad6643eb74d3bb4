/*
 * Runs the game headless, taps its buttons and checks the names of the sounds that fire. The
 * constructor puts in a small campaign and subscribes to the silent audio service of the game
 * created just before, and each test then reads the shared list of names. A test first brings the
 * game to the main screen, and clears or filters the list where earlier sounds would disturb.
 */
using Engine.Sound;
using Game.Runtime.Configs;
using static Game.Runtime.Features.FeedbackFeature.FeedbackNames;

namespace Game.Tests.Features.Feedback;

public sealed class MenuSoundTests : IDisposable
{
    readonly HeadlessGame game = new(Profiles.AfterStages(1).WithWallet(coins: 0, pearls: 500));
    readonly List<string> heard = [];

    public MenuSoundTests()
    {
        SmallCampaign.PutInto(RootConfig.Instance, 1);
        ((SilentAudio)AudioService.Current).Fired += (name, _, _) => heard.Add(name);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_tap_on_a_button_clicks_once_and_is_followed_by_the_sound_of_what_it_did()
    {
        game.UntilMainScreen().Run(3);
        // The whole list is compared, so any other sound in the first three seconds in the menu
        // would fail here.
        Assert.Equal([MetaMenuStart], heard);

        (string Button, string[] Sounds)[] walk =
        [
            ("Navigation/Barracks", [UiButtonClick]),
            ("BarracksScreen/Upgrade", [UiButtonDisabledClick, Toast]),
            ("Navigation/Store", [UiButtonClick]),
            ("Tabs/[1]*", [UiButtonClick]),
            ("[1-0-0]*", [UiButtonClick]),
            ("PurchasePopup/Buy", [UiButtonClick, Purchase, CoinReceived]),
            ("PurchasePopup/Close", [UiButtonClick]),
            ("Navigation/Isles", [UiButtonClick]),
            ("Banner-3", [UiButtonDisabledClick]),
            ("BattleButton/Battle", [UiButtonClick]),
            ("Pause", [PauseEnter, UiButtonClick]),
            ("Paused/Exit", [UiButtonClick, MetaMenuStart, PauseExit]),
        ];
        game.FrameTime = .1f;
        foreach (var (button, sounds) in walk)
        {
            heard.Clear();
            game.Tap(button).Run(2);
            // The prefix covers the normal and the disabled click, so a button that fires both is
            // caught. The other expected sounds may come in any order and among further ones.
            var clicks = heard.Count(static name => name.StartsWith("UI Button", StringComparison.Ordinal));
            Assert.True(clicks == 1 && sounds.All(heard.Contains), $"{button}: {string.Join(", ", heard)}");
        }
    }

    [Fact]
    public void A_place_in_the_menu_that_is_still_locked_refuses_with_a_click()
    {
        RootConfig.Instance.userContentConfig.navigationMenuOption1.level = 1;
        game.UntilMainScreen().Run(1).Tap("Navigation/Store").Run(1);
        Assert.Contains(UiButtonDisabledClick, heard);
    }

    [Theory]
    [InlineData(0, FirstStar, SecondStar)]
    [InlineData(3, ThirdStar)]
    public void A_victory_rings_for_its_pay_and_for_each_star_that_was_earned(int difficulty, params string[] stars)
    {
        game.UntilMainScreen().Run(1).StartStage("100001", difficulty).Play("win 2").Run(3);

        string[] all = [Victory, RewardsPaid, FirstStar, SecondStar, ThirdStar];
        // Other sounds are filtered out, but order and repeats are kept: a star that rings twice,
        // too early or unearned breaks the equality.
        Assert.Equal([Victory, RewardsPaid, .. stars], heard.Where(all.Contains));
    }
}
