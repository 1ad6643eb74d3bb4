using System.Numerics;
using Engine;
using Game.Runtime.Features.FeedbackFeature;
using static Content.Effects.Cel;

namespace Content.Effects;

/// <summary>Makes the templates that config/feedback.json names, each as "vfx-" and its name here.</summary>
static class PooledEffects
{
    /// <summary>Screen units for a unit of an overlay effect, which makes it about as large as it would be on the island.</summary>
    const float OverlayScale = 8;

    /// <summary>Paint that a view can fade.</summary>
    public static readonly Material Fading = CreateFading();

    public static void Add()
    {
        FightEffects.Add();
        SquadEffects.Add();
        IslandEffects.Add();
        OverlayEffects.Add();
    }

    /// <summary>Ends with its last particle.</summary>
    public static void Once(string name, params Layer[] layers) => Add(name, Timed(layers), root => root.AddLayers(layers));

    /// <summary>Its streams and lasting particles go on until it is stopped, and then it fades.</summary>
    public static void UntilStopped(string name, params Layer[] layers) =>
        Add(name, static () => new EndlessFeedbackVFXView { _canAppear = false, _canDisappear = true, _disappearAnimationTime = .12f },
            root => root.AddLayers(layers, Fading));

    /// <summary>Over the screens. Its ground faces the viewer, so rings and their motions lie in the plane of the screen.</summary>
    public static void OverScreens(string name, params Layer[] layers) => Add(name, Timed(layers), root => AddOverlayGround(root).AddLayers(layers), Layers.Ui);

    /// <summary>Over the screens, with a ribbon behind it for as long as it is moved.</summary>
    public static void Trailing(string name, Func<FeedbackVFXView> createView, Color color, float width, params Layer[] layers) => Add(name, createView, root =>
    {
        root.AddComponent(new TrailRenderer
        {
            Color = color,
            Width = width,
            Seconds = .2f,
            Material = Fading,
            Sprite = Pictures.Get("fx-ribbon"),
            SortingOrder = -1,
        });
        AddOverlayGround(root).AddLayers(layers, Fading);
    }, Layers.Ui);

    static Func<FeedbackVFXView> Timed(Layer[] layers)
    {
        var seconds = layers.Max(static layer => layer.Settings.Delay + layer.Settings.Duration + layer.Settings.Life.To);
        return () => new HitFeedbackVFXView { _canAppear = false, _duration = seconds };
    }

    static void Add(string name, Func<FeedbackVFXView> createView, Action<SceneObject> fill, int layer = Layers.Default) =>
        Templates.Add(new Template<FeedbackVFXView>($"vfx-{name}", () =>
        {
            var root = new SceneObject($"vfx-{name}");
            root.SetActive(false);
            fill(root);
            foreach (var renderer in root.GetComponentsInChildren<Renderer>()) renderer.SceneObject.Layer = layer;
            return root.AddComponent(createView()).InitializeComponents();
        }));

    static SceneObject AddOverlayGround(SceneObject root) =>
        new("Ground", root.Transform) { Transform = { LocalRotation = Maths.Euler(90, 0, 0), LocalScale = new Vector3(OverlayScale) } };

    static Material CreateFading()
    {
        var material = new Material("cel fading", Paint.Shader);
        material.SetFloat(FeedbackVFXView.AppearProperty, 1);
        material.SetFloat(FeedbackVFXView.DisappearProperty, 0);
        return material;
    }
}
