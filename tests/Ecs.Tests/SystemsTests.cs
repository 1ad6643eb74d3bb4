/*
 * Checks how a list of systems passes its four steps on to its members. Recorder logs each step
 * with its name, CleanupOnly takes part in one step, and Broken throws in all of them. Every test
 * runs once per entry in Steps, so the rules are shown for each step alike.
 */
namespace Ecs.Tests;

public sealed class SystemsTests
{
    sealed class Recorder(string name, List<string> log) : IInitializeSystem, IExecuteSystem, ICleanupSystem, ITearDownSystem
    {
        public void Initialize() => log.Add("initialize " + name);
        public void Execute() => log.Add("execute " + name);
        public void Cleanup() => log.Add("cleanup " + name);
        public void TearDown() => log.Add("tear down " + name);
    }

    sealed class CleanupOnly(List<string> log) : ICleanupSystem
    {
        public void Cleanup() => log.Add("cleanup only");
    }

    sealed class Broken : IInitializeSystem, IExecuteSystem, ICleanupSystem, ITearDownSystem
    {
        public void Initialize() => throw new FormatException();
        public void Execute() => throw new FormatException();
        public void Cleanup() => throw new FormatException();
        public void TearDown() => throw new FormatException();
    }

    /// <summary>
    /// The texts equal the words Recorder logs, so they serve to build the expected lines.
    /// </summary>
    public static TheoryData<string, Action<Systems>> Steps => new()
    {
        { "initialize", list => list.Initialize() },
        { "execute", list => list.Execute() },
        { "cleanup", list => list.Cleanup() },
        { "tear down", list => list.TearDown() },
    };

    [Theory, MemberData(nameof(Steps))]
    public void Every_step_visits_its_members_in_the_order_of_adding_nested_lists_at_their_place(string step, Action<Systems> run)
    {
        var log = new List<string>();
        var list = new Systems()
            .Add(new Recorder("a", log))
            .Add(new Feature().Add(new CleanupOnly(log)).Add(new Recorder("b", log)))
            .Add(new Feature())
            .Add(new Recorder("c", log));
        run(list);
        string[] expected = [$"{step} a", $"{step} b", $"{step} c"];
        Assert.Equal(expected, log.Where(line => line != "cleanup only"));
        // In cleanup it stands at 1, after a and before b, which is its place in the nested list.
        // The other steps must pass over it, and IndexOf gives -1.
        Assert.Equal(step == "cleanup" ? 1 : -1, log.IndexOf("cleanup only"));
    }

    [Theory, MemberData(nameof(Steps))]
    public void An_error_ends_the_step_and_names_the_innermost_system(string step, Action<Systems> run)
    {
        var log = new List<string>();
        // Broken sits inside a nested list, between a and b.
        var list = new Systems().Add(new Recorder("a", log)).Add(new Feature().Add(new Broken())).Add(new Recorder("b", log));
        var error = Assert.Throws<FormatException>(() => run(list));
        // The name is that of the system that threw, not of the Feature holding it, and the error
        // keeps its own type.
        Assert.Equal("Tests Broken", error.FailingSystem());
        // Only a was reached; b comes after the failure and is not visited.
        Assert.Equal([$"{step} a"], log);
    }
}
