namespace Engine;

/// <summary>Gives the pointer to what covers the game for as long as something does.</summary>
/// <param name="cover">Brings the same device to <see cref="Scene.Cover"/>.</param>
public sealed class CoveredInput(IFrameInput game, IFrameInput cover) : IFrameInput
{
    bool wasCovered;

    /// <summary>Brings one device to the current scene and to the cover.</summary>
    public static CoveredInput Create(PointerState device) => new(TouchesOf(Scene.Current, device), TouchesOf(Scene.Cover, device));

    static MouseTouches TouchesOf(Scene scene, PointerState device) => new(device, scene.Create("Pointer").AddComponent<PointerEvents>());

    public void Read(bool covered)
    {
        // A finger that is down while this changes belongs to nobody afterwards.
        if (covered != wasCovered) (covered ? game : cover).Read(covered: true);
        wasCovered = covered;
        (covered ? cover : game).Read(covered: false);
        if (covered) Touches.Set([]);
    }
}
