using System.Globalization;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Data;

/// <summary>The player's saved data, by preference key. Nothing is cached: reads and writes go straight to the preferences.</summary>
public static partial class StorageData
{
    /// <summary>Profiles from before this version are converted, the oldest erased.</summary>
    public const string Version = "0.5.0";

    public const string InstallVersion = "App.InstallVersion";
    public const string LocalSoundVolume = "local-sound-volume";
    public const string LocalMusicVolume = "local-music-volume";
    public const string LocalHapticEnabled = "local-haptic-enabled";

    const string DateFormat = "M/d/yyyy h:mm:ss tt";

    /// <summary>Set by the program before anything else asks for a value; tests give each profile its own.</summary>
    public static PreferenceStore Preferences { get; set; } = new(null);

    /// <summary>True until a start-up has completed on this profile.</summary>
    public static bool FirstLaunch { get; private set; }

    public static void Install()
    {
        FirstLaunch = !Preferences.Has(InstallVersion);
        if (!FirstLaunch) CleanDataObsoleteVersion();
    }

    /// <summary>Notes the version with which the profile began; it is never changed afterwards.</summary>
    public static void LaunchComplete()
    {
        if (!Preferences.Has(InstallVersion)) Preferences.SetString(InstallVersion, ApplicationInfo.Version);
    }

    /// <summary>
    /// Call before the first change of what has to be saved whole: a purchase, or a victory or task with its reward. Its parts change in
    /// different frames; nothing is saved until all have, which <c>CommitTransactionSystem</c> sees to.
    /// </summary>
    public static void BeginTransaction() => Preferences.BeginTransaction();

    static bool GetFlag(string key) => Preferences.GetInt(key) == 1;

    static void SetFlag(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    /// <summary>A date that cannot be read counts as one that was never written.</summary>
    static DateTime? GetDate(string key) =>
        DateTime.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var date) ? date : null;

    static void SetDate(string key, DateTime date) => Preferences.SetString(key, date.ToString(DateFormat, CultureInfo.InvariantCulture));

    /// <summary>The current time, rounded as a stored date is.</summary>
    static DateTime Now
    {
        get
        {
            var now = WallClock.Now;
            return new(now.Year, now.Month, now.Day, now.Hour, now.Minute, now.Second);
        }
    }

    public static class Wallet
    {
        public static int Load(string id) => Preferences.GetInt($"Wallet.{id}");

        public static void Save(string id, int amount) => Preferences.SetInt($"Wallet.{id}", amount);
    }

    public static class Energy
    {
        const string Quantity = "Energy.Quantity";
        const string RechargeStartTime = "Energy.RechargeStartTime";

        public static (int Quantity, DateTime RechargeStartTime) Load() =>
            (Preferences.GetInt(Quantity, 5), GetDate(RechargeStartTime) ?? Now);

        public static void SaveQuantity(int quantity) => Preferences.SetInt(Quantity, quantity);

        public static void SaveRechargeStartTime(DateTime time) => SetDate(RechargeStartTime, time);
    }

    public static class ConsumablesData
    {
        public static int LoadStoreItemQuantity(string id) => Preferences.GetInt($"Consumables.Quantity-{id}");

        public static void SaveStoreItemQuantity(string id, int quantity) => Preferences.SetInt($"Consumables.Quantity-{id}", quantity);
    }

    public static class UnitMetaUpgradeData
    {
        /// <summary>The place of the last bought upgrade in the unit's list, -1 for none.</summary>
        public static int Load(int unitIndex) => Preferences.GetInt($"UnitMetaUpgrade-{unitIndex}", -1);

        public static void Save(int unitIndex, int upgrade) => Preferences.SetInt($"UnitMetaUpgrade-{unitIndex}", upgrade);
    }

    public static class OfferRefreshable
    {
        public static DateTime GetTime(int offer) => GetDate($"StoreMenu.OfferRefreshable.{offer}") ?? WallClock.Now;

        public static void SetTime(int offer, DateTime time) => SetDate($"StoreMenu.OfferRefreshable.{offer}", time);

        public static int GetItemFreeState(int offer) => Preferences.GetInt($"StoreMenu.OfferRefreshableFreeItem.{offer}");

        public static void SetItemFreeState(int offer, int state) => Preferences.SetInt($"StoreMenu.OfferRefreshableFreeItem.{offer}", state);

        public static int GetItemState(int offer) => Preferences.GetInt($"StoreMenu.OfferRefreshableItem.{offer}");

        public static void SetItemState(int offer, int state) => Preferences.SetInt($"StoreMenu.OfferRefreshableItem.{offer}", state);
    }

    public static class OfferLimited
    {
        /// <summary>When the offer ends. On first use, and after one with an unset clock, it is set to 03:00 after the given number of days.</summary>
        public static DateTime GetTime(int offer, int days)
        {
            if (GetDate($"StoreMenu.OfferLimited.{offer}") is { } known && known >= GlobalConstants.FirstRelease) return known;
            var end = WallClock.Now.Date.AddDays(days).AddHours(3);
            SetTime(offer, end);
            return end;
        }

        public static void SetTime(int offer, DateTime time) => SetDate($"StoreMenu.OfferLimited.{offer}", time);
    }

    public static class SpecialProduct
    {
        public static void Purchase(string id) => Preferences.SetInt($"StoreMenu.SpecialProduct.{id}", 1);

        public static bool IsPurchased(string id) => Preferences.GetInt($"StoreMenu.SpecialProduct.{id}") > 0;
    }

    /// <summary>Real-money payments whose goods the player has, by their transaction.</summary>
    public static class Payment
    {
        public static void MarkDelivered(string transaction) => SetFlag($"Payment.Delivered.{transaction}", true);

        public static bool IsDelivered(string transaction) => transaction.Length > 0 && GetFlag($"Payment.Delivered.{transaction}");
    }

    /// <summary>What a victory has opened and the player has not been told yet: the program may end between the two.</summary>
    public static class News
    {
        public static void Add(string id) => SetFlag($"News.{id}", true);

        public static void Remove(string id) => Preferences.Delete($"News.{id}");

        public static bool Has(string id) => GetFlag($"News.{id}");
    }

    public static class TutorialData
    {
        public static int LoadChain(string id) => Preferences.GetInt($"Tutorial{id}");

        /// <summary>A chain marked with a negative step stays as it is.</summary>
        public static void SaveChain(string id, int step)
        {
            if (LoadChain(id) >= 0) Preferences.SetInt($"Tutorial{id}", step);
        }
    }

    public static class TaskData
    {
        public sealed record SaveData(bool TaskRewardGiven, bool TaskCompleted, bool TaskAssigned, int CompletedCount);

        public static SaveData Load(string id) => new(
            GetFlag($"Task.RewardGiven.{id}"), GetFlag($"Task.Completed.{id}"),
            GetFlag($"Task.Assigned.{id}"), Preferences.GetInt($"Task.CompletedCount.{id}"));

        public static void SaveTaskState(string id, bool completed, bool assigned)
        {
            SetFlag($"Task.Completed.{id}", completed);
            SetFlag($"Task.Assigned.{id}", assigned);
        }

        public static void SaveCompletedCount(string id, int count) => Preferences.SetInt($"Task.CompletedCount.{id}", count);
    }

    public static class TaskListData
    {
        public sealed record SaveData(DateTime DateOfExpire, bool TaskListCompleted);

        public static SaveData Load(int list) => new(GetDate($"TaskList.DateOfExpire.{list}") ?? Now, GetFlag($"TaskList.Completed.{list}"));

        public static void SaveDateOfExpire(int list, DateTime date) => SetDate($"TaskList.DateOfExpire.{list}", date);

        public static void SaveCompleted(int list, bool completed) => SetFlag($"TaskList.Completed.{list}", completed);
    }
}
