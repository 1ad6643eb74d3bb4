using Content.Screens;
using Engine;

namespace Content;

/// <summary>The first thing to be seen, while the rest is made ready.</summary>
public static class TitleScreen
{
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
            Style.Title("Skerryhold", 62).Top(80, 96).Roomy(1.45f));

    /// <summary>In a wider window the island fills the height.</summary>
    public static RectTransform Nearer(RectTransform picture)
    {
        var growth = Placing.Growth(1.2f);
        return picture.Scaled(growth).At(0, 200 * (1 - growth));
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("title", static () => Show());
}
