using System.Numerics;
using Content.Islands;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

namespace Content.Screens;

/// <summary>
/// The islet on which the chosen squad stands. Figures cannot play inside a canvas, so it is a small world of its own, with its own
/// layer, camera and light, that is switched on with the screen. Night falls on a squad that has not come yet.
/// </summary>
public sealed class BarracksYard : SquadStageView, IStep, IFollowWindow
{
    const float Yaw = 42;
    const float HeroSize = 1, FollowerSize = .58f;
    const float HopSeconds = .42f, HopGap = .07f, HopHeight = 1.5f;
    const float DuskSeconds = .45f;

    /// <summary>In a wide window that is narrower than this, the squad is seen from farther away, to find room beside the wall.</summary>
    const float RoomyWidth = 1080;

    /// <summary>In the order of the squad slots.</summary>
    public static readonly string[] Squads = ["swords", "bows", "spears", "mages"];

    static readonly Quaternion Turn = Maths.Euler(13.5f, Yaw, 0);
    static readonly int Layer = Layers.Get("Yard");
    static readonly Material Land = LandMaterial.Create("yard");
    static readonly IslandCell Top = new(0, 1), Ledge = new(1, 1);

    // Most other seeds put a tree or a rock in front of the hero.
    static readonly IslandShape Islet = new(2, 2, 3, [Top, Top, Top, Top]) { Seed = 9 };
    static readonly IslandShape Stack = new(2, 2, 3, [Ledge, Top, Top, Top]) { Seed = 2, Buildings = [new(BuildingKind.Monastery, [3])] };

    /// <summary>To the right of the hero and away from the viewer, in the order in which followers take them.</summary>
    static readonly Vector2[] FollowerPlaces =
        [new(-3.75f, -.6f), new(3.7f, -.6f), new(-3.9f, 4.6f), new(4.6f, 4.2f), new(2.7f, 5), new(-1.9f, 5.4f)];

    readonly List<(SkeletonAnimation Figure, Vector3 Place, float Size)> squad = [];
    SceneObject? world;
    SceneObject eye = null!;
    Surroundings surroundings = null!;
    int shownSlot = -1;
    float sinceChosen;
    float night;
    bool isNight;

    /// <summary>The figures that are seen large here, squad by squad.</summary>
    public static string[][] Casts => [.. Squads.Select(static squad => (string[])[$"{squad}-hero", $"{squad}-follower"])];

    /// <summary>Stands in the yard also while the screen is closed.</summary>
    public SkeletonAnimation? Hero => squad.Count > 0 ? squad[0].Figure : null;

    public override void Show(int slot, int followers, bool isUnlocked)
    {
        if (world == null)
        {
            world = BuildWorld();
            FollowWindow();
        }
        isNight = !isUnlocked;
        if (slot == shownSlot) return;
        shownSlot = slot;
        sinceChosen = 0;

        foreach (var member in squad) member.Figure.SceneObject.Destroy();
        squad.Clear();
        Stand($"{Squads[slot]}-hero", At(0, 0, 0), HeroSize);
        foreach (var place in FollowerPlaces.Take(followers)) Stand($"{Squads[slot]}-follower", At(place.X, 0, place.Y), FollowerSize);
        PlaceSquad();
    }

    public override void Cheer(bool isCheering)
    {
        foreach (var member in squad) member.Figure.SetAnimation(isCheering ? "cheer" : "idle", loop: true);
    }

    public void Step()
    {
        if (world == null) return;
        if (sinceChosen < HopSeconds + squad.Count * HopGap)
        {
            sinceChosen += Clock.UnscaledDelta;
            PlaceSquad();
        }

        if (night == (isNight ? 1 : 0)) return;
        night = Maths.MoveTowards(night, isNight ? 1 : 0, Clock.UnscaledDelta / DuskSeconds);
        surroundings.Light = YardLight.At(Maths.Smooth(night));
    }

    /// <summary>In a wide window the squad stands to the left of the controls, and lower than when they are below it.</summary>
    public void FollowWindow()
    {
        if (world == null) return;
        var distance = Placing.IsWide ? 30 * MathF.Max(RoomyWidth / Screen.Width, 1) : 30;
        eye.Transform.LocalPosition = At(0, .35f, 0) - Vector3.Transform(Vector3.UnitZ * distance, Turn);
        eye.Transform.LocalRotation = Placing.IsWide ? Maths.Euler(6.5f, Yaw + .0195f * BarracksScreen.WallWidth, 0) : Turn;
    }

    protected override void OnEnabled() => world?.SetActive(true);

    protected override void OnDisabled()
    {
        if (world.Exists()) world.SetActive(false);
    }

    protected override void OnDestroyed() => world?.Destroy();

    /// <summary>From the hero's feet: to the right, up, and away from the viewer.</summary>
    static Vector3 At(float right, float up, float away) => Islet.CentreOf(0) + Vector3.Transform(new(right, up + .05f, away + 1), Maths.Euler(0, Yaw, 0));

    /// <summary>A new squad hops in, its hero first.</summary>
    void PlaceSquad()
    {
        for (var i = 0; i < squad.Count; i++)
        {
            var (figure, place, size) = squad[i];
            var share = Maths.Clamp01((sinceChosen - i * HopGap) / HopSeconds);
            figure.Transform.LocalPosition = place + Vector3.UnitY * HopHeight * size * 4 * share * (1 - share);
            figure.Transform.LocalScale = new(size * Ease.BackOut.Evaluate(share * 1.6f));
        }
    }

    void Stand(string name, Vector3 place, float size)
    {
        var figure = Part(name, world!, place).AddComponent(new SkeletonAnimation(name) { Lead = squad.Count * .37f, IsCloseUp = true });
        figure.SetAnimation("idle", loop: true);
        squad.Add((figure, place, size));
    }

    SceneObject BuildWorld()
    {
        var root = new SceneObject("BarracksYard") { Layer = Layer };
        root.SetActive(IsLive);
        surroundings = Islet.Surround(root);
        surroundings.Light = YardLight.At(0);

        eye = Part("YardCamera", root, Vector3.Zero);
        eye.AddComponent(new Camera { FieldOfView = 40, WideLens = 1.25f, Near = 2, Far = 3000, CullingMask = 1 << Layer });

        if (LandGrowth.Mode != LandGrowthMode.None) AddLand(root);
        Scene.Current.Place(root);
        return root;
    }

    static void AddLand(SceneObject root)
    {
        Place(new IslandLand(Islet).Joined(1), Vector3.Zero);

        var monastery = At(14, 0, 82);
        Place(new IslandLand(Stack).Joined(1), monastery - Stack.CentreOf(3));
        var house = Place(BuildingModel.Monastery(2), monastery);
        BuildingGlow.AddToMonastery(house);
        foreach (var glow in house.Transform.Children) glow.SceneObject.Layer = Layer;

        PlaceSkerry(0, right: -33, away: 250, size: .62f);
        PlaceSkerry(1, right: -16, away: 430, size: .55f);

        void PlaceSkerry(int model, float right, float away, float size)
        {
            var height = Islet.SeaLevel + size * (IslandShape.LevelHeight * 3 + IslandShape.SeaDepth);
            Place(Skerries.Of(Islet.Look)[model], At(right, height, away)).Transform.LocalScale = new(size);
        }

        SceneObject Place(LitMesh model, Vector3 at) => LandView.Show(Part("Land", root, at), model, Land).SceneObject;
    }

    static SceneObject Part(string name, SceneObject parent, Vector3 at) => new(name, parent.Transform) { Layer = Layer, Transform = { LocalPosition = at } };
}

static class YardLight
{
    /// <summary>The battle's light with the haze far off, so that sea and horizon show.</summary>
    static readonly WorldLight Day = LandLook.Golden.Light with
    {
        Haze = new(100, 900),
        Heaven =
        [
            new(1, .56f, .24f), new(.7f, .44f, .25f), new(.17f, .33f, .32f), new(.04f, .19f, .25f), new(.03f, .1f, .17f),
            new(.34f, .17f, .05f), new(1, .66f, .42f), new(.62f, .36f, .3f),
        ],
    };

    static readonly WorldLight Night = Day with
    {
        Sun = new Vector3(.2f, .36f, 1) * .9f,
        Sky = new Vector3(.2f, .3f, .9f) * .26f,
        Sea = new(.02f, .06f, .12f),
        Heaven =
        [
            new(.16f, .15f, .28f), new(.08f, .09f, .22f), new(.04f, .055f, .15f), new(.02f, .03f, .09f), new(.01f, .015f, .05f),
            new(.02f, .02f, .05f), new(.14f, .17f, .32f), new(.05f, .06f, .14f),
        ],
        Water =
        [
            new(.05f, .12f, .2f), new(.02f, .06f, .13f), new(.01f, .03f, .08f), new(.006f, .02f, .06f),
            new(.1f, .18f, .3f), new(.4f, .5f, .7f), new(.04f, .08f, .17f),
        ],
    };

    /// <param name="night">From 0 by day to 1.</param>
    public static WorldLight At(float night) => Day with
    {
        Sun = Vector3.Lerp(Day.Sun, Night.Sun, night),
        Sky = Vector3.Lerp(Day.Sky, Night.Sky, night),
        Sea = Vector3.Lerp(Day.Sea, Night.Sea, night),
        Heaven = [.. Day.Heaven.Zip(Night.Heaven, (from, to) => Vector3.Lerp(from, to, night))],
        Water = [.. Day.Water.Zip(Night.Water, (from, to) => Vector3.Lerp(from, to, night))],
    };
}
