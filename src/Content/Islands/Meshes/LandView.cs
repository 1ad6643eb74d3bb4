using Engine;

namespace Content.Islands.Meshes;

/// <summary>Shows a mesh on its object and takes over the better one when its light has been measured; the sea follows.</summary>
public sealed class LandView : Component, IStep
{
    /// <summary>Seconds in which the ash fades from land that has joined.</summary>
    const float Healing = 9;

    /// <summary>From this distance to the world's middle an island is some sixty points wide.</summary>
    const float Afar = 280;

    static readonly PropertyBlock Block = new();

    readonly MeshRenderer renderer;
    readonly Shore? shore;
    LitMesh? model;
    float healed;

    LandView(LitMesh model, MeshRenderer renderer, Shore? shore) => (this.model, this.renderer, this.shore) = (model, renderer, shore);

    /// <summary>Set where the last chunk has just joined: the enemies' ash fades from it while it is shown.</summary>
    public bool Heals { get; set; }

    /// <summary>Stands in for the model while the object is far out. A software renderer pays for every face, however small.</summary>
    public LitMesh? Distant { get; set; }

    /// <summary>Puts a model on an object, with a shore if it stands in the sea.</summary>
    /// <param name="hasShore">False where a <see cref="DriftingShore"/> goes with it.</param>
    public static MeshRenderer Show(SceneObject on, LitMesh model, Material material, bool hasShore = true)
    {
        var renderer = on.AddComponent(new MeshRenderer { Material = material });
        on.AddComponent(new LandView(model, renderer, hasShore && model is LandModel ? on.AddComponent<Shore>() : null));
        return renderer;
    }

    /// <summary>Waits until all land of the scene has its light, for pictures that shall always look the same.</summary>
    public static void AwaitLight(Scene scene) => WhenLit(scene).GetAwaiter().GetResult();

    /// <summary>Done when all land that the scene has now is grown and has its light.</summary>
    public static Task WhenLit(Scene scene) =>
        Task.WhenAll(scene.Live<LandView>().SelectMany(static view => (Task[])[view.model!.Finished, view.Distant?.Finished ?? Task.CompletedTask]));

    public void Step()
    {
        if (model == null) return;
        var shown = renderer.IsLive;
        var fitting = Distant != null && Transform.Position.Length() > Afar ? Distant : model;
        if (shown || fitting.IsGrown) renderer.Mesh = fitting.Mesh;
        if (shown && Heals && healed < 1) Heal();
        if (shore == null) return;
        shore.Enabled = shown;
        if (shown) shore.Field = fitting.Shore;
    }

    protected override void OnEnabled() => Step();

    /// <summary>Spare components of the entities go on pointing at the views of past battles, which must not keep whole islands alive.</summary>
    protected override void OnDestroyed()
    {
        model = Distant = null;
        renderer.Mesh = null;
        shore?.Field = null;
    }

    void Heal()
    {
        healed = MathF.Min(healed + Clock.Delta / Healing, 1);
        renderer.GetPropertyBlock(Block);
        Block.SetFloat(LandMaterial.Ash, Maths.Lerp(1, LandPart.Scar, Maths.Smooth(healed)));
        renderer.SetPropertyBlock(Block);
    }
}
