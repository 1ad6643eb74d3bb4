/*
 * Holds the ready-made looks of land and finds them by name. Each starts from the defaults that
 * the record's properties declare: Golden keeps them all, while the others replace the colours of
 * turf, rock and leaves as well as the light. An array given here replaces the default one as a
 * whole, so a shorter Turf is not filled up from it; TurfAt repeats its last colour instead, and
 * therefore needs at least one. The looks are shared instances, so writing into one of their
 * arrays would change every island that wears that look.
 */
using System.Numerics;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

public sealed partial record LandLook
{
    /// <summary>Meadows in late golden light.</summary>
    public static readonly LandLook Golden = new("golden");

    /// <summary>Rust and amber under a low red sun.</summary>
    public static readonly LandLook Autumn = new("autumn")
    {
        Turf = [Hex(0x5C6238), Hex(0x6C6C3A), Hex(0x7C763C), Hex(0x8E8044)],
        Rim = Hex(0xD2AC62),
        Hem = Hex(0x5E4A2C),
        Moss = Hex(0x6B5A30),
        Dry = Hex(0x9E8446),
        Earth = Hex(0xC69A6A),
        LeafDark = Hex(0x7E3A22),
        Leaf = Hex(0xB85A28),
        LeafLight = Hex(0xE39A3C),
        Strata =
        [
            Hex(0xB08E78), Hex(0x74524A), Hex(0xA07660), Hex(0xC09A80), Hex(0x86564A), Hex(0x664842),
            Hex(0xAE846C), Hex(0xC4A088), Hex(0x925A4A), Hex(0x7A5A52), Hex(0xC2A08A), Hex(0x8A6254),
        ],
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-.86f, .54f, -.18f)),
            Sun = new Vector3(1, .62f, .32f) * 3.1f,
            Sky = new Vector3(.50f, .52f, .82f) * .70f,
            Heaven =
            [
                new(.95f, .42f, .20f), new(.85f, .40f, .26f), new(.46f, .30f, .30f), new(.17f, .20f, .30f), new(.07f, .10f, .19f),
                new(.40f, .15f, .03f), new(1, .56f, .32f), new(.45f, .25f, .25f),
            ],
            Water =
            [
                new(.26f, .46f, .38f), new(.07f, .23f, .22f), new(.025f, .105f, .125f), new(.014f, .06f, .085f),
                new(.40f, .56f, .44f), new(.97f, .95f, .85f), new(.30f, .36f, .36f),
            ],
        },
    };

    /// <summary>Blue ice between snowy rims, in the rose light of a clear morning. Bone-white raiders stand out on it.</summary>
    public static readonly LandLook Frost = new("frost")
    {
        Turf = [Hex(0x57788F), Hex(0x68889D), Hex(0x7B9AAD), Hex(0x93AFBE)],
        Rim = Hex(0xF4F6F2),
        Hem = Hex(0x7F9AAA),
        Moss = Hex(0x8FA9B4),
        Dry = Hex(0x9DB4C0),
        Earth = Hex(0xB9A99A),
        LeafDark = Hex(0x23454E),
        Leaf = Hex(0x3C6A68),
        LeafLight = Hex(0xC8DCDC),
        Strata =
        [
            Hex(0x9CA4B0), Hex(0x5E6878), Hex(0x848E9E), Hex(0xB0B6BE), Hex(0x6A7488), Hex(0x505A6C),
            Hex(0x949CAA), Hex(0xB8BEC4), Hex(0x707A8E), Hex(0x626C7E), Hex(0xB2B8C0), Hex(0x76809A),
        ],
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-.82f, .64f, -.18f)),
            Sun = new Vector3(1, .76f, .62f) * 2.5f,
            Sky = new Vector3(.46f, .62f, .98f) * .60f,
            Heaven =
            [
                new(.86f, .62f, .58f), new(.74f, .60f, .66f), new(.42f, .48f, .62f), new(.17f, .30f, .48f), new(.06f, .15f, .30f),
                new(.34f, .18f, .12f), new(1, .84f, .80f), new(.50f, .50f, .62f),
            ],
            Water =
            [
                new(.30f, .52f, .56f), new(.09f, .27f, .34f), new(.03f, .13f, .20f), new(.015f, .075f, .135f),
                new(.45f, .64f, .66f), new(.97f, .98f, 1), new(.36f, .48f, .58f),
            ],
        },
    };

    /// <summary>Grey moor on plum rock when the sun has just gone. Plum raiders stand out on it.</summary>
    public static readonly LandLook Dusk = new("dusk")
    {
        Turf = [Hex(0x4C5A58), Hex(0x5E6A62), Hex(0x70786A), Hex(0x868A76)],
        Rim = Hex(0xB892B0),
        Hem = Hex(0x3E3A56),
        Moss = Hex(0x46505A),
        Dry = Hex(0x9A7C94),
        Earth = Hex(0xA88C86),
        LeafDark = Hex(0x2C3450),
        Leaf = Hex(0x4E4878),
        LeafLight = Hex(0xA070A8),
        Strata =
        [
            Hex(0x7C7484), Hex(0x463E52), Hex(0x685E72), Hex(0x8C8292), Hex(0x524860), Hex(0x3C3448),
            Hex(0x746A7E), Hex(0x928898), Hex(0x5A4E66), Hex(0x4A4256), Hex(0x8E8494), Hex(0x5E546C),
        ],
        Light = new()
        {
            ToSun = Vector3.Normalize(new(-.86f, .50f, -.20f)),
            Sun = new Vector3(1, .52f, .46f) * 2.6f,
            Sky = new Vector3(.52f, .46f, .98f) * .56f,
            Heaven =
            [
                new(.84f, .34f, .34f), new(.66f, .30f, .42f), new(.34f, .22f, .42f), new(.13f, .12f, .32f), new(.05f, .06f, .18f),
                new(.42f, .14f, .08f), new(1, .50f, .48f), new(.36f, .20f, .40f),
            ],
            Water =
            [
                new(.26f, .36f, .48f), new(.09f, .17f, .30f), new(.035f, .075f, .165f), new(.018f, .042f, .11f),
                new(.42f, .46f, .60f), new(.96f, .90f, .95f), new(.30f, .26f, .42f),
            ],
        },
    };

    /// <summary>
    /// Has to stay below the looks it lists: static fields are initialised in the order of the
    /// text, so further up it would collect nulls, and Names and Get would fail on the first of
    /// them. A new look can be found by name only once it is entered here. Names should differ, as
    /// Get returns the first match and would never reach a second look of the same name.
    /// </summary>
    static readonly LandLook[] All = [Golden, Autumn, Frost, Dusk];

    /// <summary>
    /// Follows the order of the list, so the message of a failed Get ends in "golden, autumn,
    /// frost, dusk". Get compares names exactly, upper and lower case included: "frost" is found,
    /// "Frost" throws.
    /// </summary>
    public static IEnumerable<string> Names => All.Select(static look => look.Name);

    /// <exception cref="ArgumentException">There is no such look.</exception>
    public static LandLook Get(string name) => All.FirstOrDefault(look => look.Name == name)
        ?? throw new ArgumentException($"There is no look \"{name}\"; expected one of {string.Join(", ", Names)}");
}
