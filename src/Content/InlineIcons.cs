using Engine;

namespace Content;

/// <summary>The pictures that texts show as &lt;sprite=N&gt;. Authored texts rely on the numbers.</summary>
public static class InlineIcons
{
    static readonly string[] Names = ["energy", "coin", "mana", "star", "heart", "skull", "pearl", "lock", "advertisement", "hourglass"];

    public static void Install()
    {
        for (var i = 0; i < Names.Length; i++) TextLayout.Icons[i] = Pictures.Get(Names[i]);
    }
}
