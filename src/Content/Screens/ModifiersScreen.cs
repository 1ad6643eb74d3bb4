/*
 * Builds the sheet that explains a difficulty's modifiers. Build makes a fixed set of rows through
 * Row, stacks them in a column that grows with them, and hangs a head with title and close knob on
 * its upper edge. The panel's view receives the rows and the knob. Rows get their icon and text
 * later, through their entities, as Exhibit shows.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.PerkFeature;
using Game.Runtime.Features.UIFeatures.ModifierDescriptionPopupFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>A sheet that lists what a difficulty changes. It is as high as its rows.</summary>
static class ModifiersScreen
{
    /// <summary>
    /// All rows are made in advance, and the view has no more than these to fill.
    /// </summary>
    const int RowCount = 6;

    public static UiModifiersDescriptionPanelView Build()
    {
        var rows = new UiModifierDescriptionItemView[RowCount];
        // The height of 0 is only a start: Fit leaves the width at 340 and takes the height from
        // the rows and the padding.
        var list = Ui.Column(8).Size(340, 0).Fit(width: false).With<VerticalLayoutGroup>(column => column.Padding = new(0, 0, 44, 24));
        for (var i = 0; i < RowCount; i++) list.Add(Row(out rows[i]));
        // The picture sits on the column itself, so it grows along with the rows.
        list.With<Image>(sheet => sheet.Sprite = Pictures.Get("sheet"));

        // A layout that takes the list's size, so that plaque and knob hang on its upper edge.
        var head = Ui.Rect("Head", Plaque("Modifiers"), CloseKnob().At(158, -4).With<UiModifierPopupCloseButtonView>(out var close)).Size(340, 0);
        var popup = Ui.Column(0, head, list).Fit().Growing();
        // The list comes after the head in the column, so the head needs a canvas one order higher
        // to lie over the sheet. The raycaster lets the close knob take taps on that separate
        // canvas.
        head.With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup + 1).With<Raycaster>();

        var screen = Ui.Screen("Modifiers", Backdrop(), Ui.Rect("Place", popup).Roomy()).With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup);
        // The view's members are set before it joins the object, so it is never attached without
        // its rows and button.
        return screen.SceneObject.AddComponent(new UiModifiersDescriptionPanelView { Items = rows, CloseButton = close });
    }

    static RectTransform Row(out UiModifierDescriptionItemView view)
    {
        var row = Art("sheet-inset", 304, 68).Add(
            Art("modifier-EnemySpeedIncrease", 52).At(-114, 0).With<Image>(out var icon),
            Paragraph("", 16, Sepia, 218, 60, FontWeight.Bold).Left().At(32, 0).With<Label>(out var description));
        view = row.SceneObject.AddComponent(new UiModifierDescriptionItemView { Icon = icon, Description = description });
        return row;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("modifiers", () => InterfaceRoot.ShowAlone(Build(), contexts =>
    {
        string[] names = ["EnemyUnitsHealthIncrease", "EnemySpeedIncrease", "SanctuaryHealthDecrease"];
        // Zip ends with the shorter side: three names fill and open three of the six rows, and the
        // others are left alone.
        foreach (var (row, name) in contexts.ui.AllOf(UiMatcher.ModifierDescriptionItem).Zip(names))
        {
            var modifier = Assets.Current.Load<ModifierDefinition>($"modifiers/{name}");
            // The tooltip is generated from the modifier and the value 20, so the info has to be
            // added before the row opens.
            row.AddModifierDescriptionInfo(modifier.icon!, PerkGenerator.GenerateTooltip(modifier, [20]));
            row.Open();
        }
    }));
}
