/*
 * Runs the battle's interface by hand, without the rest of the game. Run starts a battle with
 * three squads, then builds the interface's systems anew over the same contexts. Frame changes
 * mana and health, lets views and systems follow, and paints into a buffer that only keeps
 * vertices. It never advances the battle, so the figures hold the interface alone.
 */
using Ecs;
using Engine;
using Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;
using Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;
using Game.Runtime.Features.UIFeatures.PauseMenuFeature;
using Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;
using Playtest;

namespace Bench;

/// <summary>
/// What the battle's interface adds to a frame: its systems, the listeners of its views, and its quads. Mana and every squad's
/// health change in each frame, so labels, bars, badges and the looks of buttons all do.
/// </summary>
public static class HudBench
{
    public static void Run()
    {
        using var battle = new Scenario(Profiles.AfterStages(99), isWatched: false).Start();
        GameEntity[] heroes = [battle.Squad("swords"), battle.Squad("bows"), battle.Squad("spears")];
        battle.Run(2);

        var contexts = battle.Contexts;
        // Single throws unless exactly one entity carries Mana.
        var pool = battle.All(GameMatcher.Mana).Single();
        var (manaBar, squadBar) = (Scene.Current.Find<UiManaMenuView>()!, Scene.Current.Find<UiSquadsMenuView>()!);
        var (painter, buffer) = (new CanvasPainter(new InterfaceBench.Letters()), new InterfaceBench.Buffer());
        Systems[] lists =
        [
            new PauseMenuSystems(contexts), new GameConsumablesMenuSystems(contexts), new SquadsMenuSystems(contexts),
            new MonasteryMenuSystems(contexts), new TimeControlMenuSystems(contexts), new GameWavesMenuSystems(contexts),
            new ManaMenuSystems(contexts), new SlowMotionMenuSystems(contexts), new UiEventSystems(contexts),
        ];
        var cleanup = new UiCleanupSystems(contexts);

        var frame = 0;
        Measure.Report("hud: a frame while numbers and bars change", Measure.Typical(Frame, 3000), .2);
        Measure.Report("hud: garbage of that frame", Measure.Garbage(Frame), 0, "bytes");
        // Proves that the timed frames reached the label: it must show the mana of the last frame.
        if (!SceneFinder.Says(battle.Game.Find("Mana/Current")!, $"{pool.manaCurrent.value}"))
            throw new InvalidOperationException("The bar did not follow the mana");

        void Frame()
        {
            frame++;
            // Runs through 0 to one below the limit: with a limit of 10, frame 12 gives 2.
            pool.ReplaceManaCurrent(frame % pool.manaLimit.value);
            pool.isManaChangedEvent = true;
            // Climbs from 1/50 of the maximum to all of it, then starts over: frame 49 gives
            // 50/50, frame 50 gives 1/50. It never reaches zero.
            foreach (var hero in heroes) hero.ReplaceUnitHealth(hero.unitHealthMaximum.value * (1 + frame % 50) / 50);

            // Cleanup follows the systems and views, which may still need this frame's events, and
            // painting comes last, so that the quads show the new values.
            manaBar.Step();
            foreach (var list in lists) list.Execute();
            squadBar.LateStep();
            cleanup.Cleanup();
            buffer.Begin();
            painter.PaintScreen(Scene.Current, buffer);
        }
    }
}
