/*
 * Builds the consent screen: a shade over the whole window and a panel at its lower edge with the
 * buttons for terms, privacy and acceptance. Nothing here reacts to a tap; Build only hands the
 * three buttons to the ConsentOverlayWindow, which needs them all. The template makes a new copy
 * at each Instantiate.
 */
using Content.Screens;
using Engine;
using GameMonetization.Runtime;

namespace Content.Outside;

/// <summary>The one question before the first game.</summary>
static class ConsentOverlay
{
    public static readonly Template<ConsentOverlayWindow> Template = new("consent-overlay", Build);

    static ConsentOverlayWindow Build()
    {
        Ui.Screen("Consent",
            Ui.Image(color: Style.Ink.WithAlpha(.45f), name: "Shade").Stretch(),
            Style.Panel(354, 336).Anchor(Alignment.LowerCenter, 0, 24).Add(
                Style.Heading("Before you set sail").Top(32, 26, 20),
                Style.Text("The game keeps a log of battles, advertisements and purchases, to see how it is played. The log stays on this computer.", 15)
                    .Top(88, 68, 26),
                Style.Button("slate", "Terms", 148).Anchor(Alignment.UpperLeft, 24, -174).With<Button>(out var terms),
                Style.Button("slate", "Privacy", 148).Anchor(Alignment.UpperRight, -24, -174).With<Button>(out var privacy),
                Style.LargeButton("go", "Accept", 306).Anchor(Alignment.LowerCenter, 0, 26).With<Button>(out var accept)))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Outside)
            .With<ConsentOverlayWindow>(out var window);
        (window.TermsButton, window.PrivacyButton, window.AcceptButton) = (terms, privacy, accept);
        // The window is returned, not the root rectangle, since the template is typed by it.
        return window;
    }

    /// <summary>
    /// Shows the title screen first, so that the overlay has something to lie over.
    /// </summary>
    [Exhibits]
    static void Exhibit() => Gallery.Add("consent", static () =>
    {
        TitleScreen.Show();
        Template.Instantiate();
    });
}
