using System.Globalization;

namespace Game.Runtime.Data;

public static partial class StorageData
{
    /// <summary>Brings a profile of an early version up to date. The comparisons go part by part, as profiles rely on them.</summary>
    static void CleanDataObsoleteVersion()
    {
        // Nothing is erased on a guess.
        if (Convert(Preferences.GetString(InstallVersion)) is not { } stored)
        {
            ConvertCurrencyToWallet();
            return;
        }
        var reference = Convert(Version)!.Value;
        if (stored.Major == 0 && stored.Minor <= 4 && stored.Patch <= 5) Preferences.DeleteAll();
        if (stored.Major < reference.Major || stored.Minor < reference.Minor || stored.Patch < reference.Patch) ConvertCurrencyToWallet();
    }

    /// <summary>Null unless the text is three whole numbers with dots between them.</summary>
    static (int Major, int Minor, int Patch)? Convert(string version)
    {
        var parts = version.Split('.').Select(static part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1);
        return parts.ToArray() is [>= 0 and var major, >= 0 and var minor, >= 0 and var patch] ? (major, minor, patch) : null;
    }

    static void ConvertCurrencyToWallet()
    {
        AddToWallet(LocalDataBase.GetSoftCurrencyId(), Coins.Load());
        AddToWallet(LocalDataBase.GetHardCurrencyId(), Crystals.Load());
        Preferences.Delete(Coins.Key);
        Preferences.Delete(Crystals.Key);

        static void AddToWallet(string id, int amount) => Wallet.Save(id, (int)Math.Min((long)Wallet.Load(id) + amount, int.MaxValue));
    }

    /// <summary>The coin balance of profiles from before the wallets.</summary>
    static class Coins
    {
        public const string Key = "Coins.Quantity";

        public static int Load() => Preferences.GetInt(Key);
    }

    /// <summary>The pearl balance of profiles from before the wallets.</summary>
    static class Crystals
    {
        public const string Key = "Crystals.Quantity";

        public static int Load() => Preferences.GetInt(Key);
    }
}
