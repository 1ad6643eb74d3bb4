/*
 * Instantiates the mana orb and arrow templates, binds each view to an entity in fresh contexts
 * and checks how the view reacts as time passes. No game loop runs here: a test advances the clock
 * itself, steps the view or its trail by hand, and executes the event systems so that a flag set
 * on the entity reaches the view.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;

namespace Game.Tests.Features;

/// <summary>The authored bodies together with their entities.</summary>
public class UnitBodiesTests
{
    readonly Contexts contexts = new();
    readonly GameEventSystems events;

    public UnitBodiesTests()
    {
        StaticState.Reset();
        events = new(contexts);
    }

    [Fact]
    public void A_mana_orb_counts_when_it_has_risen()
    {
        var view = Templates.Get<ManaWorldView>("mana-orb")!.Instantiate(position: new(1, 2, 3));
        var orb = view.Ctor(contexts.game);
        view.SceneObject.SetActive(false);
        orb.isEnabledStateEvent = true;
        events.Execute();
        Assert.True(view.SceneObject.ActiveSelf);
        // Ten small steps end 0.1 s short of the rise time, so the request must still be missing;
        // the next 0.2 s end 0.1 s past it.
        Pass(view._appearAnimationTime - .1f);
        Assert.False(orb.isRequestActivate);
        Pass(.2f);
        Assert.True(orb.isRequestActivate);
        Assert.Equal(new Vector3(1, 2 + view._appearPositionY, 3), view.Transform.Position);

        void Pass(float seconds)
        {
            for (var frame = 0; frame < 10; frame++)
            {
                Clock.Advance(seconds / 10);
                view.Step();
            }
        }
    }

    [Fact]
    public void A_parked_projectile_leaves_no_streak_to_its_next_flight()
    {
        var view = Templates.Get<Projectile>("arrow")!.Instantiate();
        var arrow = view.Ctor(contexts.game);
        var trail = view.GetComponent<TrailRenderer>()!;
        for (var x = 0; x < 3; x++)
        {
            view.Transform.Position = new(x, 0, 0);
            Clock.Advance(.02f);
            trail.LateStep();
        }
        // Without points at this stage the empty trail below would prove nothing.
        Assert.NotEmpty(trail.Points);
        arrow.isPooled = true;
        events.Execute();
        Assert.Empty(trail.Points);
        Assert.True(arrow.isProjectileBullet);
    }
}
