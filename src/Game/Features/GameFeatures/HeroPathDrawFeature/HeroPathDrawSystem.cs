/*
 * Turns requests to show or stop a hero's path into reused path and dot entities, and retires them
 * as the hero advances. A start request finds a route over the tiles and hands its positions to
 * the path's view, which answers with one request for each dot. The tracing systems then compare
 * the hero's position with the trail's end and with the dots. UnitHeroId marks an entity as in
 * use: adding it takes the entity from the free group, and removing it gives the entity back.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

/// <summary>Shows where a hero is going, as a trail of dots in its squad's colour that sink and fade before it.</summary>
public sealed class HeroPathDrawSystem : Feature
{
    /// <summary>Share of their squared fading distance at which a dot, or the whole trail, is taken away.</summary>
    internal const float ReachedShare = 0.1f;
    /// <summary>
    /// In squared units, so 6 units of distance. With ReachedShare, a trail ends at 0.1 * 36 = 3.6,
    /// about 1.9 units from its target.
    /// </summary>
    internal const float FadeSqrDistance = 36;

    public HeroPathDrawSystem(Contexts contexts)
    {
        // Runs ahead of the stop system, so that the request raised by a death is there when stops
        // are served.
        Add(new HeroDeadEventSystem(contexts));
        Add(new StopDrawHeroPathSystem(contexts));
        // Runs after the stop system, so that a path released in this pass is already free to be
        // shown again.
        Add(new StartDrawHeroPathSystem(contexts));
        Add(new HeroPathDrawTraceHeroMoveSystem(contexts));
        // Runs ahead of the dots' tracing, which then sets the height and alpha of a new dot in
        // the same pass.
        Add(new CreateHeroPathPointDrawSystem(contexts));
        Add(new HeroPathPointDrawTraceHeroMoveSystem(contexts));
    }
}

static class HeroPathExtensions
{
    /// <summary>
    /// Hides the dot and returns it to the free group. Its other components stay and are replaced
    /// at the next use. The dot must carry UnitHeroId when this is called.
    /// </summary>
    public static void ReleaseDot(this GameEntity dot)
    {
        dot.sceneObject.value.SetActive(false);
        dot.RemoveUnitHeroId();
    }
}

public sealed class HeroDeadEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitHero, Id, UnitPlayer, UnitDeadEvent);

    public void Execute()
    {
        // Raised whether or not the hero shows a path; without one, the stop finds nothing to
        // release.
        foreach (var hero in dead) contexts.game.CreateEntity().AddRequestStopDrawHeroPath(hero.id.value);
    }
}

public sealed class StopDrawHeroPathSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestStopDrawHeroPath)
{
    readonly IGroup<GameEntity> paths = contexts.game.AllOf(HeroPathDraw, UnitHeroId, TileId);
    readonly IGroup<GameEntity> dots = contexts.game.AllOf(HeroPathPointDraw, UnitHeroId);

    protected override void Serve(GameEntity request)
    {
        var heroId = request.requestStopDrawHeroPath.heroId;
        if (paths.FindOfHero(heroId) is { } path)
        {
            // The tile id is needed for this request, so it is read before the component is
            // removed below.
            contexts.game.CreateEntity().AddRequestResetTileHighlightDestinationPoint(path.tileId.value);
            path.RemoveUnitHeroId();
            path.RemoveTileId();
        }
        // Outside the check above, so dots are released even if no path was found for the hero.
        foreach (var dot in dots)
            if (dot.unitHeroId.value == heroId) dot.ReleaseDot();
    }
}

/// <summary>A request for a hero that shows a path already waits a frame, for that one to be taken away.</summary>
public sealed class StartDrawHeroPathSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Both are squared: 0.0036 stands for 0.06 units.
    /// </summary>
    const float EqualSqrDistance = 0.01f, SamePlaceSqrDistance = 0.0036f;

    readonly IGroup<GameEntity> requests = contexts.game.AllOf(RequestStartDrawHeroPath);
    readonly IGroup<GameEntity> shownPaths = contexts.game.AllOf(HeroPathDraw, UnitHeroId, TileId);
    readonly IGroup<GameEntity> freePaths = contexts.game.GetGroup(AllOf(HeroPathDraw).NoneOf(UnitHeroId));
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitPlayer, Id, UnitAlive, UnitSquadColor, CurrentTileId, TargetTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    public void Execute()
    {
        foreach (var request in requests)
        {
            var asked = request.requestStartDrawHeroPath;
            if (shownPaths.FindOfHero(asked.heroId) != null)
            {
                contexts.game.CreateEntity().AddRequestStopDrawHeroPath(asked.heroId);
                // The request is kept alive here. The stop is served ahead of this system in the
                // next pass, and the request then finds the hero without a path.
                continue;
            }
            // The values are taken out of the request's component before the request is destroyed.
            var hero = heroes.Find(asked.heroId);
            var (target, highlightsTile) = (asked.targetPosition, asked.highlightTile);
            request.Destroy();
            // A hero that is missing from the group, or already on its target tile, gets no path,
            // and the request is spent all the same.
            if (hero != null && hero.currentTileId.value != hero.targetTileId.value) Show(hero, target, highlightsTile);
        }
    }

    void Show(GameEntity hero, Vector3 target, bool highlightsTile)
    {
        // The three early returns come before a path is taken or created, so a failed search
        // leaves nothing to undo.
        if (tiles.Find(hero.currentTileId.value) is not { } start) return;
        if (!GameFeaturesTool.TryGetNearestTileFromRelativePosition(target, hero.Position, out var end, tiles, EqualSqrDistance)) return;
        if (GameFeaturesTool.GetPath(start, end) is not { } route) return;

        // A target 0.05 units from the tile's position (0.0025 squared) adds nothing; one 0.1
        // units away (0.01) becomes an extra last position after the route.
        var endsBesideTile = Vector3.DistanceSquared(target, end.Position) >= SamePlaceSqrDistance;
        var positions = new Vector3[route.Count + (endsBesideTile ? 1 : 0)];
        for (var i = 0; i < positions.Length; i++) positions[i] = i < route.Count ? route[i].Position : target;

        var path = freePaths.First ?? RootConfig.Instance.gameSettings.HeroPathDraw.Instantiate(PoolParent.HeroPathDraw).Ctor(contexts.game);
        var color = hero.unitSquadColor.value;
        // Must come before StartDrawHeroPath is replaced, since the view reads the hero's id in
        // its handler and draws nothing without it.
        path.AddUnitHeroId(hero.id.value);
        path.AddTileId(end.id.value);
        path.ReplaceStartDrawHeroPath(positions, color);
        path.ReplaceHeroPathDrawPositions(target, HeroPathDrawSystem.FadeSqrDistance);
        path.isGameCleanup = true;
        if (highlightsTile) contexts.game.CreateEntity().AddRequestSetTileHighlightDestinationPoint(hero.id.value, end.id.value, color);
    }
}

/// <summary>Ends a trail when its hero is nearly there.</summary>
public sealed class HeroPathDrawTraceHeroMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> paths = contexts.game.AllOf(HeroPathDraw, UnitHeroId, HeroPathDrawPositions);
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;

    public void Execute()
    {
        foreach (var path in paths)
        {
            // Without a living hero there is no position to measure; the trail then stays until a
            // stop request.
            if (heroes.Find(path.unitHeroId.value) is not { } hero) continue;
            var end = path.heroPathDrawPositions;
            if (Vector3.DistanceSquared(hero.Position, end.target) / end.sqrDistance <= HeroPathDrawSystem.ReachedShare)
                contexts.game.CreateEntity().AddRequestStopDrawHeroPath(hero.id.value);
        }
    }
}

public sealed class CreateHeroPathPointDrawSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestCreateHeroPathPointDraw)
{
    readonly IGroup<GameEntity> freeDots = contexts.game.GetGroup(AllOf(HeroPathPointDraw).NoneOf(UnitHeroId));
    readonly IGroup<GameEntity> shownPaths = contexts.game.AllOf(HeroPathDraw, UnitHeroId, TileId);

    protected override void Serve(GameEntity request)
    {
        var asked = request.requestCreateHeroPathPointDraw;
        // Nobody would take away the dots of a trail that has ended meanwhile.
        if (shownPaths.FindOfHero(asked.herodId) == null) return;

        var dot = freeDots.First ?? RootConfig.Instance.gameSettings.HeroPathPointDraw.Instantiate(PoolParent.HeroPathDraw).Ctor(contexts.game);
        // The dot starts one unit above the asked position and sinks to one unit below it.
        var (high, low) = (asked.position + Vector3.UnitY, asked.position - Vector3.UnitY);
        dot.AddUnitHeroId(asked.herodId);
        dot.ReplaceHeroPathDrawColor(asked.color);
        // The squared gap of 4 plus 36 gives 40. A dot therefore starts to fade about 6.3 units
        // from its high place and is released at 4 squared, which is 2 units.
        dot.ReplaceHeroPathPointDrawPositions(high, low, Vector3.DistanceSquared(high, low) + HeroPathDrawSystem.FadeSqrDistance);
        dot.ReplaceHeroPathDrawShiftSlopePoint(asked.isSlopePoint);
        dot.isHeroPathPointPulseWhenAppear = true;
        dot.isGameCleanup = true;
        dot.transform.value.Position = high;
        dot.sceneObject.value.SetActive(true);
    }
}

/// <summary>Lets a dot sink and fade as its hero comes near.</summary>
public sealed class HeroPathPointDrawTraceHeroMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dots = contexts.game.AllOf(HeroPathPointDraw, UnitHeroId, HeroPathPointDrawPositions);
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;

    public void Execute()
    {
        foreach (var dot in dots)
        {
            if (heroes.Find(dot.unitHeroId.value) is not { } hero) continue;
            var places = dot.heroPathPointDrawPositions;
            // At a squared distance of 20 the share is 20 / 40 = 0.5: the dot is halfway down and
            // half transparent. Beyond 40 the clamp keeps it high and opaque.
            var share = Maths.Clamp01(Vector3.DistanceSquared(hero.Position, places.initial) / places.sqrDistance);
            dot.transform.value.Position = Vector3.Lerp(places.target, places.initial, share);
            dot.ReplaceHeroPathDrawColor(dot.heroPathDrawColor.value.WithAlpha(share));
            if (share <= HeroPathDrawSystem.ReachedShare) dot.ReleaseDot();
        }
    }
}
