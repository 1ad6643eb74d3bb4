/*
 * Builds the bar at the foot of the main screen and hands its parts to a UiNavigationMenuView.
 * Build turns each entry of Places into an option through Option, lays the options on one
 * rectangle and puts a backdrop image beside it. Both have a narrow and a wide arrangement. Each
 * option carries its normal and its selected look as separate objects. Nothing here chooses
 * between them: the view receives both, together with the widths for a selected and a normal
 * option.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.NavigationMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The bar at the foot of the main screen. It is 72 high, and the selected icon rises to 98.</summary>
static class NavigationScreen
{
    /// <summary>The selected option and the two others fill the narrow screen.</summary>
    const float SelectedWidth = 150, NormalWidth = (Screen.NarrowWidth - SelectedWidth) / 2;

    /// <summary>
    /// Enlarges the options in the wide arrangement. The backdrop's width is multiplied by the same
    /// factor, so the two stay in step.
    /// </summary>
    const float WideScale = 1.15f;

    /// <summary>
    /// The order counts: an entry's index decides its place in the view's options, its content id
    /// and whether it has a divider. NormalWidth reckons with exactly two unselected options, so
    /// another entry needs that sum changed too.
    /// </summary>
    static readonly (string Icon, string Name)[] Places = [("store", "Store"), ("squads", "Barracks"), ("island", "Isles")];

    public static UiNavigationMenuView Build()
    {
        // The array is needed because the options are read twice, for the content's children and
        // for the view. A lazy query would build a second set that is not on the screen.
        var options = Places.Select(static (place, index) => Option(place.Icon, place.Name, index)).ToArray();
        var content = Ui.Rect("Options", [.. options.Select(static option => (RectTransform)option.Transform)]).Size(Screen.NarrowWidth, 0).Up(0)
            .Arranged(static options => options.Scaled(1), static options => options.Scaled(WideScale));
        var bar = Ui.Image().Arranged(
            static bar => bar.Bottom(82, -10, -2).Showing("tabs"),
            static bar => bar.Up(30).Size(Screen.NarrowWidth * WideScale, 106).Showing("tabs-wide"));
        Ui.Screen("Navigation", bar, content)
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Bars)
            .With<UiNavigationMenuView>(out var view);
        view.Content = content;
        view.Options = options;
        (view.Padding, view.Spacing, view.SelectedWidth, view.NormalWidth) = (0, 0, SelectedWidth, NormalWidth);
        return view;
    }

    /// <summary>An option's middle lies on the lower edge of the screen, so only its upper half is seen.</summary>
    static UiNavigationMenuOptionView Option(string icon, string name, int index)
    {
        var divider = Ui.Image(color: Color.Parse("#1B222D")).Untouchable().Size(2, 46).Anchor(Alignment.MiddleRight, 2, 34);
        var locked = Art("lock", 28).Tinted(new(.5f, .58f, .7f), .55f).At(0, 35);
        var normal = Ui.Rect("Normal",
            Art(icon, 42).At(0, 43).As(out var shape),
            Style.Caption(name, 12).Size(64, 16).At(0, 14),
            NotificationBadge.Build(out var smallBadge).At(20, 62));
        var selected = Ui.Rect("Selected",
            Art("tab-chosen").Top(92, -4),
            Glow(Color.Parse("#FFE2A0"), 116, 96, .55f).At(0, 52),
            Art(icon, 68).At(0, 62).With<Popping>(),
            Style.Title(name, 17).Size(110, 24).At(0, 17),
            NotificationBadge.Build(out var largeBadge).At(36, 78)).Stretch();

        var option = Ui.Image(color: Color.Clear, name: name).Anchor(Alignment.MiddleLeft).Tappable()
            .Add(divider, locked, normal, selected).With<UiNavigationMenuOptionView>(out var view);
        option.Pivot = new(.5f);
        // The divider stands at an option's right edge, so the last one goes without: of three
        // options, 0 and 1 show it and 2 does not.
        divider.SceneObject.SetActive(index < Places.Length - 1);
        // Ids count from 1, so the barracks at index 1 end in option-2.
        view.UserContentMetaId = $"id_user-content_navigation-menu_option-{index + 1}";
        view.DisabledLook = locked.SceneObject;
        view.NormalLook = normal.SceneObject;
        view.SelectedLook = selected.SceneObject;
        // Each look has a badge of its own, so the view needs both to have the right one lit
        // whichever look is shown.
        view.Notifications = [smallBadge, largeBadge];
        view.ElementShape = shape;
        return view;
    }
}
