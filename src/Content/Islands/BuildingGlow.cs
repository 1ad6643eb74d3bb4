/*
 * Adds fixed sets of tinted glows to the scene objects that IslandLook passes in while it sets up
 * a shrine, monastery or ruin, and keeps no state between calls.
 */
using Content.Effects;
using Engine;

namespace Content.Islands;

/// <summary>The light around buildings: it tells a held shrine from a cursed one at any distance.</summary>
public static class BuildingGlow
{
    static readonly Color Teal = Color.Parse("#4FEBD0"), Ember = Color.Parse("#FF6A1E"), Window = Color.Parse("#FFB45A");

    public static void AddToShrine(SceneObject shrine, bool cursed)
    {
        // The cursed branch returns early, so the beam below goes to the held shrine alone and the
        // two differ in outline as well as colour.
        if (cursed)
        {
            Glow.Ball(shrine, new(0, 2.4f, 0), 4.6f, Ember.WithAlpha(.15f));
            Glow.Ball(shrine, new(.8f, .9f, 0), 2, Ember.WithAlpha(.26f));
            return;
        }
        Glow.Ball(shrine, new(0, 2.6f, 0), 5, Teal.WithAlpha(.34f));
        Glow.Beam(shrine, new(0, .4f, 0), 1.9f, 12, Teal.WithAlpha(.5f));
    }

    /// <summary>
    /// IslandLook calls this once for each level's model, so these offsets have to suit all three
    /// shapes.
    /// </summary>
    public static void AddToMonastery(SceneObject monastery)
    {
        Glow.Ball(monastery, new(-.45f, 3.2f, -2.1f), 1.9f, Window.WithAlpha(.34f));
        Glow.Ball(monastery, new(-.45f, 1.2f, -2.6f), 2.4f, Window.WithAlpha(.16f));
    }

    public static void AddToRuin(SceneObject ruin)
    {
        Glow.Ball(ruin, new(-.2f, 1.2f, .2f), 4.2f, Ember.WithAlpha(.3f));
        Glow.Ball(ruin, new(-.2f, .9f, -.6f), 1.8f, Ember.WithAlpha(.4f));
    }
}
