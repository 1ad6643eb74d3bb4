/*
 * Pins down what a stored profile turns into when it is loaded: which install versions are erased
 * or converted, and how dates, offers and stage records are written and read back. Each test puts
 * raw text or numbers under the keys of a preference store, calls StorageData, then looks at the
 * loaded values or at the raw keys. The literal keys and formats matter, because profiles that
 * already exist hold them.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;

namespace Game.Tests.Data;

public class StorageDataTests
{
    /// <summary>
    /// The same store is handed to the static StorageData, so that both sides see the same keys.
    /// xUnit builds a new instance for each case, which replaces the store of the case before.
    /// </summary>
    readonly PreferenceStore store = StorageData.Preferences = new(null);

    /// <summary>
    /// Conversion does not simply follow the order of versions: 0.5.0 and 0.6.1 are left alone,
    /// 1.2.0 is converted and 1.5.3 is left alone again. Text that is no version of three numbers
    /// is converted but never erased.
    /// </summary>
    [Theory]
    [InlineData("0.4.5", true, true)]
    [InlineData("0.3.2", true, true)]
    [InlineData("0.4.6", false, true)]
    [InlineData("0.4.9", false, true)]
    [InlineData("0.5.0", false, false)]
    [InlineData("0.6.1", false, false)]
    [InlineData("1.2.0", false, true)]
    [InlineData("1.5.3", false, false)]
    [InlineData("0.x.7", false, true)]
    [InlineData("1", false, true)]
    [InlineData("v1.0.0", false, true)]
    [InlineData("1,0,0", false, true)]
    [InlineData("", false, true)]
    public void An_old_profile_is_brought_up_to_date(string version, bool erased, bool converted)
    {
        store.SetString("App.InstallVersion", version);
        store.SetInt("Coins.Quantity", 120);
        store.SetInt("Crystals.Quantity", 7);
        store.SetInt("Wallet.id_currency-coins", 30);
        StorageData.Install();
        Assert.False(StorageData.FirstLaunch);
        Assert.Equal(!erased, store.Has("App.InstallVersion"));
        Assert.Equal(!converted, store.Has("Coins.Quantity"));
        // Conversion adds the old 120 coins to the 30 in the wallet, which makes 150, and turns 7
        // crystals into 7 pearls. An erased profile has neither, and an untouched one keeps only
        // its 30.
        Assert.Equal(erased ? 0 : converted ? 150 : 30, StorageData.Wallet.Load("id_currency-coins"));
        Assert.Equal(erased || !converted ? 0 : 7, StorageData.Wallet.Load("id_currency-pearls"));
    }

    [Fact]
    public void The_version_of_the_first_complete_start_stays()
    {
        StorageData.Install();
        Assert.True(StorageData.FirstLaunch);
        StorageData.LaunchComplete();
        Assert.Equal(ApplicationInfo.Version, store.GetString("App.InstallVersion"));
        // A differing value shows that the second call leaves a stored version alone instead of
        // writing the current one again.
        store.SetString("App.InstallVersion", "0.9.9");
        StorageData.LaunchComplete();
        Assert.Equal("0.9.9", store.GetString("App.InstallVersion"));
    }

    /// <summary>
    /// Guards the choice of ApplicationInfo.Version: with one that Install erases, such as 0.4.5,
    /// players would lose their wallet at the next start.
    /// </summary>
    [Fact]
    public void Our_own_version_never_erases_a_profile()
    {
        StorageData.LaunchComplete();
        store.SetInt("Wallet.id_currency-coins", 30);
        StorageData.Install();
        Assert.Equal(30, StorageData.Wallet.Load("id_currency-coins"));
    }

    [Theory]
    [InlineData("12/20/2026 5:09:34 AM", true)]
    [InlineData("20.12.2026 05:09:34", false)]
    [InlineData("soon", false)]
    public void An_unreadable_date_counts_as_absent(string text, bool readable)
    {
        store.SetString("Energy.RechargeStartTime", text);
        store.SetString("TaskList.DateOfExpire.1", text);
        // Text that is not in the month-first form loads as the present moment. The clock is read
        // here and again while loading, hence the tolerance of five seconds.
        var expected = readable ? new DateTime(2026, 12, 20, 5, 9, 34) : WallClock.Now;
        Assert.True((StorageData.Energy.Load().RechargeStartTime - expected).Duration() < TimeSpan.FromSeconds(5));
        Assert.True((StorageData.TaskListData.Load(1).DateOfExpire - expected).Duration() < TimeSpan.FromSeconds(5));
    }

    [Fact]
    public void Dates_are_written_to_the_second()
    {
        // The half second is dropped on writing, so the value read back ends at 34 seconds sharp.
        StorageData.Energy.SaveRechargeStartTime(new(2026, 12, 20, 17, 9, 34, 500));
        Assert.Equal("12/20/2026 5:09:34 PM", store.GetString("Energy.RechargeStartTime"));
        Assert.Equal(new(2026, 12, 20, 17, 9, 34), StorageData.Energy.Load().RechargeStartTime);
    }

    [Fact]
    public void A_limited_offer_ends_at_three_in_the_morning()
    {
        var end = StorageData.OfferLimited.GetTime(4, 2);
        Assert.Equal(WallClock.Now.Date.AddDays(2).AddHours(3), end);
        // Asking for nine days still gives the first end, because the first call has fixed it.
        Assert.Equal(end, StorageData.OfferLimited.GetTime(4, 9));
    }

    [Fact]
    public void A_stage_record_keeps_its_form()
    {
        var saved = new StorageData.IslandStageData.SaveData(1, 2, 3, 2, [5, 3, 0, 0], [3, 1, 0, 0]);
        StorageData.IslandStageData.Save(saved);
        // The whole text is compared, so renaming or reordering a field of SaveData fails here
        // before it makes stored records unreadable.
        Assert.Equal("""{"provinceId":1,"islandId":2,"stageId":3,"state":2,"wave":[5,3,0,0],"stars":[3,1,0,0]}""", store.GetString("IslandStage.1.2.3"));
        var read = StorageData.IslandStageData.Load(1, 2, 3);
        Assert.Equal((2, 5, 3), (read.state, read.GetWave(0), read.GetStars(0)));
    }

    /// <summary>
    /// The first stage reads as 0 even where -1 is stored, while its neighbour without a record
    /// reads as -1. The second record has no waves and only three stars, so index 3 lies past its
    /// end and must read as 0.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("""{"provinceId":0,"islandId":0,"stageId":0,"state":-1,"stars":[1,2,3]}""", 0)]
    [InlineData("{damaged", 0)]
    public void The_first_stage_is_open_whatever_is_stored(string text, int state)
    {
        store.SetString("IslandStage.0.0.0", text);
        var read = StorageData.IslandStageData.Load(0, 0, 0);
        Assert.Equal(state, read.state);
        Assert.Equal((0, 0), (read.GetWave(3), read.GetStars(3)));
        Assert.Equal(-1, StorageData.IslandStageData.Load(0, 0, 1).state);
    }
}
