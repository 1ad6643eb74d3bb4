namespace Engine;

/// <summary>Brings advertisements of several networks.</summary>
public interface IAdvertisementPlatform
{
    string Name { get; }

    void SetMetadata(string key, string value);

    void ValidateIntegration();

    void SetConsent(bool given);

    void Initialize(string applicationKey, Action succeeded, Action<string> failed);

    void LaunchTestSuite();

    /// <summary>Only after the start has succeeded.</summary>
    IAdvertisement CreateRewarded(string unitId);

    /// <summary>Only after the start has succeeded.</summary>
    IAdvertisement CreateInterstitial(string unitId);
}

/// <summary>
/// One place for an advertisement: loaded, shown once, loaded again. Each call of <see cref="Show"/> ends with
/// <see cref="Closed"/>, also when nothing could be shown; a reward is told before that.
/// </summary>
public interface IAdvertisement
{
    event Action<AdvertisementInfo>? Loaded;
    event Action<AdvertisementError>? LoadFailed;
    event Action<AdvertisementInfo>? Displayed;

    /// <summary>Told for interstitials only.</summary>
    event Action<AdvertisementError>? DisplayFailed;

    /// <summary>Told for rewarded ones only, with the reward's name.</summary>
    event Action<AdvertisementInfo, string>? Rewarded;

    event Action<AdvertisementInfo>? Clicked;
    event Action<AdvertisementInfo>? Closed;
    event Action<AdvertisementInfo>? InfoChanged;

    bool IsReady { get; }

    bool IsPlacementCapped(string placement);

    void Load();

    void Show(string placement);
}

/// <param name="Revenue">In US dollars; none where nothing was earned or the network does not tell.</param>
public sealed record AdvertisementInfo(string Placement, string Network, double? Revenue);

public sealed record AdvertisementError(int Code, string Message);
