using Engine;

namespace GameMonetization.Runtime;

/// <summary>Asks for consent before any service starts. It stays until the player accepts.</summary>
public sealed class ConsentOverlayWindow : Component
{
    public Button TermsButton { get; set; } = null!;
    public Button PrivacyButton { get; set; } = null!;
    public Button AcceptButton { get; set; } = null!;

    public void Ctor(Action openTerms, Action openPrivacy, Action accepted)
    {
        TermsButton.Clicked += openTerms;
        PrivacyButton.Clicked += openPrivacy;
        AcceptButton.Clicked += () =>
        {
            AcceptButton.Interactable = false;
            SceneObject.Destroy();
            accepted();
        };
    }
}
