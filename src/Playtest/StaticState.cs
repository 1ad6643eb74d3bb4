using Content;
using Content.Islands;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.FeedbackFeature;
using GameMonetization.Runtime;

namespace Playtest;

/// <summary>Everything that one run of the game leaves in static fields. New static state gets a line here.</summary>
public static class StaticState
{
    /// <summary>Puts the process into the state of a program that has just started, with an empty profile.</summary>
    public static void Reset(int seed = 1)
    {
        // Destroyed views let go of the static events that they listen to.
        foreach (var root in Scene.Current.Roots.Concat(Scene.Cover.Roots).ToArray()) root.Destroy();
        Scene.Current = new();
        Scene.Cover = new();
        Tweens.Clear();
        Touches.Set([]);
        Screen.Width = Screen.NarrowWidth;
        Clock.Reset();
        Time.ResetAll();
        WallClock.Provider = TimeProvider.System;
        RandomSource.SeedAll(seed);

        Contexts.sharedInstance = new();
        StorageData.Preferences = new(null);
        MonetizationProvider.Install(null);
        AudioService.Current = new SilentAudio();

        AuthoredTemplates.Install();
        LandGrowth.Mode = LandGrowthMode.None;
        LandGrowth.Frames = 5;
        FeedbackView.ShowsEffects = false;
        // Tests change the configuration that they are given.
        Assets.Current = null!;
        RootConfig.Instance = null!;
    }
}
