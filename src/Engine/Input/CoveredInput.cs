namespace Engine;

/// <summary>Gives the pointer to what covers the game for as long as something does.</summary>
/// <param name="cover">Brings the same device to <see cref="Scene.Cover"/>.</param>
public sealed class CoveredInput(IFrameInput game, IFrameInput cover) : IFrameInput
{
    bool wasCovered;

    public void Read(bool covered)
    {
        // A finger that is down while this changes belongs to nobody afterwards.
        if (covered != wasCovered) (covered ? game : cover).Read(covered: true);
        wasCovered = covered;
        (covered ? cover : game).Read(covered: false);
        if (covered) Touches.Set([]);
    }
}
