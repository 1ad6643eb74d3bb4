/*
 * Builds a notification badge and gives its view the background image, the highlight colour and
 * the timing; each call makes a separate badge, which its owner must bind.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.MiscFeatures;

namespace Content.Screens;

static class NotificationBadge
{
    /// <param name="view">Its owner binds it: <c>view.Ctor(entity)</c>.</param>
    public static RectTransform Build(out UiNavigationMenuOptionView view)
    {
        var badge = Kit.Badge().With<CanvasGroup>().With<Image>(out var background).With(out view);
        view.Background = background;
        view.HighlightedColor = Color.Parse("#D6E6B8");
        view.Duration = .55f;
        view.Ease = Ease.SineInOut;
        return badge;
    }
}
