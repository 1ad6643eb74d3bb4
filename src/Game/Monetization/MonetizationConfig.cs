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

    public string mediationAppId = "";
    public string mediationRewardedAdId = "";
    public string mediationInterstitialAdId = "";
    public bool mediationValidateIntegration;
    public bool mediationDebugMode;
}

public sealed class StoreProduct
{
    [Required, ProductId] public string id = "";
    public ProductKind type;
}
