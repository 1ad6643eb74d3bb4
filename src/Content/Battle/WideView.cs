using System.Numerics;
using Content.Islands.Meshes;
using Ecs;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.CameraFeature;
using static GameMatcher;

namespace Content.Battle;

/// <summary>
/// In a window wider than the upright strip the island and the land on its way to it stand as large as they fit between the bars.
/// The game moves the rig's parts as ever; this chooses the lens and shifts the whole rig across the view.
/// </summary>
sealed class WideView : Component, ILateStep
{
    /// <summary>Above the ground: squads with their banners, and buildings with their signs.</summary>
    const float Headroom = 8, Roof = 14;

    /// <summary>On land that comes in: above the ground to its raiders' heads, and from a tile's middle out to its edge.</summary>
    const float Heads = 5, Edge = 3;

    /// <summary>From a tile's middle out to the surf.</summary>
    const float Surf = 3.6f;

    /// <summary>Close up, the lowest ground may lie at the lower edge, and the surf below it.</summary>
    const float WithoutSurf = .75f;

    /// <summary>From the strip's width up to this one its own view gives way.</summary>
    const float FreeWidth = 600;

    readonly IGroup<AppStateEntity> results =
        Contexts.sharedInstance.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<AppStateEntity> loaded =
        Contexts.sharedInstance.appState.AllOf(AppStateMatcher.AppStateGameLoading, AppStateMatcher.AppStatePreEnd);
    readonly IGroup<CameraEntity> rigs = Contexts.sharedInstance.camera.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraZoomDistance);
    readonly IGroup<GameEntity> chunks = Contexts.sharedInstance.game.AllOf(IslandChunk, IslandChunkNumber);
    readonly IGroup<GameEntity> joined = Contexts.sharedInstance.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedState);
    readonly IGroup<GameEntity> tiles = Contexts.sharedInstance.game.AllOf(Tile, Node, IslandChunkNumber);

    readonly FreeRoom room = new();
    Vector3 right, up, forward;

    /// <summary>Views as <see cref="FreeRoom"/> finds them. The shown one follows the aim, so that its moves begin softly, too.</summary>
    Vector3 shown, aim;

    /// <summary>Units that the interface covers above and below. They place the island close up, so they glide to a result screen's.</summary>
    Vector2 bars;

    /// <summary>The window's width for which this holds.</summary>
    float width;

    /// <summary>Another shape is framed at once, and a new island while the loading screen hides how the rig turns to it. All else glides.</summary>
    bool FramesAtOnce => width != Screen.Width || !loaded.IsEmpty;

    public required Camera Camera { get; init; }
    public required Transform Pivot { get; init; }
    public required Transform Slider { get; init; }
    public required WideFraming Framing { get; init; }

    public void LateStep()
    {
        var wideness = Maths.Smooth(Maths.Clamp01((Screen.Width - Screen.NarrowWidth) / (FreeWidth - Screen.NarrowWidth)));
        if (wideness == 0 || !Camera.Enabled || rigs.First is not { } rig || joined.IsEmpty)
        {
            (width, Camera.Lens, Transform.LocalPosition) = (0, 1, Vector3.Zero);
            return;
        }
        // What the game frames, without the player's zoom.
        (right, up, forward) = (Pivot.Right, Pivot.Up, Pivot.Forward);
        var distance = -Slider.LocalPosition.Z;
        var (top, bottom) = results.First is { } result
            ? result.isAppStateVictory ? (Framing.VictoryTop, Framing.VictoryBottom) : (Framing.DefeatTop, Framing.DefeatBottom)
            : (Framing.Top, Framing.Bottom);
        bars = Vector2.Lerp(bars, new(top, bottom), FramesAtOnce ? 1 : ShareOf(Framing.Speed));
        room.Reset(Framing.Side, top, bottom, results.IsEmpty ? Framing.Squads : 0);
        if (rig.isCameraZoomInState) Follow(showsArriving: false, rig.cameraZoomSpeed.value);
        else Follow(showsArriving: results.IsEmpty, Framing.Speed);

        var full = MathF.Tan(Camera.FieldOfView * Maths.ToRadians / 2) * distance;
        Camera.Lens = Maths.Lerp(1, full / shown.Z, wideness);
        Transform.LocalPosition = wideness * (right * shown.X + up * (shown.Y + LiftOf(rig, distance)));
    }

    /// <summary>
    /// Makes room quickly for the island and the land on its way. It comes closer only slowly, and makes room for the next land as
    /// slowly, so that the view rests for most of a battle.
    /// </summary>
    void Follow(bool showsArriving, float speed)
    {
        var sea = float.MaxValue;
        foreach (var tile in tiles) sea = MathF.Min(sea, tile.node.value.position.Y - IslandShape.SeaDepth);
        foreach (var chunk in chunks)
            if (chunk.isIslandChunkConnectedState || chunk.isIslandChunkInfluence) AddLand(chunk, sea);
        var wanted = room.Centre();
        wanted.Z = MathF.Max(wanted.Z, Framing.LeastHeight / 2);
        var needed = wanted;
        if (showsArriving)
        {
            foreach (var chunk in chunks)
                if (chunk.isIslandChunkMoveState) AddArriving(chunk, chunk.transform.value.Position);
            needed = room.Fit(aim);
            if (FindNext() is { } next) AddArriving(next, next.transform.value.Position * Framing.Waiting);
            wanted = room.Fit(wanted);
        }
        if (FramesAtOnce) (width, aim, shown) = (Screen.Width, wanted, wanted);
        aim = Vector3.Lerp(aim, needed, ShareOf(speed));
        aim = Vector3.Lerp(aim, wanted, ShareOf(showsArriving ? Framing.CalmSpeed : speed));
        shown = Vector3.Lerp(shown, aim, ShareOf(speed));
    }

    static float ShareOf(float speed) => 1 - MathF.Exp(-speed * Time.deltaTimeCamera);

    /// <summary>The land that sets out next.</summary>
    GameEntity? FindNext()
    {
        GameEntity? next = null;
        foreach (var chunk in chunks)
        {
            if (chunk.isIslandChunkConnectedState || chunk.isIslandChunkMoveState) continue;
            if (next == null || chunk.islandChunkNumber.value < next.islandChunkNumber.value) next = chunk;
        }
        return next;
    }

    void AddLand(GameEntity chunk, float sea)
    {
        foreach (var tile in tiles)
        {
            if (tile.islandChunkNumber.value != chunk.islandChunkNumber.value) continue;
            var ground = tile.node.value.position;
            Add(ground + Vector3.UnitY * (tile.node.value.buildingIndex < 0 ? Headroom : Roof));
            for (var corner = 0; corner < 4; corner++)
            {
                var edge = CornerOf(ground, corner, Surf);
                Add(edge);
                Add(edge with { Y = sea });
            }
        }
    }

    void AddArriving(GameEntity chunk, Vector3 place)
    {
        foreach (var tile in tiles)
        {
            if (tile.islandChunkNumber.value != chunk.islandChunkNumber.value) continue;
            var ground = tile.node.value.position + place;
            Add(ground + Vector3.UnitY * Heads);
            for (var corner = 0; corner < 4; corner++) Add(CornerOf(ground, corner, Edge));
        }
    }

    static Vector3 CornerOf(Vector3 ground, int corner, float reach) =>
        ground + new Vector3((corner & 1) == 0 ? reach : -reach, 0, (corner & 2) == 0 ? reach : -reach);

    void Add(Vector3 point)
    {
        var seen = point - Pivot.LocalPosition;
        room.Add(new(Vector3.Dot(seen, right), Vector3.Dot(seen, up), 1 - Vector3.Dot(seen, forward) / Slider.LocalPosition.Z));
    }

    /// <summary>
    /// Close up, only a part of the island's height is seen: its foot at first, and its summits when the player has dragged the view
    /// all the way up.
    /// </summary>
    float LiftOf(CameraEntity rig, float distance)
    {
        var near = Camera.Transform.LocalPosition;
        if (near.Z <= 0) return 0;
        var lifted = Maths.Clamp01(near.Y / near.Z * rig.cameraZoomDistance.value / rig.cameraPanMaxOffset.value);
        var lost = shown.Z * near.Z / distance;
        var foot = (2 * bars.Y / Screen.Height - 1) * WithoutSurf;
        var summit = 1 - 2 * bars.X / Screen.Height;
        return lost * Maths.Lerp(foot, summit, lifted) - near.Y;
    }
}
