using Content.Effects;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Content.Units;

/// <summary>The bodies of all units, each named like its figure. A promoted squad has its own, "-2" and "-3".</summary>
public static class UnitTemplates
{
    /// <summary>With arms and weapons a figure is so much wider than its hit box.</summary>
    const float DrawnWidth = 1.4f;

    // The body keeps its squad's colour in death; the flag goes.
    static readonly Material Body = CreateMaterial("unit", UnitModelView.HeroProperty);
    static readonly Material Flag = CreateMaterial("unit flag", UnitModelView.FlagProperty);

    /// <summary>Mages gather their sphere this high over their hero's feet, clear of the hats.</summary>
    const float SphereHeight = 12.5f;

    /// <summary>Figures lean back, so their heads show higher than their hit boxes end.</summary>
    const float BarHeightPerBodyHeight = 2.2f;

    /// <param name="Radius">Of the body.</param>
    /// <param name="Height">Of the hit box; effects of hits appear at its top.</param>
    /// <param name="Arm">What the hit box is wider by. Two units fight when their boxes nearly touch, so this is the room for the weapon.</param>
    /// <param name="Bar">Height of the health bar for each unit of the body's height.</param>
    readonly record struct Build(
        float Radius, float Height, bool Shoots = false, bool Besieges = false, bool Casts = false, float Arm = .3f, float Bar = BarHeightPerBodyHeight);

    static readonly Dictionary<string, Build> Followers = new()
    {
        ["swords"] = new(.75f, 3),
        ["bows"] = new(.75f, 3, Shoots: true),
        ["spears"] = new(.75f, 3, Arm: .75f),
        ["mages"] = new(.75f, 3, Shoots: true, Casts: true),
    };

    static readonly Dictionary<string, Build> Enemies = new()
    {
        ["enemy-swordsman"] = new(.75f, 3, Besieges: true),
        ["enemy-archer"] = new(.7f, 3, Shoots: true, Besieges: true),
        ["enemy-shield"] = new(.9f, 3.2f, Besieges: true),
        ["enemy-shaman"] = new(.75f, 3.4f, Besieges: true),
        ["enemy-necromancer"] = new(.8f, 3.8f, Shoots: true, Besieges: true),
        ["enemy-ghost"] = new(.8f, 3.4f, Besieges: true),
        ["enemy-slime"] = new(1, 2.2f),
        ["enemy-wolf"] = new(1, 2.2f),
        // Any higher, and its bar lies across whoever stands behind it.
        ["enemy-golem"] = new(1.7f, 5, Besieges: true, Bar: 1.85f),
        ["enemy-siege"] = new(1.8f, 4, Besieges: true),
        ["enemy-scatter"] = new(1.7f, 3.6f, Shoots: true),
    };

    public static void Add()
    {
        foreach (var (squad, follower) in Followers)
            foreach (var tier in new[] { "", "-2", "-3" })
            {
                Add($"{squad}-hero{tier}", follower with { Radius = .85f, Height = 4 }, isHero: true);
                Add($"{squad}-follower{tier}", follower, isHero: false);
            }
        foreach (var (raider, build) in Enemies) Add(raider, build, isHero: false);
    }

    static void Add(string figure, Build build, bool isHero) => Templates.Add(new Template<UnitView>(figure, () => Create(figure, build, isHero)));

    static UnitView Create(string figure, Build build, bool isHero)
    {
        var root = new SceneObject(figure);
        var animation = new SceneObject("Figure", root.Transform).AddComponent(new SkeletonAnimation(figure));
        animation.Materials = animation.Data.IsFoe ? [Body] : [Body, Flag];
        var agent = root.AddComponent(new AdvancedAgentPath
        {
            Radius = MathF.Min(build.Radius, 1),
            EndReachedDistance = .3f,
            Body = animation.SceneObject.AddComponent(new CrowdBody { Radius = build.Radius * DrawnWidth, Party = animation.Data.IsFoe ? 1 : 0 }),
            GivesWay = !isHero,
        });
        root.AddComponent<Component>(animation.Data.IsFoe ? new Boarding(animation, agent) : new Arriving(animation));
        root.AddComponent<AiAgentView>();
        root.AddComponent<UnitInfo>();
        // Blows and shots leave from the same place of the figure.
        var muzzle = build.Shoots || build.Besieges ? new SceneObject("Muzzle", root.Transform).AddComponent(new Muzzle(animation)).Transform : null;
        return root.AddComponent(new UnitView
        {
            _animator = animation.SceneObject.AddComponent<SkeletonAnimatorView>(),
            _modelView = animation.SceneObject.AddComponent<UnitModelView>(),
            _hitCollider = animation.SceneObject.AddComponent(Capsule(build.Radius + build.Arm, build.Height)),
            _entityCollider = isHero ? CreateSelection(animation.SceneObject) : null,
            _healthHUD = animation.Data.IsFoe ? HealthBars.Add(animation.SceneObject, "bar-ember", build.Height * build.Bar, 1.4f + build.Radius * 1.6f) : null,
            _chargeProjectileView = build.Casts ? MageEffects.AddThread(root, muzzle!) : null,
            _shotPoints = build.Casts ? [CreateSpherePoint(root)] : build.Shoots ? [muzzle!] : [],
            _siegeShotPoint = build.Besieges ? muzzle : null,
        });
    }

    static Transform CreateSpherePoint(SceneObject root) =>
        new SceneObject("Sphere", root.Transform) { Transform = { LocalPosition = new(0, SphereHeight, 0) } }.Transform;

    static UnitEntityColliderView CreateSelection(SceneObject figure)
    {
        var selection = new SceneObject("Selection", figure.Transform) { Layer = GlobalConstants.Layers.Command };
        selection.AddComponent(new SquadTapZone(selection.AddComponent(new CapsuleCollider { IsTrigger = true })));
        return selection.AddComponent<UnitEntityColliderView>();
    }

    static CapsuleCollider Capsule(float radius, float height) =>
        new() { IsTrigger = true, Radius = radius, Height = height, Center = new(0, height / 2, 0) };

    static Material CreateMaterial(string name, ShaderProperty mark)
    {
        var material = new Material(name, "figures");
        material.SetFloat(mark, 1);
        return material;
    }
}
