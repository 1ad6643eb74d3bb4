using Engine;

namespace Content;

/// <summary>The first thing to be seen, while the rest is made ready.</summary>
public static class TitleScreen
{
    public static SceneObject Show()
    {
        var title = Ui.Image(Pictures.Get("title"), name: "Title").Stretch().With<Canvas>(canvas => canvas.SortingOrder = -1000).Add(
            Ui.Label("Skerryhold", 62, Color.Parse("#FFF3D6"), FontWeight.Black, "Name").Top(80, 96)
                .With<Label>(name => (name.Outline, name.OutlineColor, name.LetterSpacing) = (6, Color.Parse("#1C1926"), .02f)));
        Scene.Current.Place(title.SceneObject);
        return title.SceneObject;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("title", static () => Show());
}
