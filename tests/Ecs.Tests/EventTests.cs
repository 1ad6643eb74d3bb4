/*
 * Covers the generated event and cleanup systems of the Sea context. Listeners are kept in
 * components on the entity they listen to; changes are gathered as they happen and told when the
 * event systems execute. Boat makes an entity with one listener for four events, the listener
 * writes what it hears into the shared list, and Run executes the systems once and returns that
 * run's lines. The tests thus compare what was changed between runs with what was told.
 */
namespace Ecs.Tests;

public sealed class EventTests
{
    readonly Contexts contexts = new();
    readonly SeaEventSystems events;
    readonly List<string> heard = [];

    public EventTests() => events = new SeaEventSystems(contexts);

    /// <summary>
    /// One object takes all four events; the name is put before each line to tell several listeners
    /// apart.
    /// </summary>
    sealed class Listener(List<string> heard, string name = "") : IDepthListener, ISeaLitListener, ISeaLitRemovedListener, IFlashListener
    {
        /// <summary>
        /// Runs after the line is recorded, so a callback that changes entities or throws still
        /// leaves its own event in the list.
        /// </summary>
        public Action<SeaEntity>? Then;

        void Hear(SeaEntity entity, string what)
        {
            heard.Add(name + what);
            Then?.Invoke(entity);
        }

        public void OnDepth(SeaEntity entity, float value, string unit) => Hear(entity, $"depth {value} {unit}");
        public void OnLit(SeaEntity entity) => Hear(entity, "lit");
        public void OnLitRemoved(SeaEntity entity) => Hear(entity, "dark");
        public void OnFlash(SeaEntity entity) => Hear(entity, "flash");
    }

    SeaEntity Boat(Listener listener)
    {
        var boat = contexts.sea.CreateEntity();
        boat.AddDepthListener(listener);
        boat.AddSeaLitListener(listener);
        boat.AddSeaLitRemovedListener(listener);
        boat.AddFlashListener(listener);
        return boat;
    }

    /// <summary>
    /// Clears first and returns a copy, so a result holds one run and is not altered by the next.
    /// </summary>
    string[] Run()
    {
        heard.Clear();
        events.Execute();
        return [.. heard];
    }

    [Fact]
    public void What_stands_at_the_run_is_told_once()
    {
        // Three writes of the depth give one event with the last value. The light went on and off
        // again, so "dark" is told and "lit" is not.
        var boat = Boat(new Listener(heard));
        boat.AddDepth(1, "m");
        boat.ReplaceDepth(2, "m");
        boat.ReplaceDepth(2, "m");
        boat.isLit = true;
        boat.isLit = false;
        Assert.Equal(["depth 2 m", "dark"], Run());

        boat.isLit = true;
        boat.isLit = false;
        boat.isLit = true;
        // Written straight into the component, past ReplaceDepth, so no event comes of it.
        boat.depth.value = 5;
        Assert.Equal(["lit"], Run());

        // The depth is gone by the time of the run, so the replacement before it is not told
        // either.
        boat.ReplaceDepth(5, "m");
        boat.RemoveDepth();
        Assert.Empty(Run());
    }

    [Fact]
    public void Events_come_by_component_name()
    {
        var boat = Boat(new Listener(heard));
        // Set in the order lit, flash, depth, but heard as depth, flash, lit.
        boat.isLit = true;
        boat.isFlash = true;
        boat.AddDepth(1, "m");
        Assert.Equal(["depth 1 m", "flash", "lit"], Run());
    }

    [Fact]
    public void Listeners_are_called_in_order_from_a_copy_of_their_list()
    {
        var late = new Listener(heard, "late ");
        var first = new Listener(heard, "first ");
        var boat = Boat(first);
        boat.AddDepthListener(late);
        // Added a second time on purpose: it is called twice, before and after the late one.
        boat.AddDepthListener(first);
        first.Then = entity =>
        {
            // Neither change touches the round in progress: the new listener is not called yet,
            // and the late one still is.
            entity.AddDepthListener(new Listener(heard, "new "));
            // The first listener is called twice, and by its second call the late one has already
            // been taken out.
            if (entity.depthListener.value.Contains(late))
                entity.RemoveDepthListener(late);
        };
        boat.AddDepth(1, "m");
        Assert.Equal(["first depth 1 m", "late depth 1 m", "first depth 1 m"], Run());
    }

    [Fact]
    public void The_last_listener_takes_the_component_along_unless_told_otherwise()
    {
        var listener = new Listener(heard);
        var boat = contexts.sea.CreateEntity();
        boat.AddDepthListener(listener);
        boat.AddDepthListener(listener);
        // Takes out one of the two entries, not both.
        boat.RemoveDepthListener(listener);
        Assert.Equal([listener], boat.depthListener.value);
        boat.RemoveDepthListener(listener, removeComponentWhenEmpty: false);
        Assert.True(boat.hasDepthListener);
        // The list is already empty here; the call raises no error and now removes the component.
        boat.RemoveDepthListener(listener);
        Assert.False(boat.hasDepthListener);
    }

    [Fact]
    public void A_destroyed_entity_hears_nothing_and_leaves_nothing_to_its_next_life()
    {
        var boat = Boat(new Listener(heard, "old "));
        boat.isLit = true;
        // Leaves a "dark" event pending when the boat is destroyed; the listeners of the next life
        // must not hear it.
        boat.isLit = false;
        boat.Destroy();
        Assert.True(contexts.sea.IsReused(boat));
        boat.AddSeaLitListener(new Listener(heard, "new "));
        boat.AddSeaLitRemovedListener(new Listener(heard, "new "));
        Assert.Empty(Run());
        boat.isLit = true;
        Assert.Equal(["new lit"], Run());
    }

    [Fact]
    public void An_entity_destroyed_by_a_listener_is_passed_over_and_not_reused_during_the_run()
    {
        var first = new Listener(heard, "first ");
        var boat = Boat(first);
        var victim = Boat(new Listener(heard, "victim "));
        first.Then = _ =>
        {
            victim.Destroy();
            // The victim's own event is still pending in this run, which keeps it from being
            // handed out. Once the run is over, the same check succeeds.
            Assert.False(contexts.sea.IsReused(victim));
        };
        boat.AddDepth(1, "m");
        victim.AddDepth(2, "m");
        Assert.Equal(["first depth 1 m"], Run());
        Assert.True(contexts.sea.IsReused(victim));
    }

    [Fact]
    public void A_listeners_error_names_the_event_system_and_the_next_run_is_normal()
    {
        var listener = new Listener(heard);
        var boat = Boat(listener);
        listener.Then = _ => throw new FormatException("broken view");
        boat.AddDepth(1, "m");
        // Nested in another list, so the name has to come from the system that failed and not from
        // a list around it.
        var root = new Systems().Add(events);
        var error = Assert.Throws<FormatException>(root.Execute);
        Assert.Equal("DepthEventSystem", error.FailingSystem());

        listener.Then = null;
        // The event whose listener threw is used up and is not told again.
        Assert.Empty(Run());
        boat.ReplaceDepth(2, "m");
        Assert.Equal(["depth 2 m"], Run());
    }

    [Fact]
    public void One_frame_components_and_requests_end_at_cleanup()
    {
        var cleanup = new SeaCleanupSystems(contexts);
        var boat = contexts.sea.CreateEntity();
        boat.AddName("a");
        boat.AddEcho(1);
        boat.isFlash = true;
        var request = contexts.sea.CreateEntity();
        request.isRequestSink = true;
        cleanup.Cleanup();
        // A second cleanup must find nothing left to do; destroying the request again would be an
        // error.
        cleanup.Cleanup();

        Assert.Equal("Sea entity 0 (Name)", boat.ToString());
        Assert.False(request.isEnabled);
    }
}
