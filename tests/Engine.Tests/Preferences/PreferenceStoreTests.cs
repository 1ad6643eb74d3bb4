/*
 * Checks PreferenceStore, which keeps keys and values in a text file, and DelayedWriter, which
 * puts off and merges writes. Store tests mostly fill one store, dispose it and open a second on
 * the same folder, so that the answers come from the disk and not from memory. Each test has a
 * temporary folder of its own, which Dispose removes. The last test runs this assembly as a
 * separate process, kills it and reads what it left behind.
 */
using System.Diagnostics;

namespace Engine.Tests;

public sealed class PreferenceStoreTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    string Main => Path.Combine(folder.Path, "preferences.txt");

    /// <summary>
    /// Looked up anew at each access, so it has to be read after the store that meets the damage
    /// has been opened.
    /// </summary>
    string[] Aside => Directory.GetFiles(folder.Path, "*.unreadable-*");

    /// <summary>
    /// The texts look like numbers, comments, quoted values or several lines. A store that guessed
    /// the kind from the look alone would return "12" or "NaN" as a number, or split a value at its
    /// line break.
    /// </summary>
    [Fact]
    public void Values_come_back_as_they_were_whatever_stands_in_them()
    {
        string[] texts =
        [
            "1.0.0", "", "12", "NaN", " padded ", "two\nlines", "\"quoted\"", "12/20/2026 5:09:34 AM", """{"state":-1,"wave":[0]}""", "# a = b", "é\0",
        ];
        using (var store = new PreferenceStore(folder.Path))
        {
            for (var i = 0; i < texts.Length; i++) store.SetString($"text{i}", texts[i]);
            store.SetInt("Wallet.id_currency-coins", int.MaxValue);
            store.SetFloat("volume", .1f);
            // Keys may hold what has a meaning in the file: the equals sign, quotes and, in the
            // next line, the comment sign.
            store.SetInt("a = \"b\"", -1);
            store.SetInt("#", 2);
            store.SetInt("gone", 1);
            store.Delete("gone");
        }
        using var again = new PreferenceStore(folder.Path);
        Assert.Equal(texts, texts.Select((_, i) => again.GetString($"text{i}", "?")));
        Assert.Equal((int.MaxValue, .1f, -1, 2),
            (again.GetInt("Wallet.id_currency-coins"), again.GetFloat("volume"), again.GetInt("a = \"b\""), again.GetInt("#")));
        Assert.False(again.Has("gone"));
        // The shortest form of the float is expected, with a point in any culture. The leading
        // line break means that the entry is not the first line of the file.
        Assert.Contains("\nvolume = 0.1\n", File.ReadAllText(Main));
        again.DeleteAll();
        Assert.Equal((5, "none"), (again.GetInt("volume", 5), again.GetString("text0", "none")));
        // The using statement disposes a second time at the end, so Dispose has to bear being
        // repeated, and a late set must not throw.
        again.Dispose();
        again.SetInt("too late", 1);
    }

    /// <summary>
    /// With the commit, both changes survive: 40 and 1. Without it, disposing the store with the
    /// transaction still open leaves 100 and no goods, although Flush was called twice in between.
    /// </summary>
    [Theory]
    [InlineData(false, 100, 0)]
    [InlineData(true, 40, 1)]
    public void A_transaction_reaches_the_disk_whole_or_not_at_all(bool isCommitted, int coins, int goods)
    {
        using (var store = new PreferenceStore(folder.Path))
        {
            store.SetInt("coins", 100);
            store.BeginTransaction();
            store.SetInt("coins", 40);
            store.Flush();
            // Begun again without a commit. This must not settle the first part: the uncommitted
            // case still expects 100 coins, and a single Commit later covers both parts.
            store.BeginTransaction();
            store.SetInt("goods", 1);
            store.Flush();
            if (isCommitted) store.Commit();
        }
        using var again = new PreferenceStore(folder.Path);
        Assert.Equal((coins, goods), (again.GetInt("coins"), again.GetInt("goods")));
    }

    [Fact]
    public async Task Nothing_is_lost_when_a_transaction_is_rolled_back_while_it_is_saved()
    {
        // So many keys make a save last long enough for the rollback to fall into it.
        const int Many = 20_000;
        using var store = new PreferenceStore(folder.Path);
        for (var i = Many; i > 0; i--) store.SetInt($"key {i}", i);
        for (var moment = 0; moment < 20; moment++)
        {
            // In the first round no transaction is open yet, so Commit has to accept that.
            store.Commit();
            store.BeginTransaction();
            var saving = Task.Run(store.Flush);
            // Waits for the file that is written beside the main one, so that the rollback meets a
            // save under way. The second condition ends the wait if the save was too quick to be
            // seen. The spin after it grows from 0 to 38,000 turns, which moves the rollback to
            // another point in each round.
            SpinWait.SpinUntil(() => File.Exists(Main + ".new") || saving.IsCompleted);
            Thread.SpinWait(moment * 2000);
            store.RollBack();
            // Awaiting also brings out an exception thrown in the save, which would otherwise go
            // unnoticed.
            await saving;
        }
        Assert.All(Enumerable.Range(1, Many), i => Assert.Equal(i, store.GetInt($"key {i}")));
    }

    [Fact]
    public void A_profile_can_be_written_by_hand()
    {
        // A byte order mark, Windows line ends, a blank line, a comment, indentation, a missing
        // space around the sign and bare text all have to be accepted. The number written as 1 can
        // be read as a float.
        folder.Write("preferences.txt", "\uFEFF\r\n# mine\r\nApp.InstallVersion = 1.0.0\r\n  Wallet.id_currency-coins=250\r\n" +
            "local-music-volume = 1\r\nIslandStage.0.0.0 = {\"state\":1}\r\n");
        using var store = new PreferenceStore(folder.Path);
        Assert.Equal(("1.0.0", 250), (store.GetString("App.InstallVersion"), store.GetInt("Wallet.id_currency-coins")));
        Assert.Equal((1f, """{"state":1}"""), (store.GetFloat("local-music-volume"), store.GetString("IslandStage.0.0.0")));
    }

    [Fact]
    public void Reading_allocates_nothing_and_kinds_do_not_mix()
    {
        using var store = new PreferenceStore(null);
        store.SetString("text", "5");
        store.SetFloat("number", 2.5f);
        // Text is not turned into a number, so "5" yields the default 7. A number does convert:
        // 2.5 is cut to 2 as an integer and gives "2.5" as a string.
        Assert.Equal((7, 2, "2.5"), (store.GetInt("text", 7), store.GetInt("number"), store.GetString("number")));

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 1000; i++) _ = store.GetInt("number") + store.GetFloat("number") + store.GetString("text").Length + (store.Has("none") ? 1 : 0);
        }));
    }

    /// <summary>
    /// The first case has only well-formed lines and is still expected to count as damage, while
    /// the profile written by hand, which lacks that first line, is accepted. A file with this
    /// heading therefore needs more than intact lines to pass as complete.
    /// </summary>
    public static TheoryData<string, byte[]> Damage => new()
    {
        { "cut off", "# key = value; written by the program, which replaces the file while it runs\na = 1\n"u8.ToArray() },
        { "empty", [] },
        { "blank", " \n"u8.ToArray() },
        { "cut in its first line", "# key = val"u8.ToArray() },
        { "half a letter", "key = \"\\ud800\""u8.ToArray() },
        { "zeros", new byte[300] },
        { "no text", [0xFF, 0xFE, 0x00, 0xD8, (byte)'=', 1] },
        { "something else", "<html></html>"u8.ToArray() },
    };

    [Theory]
    [MemberData(nameof(Damage))]
    public void An_unreadable_file_is_kept_aside_and_the_one_before_is_used(string kind, byte[] damage)
    {
        using (var store = new PreferenceStore(folder.Path))
        {
            store.SetInt("coins", 1);
            // Puts a file with 1 on the disk, so that the write at disposal, which holds 2, has a
            // predecessor. That predecessor is what the store falls back to once the main file is
            // damaged.
            store.Flush();
            store.SetInt("coins", 2);
        }
        File.WriteAllBytes(Main, damage);
        using var log = new LogWatch();

        using (var store = new PreferenceStore(folder.Path))
        {
            // Written as a condition because that overload takes a message, which names the kind
            // of damage in a failure.
            Assert.True(1 == store.GetInt("coins"), kind);
            store.SetInt("coins", 3);
        }

        // Exactly one file is set aside, byte for byte as it was, before the store writes its own
        // again.
        Assert.Equal(damage, File.ReadAllBytes(Assert.Single(Aside)));
        Assert.Contains("is unreadable", log.Lines[0]);
        using var last = new PreferenceStore(folder.Path);
        Assert.Equal(3, last.GetInt("coins"));
    }

    [Fact]
    public void A_file_that_the_system_will_not_open_stays_where_it_is()
    {
        // Lone carriage returns end lines too; otherwise pearls would not be found as a key.
        File.WriteAllText(Main, "coins = 4\rpearls = 2\r");
        // A locked file is not a damaged one. The constructor has to throw instead of starting
        // from older or empty values, which a later write would put in place of the good file.
        using (File.Open(Main, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<IOException>(() => new PreferenceStore(folder.Path));

        using var store = new PreferenceStore(folder.Path);
        Assert.Equal(2, store.GetInt("pearls"));
    }

    [Fact]
    public void A_disk_that_fails_is_told_once_and_tried_again()
    {
        var blocked = folder.Write("blocked", "a file where the folder should be");
        using var log = new LogWatch();
        var alerts = new List<string>();
        using var store = new PreferenceStore(blocked, alerts.Add);
        store.SetInt("coins", 1);
        // Both attempts fail, but only one log line and one alert may come of them. The value
        // stays readable in memory.
        store.Flush();
        store.Flush();
        Assert.Equal(1, store.GetInt("coins"));
        Assert.Contains("cannot be written", Assert.Single(log.Lines));
        Assert.Single(alerts);

        // Nothing is set or flushed after this, so the file can only appear because the store
        // tries again by itself, creating the folder as well.
        File.Delete(blocked);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(blocked, "preferences.txt")), 10_000));
    }

    /// <summary>Whoever killed the program right after such a write would have paid for nothing.</summary>
    [Fact]
    public void A_write_does_not_come_between_a_price_and_what_it_bought()
    {
        var written = new List<long>();
        using var writer = new DelayedWriter("The test", () => written.Add(Stopwatch.GetTimestamp()));
        var first = Stopwatch.GetTimestamp();
        writer.Request();
        Thread.Sleep(380);
        // Taken before the request, as with the first one, so the measured gap can only come out
        // longer than the real one.
        var last = Stopwatch.GetTimestamp();
        writer.Request();
        // A write that came before the second request does not count; the wait goes on for one
        // after it.
        Assert.True(SpinWait.SpinUntil(() => written.Count > 0 && written[^1] > last, 10_000));
        var (sinceFirst, sinceLast) = (Stopwatch.GetElapsedTime(first, written[^1]), Stopwatch.GetElapsedTime(last, written[^1]));
        // A write may follow the latest request only after a quiet gap, unless the first request
        // has waited long enough. At 390 ms it would fail, with some 10 ms and 390 ms; at 440 ms
        // the gap of about 60 ms is enough.
        Assert.True(sinceLast.TotalMilliseconds >= 50 || sinceFirst.TotalMilliseconds >= 500);
    }

    [Fact]
    public void What_is_hurried_is_written_before_what_came_earlier()
    {
        var written = new List<string>();
        using DelayedWriter slow = new("One", () => Add("one")), quick = new("The other", () => Add("the other"));
        slow.Request();
        quick.Request();
        quick.Hurry();
        // What belongs to it may come in the next frame only.
        Thread.Sleep(150);
        Assert.Empty(written);
        // Frames of no length: the hurried writer is let go by frames passing, not by the time in
        // them.
        for (var i = 0; i < 3; i++) Clock.Advance(0);
        Assert.True(SpinWait.SpinUntil(() => written.Count == 2, 10_000));
        Assert.Equal(["the other", "one"], written);

        void Add(string name)
        {
            lock (written) written.Add(name);
        }
    }

    /// <summary>Without pause a write is under way at almost any moment.</summary>
    [Theory]
    [InlineData(1, 1300, "")]
    [InlineData(6, 150, Program.WithoutPause)]
    public void Killing_the_program_at_any_moment_costs_no_more_than_the_last_second(int rounds, int milliseconds, string pace)
    {
        for (var round = 0; round < rounds; round++)
        {
            // The pace is passed even when it is empty, because the program accepts three
            // arguments and no fewer.
            using var writer = Process.Start(new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, Program.WritePreferences, folder.Path, pace])
            {
                RedirectStandardOutput = true,
            })!;
            // Blocks until the program reports its first flush, so a complete file exists before
            // the kill.
            writer.StandardOutput.ReadLine();
            // In the slow case 1300 ms is longer than the second allowed below, so a store that
            // wrote nothing after its first flush would fail. Without pause the round number
            // shifts the kill by a millisecond each time.
            Thread.Sleep(milliseconds + round);
            writer.Kill();
            // Taken before waiting for the exit, so that this wait does not count as lost time.
            var end = DateTime.UtcNow;
            writer.WaitForExit();

            using var log = new LogWatch();
            using var store = new PreferenceStore(folder.Path);
            Assert.Empty(log.Lines);
            // Keeps the time in UTC as written. A plain parse would convert it to local time and
            // falsify the difference by the zone's offset.
            var last = DateTime.Parse(store.GetString("time"), null, System.Globalization.DateTimeStyles.RoundtripKind);
            Assert.InRange(end - last, TimeSpan.Zero, TimeSpan.FromSeconds(1));
            Assert.Equal(Program.FillerKeys, Enumerable.Range(0, Program.FillerKeys).Count(i => store.Has($"filler{i}")));
        }
    }
}
