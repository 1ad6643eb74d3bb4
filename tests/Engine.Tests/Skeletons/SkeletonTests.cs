/*
 * Tests how rig files are read and how their animations play. Rigs are written as text into a
 * temporary folder, read by SkeletonReader and placed in a scene; Run then advances the clock and
 * the scene frame by frame. Results are seen in two ways: the arm's angle, and the list of key
 * names that Passed has reported. Clock and Scene.Current are static, so the constructor sets both
 * anew for each test.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Skeletons;

public sealed class SkeletonTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("rigs").FullName;
    readonly Scene scene = Scene.Current = new();
    readonly List<string> heard = [];

    public SkeletonTests()
    {
        Clock.Reset();
        // The rig the others build on. In block the arm turns evenly, by 100 degrees in its one
        // second, so an angle tells directly how far the animation has come.
        Write("_base", """
            bone root at 0 0
            bone arm in root at 10 -20 tip 0 30
            slot arm order 5
            animation idle 1 loop mix 0
              0   arm 0
              .5  arm 40 line
            animation block 1 mix 0
              0   arm 0 line; !start
              .5  arm 50 line; !Block
              1   arm 100; !end
            """);
    }

    public void Dispose() => Directory.Delete(folder, true);

    void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name + ".rig"), text);

    SkeletonAnimation Place(string name)
    {
        var figure = scene.Create(name).AddComponent(new SkeletonAnimation(SkeletonReader.Read(folder, name)));
        figure.Lead = 0;
        figure.Passed += (_, passed) => heard.Add(passed.Name);
        return figure;
    }

    void Run(float seconds, float step = .05f)
    {
        for (var frames = (int)MathF.Round(seconds / step); frames > 0; frames--)
        {
            // The clock goes first, so that the scene's step works with the new time.
            Clock.Advance(step);
            scene.Step();
        }
    }

    static float AngleOf(SkeletonAnimation figure)
    {
        var arm = figure.BoneMatrix(figure.Data.FindBone("arm")!.Index);
        // The first row of the matrix is the turned x axis, and its direction is the angle. The
        // result lies between -180 and 180, so a full turn reads as 0.
        return MathF.Atan2(arm.M12, arm.M11) * Maths.ToDegrees;
    }

    /// <summary>
    /// All three steps divide 2.1 seconds evenly, but .07 jumps over the keys at .5 and 1. Those
    /// still have to be told, and told once.
    /// </summary>
    [Theory]
    [InlineData(.05f)]
    [InlineData(.07f)]
    [InlineData(.1f)]
    public void Every_key_is_told_once_a_pass(float step)
    {
        var figure = Place("_base");
        figure.SetAnimation("block", true);
        Run(2.1f, step);
        // The loop begins at 0, 1 and 2 seconds, hence three starts and two full passes.
        Assert.Equal(["start", "Block", "end", "start", "Block", "end", "start"], heard);

        heard.Clear();
        figure.SetAnimation("block", false);
        Run(2.1f, step);
        Assert.Equal(["start", "Block", "end"], heard);
    }

    [Fact]
    public void A_figure_frozen_on_a_key_does_not_tell_it_again()
    {
        var figure = Place("_base");
        var block = figure.Data.FindEvent("Block");
        // Stops the animation from within its own report, while the frame that reached the key is
        // still being worked on.
        figure.Passed += (entry, passed) => { if (passed == block) entry.TimeScale = 0; };
        var playing = figure.SetAnimation("block", false);
        Run(2);
        // The tolerance of 2 degrees leaves room for a frame that lands slightly past the key.
        Assert.Equal(50, AngleOf(figure), 2f);
        playing.TimeScale = 1;
        Run(2);
        Assert.Equal(["start", "Block", "end"], heard);
        Assert.Equal(100, AngleOf(figure), .01f);
    }

    [Fact]
    public void Scales_multiply_and_an_animation_can_be_spread_over_a_time()
    {
        var figure = Place("_base");
        figure.TimeScale = .5f;
        var playing = figure.SetAnimation("block", false);
        // The end is 1, so the entry runs at 2 and the figure at .5, which multiply to 1. Half a
        // second therefore reaches 50 degrees.
        playing.TimeScale = playing.AnimationEnd / .5f;
        Run(.5f);
        Assert.Equal(50, AngleOf(figure), .1f);
        figure.TimeScale = 0;
        Run(1);
        Assert.Equal(50, AngleOf(figure), .1f);
    }

    [Fact]
    public void A_new_animation_fades_in_over_the_old_one_which_goes_on_unheard()
    {
        // An angle of 360 looks like 0 but shows how angles are mixed: halfway from 50, the short
        // way gives 25, while plain numbers would give 205.
        Write("soft", """
            base _base
            animation wave 1 loop mix .2
              0 arm 360
            """);
        var figure = Place("soft");
        figure.SetAnimation("block", false);
        Run(.4f);
        figure.SetAnimation("wave", true);
        // No frame has passed since the change, so the old pose still stands.
        Assert.Equal(40, AngleOf(figure), .1f);
        Run(.1f);
        // Half of the fade is over. The old animation has gone on to 50, and the new one stands at
        // 0, which makes 25.
        Assert.Equal(25, AngleOf(figure), .1f);
        Run(.1f);
        Assert.Equal(0, AngleOf(figure), .1f);
        // The old animation passed its Block key during the fade, but is no longer reported.
        Assert.Equal(["start"], heard);
    }

    [Fact]
    public void Whoever_runs_up_a_ladder_climbs_it()
    {
        Write("climber", """
            base _base
            animation run 1 loop mix 0 steep climb
              0   arm 0; !step
            animation climb 1 loop
              0   arm 90; !rung
            """);
        var figure = Place("climber");
        figure.SetAnimation("run", true);
        // Level, steep, then level with a slight rise that still counts as running. Run is set
        // only once; the figure changes to climb and back by its own movement.
        foreach (var way in new Vector3[] { new(.1f, 0, 0), new(0, .1f, .02f), new(.1f, .01f, 0) })
        {
            // Fifteen frames are .75 seconds, less than one loop, so the key at 0 is heard once on
            // each way.
            for (var i = 0; i < 15; i++)
            {
                figure.Transform.Position += way;
                Run(.05f);
            }
            heard.Add($"{AngleOf(figure):0}");
        }
        Assert.Equal(["step", "0", "rung", "90", "step", "0"], heard);
    }

    [Fact]
    public void A_figure_takes_over_its_base_and_changes_what_it_names()
    {
        Write("tall", """
            base _base
            scale 2
            bone blade in arm at 40 -20 tip 0 10
            slot arm order 20
            slot blade order 10
            animation slow 2 like block
            animation idle 3 loop
              0 blade 10
            """);
        var data = SkeletonReader.Read(folder, "tall");
        // An animation defined again keeps its place in the base's order and takes the new length.
        Assert.Equal(["idle", "block", "slow"], data.Animations.Select(motion => motion.Name));
        Assert.Equal([3, 1, 2], data.Animations.Select(motion => motion.Duration));
        // Sorted by the new order: the arm moved from 5 to 20 and now comes after the blade.
        Assert.Equal(["blade", "arm"], data.Slots.Select(slot => slot.Name));
        // Stretched with the animation: the key at .5 of 1 second lies at 1 of 2.
        Assert.Equal(1, data.FindAnimation("slow")!.Events[1].Time);
        // Upper and lower case count: the rig names the event Block.
        Assert.Null(data.FindEvent("block"));
    }

    [Fact]
    public void A_tip_lies_in_the_world_where_the_mirrored_drawing_shows_it()
    {
        Write("small", "base _base\nscale .5");
        var figure = Place("small");
        figure.Transform.Position = new(100, 10, 5);
        var arm = figure.Data.FindBone("arm")!;
        var unit = SkeletonData.WorldUnits * .5f;
        // The arm starts at 10 and its tip lies 30 further along x, which makes 40. The height -20
        // in the rig becomes 20 upwards, and both are scaled by half a world unit.
        Near(new(100 + 40 * unit, 10 + 20 * unit, 5), figure.TipOf(arm, Vector3.UnitZ));
        figure.ScaleX = -1;
        // Mirroring turns only the x part around the figure's position; height and depth stay.
        Near(new(100 - 40 * unit, 10 + 20 * unit, 5), figure.TipOf(arm, Vector3.UnitZ));

        static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f);
    }

    [Fact]
    public void Mistakes_are_named_with_file_and_line()
    {
        Write("wrong", """
            base _base
            bone tail in nowhere at 1 2
            animation odd 1
              0 arm 1; leg 5
              2 arm x
            """);
        var error = Assert.Throws<AssetException>(() => SkeletonReader.Read(folder, "wrong"));
        Assert.Equal([("wrong.rig", 2), ("wrong.rig", 4), ("wrong.rig", 5), ("wrong.rig", 5)],
            error.Problems.Select(problem => (Path.GetFileName(problem.File), problem.Line)).Order());
        Assert.Throws<ArgumentException>(() => Place("_base").SetAnimation("Idle", true));
    }

    [Fact]
    public void A_crowd_advances_without_garbage()
    {
        var crowd = Enumerable.Range(0, 150).Select(_ => Place("_base")).ToArray();
        foreach (var figure in crowd) figure.SetAnimation("idle", true);
        // Lets the first frames pass before measuring, so that what is set up once does not count.
        Run(.2f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            // Fifty frames of .02 make one second, so each figure also passes the end of its loop
            // while being measured.
            for (var frame = 0; frame < 50; frame++)
            {
                Run(.02f, .02f);
                foreach (var figure in crowd) AngleOf(figure);
            }
        }));
    }
}
