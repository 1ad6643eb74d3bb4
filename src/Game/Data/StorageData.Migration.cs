using System.Globalization;

namespace Game.Runtime.Data;

public static partial class StorageData
{
    /// <summary>Brings a profile of an early version up to date. The comparisons go part by part, as profiles rely on them.</summary>
    static void CleanDataObsoleteVersion()
    {
        var stored = Convert(Preferences.GetString(InstallVersion, "0.0.0"));
        var reference = Convert(Version);
        if (stored.Major == 0 && stored.Minor <= 4 && stored.Patch <= 5) Preferences.DeleteAll();
        if (stored.Major < reference.Major || stored.Minor < reference.Minor || stored.Patch < reference.Patch) ConvertCurrencyToWallet();
    }

    /// <summary>Missing and unreadable parts count as 0.</summary>
    static (int Major, int Minor, int Patch) Convert(string version)
    {
        var parts = version.Split('.');
        return (Part(0), Part(1), Part(2));

        int Part(int index) =>
            index < parts.Length && int.TryParse(parts[index], NumberStyles.Integer, CultureInfo.InvariantCulture, out var part) ? part : 0;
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
