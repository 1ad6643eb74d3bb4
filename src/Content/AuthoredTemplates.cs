using Content.Outside;
using Content.Units;
using Engine;

namespace Content;

/// <summary>Everything that configuration can ask for by name. Installed once, before the first configuration is read.</summary>
public static class AuthoredTemplates
{
    static bool areInstalled;

    public static void Install()
    {
        if (areInstalled) return;
        areInstalled = true;
        Templates.Add(ConsentOverlay.Template);
        UnitTemplates.Add();
        ProjectileTemplates.Add();
        SphereTemplates.Add();
    }
}
