using Content.Screens;
using Engine;

namespace Content;

/// <summary>The first thing to be seen, while the rest is made ready.</summary>
public static class TitleScreen
{
    /// <summary>How much the picture grows with the window at most, and the game's name on it.</summary>
    const float Growth = 1.2f, NameGrowth = 1.74f;

    public static SceneObject Show()
    {
        var title = Ui.Screen("Title", Picture()).With<Canvas>(canvas => canvas.SortingOrder = -1000);
        Scene.Current.Place(title.SceneObject);
        return title.SceneObject;
    }

    /// <summary>The title alone, for the screen that takes over from this one.</summary>
    public static RectTransform Picture() =>
        Ui.Image(Pictures.Get("title"), name: "Picture").Narrow().Arranged(Nearer).Add(
            Kit.Sides("title-right", "title-left"),
            Style.Title("Skerryhold", 62).Size(Screen.NarrowWidth, 80).Down(136)
                .Arranged(static name => name.Scaled(Placing.Growth(NameGrowth) / Placing.Growth(Growth))));

    /// <summary>In a wider window the island fills the height.</summary>
    public static RectTransform Nearer(RectTransform picture)
    {
        var growth = Placing.Growth(Growth);
        return picture.Scaled(growth).At(0, 200 * (1 - growth));
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("title", static () => Show());
}
