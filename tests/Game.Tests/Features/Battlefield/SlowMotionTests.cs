/*
 * Checks that slow motion lasts as long as at least one choice, a selected squad or a menu slot,
 * holds it, and that it does not leak from one battle into the next. The tests run a whole Battle,
 * with requests for the hero and hand-set events for the slot, and read Time.timeScaleGame and the
 * TimeState entity, which counts the holders.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;

namespace Game.Tests.Features.Battlefield;

public class SlowMotionTests
{
    const float Fast = 1.75f;

    readonly Battle battle = new();
    /// <summary>
    /// Not readonly, as a test that loads a second battle needs the hero of that one.
    /// </summary>
    GameEntity hero;

    public SlowMotionTests()
    {
        battle.Load(Battle.Island("proving"), pause: 99).Run(.1f);
        hero = battle.AddHero(7);
    }

    static float Slow => RootConfig.Instance.timeControlConfig.timeScaleOnSelectedSquad;

    GameEntity State => battle.Game.GetGroup(GameMatcher.TimeState).GetSingleEntity()!;

    [Fact]
    public void It_holds_until_the_last_choice_has_ended()
    {
        Select();
        Assert.Equal((Slow, true), (Time.timeScaleGame, State.isSlowMotionState));
        var slot = battle.Contexts.ui.CreateEntity();
        slot.isSquadsMenuItemControl = slot.isAvailableState = slot.isSelectedEvent = true;
        battle.Run(.05f);
        slot.isSelectedEvent = false;

        // Asked for during slow motion, the new speed has to wait: it takes effect once the last
        // holder is gone.
        battle.Game.CreateEntity().AddRequestSetTimeScaleGame(Fast);
        Deselect();
        // The squad has let go, but the slot still holds.
        Assert.Equal(Slow, Time.timeScaleGame);

        slot.isDeselectedEvent = true;
        battle.Run(.05f);
        slot.isDeselectedEvent = false;
        Assert.True(State.isSlowMotionStopEvent);
        battle.Run(1);
        Assert.Equal((Fast, false), (Time.timeScaleGame, State.isSlowMotionState));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_squad_that_is_let_go_in_the_frame_that_selects_it_changes_nothing(bool isHiring)
    {
        var slot = battle.Contexts.ui.CreateEntity();
        slot.isSquadsMenuItemControl = slot.isAvailableState = slot.isSelectedEvent = isHiring;
        battle.Run(.05f);
        slot.isSelectedEvent = false;

        // Both requests are made before a frame runs; Select would let a second pass in between.
        // The squad then adds nothing, and the speed depends on the slot alone.
        battle.Game.CreateEntity().AddRequestSelectHero(hero.id.value);
        Deselect();
        Assert.Equal(isHiring ? Slow : 1, Time.timeScaleGame);
    }

    [Theory]
    [InlineData("left")]
    [InlineData("restarted")]
    public void It_ends_with_the_battle(string how)
    {
        Select();
        if (how == "left") battle.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
        else battle.Ask(state => state.isAppStateGameLoading = true);
        battle.Until(() => !State.isSlowMotionState, 1).Run(1);
        // The count matters as much as the speed: a holder left over would keep the next battle
        // slow.
        Assert.Equal((1, 0), (Time.timeScaleGame, State.slowMotionHandlersCount.value));
    }

    [Fact]
    public void A_choice_given_up_after_the_battle_does_not_count_in_the_next()
    {
        var slot = battle.Contexts.ui.CreateEntity();
        slot.isSquadsMenuItemControl = slot.isAvailableState = true;
        battle.Ask(state => state.isAppStateDefeat = true);
        battle.Run(.1f);
        // This slot was never selected, so its deselection must not lower the count. If it did,
        // the next battle would reckon -1 + 1 + 1 - 1 = 0 and lose its slow motion while the hero
        // is still selected; the right count is 1.
        Tell(isSelected: false);

        hero = battle.Load(Battle.Island("proving"), pause: 99).AddHero(7);
        Select();
        Tell(isSelected: true);
        Tell(isSelected: false);
        Assert.True(State.isSlowMotionState);

        void Tell(bool isSelected)
        {
            (slot.isSelectedEvent, slot.isDeselectedEvent) = (isSelected, !isSelected);
            battle.Run(.05f);
            slot.isSelectedEvent = slot.isDeselectedEvent = false;
        }
    }

    [Fact]
    public void A_battle_that_stands_still_can_go_on()
    {
        battle.Game.CreateEntity().AddRequestSetTimeScaleGame(0);
        battle.Run(1);
        Assert.Equal(0, Time.deltaTimeGame);
        // Game time stands still here, so the reset must be handled without any of it passing.
        battle.Game.CreateEntity().isRequestResetTimeScaleGame = true;
        battle.Run(1);
        Assert.Equal(1, Time.timeScaleGame);
    }

    void Select()
    {
        battle.Game.CreateEntity().AddRequestSelectHero(hero.id.value);
        battle.Run(1);
    }

    void Deselect()
    {
        battle.Game.CreateEntity().AddRequestDeselectHero(hero.id.value);
        battle.Run(1);
    }
}
