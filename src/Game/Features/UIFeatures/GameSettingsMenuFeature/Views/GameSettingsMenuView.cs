/*
 * Sets up the settings menu when its canvas is initialised: it marks the entity, wires the buttons
 * and prints the version. Closing goes through a request entity, while the two document buttons
 * open a web page directly through OpenPage. The toggles are constructed last with the same
 * context, and from then on they handle their own taps and looks.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;

public sealed class GameSettingsMenuView : UiCanvasView
{
    public UiGameSettingsMenuToggleButtonView[] Toggles { get; set; } = [];
    public UiGameSettingsMenuActionButtonView CloseButton { get; set; } = null!;
    public UiGameSettingsMenuActionButtonView PrivacyPolicyButton { get; set; } = null!;
    public UiGameSettingsMenuActionButtonView TermsOfServiceButton { get; set; } = null!;
    /// <summary>Part of the layout, but hidden: the menu offers no restore of purchases.</summary>
    public SceneObject RestorePurchasesButton { get; set; } = null!;
    public Label AppVersionLabel { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity);
        entity.isGameSettingsMenu = entity.isSelectable = true;
        // The view does not hide itself: the request travels on a fresh entity, not on the menu's
        // own.
        CloseButton.onClick = () => context.CreateEntity().isRequestGameSettingsMenuHide = true;
        PrivacyPolicyButton.onClick = static () => OpenPage("/privacy-policy");
        TermsOfServiceButton.onClick = static () => OpenPage("/terms-of-use");
        AppVersionLabel.Text = $"VER. {ApplicationInfo.Version}";
        RestorePurchasesButton.SetActive(false);
        foreach (var toggle in Toggles) toggle.Ctor(context);
        return entity;
    }

    /// <summary>
    /// The two parts are joined as they stand, so the slash between them comes from path.
    /// </summary>
    static void OpenPage(string path) => MonetizationProvider.OpenWebPage(RootConfig.Instance.gameSettings.SiteAddress + path);
}

public sealed class UiGameSettingsMenuActionButtonView : UiActionButtonView;
