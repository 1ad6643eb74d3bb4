/*
 * Runs HeroSelectSystems over two squads and compares, frame by frame, what the selection asks to
 * be shown. Select and Deselect leave requests, and Frame executes the systems, writes the outline
 * events and highlight requests as one line, and then cleans up. Because of that cleanup a line
 * holds just the changes of its own frame, and an empty line means that nothing changed. The flags
 * a test sets on units by hand are lowered by hand as well.
 */
using Ecs;
using Game.Runtime.Features.GameFeatures.HeroSelectFeature;

namespace Game.Tests.Features.Battlefield;

/// <summary>Two squads, each a hero and one of its men; what their selection shows is told in one line.</summary>
public class HeroSelectTests
{
    /// <summary>
    /// Ids of the two heroes; their men refer to them through UnitHeroId, and they appear as
    /// numbers in the told line.
    /// </summary>
    const int Healthy = 7, Wounded = 8;

    readonly Contexts contexts = new();
    readonly HeroSelectSystems systems;
    readonly GameCleanupSystems cleanup;
    readonly GameEntity healthy, wounded;

    public HeroSelectTests()
    {
        systems = new(contexts);
        cleanup = new(contexts);
        // Health is out of 10. The squad at 10 leaves healing buildings and hearts off, the one at
        // 4 turns them on.
        healthy = AddSquad(Healthy, 10);
        wounded = AddSquad(Wounded, 4);
    }

    [Fact]
    public void Outlines_tiles_and_buildings_follow_the_selection()
    {
        Select(Healthy);
        // Another squad's lights may still be on.
        Assert.Equal("hero 7 on, man 7 on, tiles on, buildings off, hearts off", Frame());
        Assert.True(healthy.isSelected);
        // The selection still holds, but what is shown is told on a change and not repeated.
        Assert.Equal("", Frame());

        // One gives way to the other.
        Deselect(Healthy);
        // Both requests meet in one frame. The tiles are told once, as on, with no off in between.
        Select(Wounded);
        Assert.Equal("hero 8 on, man 8 on, hero 7 off, man 7 off, tiles on, buildings on, hearts on", Frame());
        Assert.Equal((false, true), (healthy.isSelected, wounded.isSelected));

        // Chosen again, it is left.
        Select(Wounded);
        // A select request for the selected hero works as a toggle, so no deselect request is
        // needed here.
        Assert.Equal("hero 8 off, man 8 off, tiles off, buildings off, hearts off", Frame());
        Assert.False(wounded.isSelected);

        // Chosen and left at once, it shows nothing.
        Select(Wounded);
        Deselect(Wounded);
        Assert.Equal("", Frame());
    }

    [Fact]
    public void Whoever_joins_the_selected_squad_is_outlined_until_it_dies()
    {
        Select(Healthy);
        Frame();
        // One man joins each squad, and the line must name just the one whose hero is selected.
        GameEntity man = AddMan(Healthy), other = AddMan(Wounded);
        man.isJustSpawnedEvent = other.isJustSpawnedEvent = true;
        Assert.Equal("man 7 on", Frame());
        man.isJustSpawnedEvent = other.isJustSpawnedEvent = false;
        // Both die, but the man of the other squad was never outlined and so has nothing to switch
        // off.
        man.isUnitDeadEvent = other.isUnitDeadEvent = true;
        Assert.Equal("man 7 off", Frame());
    }

    [Fact]
    public void Nobody_selects_the_dead_or_those_in_a_building()
    {
        // The two refusals differ: one hero is not alive, the other has lost the unit flag, as a
        // hero inside a building has.
        healthy.isUnitAlive = false;
        wounded.isUnit = false;
        Select(Healthy);
        Select(Wounded);
        Assert.Equal("", Frame());
        // Neither a selection nor a request may remain. A refused request that stayed could take
        // effect later, once the hero was able to be selected again.
        Assert.Equal(0, contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.Selected, GameMatcher.RequestSelectHero)).count);
    }

    [Fact]
    public void A_building_takes_the_selection_and_gives_it_back()
    {
        var slot = contexts.ui.CreateEntity();
        slot.isSquadsMenuItemControl = slot.isSelectable = slot.isSelected = true;
        slot.AddUnitHeroId(Wounded);
        Select(Wounded);
        Frame();
        // Entering must pass the deselection on to the squad's slot in the menu, which is matched
        // through its hero id.
        wounded.isUnitHeroEnterBuildingEvent = true;
        Frame();
        Assert.True(slot.isRequestSelfDeselect);

        wounded.isUnitHeroEnterBuildingEvent = false;
        wounded.isSelected = false;
        // The timer stands for the squad still coming out. Its removal, not its presence, brings
        // the selection back in the next frame.
        wounded.AddUnitHeroExitBuildingTimer(1);
        Frame();
        wounded.RemoveUnitHeroExitBuildingTimer();
        Assert.Equal("hero 8 on, man 8 on, tiles on, buildings on, hearts on", Frame());

        // The player has been quicker than the last regular.
        wounded.AddUnitHeroExitBuildingTimer(1);
        Frame();
        wounded.RemoveUnitHeroExitBuildingTimer();
        // The hero was already selected when the timer went. The return must not act like a second
        // choice, which would toggle the selection off. The tuple is evaluated from left to right,
        // so the frame runs before isSelected is read.
        Assert.Equal(("", true), (Frame(), wounded.isSelected));
    }

    [Fact]
    public void The_end_of_the_battle_ends_the_selection()
    {
        Select(Healthy);
        Select(Wounded);
        Frame();
        var state = contexts.appState.CreateEntity();
        // The end event arrives with no deselect request, and the selection must still go.
        state.isAppState = state.isAppStateGame = state.isAppStateEndEvent = true;
        Frame();
        Assert.Equal(0, contexts.game.GetGroup(GameMatcher.Selected).count);
    }

    void Select(int hero) => contexts.game.CreateEntity().AddRequestSelectHero(hero);

    void Deselect(int hero) => contexts.game.CreateEntity().AddRequestDeselectHero(hero);

    /// <summary>
    /// Makes the hero out of a regular man by changing his flags, then adds one real man. Hero and
    /// man share the id in UnitHeroId; Id itself is set on the hero alone, and that is what
    /// requests refer to.
    /// </summary>
    GameEntity AddSquad(int id, int health)
    {
        var hero = AddMan(id);
        hero.isUnitRegular = false;
        hero.isUnitHero = hero.isSelectable = hero.isActiveState = true;
        hero.AddId(id);
        hero.AddUnitHealth(health);
        hero.AddUnitHealthMaximum(10);
        AddMan(id);
        return hero;
    }

    GameEntity AddMan(int hero)
    {
        var man = contexts.game.CreateEntity();
        man.isUnit = man.isUnitPlayer = man.isUnitRegular = man.isUnitAlive = true;
        man.AddUnitHeroId(hero);
        return man;
    }

    /// <summary>What the frame asks to be shown.</summary>
    string Frame()
    {
        systems.Execute();
        // Read between Execute and Cleanup: earlier there is nothing to tell, later the events are
        // gone. The array is filled at once, so the lazy Take has run to its end before the
        // cleanup.
        string[] shown =
        [
            .. contexts.game.GetGroup(GameMatcher.UnitSelectedEvent).GetEntities()
                .Select(static unit => Tell($"{(unit.isUnitHero ? "hero" : "man")} {unit.unitHeroId.value}", unit.unitSelectedEvent.value)),
            .. Take(contexts.game.GetGroup(GameMatcher.RequestTilesHighlight), static request => Tell("tiles", request.requestTilesHighlight.value)),
            .. Take(contexts.game.GetGroup(GameMatcher.RequestHealingBuildingHighlight),
                static request => Tell("buildings", request.requestHealingBuildingHighlight.value)),
            .. Take(contexts.ui.GetGroup(UiMatcher.RequestBuildingHeartHighlight),
                static request => Tell("hearts", request.requestBuildingHeartHighlight.value)),
        ];
        cleanup.Cleanup();
        return string.Join(", ", shown);
    }

    /// <summary>
    /// Destroys each request after telling it, so that the next frame does not tell it again.
    /// </summary>
    static IEnumerable<string> Take<T>(IGroup<T> requests, Func<T, string> tell) where T : Entity
    {
        foreach (var request in requests.GetEntities())
        {
            yield return tell(request);
            request.Destroy();
        }
    }

    static string Tell(string what, bool isOn) => $"{what} {(isOn ? "on" : "off")}";
}
