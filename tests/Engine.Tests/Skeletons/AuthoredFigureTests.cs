/*
 * Checks the figures that come with the engine against what the game asks of them: motions, a bone
 * and events, all found by name. Units is a lazy query, so each use of it goes through all the
 * figures again.
 */
using Engine;

namespace Engine.Tests.Skeletons;

public class AuthoredFigureTests
{
    static readonly string[] Motions = ["idle", "run", "ready", "attack", "ability", "infect", "agro1", "agro2", "death"];

    /// <summary>Arrows, stones and the like stand nowhere.</summary>
    static IEnumerable<SkeletonData> Units => Engine.Skeletons.Names.Select(Engine.Skeletons.Get).Where(figure => figure.Stance != default);

    [Fact]
    public void Every_unit_can_do_what_its_view_asks_for()
    {
        Assert.True(Units.Count() >= 24 + 11);
        // Runs the checks of all figures and reports the failures together, instead of stopping at
        // the first figure.
        Assert.Multiple([.. Units.Select<SkeletonData, Action>(figure => () =>
        {
            Assert.Empty(Motions.Where(motion => figure.FindAnimation(motion) == null).Select(motion => $"{figure}: {motion}"));
            Assert.NotNull(figure.FindBone("attack_point"));
            var needed = Motions.Where(motion => motion is "idle" or "run" or "ready" or "attack" or "death");
            // In the order of Motions: idle, run and ready repeat, attack and death play once.
            Assert.Equal([true, true, true, false, false], needed.Select(motion => figure.FindAnimation(motion)!.Loops));
        })]);
    }

    /// <summary>The key halts whatever plays, and the rules only wait for it in an ability.</summary>
    [Fact]
    public void Only_the_shield_bearer_halts_and_only_in_its_ability()
    {
        var halting = from figure in Units
                      from motion in figure.Animations
                      where motion.Events.Any(key => key.Event.Name == "Block")
                      select $"{figure.Name} {motion.Name}";
        Assert.Equal(["enemy-shield ability"], halting);
    }
}
