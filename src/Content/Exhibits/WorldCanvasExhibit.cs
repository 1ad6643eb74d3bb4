/*
 * Sets four figures in a line going away from the camera, each with a world canvas above its head,
 * to show how bars read near and far. The camera comes first because the bars copy its rotation.
 */
using System.Numerics;
using Engine;

namespace Content.Exhibits;

/// <summary>Bars and numbers that hang over things in the world, near and far.</summary>
static class WorldCanvasExhibit
{
    [Exhibits]
    static void Add() => Gallery.Add("interface-world", Show);

    static void Show()
    {
        var camera = Viewpoint.Look(Vector3.Zero, 35, 0, 70, 30);
        for (var i = 0; i < 4; i++)
        {
            var at = new Vector3(i * 3.5f - 3, 0, i * 16 - 20);
            var figure = Scene.Current.Create("Figure");
            figure.Transform.Position = at;
            figure.AddComponent(new SkeletonAnimation(Skeletons.Get("swords-hero")));
            var bar = Ui.Rect("Bar").Size(120, 44).With<Canvas>(canvas => canvas.IsWorld = true).Add(
                Ui.Label("Level 2", 18).Top(24).With<Label>(label => label.Outline = 2),
                Ui.Image(Pictures.Get("bar-track")).Bottom(10).Add(Ui.Image(Pictures.Get("bar-health")).Stretch(new(1, 36, 1, 1))));
            // Turns canvas units into world units: 120 by 44 becomes 6 by 2.2.
            bar.LocalScale = new(.05f);
            bar.Position = at + new Vector3(0, 6.5f, 0);
            // Parallel to the picture plane, so the bar is not skewed wherever it stands.
            bar.Rotation = camera.Transform.Rotation;
            Scene.Current.Place(bar.SceneObject);
        }
    }
}
