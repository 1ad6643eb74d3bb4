using Content;
using Ecs;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.IslandPackage;
using GameMonetization.Runtime;

namespace Bench;

/// <summary>The whole game without a window: what a frame costs when nothing happens, and that it leaves no garbage.</summary>
public static class FrameBench
{
    const int Frames = 1000;
    const float FrameTime = 1 / 60f;

    public static void Run()
    {
        AuthoredTemplates.Install();
        var preferences = StorageData.Preferences = new(null);
        preferences.SetInt(ContextConsent.ConsentAuthorizedKey, 1);
        preferences.SetString("IslandStage.0.0.0", "{}");
        preferences.SetString("App.InstallVersion", "1.0.0");
        Scene.Current = new();
        var loop = new Loop(Scene.Current) { ThrowErrors = true };
        var game = StartScene.Build(Scene.Current, TitleScreen.Show());
        loop.Begin(game);

        Reach("the main screen", AppStateMatcher.AppStateMain);
        Report("main screen");
        // The second piece of land is a long way off.
        PracticeBattle.Start(Contexts.sharedInstance, IslandMaps.Read(ContentFolder.Root, "proving"), Assets.Current.Load<IslandBiomeConfig>("biomes/golden"), 0, pause: 10000);
        Reach("a battle", AppStateMatcher.AppStateGame);
        Report("battle");
        loop.End();

        void Reach(string what, Matcher<AppStateEntity> state)
        {
            var reached = Contexts.sharedInstance.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.AppState, state));
            for (var frame = 0; reached.count == 0; frame++)
            {
                if (frame > 5000) throw new InvalidOperationException($"The game never came to {what}");
                Assets.Current.Update();
                loop.RunFrame(FrameTime);
                if (frame > 200) Thread.Sleep(1);
            }
            // Land drifts in, screens fade: later frames are steady.
            for (var frame = 0; frame < Frames; frame++) loop.RunFrame(FrameTime);
        }

        void Report(string where)
        {
            Measure.Report($"frame: all systems, {where}", Measure.Typical(RunSystems, Frames), 1);
            Measure.Report($"frame: garbage of the systems, {where}", Measure.Garbage(RunSystems, Frames), 0.5, "bytes");
            Measure.Report($"frame: garbage of everything but drawing, {where}", Measure.Garbage(() => loop.RunFrame(FrameTime), Frames), 0.5, "bytes");
        }

        void RunSystems()
        {
            Clock.Advance(FrameTime);
            game.Execute();
            game.Cleanup();
        }
    }
}
