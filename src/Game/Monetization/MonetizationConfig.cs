using Engine;

namespace GameMonetization.Runtime;

/// <summary>How the outside services are reached and what they are told.</summary>
public sealed class MonetizationConfig : ConfigurationAsset
{
    [Required] public Template<ConsentOverlayWindow> consentOverlayWindow = null!;
    [Required] public string termsLink = "";
    [Required] public string privacyLink = "";

    /// <summary>Keeps trial runs apart from real ones.</summary>
    public string environment = "production";
    public StoreProduct[] storeProducts = [];

    public string analyticsApiKey = "";
    public bool locationTracking;
    public bool logs = true;

    /// <summary>Seconds in the background after which a new session begins.</summary>
    [Positive] public int sessionTimeout = 30;

    public string attributionDevKey = "";
    public string attributionAppId = "";
    public bool attributionDebugMode;

    public string mediationAppleAppId = "";
    public string mediationAppleRewardedAdId = "";
    public string mediationAppleInterstitialAdId = "";

    // These serve every system but Apple's.
    public string mediationAndroidAppId = "";
    public string mediationAndroidRewardedAdId = "";
    public string mediationAndroidInterstitialAdId = "";

    public bool mediationValidateIntegration;
    public bool mediationDebugMode;

    /// <summary>Not read.</summary>
    public bool showMediationDebugger;

    public string MediationAppId => IsApple ? mediationAppleAppId : mediationAndroidAppId;

    public string MediationRewardedAdId => IsApple ? mediationAppleRewardedAdId : mediationAndroidRewardedAdId;

    public string MediationInterstitialAdId => IsApple ? mediationAppleInterstitialAdId : mediationAndroidInterstitialAdId;

    static bool IsApple => OperatingSystem.IsMacOS();
}

public sealed class StoreProduct
{
    [Required, ProductId] public string id = "";
    public ProductKind type;
}
