using System.Numerics;

namespace Engine;

/// <summary>One particle as it is to be drawn, facing the viewer.</summary>
/// <param name="Position">In the space given by <see cref="ParticleSystem.Space"/>.</param>
/// <param name="Way">Along which it is drawn out, as long as it is drawn out; in the same space.</param>
/// <param name="Size">Width and height in the world.</param>
/// <param name="Rotation">Degrees, counter-clockwise as seen.</param>
/// <param name="Sprite">Its place among <see cref="ParticleSystem.Sprites"/>.</param>
/// <param name="Life">From 0 at its birth to 1 at its end.</param>
public readonly record struct DrawnParticle(Vector3 Position, Vector3 Way, float Size, float Rotation, Vector4 Color, int Sprite, float Life);

/// <summary>
/// A particle effect on an object. It starts anew whenever the object becomes active and advances with the frame's time.
/// The drawing side takes <see cref="Drawn"/> with the renderer's material, overrides and sorting order.
/// </summary>
public sealed class ParticleSystem : Renderer, IStep
{
    struct Particle
    {
        public Vector3 Position, Velocity;
        public Vector4 Color;
        public float Age, Life, Size, Rotation, Spin;
        public int Sprite;
    }

    const float WarmUpStep = 1 / 15f;

    // What a bounce leaves of the speed: upward, and along the floor.
    static readonly Vector3 Bounce = new(.5f, -.35f, .5f);

    Particle[] particles = new Particle[16];
    DrawnParticle[] drawn = new DrawnParticle[16];
    Vector3 lastPosition;
    float time, owed;
    uint chance;
    bool begun;

    public ParticleSystem()
    {
        CastsShadow = false;
        // A random source of its own: an effect must not shift the draws of the game's rules.
        chance = (uint)InstanceId * 2654435769u | 1;
    }

    public ParticleSettings Settings { get; set; } = new();

    /// <summary>Pictures to choose from; without any the material decides alone.</summary>
    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>A factor on the game's time; 0 freezes the particles.</summary>
    public float SimulationSpeed { get; set; } = 1;

    /// <summary>Starts by itself whenever the object becomes active.</summary>
    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Removes the object once this effect and all below it have played out.</summary>
    public bool DestroysWhenDone { get; set; }

    /// <summary>Switches the object off at that moment, so that it can be used again.</summary>
    public bool HidesWhenDone { get; set; }

    public bool IsEmitting { get; private set; }

    public int Count { get; private set; }

    /// <summary>Something is still to be seen, or to come.</summary>
    public bool IsPlaying => IsEmitting || Count > 0;

    /// <summary>All living particles, the oldest first.</summary>
    public ReadOnlySpan<DrawnParticle> Drawn => drawn.AsSpan(0, Count);

    /// <summary>From the particles' positions to the world.</summary>
    public Matrix4x4 Space => Settings.InWorld ? Matrix4x4.Identity : Transform.World;

    /// <summary>Starts emission from the beginning; what is still in the air stays.</summary>
    public void Play(bool withChildren = true)
    {
        (IsEmitting, begun, time, owed) = (true, false, 0, 0);
        if (withChildren) ForChildren(static child => child.Play());
    }

    /// <summary>Ends emission; what is in the air plays out, unless it is cleared too.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        IsEmitting = false;
        if (clear) Count = 0;
        if (!withChildren) return;
        if (clear) ForChildren(static child => child.Stop(clear: true));
        else ForChildren(static child => child.Stop());
    }

    public void Step()
    {
        if (!IsPlaying)
        {
            // Others below may take longer.
            if (DestroysWhenDone && begun && IsDone(Transform)) SceneObject.Destroy();
            else if (HidesWhenDone && begun && IsDone(Transform)) SceneObject.SetActive(false);
            return;
        }
        if (IsEmitting && !begun)
        {
            begun = true;
            lastPosition = Transform.Position;
            if (Settings.WarmUp)
                for (var passed = 0f; passed < Settings.Duration; passed += WarmUpStep) Advance(WarmUpStep);
        }
        Advance(Clock.Delta * SimulationSpeed);
    }

    protected override void OnEnabled()
    {
        if (PlaysOnEnable) Play(withChildren: false);
    }

    protected override void OnDisabled() => Stop(withChildren: false, clear: true);

    void ForChildren(Action<ParticleSystem> action)
    {
        Visit(Transform, action);

        static void Visit(Transform parent, Action<ParticleSystem> action)
        {
            for (var i = 0; i < parent.ChildCount; i++)
            {
                var child = parent.GetChild(i);
                // The child passes it on to those below itself.
                if (child.GetComponent<ParticleSystem>() is { } system) action(system);
                else Visit(child, action);
            }
        }
    }

    static bool IsDone(Transform at)
    {
        if (at.GetComponent<ParticleSystem>() is { IsPlaying: true }) return false;
        for (var i = 0; i < at.ChildCount; i++)
            if (!IsDone(at.GetChild(i))) return false;
        return true;
    }

    void Advance(float seconds)
    {
        if (seconds <= 0) return;
        Age(seconds);
        if (IsEmitting) Emit(seconds);
        Draw();
    }

    /// <summary>Moves what lives and closes the gaps of what has ended, keeping the order: changing it would show.</summary>
    void Age(float seconds)
    {
        var settings = Settings;
        var pull = settings.Gravity * seconds;
        var keep = MathF.Exp(-settings.Drag * seconds);
        var orbit = Quaternion.CreateFromAxisAngle(Vector3.UnitY, settings.Orbit * Maths.ToRadians * seconds);
        var kept = 0;
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life) continue;
            particle.Velocity = (particle.Velocity + pull) * keep;
            particle.Position += particle.Velocity * seconds;
            if (settings.Noise > 0) particle.Position += Eddy(particle.Position, particle.Age) * (settings.Noise * seconds);
            if (settings.Orbit != 0)
                (particle.Position, particle.Velocity) = (Vector3.Transform(particle.Position, orbit), Vector3.Transform(particle.Velocity, orbit));
            if (settings.Floor is { } floor && particle.Position.Y < floor && particle.Velocity.Y < 0)
                (particle.Position.Y, particle.Velocity, particle.Spin) = (floor, particle.Velocity * Bounce, particle.Spin / 2);
            particle.Rotation += particle.Spin * seconds;
            if (kept != i) particles[kept] = particle;
            kept++;
        }
        Count = kept;
    }

    void Draw()
    {
        var settings = Settings;
        var scale = settings.InWorld ? 1 : Scale;
        for (var i = 0; i < Count; i++)
        {
            ref readonly var particle = ref particles[i];
            var life = particle.Age / particle.Life;
            drawn[i] = new(
                particle.Position,
                particle.Velocity * settings.Stretch,
                particle.Size * scale * (settings.SizeOverLife?[life] ?? 1),
                particle.Rotation,
                settings.ColorOverLife is { } tint ? particle.Color * tint[life] : particle.Color,
                settings.PlaysSprites ? Math.Min((int)(life * Sprites.Count), Math.Max(Sprites.Count - 1, 0)) : particle.Sprite,
                life);
        }
    }

    float Scale => MathF.Abs(Transform.LossyScale.X);

    void Emit(float seconds)
    {
        var settings = Settings;
        var position = Transform.Position;
        var duration = MathF.Max(settings.Duration, .01f);
        var left = seconds;
        while (left > 0 && IsEmitting)
        {
            // Up to the end of this round; the next one begins within the same frame.
            var from = time - settings.Delay;
            var part = MathF.Min(left, duration - from);
            var to = from + part;
            time += part;
            if (to > 0)
            {
                for (var i = 0; i < settings.Bursts.Count; i++)
                {
                    var burst = settings.Bursts[i];
                    if (burst.Time < from || burst.Time >= to) continue;
                    var count = (int)MathF.Round(Draw(burst.Count));
                    var first = settings.Even ? Next() : 0;
                    for (var n = 0; n < count; n++) Create(left - (burst.Time - from), settings.Even ? first + (float)n / count : null);
                }

                var before = owed;
                owed += settings.Rate * (to - MathF.Max(from, 0));
                // Many small steps must not lose the last particle of a round to rounding.
                var due = (int)(owed + .001f);
                for (var n = 1; n <= due; n++) Create(left - (n - before) / settings.Rate);
                owed -= due;
            }
            left -= part;
            if (to < duration) continue;
            if (settings.Loop) time = settings.Delay;
            else IsEmitting = false;
        }
        lastPosition = position;

        // Born between two frames, a particle is that much older, and starts where the object was at the time.
        void Create(float age, float? bearing = null)
        {
            age = Math.Clamp(age, 0, seconds);
            if (Count >= settings.Most) return;
            if (Count == particles.Length)
            {
                Array.Resize(ref particles, Count * 2);
                Array.Resize(ref drawn, Count * 2);
            }
            var (offset, direction) = Place(settings, bearing);
            var velocity = direction * Draw(settings.Speed) + Vector3.UnitY * Draw(settings.Lift);
            var size = Draw(settings.Size);
            var spin = Draw(settings.Spin);
            if (settings.InWorld)
            {
                var turn = Transform.Rotation;
                size *= Scale;
                velocity = Vector3.Transform(velocity, turn) * Scale;
                offset = Vector3.Transform(offset * Transform.LossyScale, turn) + Vector3.Lerp(position, lastPosition, age / seconds);
            }
            particles[Count++] = new()
            {
                Position = offset + velocity * age,
                Velocity = velocity,
                Age = age,
                Life = MathF.Max(Draw(settings.Life), .001f),
                Size = size,
                Rotation = Draw(settings.Rotation) + spin * age,
                Spin = spin,
                Color = settings.OtherColor is { } other
                    ? Vector4.Lerp(settings.Color.ToVector(), other.ToVector(), Next()) : settings.Color.ToVector(),
                Sprite = Sprites.Count > 1 ? Math.Min((int)(Next() * Sprites.Count), Sprites.Count - 1) : 0,
            };
        }
    }

    /// <param name="bearing">In whole turns around the upward axis; by chance without.</param>
    (Vector3 Offset, Vector3 Direction) Place(ParticleSettings settings, float? bearing)
    {
        switch (settings.Shape)
        {
            case ParticleShape.Sphere:
                var height = Next() * 2 - 1;
                var outward = Around(MathF.Sqrt(1 - height * height)) with { Y = height };
                return (outward * (settings.Radius * MathF.Cbrt(Next())), outward);
            case ParticleShape.Ring:
                var side = Around(1);
                return (side * settings.Radius, side);
            case ParticleShape.Box:
                return (new Vector3(Next() - .5f, Next() - .5f, Next() - .5f) * settings.Box, Upward());
            default:
                return (Around(settings.Radius * MathF.Sqrt(Next())), Upward());
        }

        Vector3 Upward()
        {
            if (settings.Angle <= 0) return Vector3.UnitY;
            // Evenly over the cap that the angle cuts from a ball.
            var up = 1 - Next() * (1 - MathF.Cos(settings.Angle * Maths.ToRadians));
            return Around(MathF.Sqrt(1 - up * up)) with { Y = up };
        }

        Vector3 Around(float distance)
        {
            var (sin, cos) = MathF.SinCos((bearing ?? Next()) * MathF.Tau);
            return new(cos * distance, 0, sin * distance);
        }
    }

    Vector3 Eddy(Vector3 at, float age)
    {
        at /= Settings.NoiseSize * 3;
        age /= 6;
        return new(
            Wave(at.Y + age) + Wave(at.Z * 1.57f - age * .7f),
            Wave(at.Z * .9f + age * 1.1f) + Wave(at.X * 1.48f - age * .6f),
            Wave(at.X * 1.1f + age * .9f) + Wave(at.Y * 1.38f - age * .8f));

        // Near enough to a sine with period 1, and much cheaper.
        static float Wave(float x)
        {
            x -= MathF.Floor(x + .5f);
            return 8 * x - 16 * x * MathF.Abs(x);
        }
    }

    float Draw(Between range) => range.From == range.To ? range.From : range.From + (range.To - range.From) * Next();

    /// <summary>From 0 up to 1.</summary>
    float Next()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return (chance >> 8) * (1f / (1 << 24));
    }
}
