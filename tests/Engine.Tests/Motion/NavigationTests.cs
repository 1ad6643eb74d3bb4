/*
 * Builds small islands from rows of text, scans them into a navigation graph and steps the scene
 * at 60 frames a second to see where agents walk, climb, fall or stay. A test lays out Land and
 * Ladder first, then scans, then places agents with Agent, because the graph learns of changes by
 * a scan. Run steps until an agent stands; tests that need a fixed number of frames advance the
 * clock and the scene themselves. The expected places follow from the grid that Tile defines.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public class NavigationTests
{
    /// <summary>
    /// Sets Scene.Current as well. Initializers run before the constructor's body, so the graph is
    /// already created in the new scene, and xUnit builds a new instance for each test.
    /// </summary>
    readonly Scene scene = Scene.Current = new();
    readonly NavigationGraph graph;

    public NavigationTests()
    {
        Clock.Reset();
        graph = scene.Create("island").AddComponent<NavigationGraph>();
    }

    /// <summary>Rows from the far end; a digit is the level below the highest, # a building on level 0, a space the sea.</summary>
    GroundCollider Land(params string[] rows)
    {
        var ground = scene.Create("ground").AddComponent<GroundCollider>();
        var tiles = new List<GroundTile>();
        // The last string is row 0 at z 0, so of three strings the first lies at z 12. The sign
        // '1' gives level 1 at y -9; '#' gives a tile on level 0 with false as its second
        // argument.
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                if (rows[row][column] is var sign && sign != ' ')
                    tiles.Add(new(Tile(column, rows.Length - 1 - row, sign == '#' ? 0 : sign - '0'), sign != '#'));
        ground.Tiles = tiles;
        return ground;
    }

    /// <summary>
    /// Centres are 6 apart and levels count downwards: Tile(1, 0, 1) is (6, -9, 0). The limits in
    /// the tests take a tile to reach 3 to each side of its centre.
    /// </summary>
    static Vector3 Tile(int column, int row, int level = 0) => new(column * 6, level * -9, row * 6);

    /// <summary>
    /// Only creates the link. Call it before the scan, or scan again afterwards, or agents will not
    /// find it.
    /// </summary>
    NavigationLink Ladder(Vector3 lower, Vector3 upper)
    {
        var link = scene.Create("ladder").AddComponent<NavigationLink>();
        (link.Lower, link.Upper) = (lower, upper);
        return link;
    }

    /// <summary>
    /// Without a second argument the agent has no destination and stays until a test gives it one.
    /// </summary>
    PathAgent Agent(Vector3 at, Vector3? to = null)
    {
        var agent = scene.Create("unit").AddComponent<PathAgent>();
        agent.Transform.Position = at;
        agent.Destination = to;
        return agent;
    }

    /// <summary>Runs frames until the time is up or the agent stands; hands every position to the watcher.</summary>
    float Run(MovementAgent agent, float seconds = 20, Action<Vector3>? watch = null)
    {
        // The stand is checked after the step, so an agent that has not set off yet still gets its
        // first frame. The watcher sees the last position too. Time is counted in whole frames:
        // .02 seconds are two steps, .01 is one.
        var passed = 0f;
        while (passed < seconds)
        {
            Clock.Advance(1 / 60f);
            scene.Step();
            passed += 1 / 60f;
            watch?.Invoke(agent.Transform.Position);
            if (agent.Velocity == Vector3.Zero) break;
        }
        return passed;
    }

    static void Near(Vector3 expected, Vector3 actual, float within = .21f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"expected {expected}, was {actual}");

    [Fact]
    public void An_agent_walks_around_water_and_buildings_and_stops_at_the_end()
    {
        Land(
            "000",
            "0 0",
            "0#0");
        graph.Scan();
        var agent = Agent(Tile(0, 0), Tile(2, 0) + new Vector3(1.5f, 0, -1));
        // The straight way is barred, so the route goes 12 up, 12 across and 12 down, 36 in all.
        // The tolerance of 5 leaves room for cut corners and for the goal that lies off the
        // centre.
        Assert.Equal(24 + 12, agent.RemainingDistance, 5f);
        // In the middle column only the far tile is open, and it begins at z 9. Whoever is within
        // 3.3 of x 6 must therefore be past z 9, here with .3 to spare.
        var time = Run(agent, watch: at => Assert.True(MathF.Abs(at.X - 6) > 3.3f || at.Z > 9.3f, $"walked over the edge at {at}"));
        Near(agent.Destination!.Value, agent.Transform.Position);
        // 36 units at a speed of about 8 take 4.5 seconds; cut corners shorten that, starting and
        // braking lengthen it.
        Assert.InRange(time, 3.5f, 5.5f);
        Assert.Equal(0, agent.Transform.Position.Y);
    }

    [Fact]
    public void A_ladder_is_climbed_up_and_down_and_only_while_it_stands()
    {
        Land("10");
        var ladder = Ladder(Tile(0, 0, 1), Tile(1, 0));
        // Switched off before the scan, the ladder must not be part of the graph, so the agent
        // does not move at all.
        ladder.SceneObject.SetActive(false);
        graph.Scan();
        var agent = Agent(Tile(0, 0, 1), Tile(1, 0) + new Vector3(1, 0, 1));
        Run(agent);
        Near(Tile(0, 0, 1), agent.Transform.Position, 0);

        ladder.SceneObject.SetActive(true);
        // Scans only around the ladder. The destination is not set again: the agent has to find
        // the newly opened way by itself.
        graph.ScanArea(new(Vector3.Zero, new(20)));
        var onWall = 0;
        Run(agent, watch: at =>
        {
            if (at.Y is > -8.9f and < -.1f) onWall++;
            // The wall between the two tiles is at x 3. The climb must keep to its lower side
            // instead of slanting from x 0 to x 6, where the ends of the ladder are.
            if (at.Y is > -8.9f and < -.1f) Assert.InRange(at.X, 1.2f, 3.2f);
        });
        Near(agent.Destination!.Value, agent.Transform.Position);
        Assert.Equal(0, agent.Transform.Position.Y);
        // The counted stretch is 8.8 high. At 8 units a second that is 1.1 seconds, or 66 frames.
        Assert.InRange(onWall, 60, 80);

        agent.Destination = Tile(0, 0, 1);
        // From x 7 it is 4 units to the wall, about half a second, so after .6 seconds the agent
        // should be on its way down.
        Run(agent, .6f);
        Assert.True(agent.Velocity.Y < -5, $"not climbing down: {agent.Velocity}");
        Run(agent);
        Near(Tile(0, 0, 1), agent.Transform.Position);
        Assert.Equal(-9, agent.Transform.Position.Y);
    }

    [Theory]
    [InlineData(-2.8f, -2.8f)]
    [InlineData(-2.8f, 2.8f)]
    [InlineData(2.8f, -2.8f)]
    [InlineData(2.8f, 2.8f)]
    public void A_ladder_leads_to_every_corner_of_the_tiles_that_it_joins(float x, float z)
    {
        Land("10");
        Ladder(Tile(0, 0, 1), Tile(1, 0));
        graph.Scan();
        var agent = Agent(Tile(0, 0, 1));
        // The same agent goes up first and then down again, so both directions are tried for the
        // corner, .2 inside the edges of the tile.
        foreach (var tile in new[] { Tile(1, 0), Tile(0, 0, 1) })
        {
            agent.Destination = tile + new Vector3(x, 0, z);
            Run(agent);
            Near(agent.Destination.Value, agent.Transform.Position);
        }
    }

    [Fact]
    public void An_agent_rides_drifting_land_and_goes_on_from_where_it_joins()
    {
        Land("0 ");
        graph.Scan();
        // The new land counts at its joined place while what rides on it is still on its way.
        var chunk = scene.Create("chunk").Transform;
        chunk.Position = new(60, 0, 0);
        var agent = Agent(Tile(1, 0) + new Vector3(60, 0, 1));
        agent.Transform.SetParent(chunk);
        // The chunk drifts from x 60 to 0, one unit per frame, with the agent as its child. After
        // each step the agent must be exactly where its parent has carried it.
        for (var i = 60; i > 0; i--)
        {
            // The chunk is still 8 units out when the land is put at its final place and scanned.
            // The agent, then at x 14, must not be drawn to it early.
            if (i == 8)
            {
                Land(" 0").Transform.SetParent(null);
                graph.ScanArea(new(Tile(1, 0), new(6, 9, 6)));
            }
            chunk.Position = new(i - 1, 0, 0);
            Clock.Advance(1 / 60f);
            scene.Step();
            Near(Tile(1, 0) + new Vector3(i - 1, 0, 1), agent.Transform.Position, 1e-4f);
        }
        // The chunk has arrived, so the agent now stands on the scanned tile and can walk over the
        // seam to the first one.
        agent.Transform.SetParent(null);
        agent.Gravity = Engine.Physics.Gravity;
        agent.KeepInside = true;
        agent.Destination = Tile(0, 0);
        Run(agent);
        Near(Tile(0, 0), agent.Transform.Position);
    }

    [Fact]
    public void Moves_from_outside_are_kept_and_a_lifted_unit_comes_down()
    {
        Land("000");
        graph.Scan();
        var agent = Agent(Tile(0, 0), Tile(0, 0));
        agent.MaxSpeed = 0;
        agent.Transform.Position += new Vector3(2, 3, 0);
        // 90 frames are 1.5 seconds. The height of 3 is lost while the shift of 2 stays, and the
        // sinking must not show in Velocity, since the agent is not walking.
        for (var i = 0; i < 90; i++)
        {
            Clock.Advance(1 / 60f);
            scene.Step();
            Assert.Equal(Vector3.Zero, agent.Velocity);
        }
        Near(new(2, 0, 0), agent.Transform.Position, 0);

        agent.MaxSpeed = 8;
        agent.Destination = Tile(2, 0);
        Run(agent, .3f);
        var speed = agent.Velocity.Length();
        // Pushes the walking agent aside. It must go on from the new place: two frames later its
        // speed has not dropped and it has barely turned back towards the old line.
        agent.Transform.Position += new Vector3(0, 0, 2);
        Run(agent, .02f);
        Assert.InRange(agent.Velocity.Length(), speed - .01f, 8.01f);
        Assert.InRange(agent.Transform.Position.Z, 1.8f, 2);
    }

    [Theory]
    [InlineData("  ")]
    [InlineData("# ")]
    public void Without_speed_an_agent_keeps_to_the_land_and_to_its_ladder_until_it_lets_go(string beyond)
    {
        Land(beyond, "01");
        Ladder(Tile(1, 0, 1), Tile(0, 0));
        graph.Scan();
        // Starts at z 4, one unit past the edge of its tile, in the sea or in the building
        // depending on the case. KeepInside has to bring it back to z 3 although its speed is 0.
        var pushed = Agent(Tile(0, 0) + new Vector3(0, 0, 4), Tile(0, 0));
        pushed.KeepInside = true;
        pushed.MaxSpeed = 0;
        var climber = Agent(Tile(1, 0, 1), Tile(0, 0));
        // Stepping the scene moves both agents. One second brings the climber part of the way up,
        // as the range below confirms.
        Run(climber, 1);
        var onLadder = climber.Transform.Position;
        Assert.InRange(onLadder.Y, -7, -2);

        climber.MaxSpeed = 0;
        Wait();
        Near(Tile(0, 0) + new Vector3(0, 0, 3), pushed.Transform.Position, .1f);
        // Without speed the climber hangs where it was; only LetGo makes it drop to the lower
        // level.
        Near(onLadder, climber.Transform.Position, 1e-3f);

        climber.LetGo();
        Wait();
        Assert.Equal(-9, climber.Transform.Position.Y, 1e-3f);

        void Wait()
        {
            // Run stops as soon as the climber stands, so one long call would end after a frame.
            // 90 short calls give a frame each, 1.5 seconds in all.
            for (var i = 0; i < 90; i++) Run(climber, .01f);
        }
    }

    [Fact]
    public void Who_dies_on_a_ladder_falls_from_where_he_is_seen_and_does_not_lie_in_the_air()
    {
        Land("01");
        Ladder(Tile(1, 0, 1), Tile(0, 0));
        graph.Scan();
        var climber = Agent(Tile(1, 0, 1), Tile(0, 0));
        var figure = new SceneObject("figure", climber.Transform).AddComponent<CrowdBody>();
        climber.Body = figure;
        Run(climber, 1);
        // Sets the figure 1.5 above its agent, so that the place where it is seen differs from the
        // place of the agent.
        figure.StartAt(new(.1f, 1.5f, 0));
        var seen = figure.Transform.Position;
        Assert.InRange(seen.Y, -6, -1);

        climber.LetGo();
        // Letting go must not make the figure jump to its agent; the fall begins where it was
        // seen.
        Near(seen, figure.Transform.Position, 1e-3f);
        for (var frame = 0; frame < 36; frame++)
        {
            Clock.Advance(1 / 60f);
            scene.Step();
        }
        // The figure itself is measured here, not the agent: .6 seconds later it has to lie on the
        // lower ground.
        Assert.Equal(-9, figure.Transform.Position.Y, 1e-3f);
    }

    [Theory]
    [InlineData(1, 2.8f, 1.1f)]
    [InlineData(0, 2.8f, 2.8f)]
    [InlineData(0, -2.8f, -1.1f)]
    public void Who_dies_at_the_shore_does_not_come_to_lie_in_the_air_beyond(int column, float from, float to)
    {
        Land("00");
        // The third tile is only awaited and must count as sea. So x 2.8 on the second tile is at
        // the shore and ends at 1.1, which is 1.9 inside the edge. The same x on the first tile
        // borders on real land and stays.
        Land("  0").IsAwaited = true;
        graph.Scan();
        var agent = Agent(Tile(column, 0) + new Vector3(from, 0, 0));
        agent.LetGo();
        for (var frame = 0; frame < 36; frame++)
        {
            Clock.Advance(1 / 60f);
            scene.Step();
        }
        Near(Tile(column, 0) + new Vector3(to, 0, 0), agent.Transform.Position, .01f);
    }

    [Fact]
    public void A_new_destination_every_frame_does_not_slow_the_agent()
    {
        Land("000000000");
        graph.Scan();
        var agent = Agent(Tile(0, 0));
        // The fixed seed makes the run repeatable.
        var random = new RandomSource(1);
        for (var i = 0; i < 60; i++)
        {
            agent.Destination = Tile(8, 0) + new Vector3(random.Range(-1f, 1f), 0, random.Range(-1f, 1f));
            Clock.Advance(1 / 60f);
            scene.Step();
        }
        // One second at speed 8 would give 8 units, less a little for setting off. An agent that
        // began anew with each destination would fall far behind that.
        Assert.InRange(agent.Transform.Position.X, 7, 8);
        Assert.InRange(agent.Velocity.Length(), 7.9f, 8.1f);

        // Time that stands still is a stand, not a division by nothing.
        Clock.Advance(0);
        scene.Step();
        Assert.Equal(Vector3.Zero, agent.Velocity);
    }

    [Fact]
    public void Off_the_land_an_agent_falls_or_comes_back()
    {
        Land("0");
        graph.Scan();
        // The three agents start beyond the edge at x 3 and differ only in Gravity and KeepInside.
        var falling = Agent(new(10, 0, 0));
        falling.Gravity = Engine.Physics.Gravity;
        var kept = Agent(new(5, 0, 0));
        kept.KeepInside = true;
        var rider = Agent(new(10, 0, 0));
        for (var i = 0; i < 300; i++)
        {
            Clock.Advance(1 / 60f);
            scene.Step();
        }
        // After 5 seconds, a free fall at 9.81 would have come to about 123 units.
        Assert.True(falling.Transform.Position.Y < -100);
        Assert.InRange(kept.Transform.Position.X, 2.4f, 3);
        // With neither gravity nor KeepInside an agent off the land stays put, which is what lets
        // it ride on drifting land.
        Near(new(10, 0, 0), rider.Transform.Position, 0);
    }

    [Fact]
    public void An_agent_that_was_switched_off_starts_anew_from_its_new_place()
    {
        Land("0000");
        graph.Scan();
        var agent = Agent(Tile(0, 0), Tile(3, 0));
        Run(agent, .5f);
        // Switching off drops the destination: the agent afterwards rests at column 2 although it
        // was on its way to column 3.
        agent.SceneObject.SetActive(false);
        agent.Transform.Position = Tile(2, 0);
        agent.SceneObject.SetActive(true);
        Run(agent, .5f);
        Near(Tile(2, 0), agent.Transform.Position, 0);
        agent.Destination = Tile(3, 0);
        // Teleport, by contrast, keeps the destination that was set just before it, and the agent
        // walks there from column 1.
        agent.Teleport(Tile(1, 0));
        Run(agent);
        Near(Tile(3, 0), agent.Transform.Position);
    }

    [Fact]
    public void Routes_are_dense_and_spread_along_ladders()
    {
        Land("100", "1 0");
        Ladder(Tile(0, 1, 1), Tile(1, 1));
        graph.Scan();
        var route = new List<Vector3>();
        graph.FindRoute(Tile(0, 0, 1), Tile(2, 0), route);
        Near(Tile(0, 0, 1), route[0], 0);
        Near(Tile(2, 0), route[^1], 0);
        // Neighbouring points are at most 1 apart, and the lower bound rules out points that
        // coincide.
        for (var i = 1; i < route.Count; i++) Assert.InRange(Vector3.Distance(route[i - 1], route[i]), .01f, 1.001f);
        // A climb of 8.8 with a point per unit gives about 8 or 9 points on the ladder.
        Assert.InRange(route.Count(point => point.Y is > -8.9f and < -.1f), 7, 10);

        // Fills the list once more, so that finding it empty below shows that a failed search
        // clears it.
        graph.FindRoute(Tile(0, 0, 1), Tile(2, 0), route);
        // ToArray fixes the list first, as switching ladders off could change what Live walks
        // over.
        foreach (var ladder in scene.Live<NavigationLink>().ToArray()) ladder.SceneObject.SetActive(false);
        // Draws the steps of the scan to their end, so that the graph is up to date before the
        // next search.
        foreach (var _ in graph.ScanSteps()) { }
        graph.FindRoute(Tile(0, 0, 1), Tile(2, 0), route);
        Assert.Empty(route);
    }

    [Theory]
    [InlineData(1, 0, 2, 0, 0)]
    [InlineData(1, .25f, 2, 0, 0)]
    [InlineData(5, 0, 0, 4, 0)]
    [InlineData(-4, -9, 0, 1, 0)]
    public void The_nearest_place_is_measured_from_above(float x, float y, float z, float squared, float height)
    {
        // The tile ends at x 3 and -3, and the building beside it is no place to stand. From x 5
        // it is 2 to the edge, squared 4; from x -4 it is 1, and the 9 units of height do not
        // count.
        Land("0#");
        graph.Scan();
        var place = graph.Nearest(new(x, y, z))!.Value;
        Assert.Equal(squared, place.SquaredDistance, 4);
        Assert.Equal(height, place.Position.Y);
    }

    [Fact]
    public void Tiles_of_one_level_have_one_height_whatever_they_hang_on()
    {
        var parent = scene.Create("tilted").Transform;
        parent.LocalScale = new(1, 3, 1);
        parent.Position = new(0, -.3f, 0);
        var odd = Land(" 0");
        // In the world the height is .1 * 3 - .3, which is 0 but for rounding. Comparing the bits
        // shows whether that remainder has been removed; an ordinary tolerance would hide it.
        odd.Tiles = [new(new(6, .1f, 0))];
        odd.Transform.SetParent(parent, keepWorld: false);
        Land("0");
        graph.Scan();
        var there = graph.Nearest(Tile(0, 0))!.Value.Position.Y;
        Assert.Equal(BitConverter.SingleToInt32Bits(there), BitConverter.SingleToInt32Bits(graph.Nearest(Tile(1, 0))!.Value.Position.Y));
    }

    [Fact]
    public void A_body_that_hurries_after_another_past_a_bay_stays_on_the_land()
    {
        Land(
            "0000",
            "0 00");
        graph.Scan();
        var friend = Agent(Tile(3, 1));
        var agent = Agent(Tile(0, 1) + new Vector3(-2, 0, -2), Tile(3, 1));
        foreach (var one in new[] { friend, agent })
        {
            one.MaxSpeed = 10;
            one.Body = new SceneObject("figure", one.Transform).AddComponent<CrowdBody>();
        }
        // Puts the figure at (-3, 0, 0), apart from its agent. The straight line from there to the
        // friend crosses the bay between x 3 and 9, so hurrying directly would leave the land.
        agent.Body!.StartAt(new(-1, 0, -4));
        (agent.Body.Partner, agent.Body.Reach) = (friend.Body, 2);
        Run(agent, watch: _ => Assert.True(graph.Stand(agent.Body.Transform.Position) >= 0, $"{agent.Body.Transform.Position} is in the bay"));
        Near(friend.Transform.Position, agent.Body.Transform.Position, 3);
    }
}
