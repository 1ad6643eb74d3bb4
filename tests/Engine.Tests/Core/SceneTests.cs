/*
 * Exercises the scene: the life cycle of components, changes in the midst of a step, transforms,
 * templates, routines, camera rays and the frame loop. The field initializer gives each test a
 * fresh Scene and installs it as the static Scene.Current. Probe writes its callbacks into Heard,
 * and tests compare that list after driving the scene by hand with Step. Where the handling of
 * errors matters they go through Loop.RunFrame instead.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace Engine.Tests.Core;

public class SceneTests
{
    readonly Scene scene = Scene.Current = new();

    sealed class Probe : Component, IStep
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Runs in the middle of the scene's step, which lets a test create, destroy or throw
        /// there.
        /// </summary>
        public Action? OnStep;
        protected override void OnCreated() => Heard.Add("created");
        protected override void OnStart() => Heard.Add("start");
        protected override void OnEnabled() => Heard.Add("enabled");
        protected override void OnDisabled() => Heard.Add("disabled");
        protected override void OnDestroyed() => Heard.Add("destroyed");

        public void Step()
        {
            // Noted before the action, so a step whose action throws or destroys the object still
            // counts.
            Heard.Add("step");
            OnStep?.Invoke();
        }
    }

    [Fact]
    public void A_component_lives_from_its_scene_to_its_end()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        var probe = new SceneObject("child", root.Transform).AddComponent<Probe>();
        // Outside a scene a component hears nothing, not even "created".
        Assert.Empty(probe.Heard);

        scene.Place(root);
        scene.Step();
        // Placed but inactive through its parent: it is created, while "enabled" and "start" wait
        // for the activation.
        Assert.Equal(["created"], probe.Heard);

        root.SetActive(true);
        scene.Step();
        root.SetActive(false);
        scene.Step();
        root.Destroy();
        // A second Destroy must do nothing: "destroyed" appears once in the list below.
        root.Destroy();
        scene.Step();
        // The step after SetActive(false) adds nothing, and the end brings no second "disabled",
        // as the probe was disabled already.
        Assert.Equal(["created", "enabled", "start", "step", "disabled", "destroyed"], probe.Heard);
        // The references are not null after the end; Exists is what tells a destroyed object from
        // a live one.
        Assert.False(probe.Exists());
        Assert.False(probe.Transform.Exists());
    }

    [Fact]
    public void Objects_may_come_and_go_while_all_are_stepped()
    {
        var probes = Enumerable.Range(0, 4).Select(i => scene.Create($"{i}").AddComponent<Probe>()).ToArray();
        Probe? late = null;
        // In its turn, probe 1 removes one that has been stepped (0) and one still to come (2),
        // and adds a new one.
        probes[1].OnStep = () =>
        {
            probes[0].SceneObject.Destroy();
            probes[2].SceneObject.Destroy();
            late ??= scene.Create("late").AddComponent<Probe>();
        };
        scene.Step();
        Assert.Equal(0, probes[2].Heard.Count(word => word == "step"));
        // Taking 0 and 2 out must not shift 3 past its turn, nor give it a second one.
        Assert.Equal(1, probes[3].Heard.Count(word => word == "step"));
        probes[1].OnStep = null;
        scene.Step();
        Assert.Equal(2, probes[3].Heard.Count(word => word == "step"));
        // Two steps have passed, but the late one was made during the first and takes part only
        // from the second on.
        Assert.Equal(1, late!.Heard.Count(word => word == "step"));
    }

    [Fact]
    public void What_leaves_as_it_wakes_up_holds_back_none_of_its_neighbours()
    {
        var row = scene.Create("row");
        row.SetActive(false);
        // 0 and 2 destroy themselves as they are enabled, 1 and 3 stay.
        for (var i = 0; i < 4; i++) scene.Create($"{i}", row.Transform).AddComponent(new Fleeting { Stays = i % 2 == 1 });
        row.SetActive(true);
        // If the loss of 0 moved the children up under the running loop, 1 would slip into the
        // place already visited and never wake.
        Assert.Equal(["1", "3"], row.Transform.Children.Where(child => child.SceneObject.ActiveInHierarchy).Select(child => child.Name));

        var single = scene.Create("single");
        single.SetActive(false);
        // Here only the component goes while its object stays, so the next component on that
        // object still has to be enabled.
        single.AddComponent(new Fleeting { LeavesAlone = true });
        var neighbour = single.AddComponent<Probe>();
        single.SetActive(true);
        Assert.True(neighbour.IsLive);
    }

    sealed class Fleeting : Component
    {
        public bool Stays, LeavesAlone;

        protected override void OnEnabled()
        {
            // The first call ends this component alone, the second its whole object with
            // everything on it.
            if (LeavesAlone) Destroy();
            else if (!Stays) SceneObject.Destroy();
        }
    }

    [Fact]
    public void What_flees_from_its_destroyed_parent_ends_all_the_same()
    {
        var pool = scene.Create("pool").Transform;
        var island = scene.Create("island");
        var fugitive = scene.Create("fugitive", island.Transform).AddComponent(new Fugitive { Refuge = pool });
        var probe = fugitive.SceneObject.AddComponent<Probe>();
        // Fetched before the destruction and looked at after it, so the list has to follow the
        // scene; a snapshot would still hold the probe.
        var live = scene.Live<Probe>();
        island.Destroy();
        // Being disabled moves the fugitive under the pool, out of the island that is being
        // destroyed, yet it has to end with the island.
        Assert.False(fugitive.Exists() || probe.IsLive);
        Assert.Empty(live);
        scene.Step();
        Assert.DoesNotContain("step", probe.Heard);
    }

    sealed class Fugitive : Component
    {
        public Transform Refuge = null!;

        protected override void OnDisabled() => Transform.SetParent(Refuge);
    }

    [Fact]
    public void Whoever_remembers_a_tile_of_a_past_island_keeps_nothing_else_of_it()
    {
        var (tile, neighbour) = Sink();
        GC.Collect();
        // The first tile is still held, so a path from it through the old parent or its children
        // would keep the neighbour alive.
        Assert.False(neighbour.IsAlive);
        // Without this the tile itself could be collected early, and the test would prove nothing.
        GC.KeepAlive(tile);

        // A method of its own, as the running one keeps its variables alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        (Transform, WeakReference) Sink()
        {
            var island = new SceneObject("island");
            var tiles = Enumerable.Range(0, 2).Select(_ => new SceneObject("tile", island.Transform)).ToArray();
            scene.Place(island);
            island.Destroy();
            scene.Step();
            // The neighbour leaves only as a weak reference, which does not keep it alive.
            return (tiles[0].Transform, new(tiles[1]));
        }
    }

    [Fact]
    public void What_a_routine_brings_to_life_starts_before_it_is_stepped()
    {
        Probe made = null!;
        // The routine runs to its first yield right here; the step below resumes it, and only then
        // is the probe made.
        scene.Create("loader").AddComponent<Probe>().StartRoutine(Load());
        scene.Step();
        // Made in the middle of a step, it is still stepped in that same one, but not before its
        // "start".
        Assert.Equal(["created", "enabled", "start", "step"], made.Heard);

        IEnumerator<IWait?> Load()
        {
            yield return null;
            made = scene.Create("made").AddComponent<Probe>();
        }
    }

    [Fact]
    public void Children_follow_and_a_new_parent_leaves_them_where_they_stand()
    {
        var raft = scene.Create("raft").Transform;
        raft.Position = new(10, 0, 5);
        raft.LocalRotation = Maths.Euler(0, 90, 0);
        var rider = scene.Create("rider", raft).Transform;
        rider.LocalPosition = new(0, 1, 2);
        // The yaw of 90 turns the raft's forward to +x, so the local (0, 1, 2) becomes (2, 1, 0),
        // and added to (10, 0, 5) gives (12, 1, 5).
        Near(new(12, 1, 5), rider.Position);

        raft.Position += new Vector3(1, 0, 0);
        Near(new(13, 1, 5), rider.Position);

        // Leaving the parent keeps the place and the turn in the world, so the local values have
        // to be rewritten. The raft's later move no longer reaches the rider.
        rider.SetParent(null);
        raft.Position = Vector3.Zero;
        Near(new(13, 1, 5), rider.Position);
        Near(new(1, 0, 0), rider.Forward);
        Assert.Contains(rider.SceneObject, scene.Roots);
    }

    [Fact]
    public void A_template_gives_whole_copies_with_references_into_themselves()
    {
        var template = new Template<Pair>("pair", () =>
        {
            var root = new SceneObject("");
            var pair = root.AddComponent<Pair>();
            // A reference to an object inside the template's own tree; in a copy it has to point
            // to the copy's child.
            pair.Other = new SceneObject("other", root.Transform);
            return pair;
        });
        var prototype = template.Prototype;
        var parent = scene.Create("parent").Transform;
        parent.Position = new(1, 1, 1);
        var copy = template.Instantiate(parent, position: new(5, 0, 0));
        Assert.NotSame(prototype.Other, copy.Other);
        Assert.Same(copy.SceneObject, copy.Other.Parent);
        // The position is meant in the world: taken as local to the parent at (1, 1, 1) it would
        // give (6, 1, 1).
        Near(new(5, 0, 0), copy.Transform.Position);
        Assert.Equal("pair", copy.Name);
        Assert.False(prototype.IsLive);
        Assert.NotEqual(prototype.InstanceId, copy.InstanceId);
    }

    sealed class Pair : Component
    {
        public SceneObject Other = null!;
    }

    [Fact]
    public void A_routine_runs_to_its_first_wait_and_cleans_up_when_its_object_goes()
    {
        var owner = scene.Create("owner").AddComponent<Probe>();
        var passed = new List<string>();
        // Null in the first run; the second sets it to end the owner from within the routine.
        Action? atBegin = null;
        owner.StartRoutine(Steps());
        // StartRoutine itself runs the first part, without waiting for a step.
        Assert.Equal(["begun"], passed);
        scene.Step();
        owner.SceneObject.Destroy();
        scene.Step();
        // The object goes while the routine rests at its second yield. The finally block runs all
        // the same, so the routine is disposed and not just forgotten.
        Assert.Equal(["begun", "next", "released"], passed);

        // Also when its own first part ends the object.
        passed.Clear();
        owner = scene.Create("owner").AddComponent<Probe>();
        atBegin = owner.SceneObject.Destroy;
        owner.StartRoutine(Steps());
        scene.Step();
        // The first part ends its own owner, so the routine is released at its first yield and
        // "next" is not reached.
        Assert.Equal(["begun", "released"], passed);

        IEnumerator<IWait?> Steps()
        {
            try
            {
                passed.Add("begun");
                atBegin?.Invoke();
                yield return null;
                passed.Add("next");
                yield return null;
                passed.Add("never");
            }
            finally
            {
                passed.Add("released");
            }
        }
    }

    [Fact]
    public void A_camera_sees_a_point_where_its_ray_passes()
    {
        var camera = scene.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new(30, 40, -60);
        camera.Transform.Rotation = Maths.LookRotation(new Vector3(3, 0, 2) - camera.Transform.Position);
        foreach (var orthographic in new[] { false, true })
        {
            camera.Orthographic = orthographic;
            camera.OrthographicSize = 20;
            var point = new Vector3(5, 3, 1);
            var screen = camera.WorldToScreen(point);
            // The way back needs the depth that the screen point carries along with x and y.
            Near(point, camera.ScreenToWorld(screen), .01f);
            var ray = camera.ScreenPointToRay(new(screen.X, screen.Y));
            // The dot product is the distance along the ray to the spot nearest the point, which
            // holds for a direction of length one.
            Near(point, ray.At(Vector3.Dot(point - ray.Origin, ray.Direction)), .01f);
        }
        // Further right in the world is further right on the screen.
        camera.Transform.Rotation = Quaternion.Identity;
        // The camera stands at x = 30 and looks along +z, so x = 31 lies to its right.
        Assert.True(camera.WorldToScreen(new(31, 40, 0)).X > Screen.Width / 2);
    }

    [Fact]
    public void An_error_ends_its_step_of_one_frame_only()
    {
        using var log = new LogWatch();
        var loop = new Loop(scene);
        var entry = new Entry();
        loop.Begin(entry);
        loop.RunFrame(.02f);
        loop.RunFrame(.02f);
        // Cleanup follows even the Execute that throws, and the next frame runs in full.
        Assert.Equal(["Initialize", "Execute", "Cleanup", "Execute", "Cleanup"], entry.Calls);
        Assert.Contains("WaveSystem failed", Assert.Single(log.Lines));
    }

    [Fact]
    public void An_error_in_every_frame_does_not_fill_the_log()
    {
        using var log = new LogWatch();
        var loop = new Loop(scene);
        // The frame number makes each message different, so repeats cannot be recognised by their
        // text alone.
        scene.Create("broken").AddComponent<Probe>().OnStep = () => throw new InvalidOperationException($"no wind for ship {Clock.Frame}");
        for (var frame = 0; frame < 1000; frame++) loop.RunFrame(.02f);
        // A line at each doubling fits this: 1, 2, 4 and so on to 512 are ten lines, and 1024 is
        // beyond the 1000 frames.
        Assert.Equal(10, log.Lines.Count);
        Assert.Contains("512 times: no wind", log.Lines[^1]);
    }

    sealed class Entry : IEntry
    {
        public readonly List<string> Calls = [];
        public string? SourceOf(Exception error) => "WaveSystem";
        public void Initialize() => Calls.Add("Initialize");
        public void Cleanup() => Calls.Add("Cleanup");
        public void TearDown() { }

        public void Execute()
        {
            Calls.Add("Execute");
            // The call is added before it is counted, so the count is 1 in the first frame and
            // only that one fails.
            if (Calls.Count(call => call == "Execute") == 1) throw new InvalidOperationException("wave");
        }
    }

    /// <summary>
    /// Compares by distance, as floats seldom match exactly; the camera test allows more because
    /// its points go to the screen and back.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual, float within = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) < within, $"expected {expected}, was {actual}");
}
