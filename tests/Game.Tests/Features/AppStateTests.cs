/*
 * Checks how application states follow each other when they are asked for by request entities.
 * Each test gets fresh contexts and systems, places requests with Ask and steps time with Frame,
 * which returns the states and events of the last frame it ran. A request takes effect in the next
 * Frame, so the expected lists read as a timeline in steps of 0.0625 s.
 */
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.AppStateFeature;

namespace Game.Tests.Features;

public class AppStateTests
{
    readonly Contexts contexts = new();
    readonly AppStateSystems systems;

    public AppStateTests()
    {
        // xUnit builds a new instance for each test, but statics outlive it, so they are reset
        // before the systems are made.
        StaticState.Reset();
        StorageData.Install();
        systems = new(contexts);
    }

    [Fact]
    public void The_first_frame_starts_the_initialize_state()
    {
        systems.Initialize();
        Assert.Equal(["Initialize+Start"], Frame());
        // A second frame shows that the start event stands for a single frame.
        Assert.Equal(["Initialize"], Frame());
        Assert.True(contexts.appState.GetGroup(AppStateMatcher.AppState).GetSingleEntity()!.isAppStateFirstLaunch);
    }

    [Fact]
    public void Loading_comes_and_goes_with_a_delay()
    {
        Ask(request => request.isAppStateMain = true);
        Frame();
        Ask(request => request.isAppStateGameLoading = true);
        Assert.Equal(["Main+End", "Loading+PreStart"], Frame());
        // The delay counts from the PreStart frame: three plain frames, then Start in the fourth,
        // so 4 x 0.0625 = 0.25 s.
        Assert.Equal(["Loading"], Frame(3));
        Assert.Equal(["Loading+Start"], Frame());

        Ask(request => request.isAppStateGame = true);
        Assert.Equal(["Loading", "Game+Start"], Frame());
        // Loading outlasts the start of the game by eight frames, 0.5 s, and both states stand
        // side by side meanwhile.
        Assert.Equal(["Loading", "Game"], Frame(7));
        Assert.Equal(["Loading+End", "Game"], Frame());
        Assert.Equal(["Game"], Frame());
    }

    [Fact]
    public void A_battle_left_at_once_ends_its_loading_once()
    {
        Ask(request => request.isAppStateGameLoading = true);
        Frame(6);
        Ask(request => request.isAppStateGame = true);
        Frame();
        Ask(request => request.isAppStateMain = true);
        // Twelve frames, 0.75 s, cover the 0.5 s for which loading lingers; running them one at a
        // time keeps the events of each.
        var seen = Enumerable.Range(0, 12).SelectMany(_ => Frame()).ToList();
        Assert.Single(seen, "Loading+End");
        Assert.Contains("Game+End+Abort", seen);
        Assert.Equal(["Main"], Frame());
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(2, 1, 0)]
    [InlineData(6, 2, 1)]
    public void Loading_asked_for_again_begins_again(int framesLater, int starts, int ends)
    {
        Ask(request => request.isAppStateGameLoading = true);
        var seen = Enumerable.Range(0, framesLater).SelectMany(_ => Frame()).ToList();
        Ask(request => request.isAppStateGameLoading = true);
        seen.AddRange(Enumerable.Range(0, 4).SelectMany(_ => Frame()));
        // Loading starts in the fifth frame after a request. Asked for again after two frames, it
        // would start within these four if the first count went on, so seeing none proves that the
        // delay begins anew. After six frames the first start is already in the list, hence starts
        // - 1.
        Assert.Equal(starts - 1, seen.Count(state => state == "Loading+Start"));
        seen.AddRange(Enumerable.Range(0, 8).SelectMany(_ => Frame()));
        Assert.Equal((starts, ends), (seen.Count(state => state == "Loading+Start"), seen.Count(state => state == "Loading+End")));
        Assert.Equal(["Loading"], Frame());
    }

    [Fact]
    public void The_state_that_stands_is_not_begun_again()
    {
        Ask(request => request.isAppStateMain = true);
        Frame();
        Ask(request => request.isAppStateMain = true);
        Assert.Equal(["Main"], Frame());
        // The request must be used up even though it changes nothing.
        Assert.Equal(0, contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_all_are_ready_the_game_opens(bool hasPlayed)
    {
        if (hasPlayed) StorageData.Preferences.SetString("IslandStage.0.0.0", "{}");
        systems.Initialize();
        Ask(request => request.isAppStateBootstrap = true);
        Frame();
        Assert.Equal((1, 1, 1), (contexts.camera.count, contexts.meta.count, contexts.ui.count));

        var bootstrap = contexts.appState.GetGroup(AppStateMatcher.Bootstrap).GetSingleEntity()!;
        bootstrap.isBootstrapCameraComplete = bootstrap.isBootstrapMetaComplete = bootstrap.isBootstrapUiComplete = true;
        Frame();
        // The game opens through a tween: after half a second the bootstrap still stands, after
        // 1.1 s in all it is over.
        Tweens.Update(0, 0.5f);
        Assert.Equal(["Bootstrap"], Frame());
        Tweens.Update(0, 0.6f);
        if (hasPlayed) Assert.Equal(["Bootstrap+End", "Main+Start"], Frame());
        else
        {
            // No frame runs in this branch: the stage requests come out of the tween update
            // itself.
            var selection = contexts.meta.GetGroup(MetaMatcher.RequestSelectIslandStageByMetaId).GetSingleEntity()!;
            Assert.Equal(100000, selection.requestSelectIslandStageByMetaId.value);
            Assert.Equal(1, contexts.meta.GetGroup(MetaMatcher.RequestStartSelectedIslandStage).count);
        }
    }

    void Ask(Action<AppStateEntity> state)
    {
        var request = contexts.appState.CreateEntity();
        request.isRequestSetAppState = true;
        state(request);
    }

    /// <summary>Runs frames of a sixteenth of a second and tells the states of the last one with their events.</summary>
    string[] Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(0.0625f);
            systems.Execute();
        }
        return contexts.appState.Describe();
    }
}
