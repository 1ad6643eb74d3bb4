using Engine;
using Game.Runtime.Features.GameFeatures.HealthFeature;

namespace Content.Units;

/// <summary>The small bar over a hurt unit.</summary>
static class HealthBars
{
    /// <summary>World units for each unit of the bar's pictures.</summary>
    const float Scale = .075f;
    const float Height = 9, Rim = 1.6f;

    /// <param name="height">Of the bar above the unit's feet, in world units.</param>
    /// <param name="width">In world units.</param>
    public static HealthHUD Add(SceneObject unit, string picture, float height, float width)
    {
        var front = Ui.Image(Pictures.Get(picture)).Stretch(new(Rim, Rim, Rim, Rim)).Untouchable().With<Image>(out var fill);
        fill.Fill = FillMethod.LeftToRight;
        var bar = Ui.Rect("Health").Size(width / Scale, Height)
            .With<Canvas>(static canvas => (canvas.IsWorld, canvas.Enabled) = (true, false))
            .With<CanvasGroup>(out _)
            .Add(Ui.Image(Pictures.Get("bar-track")).Stretch().Untouchable().With<Image>(out var track), front);
        bar.SetParent(unit.Transform, keepWorld: false);
        bar.LocalScale = new(Scale);
        bar.LocalPosition = new(0, height, 0);
        return bar.SceneObject.AddComponent(new HealthHUD { _progress0 = track, _progress1 = fill });
    }
}
