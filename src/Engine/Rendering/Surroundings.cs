using System.Numerics;

namespace Engine;

/// <summary>
/// Sun, sky, haze and sea around what a camera sees. The first live one on a layer that the camera draws counts.
/// Colours of light are linear and may exceed 1.
/// </summary>
public sealed class Surroundings : Component
{
    public WorldLight Light { get; set; } = new();

    /// <summary>Height of the sea's surface.</summary>
    public float SeaLevel { get; set; } = -4;

    /// <summary>Where given, their colours win over the light's: "_Top_Color" and "_Bottom_Color", "_Color_1" and "_Color_2".</summary>
    public Renderer? Sky { get; set; }
    public Renderer? Clouds { get; set; }

    /// <summary>What the shadows must cover: the land where things happen, with everything that stands on it.</summary>
    public Bounds Focus { get; set; } = new(Vector3.Zero, new(30, 20, 30));
}

/// <summary>The colours and directions of a time of day.</summary>
public sealed record WorldLight
{
    public Vector3 ToSun { get; init; } = Vector3.Normalize(new(-.84f, .62f, -.20f));
    public Vector3 Sun { get; init; } = new Vector3(1, .70f, .40f) * 3;
    public Vector3 Sky { get; init; } = new Vector3(.44f, .58f, .96f) * .66f;

    /// <summary>Light that the sea throws back from below.</summary>
    public Vector3 Sea { get; init; } = new Vector3(.10f, .42f, .44f) * .55f;

    /// <summary>Distance where haze begins, and how much further it takes to close in.</summary>
    public Vector2 Haze { get; init; } = new(104, 105);

    /// <summary>Horizon, low, middle, high, zenith, glow around the sun, clouds in the light and in the shade.</summary>
    public Vector3[] Heaven { get; init; } =
    [
        new(.93f, .50f, .275f), new(.86f, .51f, .35f), new(.44f, .38f, .37f), new(.13f, .27f, .33f), new(.05f, .14f, .20f),
        new(.34f, .17f, .05f), new(1, .66f, .42f), new(.62f, .44f, .36f),
    ];

    /// <summary>Shallow, shelf, deep, abyss, surf, foam, veil over far things.</summary>
    public Vector3[] Water { get; init; } =
    [
        new(.22f, .50f, .46f), new(.045f, .25f, .27f), new(.012f, .115f, .145f), new(.007f, .068f, .098f),
        new(.33f, .60f, .52f), new(.95f, .97f, .90f), new(.20f, .43f, .44f),
    ];

    public static WorldLight Lerp(WorldLight from, WorldLight to, float share) => share >= 1 ? to : new()
    {
        ToSun = Vector3.Normalize(Vector3.Lerp(from.ToSun, to.ToSun, share)),
        Sun = Vector3.Lerp(from.Sun, to.Sun, share),
        Sky = Vector3.Lerp(from.Sky, to.Sky, share),
        Sea = Vector3.Lerp(from.Sea, to.Sea, share),
        Haze = Vector2.Lerp(from.Haze, to.Haze, share),
        Heaven = Lerp(from.Heaven, to.Heaven, share),
        Water = Lerp(from.Water, to.Water, share),
    };

    static Vector3[] Lerp(Vector3[] from, Vector3[] to, float share)
    {
        var mixed = new Vector3[from.Length];
        for (var i = 0; i < mixed.Length; i++) mixed[i] = Vector3.Lerp(from[i], to[i], share);
        return mixed;
    }
}
