/*
 * Fills the template registry and hands the island package its two delegates. Install is the way
 * in: direct Templates.Add calls register single templates, and the groups' own Add methods
 * register the rest. The flag goes up before that work, so a repeated or nested call returns at
 * once.
 */
using Content.Effects;
using Content.Islands;
using Content.Outside;
using Content.Screens;
using Content.Units;
using Engine;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.IslandPackage;

namespace Content;

/// <summary>Everything that configuration can ask for by name. Installed once, before the first configuration is read.</summary>
public static class AuthoredTemplates
{
    static bool areInstalled;

    public static void Install()
    {
        if (areInstalled) return;
        areInstalled = true;
        InlineIcons.Install();
        Templates.Add(ConsentOverlay.Template);
        Templates.Add(CoinPopup.Template);
        Templates.Add(FireEffects.Burning);
        Screens.StoreTemplates.Add();
        UnitTemplates.Add();
        HeroPathTemplates.Add();
        ProjectileTemplates.Add();
        CatapultEffects.Add();
        Templates.Add(new Template<ManaWorldView>("mana-orb", BuildingEffects.BuildManaOrb));
        MageEffects.Add();
        PooledEffects.Add();
        // The mode is read when the delegate runs, not at installation. In mode None no IslandLook
        // is asked for, here or in the Builder.
        IslandTemplate.IsGrown = static (map, biome) => LandGrowth.Mode == LandGrowthMode.None ? LandGrowth.HasWaited() : IslandLook.Of(map, biome).IsGrown;
        IslandTemplate.Builder = static (map, biome) =>
            new BattleIsland(map, biome, LandGrowth.Mode == LandGrowthMode.None ? null : IslandLook.Of(map, biome)).Build();
    }
}
