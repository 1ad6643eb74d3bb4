using Game.Runtime.Data;

namespace GameMonetization.Runtime;

/// <summary>Whether the player lets the services follow what happens in the game.</summary>
public static class ContextConsent
{
    public const string ConsentAuthorizedKey = "app.consent.att";

    const int NotDetermined = 0;
    const int Authorized = 1;

    /// <summary>Nobody has been asked yet.</summary>
    public static bool ConsentAuthorizedNotDetermined => Status == NotDetermined;

    public static bool ConsentAuthorized => Status == Authorized;

    static int Status => StorageData.Preferences.GetInt(ConsentAuthorizedKey);

    /// <summary>Stores a status; without one, the status that stands.</summary>
    public static void UpdateStatus(int? status = null) => StorageData.Preferences.SetInt(ConsentAuthorizedKey, status ?? Status);

    /// <summary>Desktop systems have no prompt of their own, so the overlay's Accept is the answer.</summary>
    public static void RequestAuthorizationTracking(Action<int> callback) => callback(Authorized);
}
