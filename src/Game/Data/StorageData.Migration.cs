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
        foreach (var (key, wallet) in (ReadOnlySpan<(string, string)>)
            [("Coins.Quantity", LocalDataBase.GetSoftCurrencyId()), ("Crystals.Quantity", LocalDataBase.GetHardCurrencyId())])
        {
            Wallet.Save(wallet, (int)Math.Min((long)Preferences.GetInt(key) + Wallet.Load(wallet), int.MaxValue));
            Preferences.Delete(key);
        }
    }
}
