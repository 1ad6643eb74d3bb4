/*
 * Measures four costs of the entity world: walking a group, flipping a flag that many groups
 * watch, a frame in which systems find nothing, and a frame with steady changes. Each measurement
 * builds its own Contexts, so entities of one do not burden the groups of another. The first two
 * report ratios against plain collections timed in the same comparison, which makes them depend
 * less on the machine. Two of them also check that the work really took place and throw if it did
 * not, since a figure for skipped work would look splendid.
 */
using Ecs;
using Game.Runtime.Features.GameFeatures.HealthFeature;

namespace Bench;

/// <summary>The entity world, measured on the real game context with all its components.</summary>
public static class EcsBench
{
    public static void Run()
    {
        Walk();
        WatchedFlag();
        IdleFrame();
        SteadyFrame();
    }

    /// <summary>
    /// All three loops lower the health of the same 1000 units, so the ratios show what the way to
    /// the component costs. The value is written straight into the component, not through
    /// ReplaceUnitHealth.
    /// </summary>
    static void Walk()
    {
        var contexts = new Contexts();
        var group = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitHealth));
        var plain = new PlainUnit[1000];
        for (var i = 0; i < plain.Length; i++)
        {
            var unit = contexts.game.CreateEntity();
            unit.isUnit = true;
            unit.AddUnitHealth(100);
            // Shares the entity's own component instead of copying it, so both walks touch the
            // same memory at the end.
            plain[i] = new PlainUnit { health = unit.unitHealth };
        }
        var same = group.GetEntities().ToArray();

        // The times come back in the order of the actions: 0 is the group, 1 the array, 2 the
        // plain objects.
        var times = Measure.Compare(200,
            () => { foreach (var unit in group.GetEntities()) unit.unitHealth.value -= 0.001f; },
            () => { foreach (var unit in same) unit.unitHealth.value -= 0.001f; },
            () => { foreach (var unit in plain) unit.health.value -= 0.001f; });
        Measure.Report("entities: walk of a group against an array of the same entities", times[0] / times[1], 2, "times");
        Measure.Report("entities: walk of a group against plain objects with a field", times[0] / times[2], 3, "times");
    }

    sealed class PlainUnit { public required UnitHealthComponent health; }

    static void WatchedFlag()
    {
        var contexts = new Contexts();
        var game = contexts.game;
        var watched = new[]
        {
            GameMatcher.Unit, GameMatcher.UnitHero, GameMatcher.UnitPlayer, GameMatcher.UnitAlive, GameMatcher.UnitHealth,
            GameMatcher.Id, GameMatcher.ActiveState, GameMatcher.UnitMelee, GameMatcher.Selectable,
        };
        // Nine groups pair Idle with another component and the tenth wants Idle alone, so one flip
        // of the flag concerns all ten.
        var groups = watched.Select(matcher => game.GetGroup(GameMatcher.AllOf(GameMatcher.Idle, matcher)))
            .Append(game.GetGroup(GameMatcher.Idle)).ToArray();

        var units = Enumerable.Range(0, 200).Select(i =>
        {
            var unit = game.CreateEntity();
            unit.isUnit = unit.isUnitHero = unit.isUnitPlayer = unit.isUnitAlive = unit.isActiveState = unit.isUnitMelee = unit.isSelectable = true;
            unit.AddId(i);
            unit.AddUnitHealth(1);
            // Unit 0 alone starts without the flag. It has everything else the groups ask for, so
            // setting Idle later brings it into each of them.
            unit.isIdle = i > 0;
            return unit;
        }).ToArray();
        // Of 200 units 199 are idle, and each group must hold just these. A component left out
        // above would empty a group and make the flip look cheaper than it is.
        if (groups.Any(group => group.count != units.Length - 1))
            throw new InvalidOperationException("The groups do not watch the flag.");

        // Copies of the groups' contents, so the sets are as full as the groups when the same unit
        // goes in and out.
        var sets = groups.Select(group => new HashSet<GameEntity>(group.GetEntities())).ToArray();
        var unit = units[0];
        var times = Measure.Compare(2000,
            () =>
            {
                foreach (var set in sets)
                    set.Add(unit);
                foreach (var set in sets)
                    set.Remove(unit);
            },
            () =>
            {
                // On and off again within one run, so that each run starts from the same state, as
                // the sets do.
                unit.isIdle = true;
                unit.isIdle = false;
            });
        Measure.Report("entities: a flag watched by ten groups against ten hash sets", times[1] / times[0], 3, "times");
    }

    /// <summary>Half of the systems look at a group, the others wait for changes; none finds anything.</summary>
    static void IdleFrame()
    {
        const int Count = 600;
        var contexts = new Contexts();
        var systems = new Systems();
        // The cast demands that each public property of GameMatcher is a static matcher of game
        // entities; one of another kind would throw here.
        var matchers = typeof(GameMatcher).GetProperties().Select(property => (Matcher<GameEntity>)property.GetValue(null)!).ToArray();
        // Each turn adds two systems, so 300 turns make 600. The remainder starts over at the
        // first matcher when there are fewer than 300.
        for (var i = 0; i < Count / 2; i++)
        {
            systems.Add(new IdleSystem(contexts.game.GetGroup(matchers[i % matchers.Length])));
            systems.Add(new IdleReactiveSystem(contexts.game, matchers[i % matchers.Length]));
        }
        // The context has no entities, so groups and collectors stay empty. Dividing by 1000 turns
        // the nanoseconds of Compare into microseconds.
        Measure.Report($"entities: a frame of {Count} systems with nothing to do", Measure.Compare(100, systems.Execute)[0] / 1000, 20, "µs");
    }

    sealed class IdleSystem(IGroup<GameEntity> group) : IExecuteSystem
    {
        public void Execute()
        {
            foreach (var entity in group.GetEntities())
                entity.isUnit = false;
        }
    }

    sealed class IdleReactiveSystem(GameContext context, Matcher<GameEntity> matcher) : ReactiveSystem<GameEntity>(context)
    {
        protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(matcher.Added());

        protected override bool Filter(GameEntity entity) => true;

        protected override void Execute(List<GameEntity> entities) { }
    }

    static void SteadyFrame()
    {
        var contexts = new Contexts();
        // The order matters: the fight changes health first, so that the event systems can tell
        // the listeners within the same frame.
        var systems = new Systems().Add(new FightSystem(contexts)).Add(new GameEventSystems(contexts)).Add(new GameCleanupSystems(contexts));
        var bar = new HealthBar();
        const int Units = 100;
        var frames = 0;
        for (var i = 0; i < Units; i++)
        {
            var unit = contexts.game.CreateEntity();
            unit.isUnit = true;
            unit.AddUnitHealth(100);
            unit.AddUnitHealthListener(bar);
        }
        // Lets lists and pools grow to their final size first, so that their growth is not counted
        // as garbage of a steady frame.
        Frames(300);
        Measure.Report("entities: garbage of a frame of flags, requests, events", Measure.Garbage(() => Frames(1), 1000), 0, "bytes");
        // Each unit must report once a frame: 300 frames of 100 units make 30,000 calls. Frames
        // does the counting, so extra runs by Measure do no harm.
        if (bar.calls != Units * frames)
            throw new InvalidOperationException($"The health bar was told {bar.calls} times.");

        void Frames(int count)
        {
            frames += count;
            for (var frame = 0; frame < count; frame++)
            {
                systems.Execute();
                systems.Cleanup();
            }
        }
    }

    /// <summary>Does each frame what a battle does: flags come and go, values are replaced, a request is made and served.</summary>
    sealed class FightSystem(Contexts contexts) : IExecuteSystem
    {
        readonly IGroup<GameEntity> units = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Unit, GameMatcher.UnitHealth));
        readonly IGroup<GameEntity> hit = contexts.game.GetGroup(GameMatcher.UnitHighlightGetDamage);
        readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestHit);

        public void Execute()
        {
            // Takes off the flags of the frame before; the first frame finds none. Clearing a flag
            // drops the unit from the group being walked, so GetEntities must bear that.
            foreach (var unit in hit.GetEntities())
                unit.isUnitHighlightGetDamage = false;
            foreach (var unit in units.GetEntities())
            {
                unit.ReplaceUnitHealth(unit.unitHealth.value - 0.01f);
                unit.isUnitHighlightGetDamage = true;
                unit.isUnitClearHighlightGetDamage = true;
            }
            // Made and destroyed within one Execute, so requests do not pile up from frame to
            // frame.
            contexts.game.CreateEntity().AddRequestHit(1, 2, 3, 3, default);
            foreach (var request in requests.GetEntities())
                request.Destroy();
        }
    }

    sealed class HealthBar : IUnitHealthListener
    {
        public int calls;

        public void OnUnitHealth(GameEntity entity, float value) => calls++;
    }
}
