/*
 * Registers two templates by name, one for the path and one for a dot on it; each factory builds a
 * new object and returns the view on its root.
 */
using Content.Effects;
using Engine;
using Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

namespace Content.Units;

/// <summary>The trail that shows where a hero is going.</summary>
static class HeroPathTemplates
{
    const float DotRadius = .46f;

    public static void Add()
    {
        Templates.Add(new Template<HeroPathDrawView>("hero-path", static () => new SceneObject("hero-path").AddComponent<HeroPathDrawView>()));
        Templates.Add(new Template<HeroPathPointDrawView>("hero-path-dot", static () =>
        {
            var root = new SceneObject("hero-path-dot");
            // The quad is scaled on a child, so the root keeps its own scale.
            var dot = new SceneObject("Dot", root.Transform) { Transform = { LocalScale = new(DotRadius) } };
            var model = dot.AddComponent(new MeshRenderer { Mesh = Mark.Quad, Material = Mark.Dot, CastsShadow = false });
            return root.AddComponent(new HeroPathPointDrawView { _model = model, _visualModel = dot.Transform });
        }));
    }
}
