using System.Numerics;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>
/// The land as the sun sees it. What stands still is drawn only when it changes; each frame copies it and adds what moves.
/// </summary>
sealed unsafe class ShadowMaps : IDisposable
{
    const float Distance = 150;

    // The sun's view has no perspective: 16 bits part it into even steps, each a fortieth of the bias in shadow.glsl.
    readonly Target land = new(color: false, depth: true, depthFormat: Gl.DepthComponent16);
    readonly Target all = new(color: false, depth: true, depthFormat: Gl.DepthComponent16);
    readonly uint compare;
    (int, Vector3, Vector3, Bounds) drawn;

    public ShadowMaps()
    {
        uint made;
        Gl.GenSamplers(1, &made);
        compare = made;
        foreach (var (what, value) in ((uint, uint)[])[(Gl.TextureMinFilter, Gl.Linear), (Gl.TextureMagFilter, Gl.Linear), (Gl.TextureWrapS, Gl.ClampToEdge),
                     (Gl.TextureWrapT, Gl.ClampToEdge), (Gl.TextureCompareMode, Gl.CompareRefToTexture), (Gl.TextureCompareFunc, Gl.LessEqual)])
            Gl.SamplerParameteri(compare, what, (int)value);
    }

    /// <summary>Half the width of what the map covers: the sea around the land, too, so that land on its way brings its shadow along.</summary>
    public static float ReachOver(Bounds focus) => focus.Extents.Length() * 1.8f;

    public static Matrix4x4 Aim(WorldLight light, Bounds focus)
    {
        var reach = ReachOver(focus);
        var view = Matrix4x4.CreateLookAtLeftHanded(focus.Center + light.ToSun * Distance, focus.Center, Vector3.UnitY);
        const float near = 10, far = 2 * Distance;
        return view * new Matrix4x4(1 / reach, 0, 0, 0, 0, 1 / reach, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1);
    }

    public void Draw(WorldFrame frame, Bounds focus, DrawList list, IReadOnlyList<IWorldPass> passes)
    {
        if (frame.Quality.Shadows == 0) return;
        var size = frame.Quality.ShadowSize;
        land.Fit(size, size);
        all.Fit(size, size);

        Gl.Enable(Gl.DepthTest);
        Gl.DepthFunc(Gl.LessEqual);
        Gl.DepthMask(1);
        Gl.Disable(Gl.Blend);
        Gl.Disable(Gl.CullFaceCap);
        var depth = ShaderLibrary.Get("depth");
        var wanted = (list.StillVersion, frame.Light.ToSun, new Vector3(size), focus);
        if (drawn != wanted)
        {
            drawn = wanted;
            land.Bind();
            Gl.Clear(Gl.DepthBufferBit);
            list.DrawDepth(depth, false, frame.Count);
        }
        land.CopyDepthTo(all);
        all.Bind();
        list.DrawDepth(depth, true, frame.Count);
        for (var i = 0; i < passes.Count; i++) passes[i].Draw(WorldStage.Shadow, frame);
        Bind("shadowDepth", all.Depth, 0);
        Bind("shadowTest", all.Depth, compare);
        Bind("landShadowTest", land.Depth, compare);
    }

    public void Dispose()
    {
        land.Dispose();
        all.Dispose();
    }

    static void Bind(string name, uint texture, uint sampler)
    {
        var unit = Shader.SharedUnit(name);
        Textures.Bind(unit, texture);
        Gl.BindSampler((uint)unit, sampler);
    }
}
