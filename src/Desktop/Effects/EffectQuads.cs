/*
 * Computes the corners, picture coordinates and colours of effect quads and writes them into
 * whatever sink the caller passes. The public Write first folds the material's fades into one
 * alpha, then chooses by kind: ribbons and trails become chains of bands that share their edges,
 * other particles one quad each. Positions are brought into the space of the viewer's right and
 * up, which the caller supplies. Nothing is kept between calls, and each span from AddQuads is
 * filled before the next one is asked for, which a sink with a single buffer relies on.
 */
using System.Numerics;
using Engine;

namespace Desktop.Effects;

/// <summary>Turns particles and trails into quads that face the viewer.</summary>
static class EffectQuads
{
    static readonly ShaderProperty Appear = "_Appear", Disappear = "_Dissapear";

    // The mages' threads have a point where they end, and another name for the fade than all other effects.
    static readonly ShaderProperty Target = "_TargetPos", ThreadDisappear = "_Disappear";

    // An effect whose material knows the first can be shown and hidden by the other two, wherever it plays.
    static readonly ShaderProperty UsesGlobals = "_Use_GlobalParameter", GlobalAppear = "GlobalAppear", GlobalDisappear = "GlobalDisappear";
    static readonly Sprite Plain = Pictures.Get("soft-dot"), Ribbon = Pictures.Get("trail");

    /// <summary>Its pictures are grey drawings that the shader paints in five tones of the particle's colour.</summary>
    public static bool IsCel(Renderer renderer) => renderer.Material?.Shader.EndsWith("cel", StringComparison.Ordinal) == true;

    /// <param name="right">The viewer's right in the space of the positions, and up.</param>
    public static void Write(Renderer renderer, Vector3 right, Vector3 up, float alpha, ICanvasSink into)
    {
        // Each fade counts only if the material has its property, and they multiply: an appearance
        // of .8 and a disappearance of .25 leave .8 * .75 = .6 of the alpha.
        var material = renderer.Material;
        if (material?.Has(Appear) == true) alpha *= renderer.ReadFloat(Appear);
        if (material?.Has(Disappear) == true) alpha *= 1 - renderer.ReadFloat(Disappear);
        if (material?.Has(ThreadDisappear) == true) alpha *= 1 - renderer.ReadFloat(ThreadDisappear);
        if (material?.Has(UsesGlobals) == true && Material.Globals.GetFloat(UsesGlobals) > 0)
            alpha *= Material.Globals.GetFloat(GlobalAppear) * (1 - Material.Globals.GetFloat(GlobalDisappear));
        // Fully faded effects ask the sink for no quads at all.
        if (alpha <= 0) return;
        var way = material?.Shader.EndsWith("additive", StringComparison.Ordinal) == true ? CanvasMaterials.Additive : null;
        // Ribbons are particle systems too, so they must be tested for before the general case.
        // The cross product gives bands the viewing axis, about which they turn their width.
        if (renderer is ParticleSystem { Settings.Pose: ParticlePose.Ribbon } band) WriteRibbon(band, Vector3.Cross(right, up), alpha, way, into);
        else if (renderer is ParticleSystem particles) Write(particles, right, up, alpha, way, into);
        else if (renderer is TrailRenderer trail) Write(trail, Vector3.Cross(right, up), alpha, way, into);
    }

    static void Write(ParticleSystem particles, Vector3 right, Vector3 up, float alpha, Material? way, ICanvasSink into)
    {
        var (space, settings, target) = (particles.Space, particles.Settings, TargetOf(particles));
        // Lying particles ignore the viewer and spread along the world's X and Z; standing ones
        // take the axes that the figures' cards were last given.
        if (settings.Pose == ParticlePose.Lying) (right, up) = (Vector3.UnitX, Vector3.UnitZ);
        else if (settings.Pose == ParticlePose.Standing) (right, up) = SkeletonAnimation.Card;
        foreach (ref readonly var particle in particles.Drawn)
        {
            var opacity = particle.Color.W * alpha;
            if (opacity <= 0 || particle.Size <= 0) continue;
            var sprite = particle.Sprite < particles.Sprites.Count ? particles.Sprites[particle.Sprite] : Plain;
            var at = PlaceOf(particle, space, target);
            var (sin, cos) = MathF.SinCos(particle.Rotation * Maths.ToRadians);
            var half = particle.Size / 2;
            // The longer side of the picture gets the full size: at an aspect of 2 the quad is as
            // wide as the size and half as high, at .5 it is the other way round.
            var across = (right * cos + up * sin) * half * MathF.Min(sprite.Aspect, 1);
            var upward = (up * cos - right * sin) * half / MathF.Max(sprite.Aspect, 1);
            if (particle.Way != Vector3.Zero)
            {
                // Drawn out along its way as far as that is seen; the picture's right end leads.
                var seen = Vector3.TransformNormal(particle.Way, space);
                // Only the part of the way that lies in the quad's plane counts. One that points
                // straight at the viewer has almost no length there, and the quad keeps its usual
                // shape instead of dividing by nearly zero.
                var (x, y) = (Vector3.Dot(seen, right), Vector3.Dot(seen, up));
                var length = MathF.Sqrt(x * x + y * y);
                if (length > 1e-5f)
                {
                    var along = (right * x + up * y) / length;
                    upward = (up * x - right * y) / length * half;
                    // Half the seen length is added at both ends: size 1 and length 2 give .5 + 1
                    // to each side, so 3 in all. Rotation and aspect no longer matter here.
                    across = along * (half + length / 2);
                }
            }
            upward *= settings.HeightOverLife?[particle.Life] ?? 1;
            // Lifts the quad by three quarters of its half height, so that only an eighth of it
            // reaches below the particle's place.
            if (settings.Pose == ParticlePose.Standing) at += upward * .75f;
            var quad = into.AddQuads(1, sprite.Texture, way);
            var color = Pack(particle.Color, opacity);
            // The corners run from lower left over upper left and upper right to lower right, and
            // the picture's v grows downwards. WriteBand keeps the same order.
            quad[0] = new(at - across - upward, new(0, 1), color);
            quad[1] = new(at - across + upward, new(0, 0), color);
            quad[2] = new(at + across + upward, new(1, 0), color);
            quad[3] = new(at + across - upward, new(1, 1), color);
        }
    }

    static void WriteRibbon(ParticleSystem particles, Vector3 forward, float alpha, Material? way, ICanvasSink into)
    {
        var (space, target, last) = (particles.Space, TargetOf(particles), particles.Count - 1);
        var picture = (particles.Sprites.Count > 0 ? particles.Sprites[0] : Ribbon).Texture;
        // Joins each particle to the next in the order of the list, so fewer than two particles
        // draw nothing.
        for (var i = 0; i < last; i++) WriteBand(Edge(i), Edge(i + 1), into.AddQuads(1, picture, way));

        (Vector3 At, Vector3 Side, uint Color) Edge(int i)
        {
            var drawn = particles.Drawn;
            // The direction at a particle runs from its neighbour before to its neighbour after;
            // at both ends the particle itself stands in for the missing one. Neighbouring bands
            // get the same edge and leave no gap.
            var run = PlaceOf(drawn[Math.Min(i + 1, last)], space, target) - PlaceOf(drawn[Math.Max(i - 1, 0)], space, target);
            var side = Maths.Normalise(Vector3.Cross(forward, run)) * (drawn[i].Size / 2);
            return (PlaceOf(drawn[i], space, target), side, Pack(drawn[i].Color, drawn[i].Color.W * alpha));
        }
    }

    static void WriteBand((Vector3 At, Vector3 Side, uint Color) from, (Vector3 At, Vector3 Side, uint Color) to, Span<CanvasVertex> quad)
    {
        quad[0] = new(from.At - from.Side, new(0, 1), from.Color);
        quad[1] = new(from.At + from.Side, new(0, 0), from.Color);
        quad[2] = new(to.At + to.Side, new(1, 0), to.Color);
        quad[3] = new(to.At - to.Side, new(1, 1), to.Color);
    }

    static Vector3? TargetOf(Renderer renderer) => renderer.Material?.Has(Target) == true ? renderer.ReadVector(Target).AsVector3() : null;

    /// <summary>With a target, a particle leaves its own way for it and arrives as it ends.</summary>
    static Vector3 PlaceOf(in DrawnParticle particle, in Matrix4x4 space, Vector3? target)
    {
        var at = Vector3.Transform(particle.Position, space);
        // Life is the share of the path: at .25 the particle is a quarter of the way from its own
        // place to the target.
        return target is { } end ? Vector3.Lerp(at, end, particle.Life) : at;
    }

    static void Write(TrailRenderer trail, Vector3 forward, float alpha, Material? way, ICanvasSink into)
    {
        var points = trail.Points;
        if (points.Count == 0) return;
        var from = Edge(0);
        // The index one past the last point stands for the object itself, so even a single point
        // gives one band.
        for (var i = 1; i <= points.Count; i++)
        {
            var to = Edge(i);
            WriteBand(from, to, into.AddQuads(1, (trail.Sprite ?? Ribbon).Texture, way));
            from = to;
        }

        // Narrow and faint where it is old; it ends at the object itself.
        (Vector3 At, Vector3 Side, uint Color) Edge(int i)
        {
            var at = PlaceOf(i);
            // Falls from 1 to 0 over the trail's seconds: a point .5 old in a trail of 2 keeps .75
            // of both width and opacity. The object's own end is always 1.
            var left = i == points.Count ? 1 : Maths.Clamp01(1 - (float)(trail.Now - points[i].Time) / trail.Seconds);
            var run = PlaceOf(Math.Min(i + 1, points.Count)) - PlaceOf(Math.Max(i - 1, 0));
            return (at, Maths.Normalise(Vector3.Cross(forward, run)) * (trail.Width / 2 * left), Pack(trail.Color.ToVector(), trail.Color.A * alpha * left));
        }

        Vector3 PlaceOf(int i) => i == points.Count ? trail.Transform.Position : points[i].Position;
    }

    /// <summary>
    /// The opacity replaces the colour's fourth part, so callers must have multiplied that in
    /// already.
    /// </summary>
    static uint Pack(Vector4 color, float opacity) => new Color(color.X, color.Y, color.Z, opacity).Pack();
}
