namespace Desktop.World;

/// <summary>Moments of a frame at which others may draw into it, in their order.</summary>
public enum WorldStage
{
    /// <summary>Into the shadow map, seen from the sun: depth only, no culling.</summary>
    Shadow,

    /// <summary>On the finished land and sea, before anything stands on it: tested against depth, not written to it.</summary>
    Ground,

    /// <summary>Solid things among the land: depth is tested and written, colour is blended premultiplied.</summary>
    Standing,

    /// <summary>Effects in the air: depth is tested only, colour is blended premultiplied.</summary>
    Air,

    /// <summary>Over everything, without depth: marks that must never be hidden.</summary>
    Above,
}

/// <summary>
/// Something that draws inside the world's passes. Shaders get the frame's light, haze and shadow maps by including
/// "frame.glsl" and "shadow.glsl". Blending, depth and culling are set for the stage and may be changed at will.
/// </summary>
public interface IWorldPass
{
    /// <summary>Once a frame before all cameras, also when none is on.</summary>
    /// <param name="mayWait">The picture is kept, so what is still loading is worth waiting for.</param>
    void Begin(Engine.Scene scene, bool mayWait) { }

    /// <summary>Once for each camera and frame, before the first stage.</summary>
    void Prepare(WorldFrame frame);

    void Draw(WorldStage stage, WorldFrame frame);
}
