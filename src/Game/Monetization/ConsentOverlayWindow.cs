/*
 * Opens the terms and privacy pages on request, and on Accept passes a consent status to its
 * callback and destroys itself. Ctor needs the three buttons to be set already.
 */
using Engine;

namespace GameMonetization.Runtime;

/// <summary>Asks for consent before any service starts. It stays until the player accepts.</summary>
public sealed class ConsentOverlayWindow : Component
{
    Action<int>? _callback;

    public Button TermsButton { get; set; } = null!;
    public Button PrivacyButton { get; set; } = null!;
    public Button AcceptButton { get; set; } = null!;

    /// <param name="callback">Told the consent status.</param>
    public void Ctor(IWebPages pages, string termsLink, string privacyLink, Action<int> callback)
    {
        _callback = callback;
        TermsButton.Clicked += () => pages.Open(termsLink);
        PrivacyButton.Clicked += () => pages.Open(privacyLink);
        AcceptButton.Clicked += TrackingBindingStatus;
    }

    void TrackingBindingStatus()
    {
        // Disabled before the request, so another click cannot ask again and run the callback
        // twice.
        AcceptButton.Interactable = false;
        ContextConsent.RequestAuthorizationTracking(RequestAuthorizationTrackingCallback);
    }

    void RequestAuthorizationTrackingCallback(int status)
    {
        // Told before the window goes; MonetizationProvider's callback stores the status, then
        // starts the services.
        _callback?.Invoke(status);
        SceneObject.Destroy();
    }
}
