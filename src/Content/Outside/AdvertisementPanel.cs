/*
 * Draws whatever advertisement the local services hold at the moment. Build makes the whole panel
 * once, and Step then compares the services with the last model it saw, fills in picture and texts
 * when that changes, and lets ShowTime renew the countdown. The buttons only pass clicks to the
 * model; closing shows up in a later Step, when the services no longer hold it. The notice is a
 * separate slip beside the content, so it can appear after the advertisement is gone.
 */
using Content.Screens;
using Engine;

namespace Content.Outside;

/// <summary>Shows an advertisement of the local services, with what is left of it, and afterwards why it brought no reward.</summary>
sealed class AdvertisementPanel : Component, IStep
{
    /// <summary>For so long it outlasts its advertisement: only then the screen below shows the reward, and no longer the offer.</summary>
    const int FramesAfter = 2;

    LocalServices services = null!;
    /// <summary>
    /// The model whose picture and texts were filled in last. The buttons read it at the click, so
    /// they do nothing once it is null, even while the content still lingers.
    /// </summary>
    AdvertisementPanelModel? shown;
    /// <summary>
    /// Steps for which the content stays in sight; below zero it is hidden.
    /// </summary>
    int framesLeft;
    SceneObject content = null!;
    Image picture = null!, timer = null!;
    Label title = null!, text = null!, seconds = null!, state = null!, notice = null!;
    SceneObject closeButton = null!, clock = null!, warning = null!, slip = null!;

    public static RectTransform Build(LocalServices services)
    {
        // The component sits on the outer panel and not on the content, which it switches off
        // itself.
        var panel = Ui.Rect("Advertisement").Stretch().With<Canvas>().With<Raycaster>().With<AdvertisementPanel>(out var view);
        Ui.Rect("Content",
            Kit.Continued("backdrop", tint: Color.Parse("#8C9BB0")),
            Ui.Image(Pictures.Get("pill"), name: "State").Size(230, 40).Anchor(Alignment.UpperLeft, 16, -18).Add(
                Style.Value("", 16).Stretch(new(12, 0)).With<Label>(out view.state)),
            Kit.Inked("Close it now and you get nothing", 15, 260).Left().Named("Warning").Anchor(Alignment.UpperLeft, 22, -66).As(out var warning),
            Ui.Rect("Clock",
                Style.Picture("timer-ring", 44).With<Image>(out view.timer),
                Style.Value("", 18).Stretch().With<Label>(out view.seconds)).Size(44, 44).Anchor(Alignment.UpperRight, -16, -16).As(out var clock),
            Style.Picture("close", 30).With<Image>(cross => cross.IsHitTarget = false).As(out var cross),
            Ui.Rect("Praise",
                Ui.Image(name: "Poster").Size(326, 326).At(0, 50).Button(() => view.shown?.Click()).With<Image>(out view.picture),
                Style.Title("", 40).Size(350, 56).At(0, -160).With<Label>(out view.title),
                Style.Text("", 18).Size(300, 70).At(0, -226).With<Label>(out view.text)).Roomy())
            .Stretch().As(out var content);
        content.Add(Ui.Image(Pictures.Get("button-slate"), name: "Close").Size(48, 48).Anchor(Alignment.UpperRight, -14, -14)
            .Add(cross.Anchor(Alignment.MiddleCenter, 0, 2)).Button(() => view.shown?.Close()).As(out var close));
        (view.timer.Fill, view.services) = (FillMethod.Clockwise, services);
        (view.content, view.clock, view.closeButton) = (content.SceneObject, clock.SceneObject, close.SceneObject);
        view.content.SetActive(false);
        view.warning = warning.SceneObject;
        var slip = ToastScreen.Slip(out view.notice).Named("Notice").Untouchable().With<Appearing>().Inactive();
        view.slip = slip.SceneObject;
        return panel.Add(content, slip);
    }

    public void Step()
    {
        // Stays at 2 while there is an advertisement. Afterwards it goes 1, 0, -1: two more steps
        // in sight, then hidden, and it stops at -1.
        framesLeft = services.AdvertisementPanel != null ? FramesAfter : Math.Max(framesLeft - 1, -1);
        content.SetActive(framesLeft >= 0);
        if (services.AdvertisementPanel != shown)
        {
            shown = services.AdvertisementPanel;
            if (shown != null) (picture.Sprite, title.Text, text.Text) = (Pictures.Get(shown.Picture), shown.Title, shown.Text);
        }
        if (shown != null) ShowTime(shown);
        // The notice waits until no panel covers the game. Each time the slip is switched on, its
        // Appearing fades it in.
        slip.SetActive(services.AdvertisementNotice != null && !services.CoversGame);
        if (services.AdvertisementNotice is { } why) notice.Text = why;
    }

    void ShowTime(AdvertisementPanelModel advertisement)
    {
        // Rounded up, so 4.2 seconds read as 5, and 0 comes only when the time has really run out.
        var left = (int)MathF.Ceiling(advertisement.SecondsLeft);
        timer.FillAmount = advertisement.SecondsLeft / advertisement.Seconds;
        seconds.SetText($"{left}");
        // The button takes the corner: 48 wide and 14 from the edge, it reaches to 62. The clock
        // therefore moves from 16 to 70 as soon as closing is allowed.
        closeButton.SetActive(advertisement.CanClose);
        if (!advertisement.IsRewarded) state.Text = "Advertisement";
        else if (left > 0) state.SetText($"Your reward in {left} s");
        else state.Text = "The reward is yours";
        clock.SetActive(left > 0);
        warning.SetActive(advertisement.IsRewarded && left > 0);
        ((RectTransform)clock.Transform).AnchoredPosition = new(advertisement.CanClose ? -70 : -16, -16);
    }
}
