/*
 * Checks which entities a group holds, in what order, and what a loop over it sees while entities
 * change. Boat makes a named and perhaps lit entity, and NamesOf joins the members' names, so both
 * membership and order can be compared as one string. Groups follow changes at once, while a walk
 * keeps to the members it started with. The later tests cover how matchers combine, when two of
 * them share a group, and the access to a single member.
 */
namespace Ecs.Tests;

public sealed class GroupTests
{
    readonly SeaContext sea = new();

    SeaEntity Boat(string name, bool isLit = false)
    {
        var boat = sea.CreateEntity();
        boat.AddName(name);
        // For an unlit boat this changes nothing, since a new entity has no flags.
        boat.isLit = isLit;
        return boat;
    }

    static string NamesOf(IGroup<SeaEntity> group) => string.Concat(group.GetEntities().Select(boat => boat.name.value));

    [Fact]
    public void Nested_loops_each_walk_the_members_of_their_own_moment_and_skip_the_destroyed()
    {
        var lit = sea.AllOf(SeaMatcher.Lit);
        var boats = "abcd".Select(name => Boat(name.ToString(), isLit: true)).ToArray();
        var walked = "";
        // The outer walk starts with a, b, c, d. During a, c is destroyed, e is added and a goes
        // dark, so the inner loop sees b, d, e. Then b sees d and e, c is passed over, and d sees
        // e. The outer walk does not reach e, which joined after it began.
        foreach (var boat in lit)
        {
            if (boat == boats[0])
            {
                boats[2].Destroy();
                Boat("e", isLit: true);
            }
            boat.isLit = false;
            walked += $"{boat.name.value}({string.Concat(lit.Select(other => other.name.value))})";
        }

        Assert.Equal("a(bde)b(de)d(e)", walked);
    }

    [Fact]
    public void Entities_stand_in_the_order_in_which_they_began_to_match()
    {
        var lit = sea.GetGroup(SeaMatcher.Lit);
        var boats = "abcdefghijkl".Select(name => Boat(name.ToString(), isLit: true)).ToArray();
        // Leaves i, j, k, l; d and a then join again at the end in that order. Renaming j does not
        // move it, and destroying k closes the gap: i, j, l, d, a.
        foreach (var boat in boats.Take(8))
            boat.isLit = false;
        boats[3].isLit = true;
        boats[0].isLit = true;
        boats[9].ReplaceName("j");
        boats[10].Destroy();
        Assert.Equal("ijlda", NamesOf(lit));

        // The destroyed boat has to be left out, as lighting it would throw. Those already lit
        // keep their places; b, c, e, f, g, h are appended.
        foreach (var boat in boats.Where(boat => boat.isEnabled))
            boat.isLit = true;
        Assert.Equal("ijldabcefgh", NamesOf(lit));
    }

    [Fact]
    public void Members_may_be_made_far_apart_and_come_in_any_order()
    {
        var lit = sea.GetGroup(SeaMatcher.Lit);
        // The space in front of each number keeps the joined names apart.
        var boats = Enumerable.Range(0, 2000).Select(number => Boat($" {number}")).ToArray();
        foreach (var number in (int[])[1200, 1201, 70, 1900, 0, 1999]) boats[number].isLit = true;
        Assert.Equal(" 1200 1201 70 1900 0 1999", NamesOf(lit));

        // Switches 1201 and 0 off and 500 on, so members leave from the middle and one joins at
        // the end.
        foreach (var number in (int[])[1201, 0, 500]) boats[number].isLit = !boats[number].isLit;
        Assert.Equal(" 1200 70 1900 1999 500", NamesOf(lit));
    }

    [Fact]
    public void A_group_made_late_holds_what_already_matches_and_equal_matchers_share_it()
    {
        Boat("a", isLit: true);
        Boat("b");
        Boat("c", isLit: true);
        // Made after the boats, so it has to be filled from the entities already there.
        var group = sea.GetGroup(SeaMatcher.AllOf(SeaMatcher.Lit, SeaMatcher.Name));
        Assert.Equal("ac", NamesOf(group));
        // Matchers are equal by content, whatever the order of their parts; AnyOf over the same
        // components is a different one.
        Assert.Same(group, sea.GetGroup(SeaMatcher.AllOf(SeaMatcher.Name, SeaMatcher.Lit)));
        Assert.NotSame(group, sea.GetGroup(SeaMatcher.AnyOf(SeaMatcher.Name, SeaMatcher.Lit)));
    }

    [Fact]
    public void A_snapshot_outlives_every_change_of_the_walk_while_membership_follows_at_once()
    {
        var lit = sea.GetGroup(SeaMatcher.Lit);
        Boat("a", isLit: true);
        Boat("b", isLit: true);
        var last = Boat("c", isLit: true);

        var walked = "";
        // The array holds a, b, c throughout. During the first step c is destroyed, so the third
        // step writes "-". Each of the three steps adds one n, which gives "nnn" at the end.
        foreach (var boat in lit.GetEntities())
        {
            walked += boat.isEnabled ? boat.name.value : "-";
            if (boat.isEnabled)
                boat.isLit = false;
            Assert.DoesNotContain(boat, lit.GetEntities());
            Boat("n", isLit: true);
            // Destroying it again in the second step would be an error.
            if (last.isEnabled)
                last.Destroy();
        }
        Assert.Equal("ab-", walked);
        Assert.Equal("nnn", NamesOf(lit));
        // With no change between the two calls, the same array is returned.
        Assert.Same(lit.GetEntities(), lit.GetEntities());
    }

    [Theory]
    [InlineData(false, false, false, false)]
    [InlineData(true, false, false, false)]
    [InlineData(true, true, false, true)]
    [InlineData(true, false, true, false)]
    [InlineData(true, true, true, false)]
    [InlineData(false, true, false, false)]
    public void Conditions_add_up(bool hasName, bool isLit, bool isMoored, bool isMember)
    {
        // A member needs a name, at least one of Lit and Floating, and must not be moored.
        // Floating is not set in any row, so Lit decides the middle condition.
        var matcher = SeaMatcher.Name.AnyOf(SeaMatcher.Lit, SeaMatcher.Floating).NoneOf(SeaMatcher.Moored);
        // Made before the entity, so membership results from following each change rather than
        // from the first filling.
        var group = sea.GetGroup(matcher);
        var boat = sea.CreateEntity();
        boat.isMoored = isMoored;
        boat.isLit = isLit;
        if (hasName)
            boat.AddName("a");
        Assert.Equal(isMember, group.count == 1);
        // The text lists Floating before Lit, although they were given the other way round.
        Assert.Equal("AllOf(Name).AnyOf(Floating, Lit).NoneOf(Moored)", matcher.ToString());
    }

    [Fact]
    public void Only_matchers_of_one_component_can_be_combined()
    {
        var two = SeaMatcher.AllOf(SeaMatcher.Lit, SeaMatcher.Name);
        Assert.Contains("AllOf(Lit, Name)", Assert.Throws<EcsException>(() => SeaMatcher.AnyOf(two)).Message);
        // An empty list of conditions is refused as well.
        Assert.Throws<EcsException>(() => SeaMatcher.AllOf());
    }

    [Fact]
    public void The_single_entity_is_none_or_one()
    {
        var lit = sea.GetGroup(SeaMatcher.Lit);
        Assert.Null(lit.GetSingleEntity());
        var boat = Boat("a", isLit: true);
        Assert.Same(boat, lit.GetSingleEntity());
        Boat("b", isLit: true);
        // No member gives null, one gives the entity, and two are an error rather than a choice
        // between them.
        Assert.Throws<EcsException>(lit.GetSingleEntity);
    }
}
