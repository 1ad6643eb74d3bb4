namespace Engine;

[Flags]
public enum ServiceFaults
{
    None = 0,
    AppDependencies = 1,
    AppStart = 2,
    AdvertisementStart = 4,
    AdvertisementLoad = 8,
    AdvertisementShow = 16,
    StoreStart = 32,
    Purchase = 64,
    Restore = 128,
}

/// <summary>How long the local services take and which of them fail; may be changed while they run.</summary>
public sealed class LocalServiceSettings
{
    /// <summary>A preference that names what shall fail, such as "AdvertisementLoad, Purchase".</summary>
    public const string FaultsKey = "services.fail";

    public ServiceFaults Faults { get; set; }

    public float StartSeconds { get; set; } = 0.3f;

    public float LoadSeconds { get; set; } = 1.5f;

    public float RewardedSeconds { get; set; } = 5;

    public float InterstitialSeconds { get; set; } = 3;

    public float PaymentSeconds { get; set; } = 0.7f;

    /// <summary>How often one placement may show an advertisement while the program runs.</summary>
    public int ShowsPerPlacement { get; set; } = int.MaxValue;

    public bool Fails(ServiceFaults fault) => (Faults & fault) != 0;

    public static LocalServiceSettings From(PreferenceStore preferences)
    {
        var text = preferences.GetString(FaultsKey, nameof(ServiceFaults.None));
        if (!Enum.TryParse<ServiceFaults>(text, out var faults))
            Log.Error($"{FaultsKey}: expected some of {string.Join(", ", Enum.GetNames<ServiceFaults>())}, found \"{text}\"");
        return new() { Faults = faults };
    }
}
