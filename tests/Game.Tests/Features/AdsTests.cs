/*
 * Checks when the end of a won battle asks for an advertisement: only from a certain stage on, and
 * only once enough time has passed since the last one. The test plays the part of the other
 * systems by setting state flags on entities, and runs AdsSystems frame by frame with the clock.
 * Requests are left in place, so their final count tells how often one was made.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.AdsFeature;

namespace Game.Tests.Features;

public class AdsTests
{
    readonly Contexts contexts = new();

    /// <summary>
    /// The timer is 10, so a second battle counts after 11 seconds but not after 5. In the last
    /// case an advertisement closes at 5, which leaves only 6 of the 11 seconds.
    /// </summary>
    [Theory]
    [InlineData("too early in the campaign", 100099, 0, 0, 0)]
    [InlineData("far enough", 100100, 0, 0, 1)]
    [InlineData("a second battle soon after", 100100, 5, 0, 1)]
    [InlineData("a second battle later", 100100, 11, 0, 2)]
    [InlineData("another advertisement between", 100100, 11, 5f, 1)]
    public void Battles_end_with_an_advertisement_now_and_then(string what, int head, float next, float other, int count)
    {
        RootConfig.Instance = new() { adsConfig = new() { GameEndAdsType = "end_level_interstitial", AdsTimer = 10, IslandId = 1 } };
        var systems = new AdsSystems(contexts);
        var state = contexts.appState.CreateEntity();
        state.isAppState = state.isAppStateInitialize = state.isAppStateStartEvent = true;
        Frame(0);
        // Events last for one frame, so the flags are cleared by hand before the next.
        state.isAppStateInitialize = state.isAppStateStartEvent = false;

        var stage = contexts.meta.CreateEntity();
        stage.isIslandHeadStateEvent = true;
        stage.AddIslandStage("", "", new(), []);
        stage.AddIslandStageMetaId(head);
        Frame(0);
        EndBattle();
        for (var passed = 0.5f; passed <= next; passed += 0.5f)
        {
            var placement = contexts.monetization.CreateEntity();
            placement.AddMonetizationAdsPlacement("win_ad");
            // Comparing floats exactly works here because multiples of 0.5 have no rounding error.
            // An other of 0 never matches, as passed starts at 0.5.
            placement.isMonetizationAdsClosedStateEvent = passed == other;
            Frame(0.5f);
            placement.Destroy();
        }
        if (next > 0) EndBattle();
        // The description is part of both tuples, so that a failure names its case.
        Assert.Equal((what, count), (what, contexts.monetization.GetGroup(MonetizationMatcher.RequestMonetizationAdsShow).count));

        void EndBattle()
        {
            state.isAppStateVictory = state.isAppStateEndEvent = true;
            Frame(0);
            state.isAppStateVictory = state.isAppStateEndEvent = false;
        }

        void Frame(float seconds)
        {
            // The engine's clock knows no frame of half a second.
            for (var i = 0; i < 8; i++)
            {
                // Half a second becomes eight steps of 0.0625, while a frame of 0 runs the systems
                // once.
                Clock.Advance(seconds / 8);
                systems.Execute();
                if (seconds == 0) break;
            }
        }
    }
}
