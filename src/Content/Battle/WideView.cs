using System.Numerics;
using Ecs;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.CameraFeature;
using static GameMatcher;

namespace Content.Battle;

/// <summary>
/// In a window wider than the upright strip the island stands as large as it fits between the bars, and land that sets out comes
/// into sight. The game moves the rig's parts as ever; this chooses the lens and shifts the whole rig across the view.
/// </summary>
sealed class WideView : Component, ILateStep
{
    /// <summary>Above the ground: squads with their banners, and buildings with their signs.</summary>
    const float Headroom = 8, Roof = 14;

    /// <summary>From the lowest ground down to the sea, and from a tile's middle out to the surf.</summary>
    const float SeaDepth = 4, Surf = 3.6f;

    /// <summary>Close up, the lowest ground may lie at the lower edge, and the surf below it.</summary>
    const float WithoutSurf = .75f;

    /// <summary>From the strip's width up to this one its own view gives way.</summary>
    const float FreeWidth = 560;

    readonly IGroup<AppStateEntity> results =
        Contexts.sharedInstance.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> rigs = Contexts.sharedInstance.camera.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraZoomDistance);
    readonly IGroup<GameEntity> chunks = Contexts.sharedInstance.game.AllOf(IslandChunk, IslandChunkNumber);
    readonly IGroup<GameEntity> joined = Contexts.sharedInstance.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedState);
    readonly IGroup<GameEntity> tiles = Contexts.sharedInstance.game.AllOf(Tile, Node, IslandChunkNumber);

    readonly Fitting across = new(), upwards = new();
    Vector3 eye, right, up, forward;

    /// <summary>What the interface leaves free above and below the island.</summary>
    float top, bottom;

    /// <inheritdoc cref="Fit"/>
    Vector3 shown;

    /// <summary>The window's width for which this holds: another shape is framed at once, everything else glides.</summary>
    float width;

    public required Camera Camera { get; init; }
    public required Transform Pivot { get; init; }
    public required Transform Slider { get; init; }
    public required WideFraming Framing { get; init; }

    public void LateStep()
    {
        var share = Maths.Smooth(Maths.Clamp01((Screen.Width - Screen.NarrowWidth) / (FreeWidth - Screen.NarrowWidth)));
        if (share == 0 || !Camera.Enabled || rigs.First is not { } rig || joined.IsEmpty)
        {
            (width, Camera.Lens, Transform.LocalPosition) = (0, 1, Vector3.Zero);
            return;
        }
        // What the game frames, without the player's zoom.
        (right, up, forward) = (Pivot.Right, Pivot.Up, Pivot.Forward);
        eye = Pivot.LocalPosition + Slider.LocalPosition.Z * forward;
        var distance = -Slider.LocalPosition.Z;
        (top, bottom) = results.First is { } result
            ? (Framing.ResultTop, result.isAppStateVictory ? Framing.VictoryBottom : Framing.DefeatBottom)
            : (Framing.Top, Maths.Lerp(Framing.BottomAboveSquads, Framing.Bottom, Screen.Wideness));

        var wanted = Fit(distance, rig);
        shown = width == Screen.Width ? Vector3.Lerp(shown, wanted, 1 - MathF.Exp(-Framing.Speed * Time.deltaTimeCamera)) : wanted;
        width = Screen.Width;

        var full = MathF.Tan(Camera.FieldOfView * Maths.ToRadians / 2) * distance;
        Camera.Lens = Maths.Lerp(1, full / shown.Z, share);
        Transform.LocalPosition = share * (right * shown.X + up * (shown.Y + LiftOf(rig, distance)));
    }

    /// <summary>The view's middle from the pivot, to the right and up, and half the height that is seen there.</summary>
    Vector3 Fit(float distance, CameraEntity rig)
    {
        var sea = float.MaxValue;
        foreach (var tile in tiles) sea = MathF.Min(sea, tile.node.value.position.Y - SeaDepth);
        across.Clear();
        upwards.Clear();
        foreach (var chunk in chunks)
            if (chunk.isIslandChunkConnectedState || chunk.isIslandChunkInfluence) AddLand(chunk, sea);

        var reach = MathF.Max(Framing.LeastHeight / 2 / distance, MathF.Max(across.Widen(), upwards.Widen()));
        Vector2 middle = new(across.MiddleAt(reach), upwards.MiddleAt(reach));
        var island = across.Count;
        if (results.IsEmpty && !rig.isCameraZoomInState)
            foreach (var chunk in chunks)
                if (chunk.isIslandChunkMoveState) AddArriving(chunk);
        if (across.Count > island)
        {
            // Where not everything fits, the island comes first.
            var whole = MathF.Max(reach, MathF.Max(across.Widen(), upwards.Widen()));
            reach = MathF.Min(whole, reach * Framing.MostPullBack);
            middle = new(across.Clamp(middle.X, whole, across.Count), upwards.Clamp(middle.Y, whole, across.Count));
            middle = new(across.Clamp(middle.X, reach, island), upwards.Clamp(middle.Y, reach, island));
        }
        return new(middle, reach * distance);
    }

    void AddLand(GameEntity chunk, float sea)
    {
        foreach (var tile in tiles)
        {
            if (tile.islandChunkNumber.value != chunk.islandChunkNumber.value) continue;
            var ground = tile.node.value.position;
            Add(ground + Vector3.UnitY * (tile.node.value.buildingIndex < 0 ? Headroom : Roof), Framing.Side, top, bottom);
            for (var corner = 0; corner < 4; corner++)
            {
                var edge = ground + new Vector3((corner & 1) == 0 ? Surf : -Surf, 0, (corner & 2) == 0 ? Surf : -Surf);
                Add(edge, Framing.Side, top, bottom);
                Add(edge with { Y = sea }, Framing.Side, top, bottom);
            }
        }
    }

    /// <summary>Land may come in beside the squads' cards, but not behind them.</summary>
    void AddArriving(GameEntity chunk)
    {
        const float cards = 330, beside = 90;
        foreach (var tile in tiles)
        {
            if (tile.islandChunkNumber.value != chunk.islandChunkNumber.value) continue;
            var place = tile.node.value.position + chunk.transform.value.Position;
            var behind = Maths.Clamp01((cards + beside - Camera.WorldToScreen(place).X) / beside);
            Add(place, Framing.Arriving, Framing.Arriving, Maths.Lerp(Framing.Arriving, Framing.BottomAboveSquads, behind));
        }
    }

    /// <summary>Keeps a point of the world so far away from the window's edges.</summary>
    void Add(Vector3 point, float side, float top, float bottom)
    {
        var seen = point - eye;
        var depth = Vector3.Dot(seen, forward);
        var wide = depth * (Screen.Width - 2 * side) / Screen.Height;
        across.Add(Vector3.Dot(seen, right), -wide, wide);
        upwards.Add(Vector3.Dot(seen, up), depth * (2 * bottom / Screen.Height - 1), depth * (1 - 2 * top / Screen.Height));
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
        var foot = (2 * bottom / Screen.Height - 1) * WithoutSurf;
        var summit = 1 - 2 * top / Screen.Height;
        return lost * Maths.Lerp(foot, summit, lifted) - near.Y;
    }

    /// <summary>How far a picture has to reach along one axis, at a distance of one, for points to lie between their edges.</summary>
    sealed class Fitting
    {
        /// <summary>Where a point lies, and how far its edges move for each unit of reach.</summary>
        readonly List<(float At, float Low, float High)> points = [];

        public int Count => points.Count;

        public void Clear() => points.Clear();

        public void Add(float at, float low, float high) => points.Add((at, low, high));

        /// <summary>The least reach. Every step solves for the two points that are farthest out, so few are needed.</summary>
        public float Widen()
        {
            const int steps = 8;
            var reach = 0f;
            for (var i = 0; i < steps; i++)
            {
                var (lowest, highest) = FindOutermost(reach, Count);
                var missing = points[highest].At - reach * points[highest].High - (points[lowest].At - reach * points[lowest].Low);
                if (missing <= 0) break;
                reach += missing / (points[highest].High - points[lowest].Low);
            }
            return reach;
        }

        /// <summary>In the middle of the places that the picture's own middle may take.</summary>
        public float MiddleAt(float reach)
        {
            var (least, most) = FindMiddles(reach, Count);
            return (least + most) / 2;
        }

        /// <summary>Moves the picture's middle no farther than the first points need.</summary>
        public float Clamp(float middle, float reach, int count)
        {
            var (least, most) = FindMiddles(reach, count);
            return least < most ? Math.Clamp(middle, least, most) : (least + most) / 2;
        }

        (float Least, float Most) FindMiddles(float reach, int count)
        {
            var (lowest, highest) = FindOutermost(reach, count);
            return (points[highest].At - reach * points[highest].High, points[lowest].At - reach * points[lowest].Low);
        }

        (int Lowest, int Highest) FindOutermost(float reach, int count)
        {
            int lowest = 0, highest = 0;
            for (var i = 1; i < count; i++)
            {
                if (points[i].At - reach * points[i].Low < points[lowest].At - reach * points[lowest].Low) lowest = i;
                if (points[i].At - reach * points[i].High > points[highest].At - reach * points[highest].High) highest = i;
            }
            return (lowest, highest);
        }
    }
}
