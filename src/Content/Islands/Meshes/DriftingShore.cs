using Engine;

namespace Content.Islands.Meshes;

/// <summary>The shore of land that drifts. It outlives the land, which is hidden as it joins, until the foam behind it has died away.</summary>
sealed class DriftingShore(SceneObject land, LandModel? model, Shore shore) : Component, IStep
{
    /// <summary>Seconds after which nothing is left of a wake.</summary>
    const float Fading = 4;

    float left;

    /// <summary>Puts a shore beside the land, on whatever carries the two.</summary>
    public static void Add(SceneObject land, LandModel model)
    {
        var coast = new SceneObject("Shore", land.Transform.Parent);
        coast.AddComponent(new DriftingShore(land, model, coast.AddComponent<Shore>()));
    }

    public void Step()
    {
        left = land.ActiveInHierarchy ? Fading : left - Clock.Delta;
        shore.Field = left > 0 ? model?.Shore : null;
    }

    /// <inheritdoc cref="LandView.OnDestroyed"/>
    protected override void OnDestroyed()
    {
        model = null;
        shore.Field = null;
    }
}
