/*
 * Builds what is seen of a mage's attack: threads at the staff, the flying sphere and the blast.
 * Add registers sphere and blast as templates, each a root from CreateRoot with the drawn layers
 * below it. The threads are no templates: AddThread hangs them on a given staff and hands them to
 * the view that will show them. All of it runs at the battle's speed through OnEffectTime.
 */
using Engine;
using Game.Runtime.Features.GameFeatures.UnitMageFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;
using static Content.Effects.Cel;

namespace Content.Effects;

/// <summary>The mages' threads, their sphere and its blast.</summary>
static class MageEffects
{
    /// <summary>The blast is drawn in world units for this radius, which its ring and cracks show.</summary>
    const float BlastRadius = 3.2f;

    /// <summary>The scale that the rules give a blast of that radius.</summary>
    public const float BlastScale = BlastRadius * CreateUnitMageProjectileExplosionSystem.EffectScalePerRadius;

    static readonly Material Thread = CreateThreadMaterial();

    /// <summary>
    /// The needles fly inwards: at speed 7 for .22 seconds they cover 1.54 of the ring's radius of
    /// 3.6 and fade near the orb. The other layers last as long as the sphere does.
    /// </summary>
    static readonly Template<ParticleSystem> Sphere = Effect("sphere",
        new(["soft-dot"], false, One(0, Lasting, 9, Teal.WithAlpha(.55f)) with { BehindFigures = true, Before = 5 }, Material: Light),
        Still("needle", Stream(12, .22f, .6f, -7, Teal) with { Shape = ParticleShape.Ring, Radius = 3.6f, Stretch = .12f, SizeOverLife = Gather, Before = 5 }),
        Still("halo", One(0, Lasting, 4.4f, Teal) with { Spin = -520, Before = 5 }),
        Still("orb", One(0, Lasting, 3, Teal) with { Before = 5 }));

    /// <summary>
    /// These sizes are plain numbers that fit BlastRadius, such as 3.4 for the wave and 7 across
    /// for the cracks. A new BlastRadius alters only the scale, so they have to be adjusted by
    /// hand.
    /// </summary>
    static readonly Template<ParticleSystem> Blast = Effect("blast",
        Shade(.8f, 20),
        Decal("crack", .02f, 1, 7, Teal),
        Wave(.02f, .6f, 3.4f, Teal),
        Film("nova", "01112233445566777", One(0, .45f, 14.5f, Teal) with
        {
            Rotation = new(0, 360),
            Spin = 120,
            SizeOverLife = new((0, .55f), (.08f, .88f), (.3f, 1), (1, 1.08f)),
            BehindFigures = true,
            Before = 8,
        }, 3),
        Sparks(.08f, 7, 44, .9f, Teal, 2),
        Motes("glint", .2f, 7, 3.6f, 1.4f, Teal));

    public static void Add()
    {
        Templates.Add(new Template<ParticleSystem>("mage-sphere", BuildSphere));
        Templates.Add(new Template<ParticleSystem>("mage-blast", BuildBlast));
    }

    /// <summary>Hangs a thread on a mage's staff. The view shows it while the squad charges.</summary>
    public static UnitMageChargeProjectileView AddThread(SceneObject mage, Transform staff)
    {
        // What both effects share, so that the glints drift like the ribbon. Rate and size are
        // zero because each sets its own: at a life of .44 seconds, a rate of 50 gives the ribbon
        // about 22 points, and a rate of 5 about two glints.
        var drifting = Stream(0, .44f, 0, 0, Teal) with { InWorld = true, Noise = 9, NoiseSize = 1.1f, Lift = 12 };
        var view = mage.AddComponent(new UnitMageChargeProjectileView
        {
            _chargeThreadEffect = Hang(staff, "fx-ribbon",
                drifting with { Rate = 50, Size = .75f, Pose = ParticlePose.Ribbon, SizeOverLife = new((0, .35f), (.4f, 1), (1, .6f)), Before = 3 }),
            _chargeThreadGlowEffect = Hang(staff, "fx-glint", drifting with { Rate = 5, Size = 1.7f, SizeOverLife = Twinkle, Before = 4 }),
        });
        // One clock on the staff serves both threads, which hang below it.
        staff.SceneObject.AddComponent<OnEffectTime>();
        return view;
    }

    /// <summary>A mage in the middle of a charge, for the gallery.</summary>
    public static Component ShowThreads()
    {
        var mage = Templates.Get<UnitView>("mages-hero")!.Instantiate();
        Renderer[] threads = [mage._chargeProjectileView!._chargeThreadEffect, mage._chargeProjectileView._chargeThreadGlowEffect];
        // No battle runs in the gallery, so this sets by hand the target and the appearance, and
        // switches on the holders that Hang leaves inactive.
        var block = new PropertyBlock();
        block.SetVector("_TargetPos", new(mage._shotPoints[0].Position, 0));
        block.SetFloat("_Appear", 1);
        foreach (var thread in threads)
        {
            thread.SceneObject.SetActive(true);
            thread.SetPropertyBlock(block);
        }
        return mage;
    }

    static ParticleSystem Hang(Transform staff, string picture, ParticleSettings settings)
    {
        var holder = new SceneObject("Thread", staff);
        // Switched off before the particle system is added, so that nothing is emitted until the
        // thread is shown.
        holder.SetActive(false);
        return holder.AddComponent(new ParticleSystem { Material = Thread, Sprites = [Pictures.Get(picture)], Settings = settings });
    }

    static ParticleSystem BuildSphere()
    {
        var root = CreateRoot("mage-sphere");
        root.SceneObject.AddComponent(new TrailRenderer
        {
            Color = Teal,
            Width = 1.9f,
            Seconds = .35f,
            Material = Paint,
            SortingOrder = -1,
            Sprite = Pictures.Get("fx-ribbon"),
        });
        Sphere.Instantiate(root.Transform);
        return root;
    }

    static ParticleSystem BuildBlast()
    {
        var root = CreateRoot("mage-blast");
        root.DestroysWhenDone = true;
        // The rules scale the root, and this inverse cancels it for the radius the blast was drawn
        // for: BlastScale times 1 / BlastScale is 1. A blast of twice that radius gets twice the
        // scale and so appears twice as large.
        Blast.Instantiate(root.Transform).Transform.LocalScale = new(1 / BlastScale);
        return root;
    }

    /// <summary>
    /// The templates promise a ParticleSystem, so the root gets one without sprites or material;
    /// what can be seen hangs below it.
    /// </summary>
    static ParticleSystem CreateRoot(string name)
    {
        var root = new SceneObject(name);
        root.AddComponent<OnEffectTime>();
        return root.AddComponent(new ParticleSystem { Settings = new() { Duration = .02f } });
    }

    /// <summary>
    /// "_Appear" starts at 0, and a property block on the renderer raises it for one mage's thread,
    /// leaving this shared material as it is.
    /// </summary>
    static Material CreateThreadMaterial()
    {
        var material = new Material("thread", Paint.Shader);
        material.SetVector("_TargetPos", default);
        material.SetFloat("_Appear", 0);
        material.SetFloat("_Disappear", 0);
        return material;
    }
}
