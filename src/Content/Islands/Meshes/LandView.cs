using Engine;

namespace Content.Islands.Meshes;

/// <summary>Shows a mesh on its object and takes over the better one when its light has been measured; the sea follows.</summary>
public sealed class LandView : Component, IStep
{
    LitMesh? model;

    public LitMesh? Model
    {
        get => model;
        set
        {
            model = value;
            if (IsLive) Step();
        }
    }

    public void Step()
    {
        if (model == null || SceneObject.GetComponent<MeshRenderer>() is not { } renderer) return;
        var shown = renderer.IsLive;
        if (shown || model.IsGrown) renderer.Mesh = model.Mesh;
        if (SceneObject.GetComponent<Shore>() is not { } shore) return;
        shore.Enabled = shown;
        if (shown && model is LandModel land) shore.Field = land.Shore;
    }

    protected override void OnEnabled() => Step();
}
