/*
 * Lays out the interface's pictures, buttons and text by plain coordinates. Screen makes a canvas
 * with a backdrop, and Put and Write add images and labels to it, both through At, which measures
 * from the upper left corner with y growing downwards. Later children are drawn over earlier ones,
 * so the order of calls matters.
 */
using System.Numerics;
using Content.Screens;
using Engine;

namespace Content.Exhibits;

/// <summary>The building blocks of the interface: how pictures, panels, buttons and text look together and at each size.</summary>
static class InterfaceExhibits
{
    [Exhibits]
    static void Add()
    {
        Gallery.Add("interface-buttons", ShowButtons);
        Gallery.Add("interface-text", ShowText);
        // Sheets are told apart by file name without folder or extension, so a new sheet gets its
        // own picture by itself, and two files of the same name would share one.
        foreach (var sheet in Pictures.All.Values.Select(picture => Path.GetFileNameWithoutExtension(picture.File)).Distinct())
            Gallery.Add($"pictures-{sheet}", () => ShowPictures(sheet));
    }

    static void ShowPictures(string sheet)
    {
        var pictures = Pictures.All.Values.Where(picture => Path.GetFileNameWithoutExtension(picture.File) == sheet).ToArray();
        var root = Screen();
        // The backdrop is the only image at this point, so this finds it; after the first Put the
        // search would no longer be so plain.
        root.SceneObject.GetComponentInChildren<Image>()!.Color = Color.Parse("#5A6B80");
        // Up to 60 pictures stand in 6 columns of about 62.3; from 61 on there are 8 columns of
        // 46.75.
        var columns = pictures.Length > 60 ? 8 : 6;
        var cell = 374f / columns;
        for (var i = 0; i < pictures.Length; i++)
        {
            // The division by columns is between integers and gives the row. With 6 columns,
            // picture 13 is in column 1 of row 2, at about x 70.3 and y 148.7.
            float x = 8 + i % columns * cell, y = 8 + i / columns * (cell + 8);
            var sprite = pictures[i].Sprite;
            var image = Put(root, sprite.Name, x + 3, y + 2, cell - 6, cell - 12);
            // A sprite with a border is made to stretch, so it fills the cell; others keep their
            // proportions.
            image.PreservesAspect = sprite.Border == Vector4.Zero;
            Write(root, sprite.Name, x, y + cell - 10, cell, 17, 8, Style.Quiet, FontWeight.Medium).ShrinksToFit = true;
        }
    }

    /// <summary>Buttons at rest and held down, and one whose text is too long.</summary>
    static void ShowButtons()
    {
        var rows = Ui.Column(12);
        foreach (var kind in new[] { "go", "slate", "gold", "pearl", "mana", "danger" })
        {
            rows.Add(Ui.Row(8,
                Style.Button(kind, "Buy"), Held(Style.Button(kind, "Buy")),
                Style.LargeButton(kind, "Fight", 92), Held(Style.LargeButton(kind, "Fight", 92))).Fit());
        }
        rows.Add(Ui.Row(8, Style.Button("off", "Buy"), Style.Button("go", "Promote the squad"), Style.LargeButton("off", "Fight", 192)).Fit());

        var root = Screen();
        root.Add(rows.Top(540, 16));
        // The panel comes before the pieces that lie on it, or it would cover them.
        Put(root, "panel-large", 14, 580, 362, 180);
        Put(root, "tile", 28, 628, 102, 92);
        Put(root, "well", 142, 628, 200, 30);
        Put(root, "bar-health", 150, 670, 120, 8);
        Put(root, "toggle-on", 150, 700, 54, 30);
        Put(root, "toggle-off", 214, 700, 54, 30);
        Put(root, "bubble", 14, 770, 200, 60);
        // The bubble ends at y 830 and its tail starts at 828, so the two overlap by 2 and leave
        // no gap.
        Put(root, "bubble-tail", 60, 828, 22, 13);
        Write(root, "Lead a squad to the shrine before the land arrives", 24, 772, 180, 56, 14, Style.Ink);

        // Sends a press with no release after it, so the button stays down for the picture.
        static RectTransform Held(RectTransform button) => button.With<PressEffect>(static press => press.OnPointerDown(new()));
    }

    static void ShowText()
    {
        var root = Screen();
        root.SceneObject.GetComponentInChildren<Image>()!.Color = Color.Parse("#5A6B80");
        var y = 10f;
        // Each size takes two lines of 1.3 times its height and a gap of 4: size 20 moves y on by
        // 56. Large sizes get shorter words to fit the width of 370.
        foreach (var size in new[] { 10, 12, 14, 16, 18, 20, 25, 34, 48 })
        {
            Write(root, size < 30 ? "Gannet Rock 12 480" : "Gannet 480", 12, y, 370, size * 1.3f, size, Style.Ivory, FontWeight.Black, Alignment.MiddleLeft);
            y += size * 1.3f;
            var line = size < 25 ? "Squads march at dawn, 0123456789" : "Squads at dawn";
            Write(root, line, 12, y, 370, size * 1.3f, size, Style.Quiet, FontWeight.Medium, Alignment.MiddleLeft);
            y += size * 1.3f + 4;
        }
        // Uses the y left by the loop, about 558, so more sizes above push it down.
        var turned = Write(root, "Turned a little", 60, y + 30, 260, 40, 25, Style.Ivory, FontWeight.Black);
        turned.Transform.LocalEulerAngles = new(0, 0, 12);
    }

    /// <summary>
    /// Hides the engine's class of the same name, hence the full name for width and height. The
    /// backdrop is added first so that it stays behind everything else.
    /// </summary>
    static RectTransform Screen()
    {
        var root = new RectTransform();
        var made = new SceneObject("Exhibit", root, parent: null);
        made.AddComponent<Canvas>();
        Put(root, "backdrop", 0, 0, Engine.Screen.Width, Engine.Screen.Height);
        Scene.Current.Place(made);
        return root;
    }

    static Image Put(RectTransform parent, string picture, float x, float y, float width, float height)
    {
        var image = new SceneObject(picture, At(x, y, width, height), parent).AddComponent<Image>();
        image.Sprite = Pictures.Get(picture);
        return image;
    }

    /// <summary>
    /// Returns the label for what the parameters don't cover, such as shrinking to fit or a tilt.
    /// </summary>
    static Label Write(RectTransform parent, string text, float x, float y, float width, float height, float size, Color color,
        FontWeight weight = FontWeight.Bold, Alignment alignment = Alignment.MiddleCenter)
    {
        var label = new SceneObject(text, At(x, y, width, height), parent).AddComponent<Label>();
        (label.Text, label.Size, label.Color, label.Weight, label.Alignment) = (text, size, color, weight, alignment);
        return label;
    }

    /// <summary>From the upper left corner of the screen.</summary>
    static RectTransform At(float x, float y, float width, float height) => new()
    {
        AnchorMin = Vector2.UnitY,
        AnchorMax = Vector2.UnitY,
        Pivot = Vector2.UnitY,
        AnchoredPosition = new(x, -y),
        SizeDelta = new(width, height),
    };
}
