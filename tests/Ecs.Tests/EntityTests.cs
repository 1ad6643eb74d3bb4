/*
 * Pins down the life of a single entity: its components, its flags, the errors for misuse, and its
 * return under a new life after being destroyed. Tests work on a Sea context through the members
 * generated for its entities. A destroyed entity leaves the count at once but is handed out again
 * later, and not while somebody retains it. The IsReused extension at the end observes this by
 * creating and destroying other entities until the wanted one comes back.
 */
using Ecs.Tests.Components;

namespace Ecs.Tests;

public sealed class EntityTests
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so numbering starts afresh and
    /// the first entity is number 0, as the expected messages say.
    /// </summary>
    readonly SeaContext sea = new();

    [Fact]
    public void A_component_is_added_read_replaced_and_removed()
    {
        var boat = sea.CreateEntity();
        boat.AddDepth(2.5f, "m");
        // Held on to, to show that a replacement puts another object in place instead of writing
        // into this one.
        var first = boat.depth;
        boat.ReplaceDepth(3, "ft");

        Assert.Equal((3f, "ft"), (boat.depth.value, boat.depth.unit));
        Assert.NotSame(first, boat.depth);
        boat.RemoveDepth();
        Assert.False(boat.hasDepth);
        // With the component absent, replacing adds it.
        boat.ReplaceDepth(1, "m");
        Assert.Equal(1, boat.depth.value);
    }

    /// <summary>
    /// Each action runs on entity 0, which holds just a name. The parentheses in a message show the
    /// state after the action's own earlier steps: "(Name)" while alive, "(destroyed)" after
    /// Destroy. Removing an absent listener fails while reading the list, hence "read"; replacing
    /// on a destroyed entity fails as an add, since its components are gone.
    /// </summary>
    public static TheoryData<string, Action<SeaEntity>, string> Misuses => new()
    {
        { "add twice", boat => boat.AddName("b"), "Name of Sea entity 0 (Name) cannot be added: the entity already has it." },
        { "read absent", boat => _ = boat.depth, "Depth of Sea entity 0 (Name) cannot be read: the entity does not have it." },
        { "remove absent", boat => boat.RemoveDepth(), "Depth of Sea entity 0 (Name) cannot be removed: the entity does not have it." },
        { "remove absent listener", boat => boat.RemoveDepthListener(null!), "DepthListener of Sea entity 0 (Name) cannot be read: the entity does not have it." },
        { "wrong class", boat => boat.AddComponent(SeaComponentsLookup.Depth, boat.name), "Depth of Sea entity 0 (Name) cannot be an object of class NameComponent." },
        { "add to a destroyed entity", boat => { boat.Destroy(); boat.AddDepth(1, "m"); }, "Depth of Sea entity 0 (destroyed) cannot be added: the entity is destroyed." },
        { "replace on a destroyed entity", boat => { boat.Destroy(); boat.ReplaceName("b"); }, "Name of Sea entity 0 (destroyed) cannot be added: the entity is destroyed." },
        { "remove from a destroyed entity", boat => { boat.Destroy(); boat.RemoveName(); }, "Name of Sea entity 0 (destroyed) cannot be removed: the entity is destroyed." },
        { "flag on a destroyed entity", boat => { boat.Destroy(); boat.isLit = true; }, "Lit of Sea entity 0 (destroyed) cannot be set: the entity is destroyed." },
        { "destroy twice", boat => { boat.Destroy(); boat.Destroy(); }, "Sea entity 0 (destroyed) cannot be destroyed twice." },
        { "retain twice", boat => { boat.Retain("harbour"); boat.Retain("harbour"); }, "Sea entity 0 (Name) is already retained by harbour." },
        { "retain a destroyed entity", boat => { boat.Destroy(); boat.Retain("harbour"); }, "Sea entity 0 (destroyed) cannot be retained: it waits for its next life." },
        { "release a stranger", boat => boat.Release("harbour"), "Sea entity 0 (Name) cannot be released by harbour, which does not retain it." },
    };

    [Theory, MemberData(nameof(Misuses))]
    public void A_misuse_is_an_error_that_names_entity_and_component(string misuse, Action<SeaEntity> act, string message)
    {
        var boat = sea.CreateEntity();
        boat.AddName("a");
        // Compared by hand rather than with Assert.Equal so that a failure shows which misuse it
        // was.
        Assert.True(message == Assert.Throws<EcsException>(() => act(boat)).Message, misuse);
    }

    /// <summary>
    /// Declares two components and two classes but a single name, a mismatch the constructor has to
    /// refuse.
    /// </summary>
    sealed class ShortContext() : Context<SeaEntity>(
        2, 0, new("Short", ["Name"], [typeof(NameComponent), typeof(LitComponent)]), entity => new(entity), () => new());

    [Fact]
    public void A_context_needs_a_name_for_every_component() =>
        Assert.Contains("2 components, but 1 names", Assert.Throws<EcsException>(() => new ShortContext()).Message);

    [Fact]
    public void Writing_the_value_a_flag_has_changes_nothing_even_on_a_destroyed_entity()
    {
        // Made before the boat, so it would catch a change of the flag in either direction.
        var collector = sea.CreateCollector(SeaMatcher.Lit.AddedOrRemoved());
        var boat = sea.CreateEntity();
        boat.isLit = false;
        Assert.Equal(0, collector.count);
        boat.Destroy();
        // The flag is already off, so this passes, whereas switching it on for a destroyed entity
        // is an error.
        boat.isLit = false;
        Assert.False(boat.isLit);
    }

    [Fact]
    public void A_flag_can_be_added_by_number_with_an_object_of_its_class()
    {
        var boat = sea.CreateEntity();
        var index = SeaComponentsLookup.Moored;
        boat.AddComponent(index, (IComponent)Activator.CreateInstance(SeaComponentsLookup.componentTypes[index])!);
        Assert.True(boat.isMoored);
        boat.isMoored = false;
        Assert.Equal(0, sea.GetGroup(SeaMatcher.Moored).count);
    }

    [Fact]
    public void A_destroyed_entity_rests_and_is_then_reused_without_its_components_once_nobody_retains_it()
    {
        var boat = sea.CreateEntity();
        boat.AddName("a");
        boat.isLit = true;
        // Retaining delays the reuse, not the destruction: the count below is 0 while the boat is
        // still held.
        boat.Retain(this);
        boat.Destroy();
        Assert.Equal(0, sea.count);

        Assert.False(sea.IsReused(boat));
        boat.Release(this);
        // Release makes the boat available, but it does not come back with the very next creation.
        Assert.NotSame(boat, sea.CreateEntity());
        // Besides checking, this brings the boat back to life, which the two lines below depend
        // on.
        Assert.True(sea.IsReused(boat));
        Assert.False(boat.hasName || boat.isLit);
        Assert.True(boat.isEnabled);
    }

    [Fact]
    public void The_destroyed_event_reaches_each_handler_once_though_handlers_unsubscribe()
    {
        var told = new List<string>();
        var boat = sea.CreateEntity();
        boat.OnDestroyEntity += First;
        boat.OnDestroyEntity += _ => told.Add("second");
        boat.Destroy();
        Assert.Equal(["first", "second"], told);

        // The second handler never unsubscribed. That the count stays at 2 after another Destroy
        // shows that handlers do not carry over into the next life.
        Assert.True(sea.IsReused(boat));
        boat.Destroy();
        Assert.Equal(2, told.Count);

        void First(Entity entity)
        {
            // Unsubscribing while the event is being raised must not make the second handler miss
            // its call.
            entity.OnDestroyEntity -= First;
            told.Add("first");
        }
    }
}

static class Reuse
{
    /// <summary>Whether the context hands out the entity again while many others come and go.</summary>
    public static bool IsReused(this SeaContext sea, SeaEntity entity)
    {
        // The limit lets "not reused" end as an answer. On success the entity is left alive, so
        // callers can go on using it.
        for (var i = 0; i < 1000; i++)
        {
            var next = sea.CreateEntity();
            if (next == entity)
                return true;
            // Sent back so that the others keep circulating as well.
            next.Destroy();
        }
        return false;
    }
}
