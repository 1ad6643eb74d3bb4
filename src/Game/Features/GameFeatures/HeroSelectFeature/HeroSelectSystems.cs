using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature;

/// <summary>Hero selection. The squad bar requests one hero at a time; taps on a hero or its tile go through the bar.</summary>
public sealed class HeroSelectSystems : Feature
{
    public HeroSelectSystems(Contexts contexts)
    {
        Add(new HeroSelectionEventCleanupSystem(contexts));
        Add(new RegularUnitSelectionControlSystem(contexts));
        Add(new SelectHeroSystem(contexts));
        Add(new SelfSelectHeroSystem(contexts));
        Add(new DeselectHeroOnDeactivateSystem(contexts));
        Add(new SelectHeroOnActivateSystem(contexts));
        Add(new DeselectHeroOnAppStateSystem(contexts));
        Add(new DeselectHeroSystem(contexts));
        Add(new SelfDeselectHeroSystem(contexts));
        Add(new OnPlayerUnitSelectHighlight(contexts));
        Add(new BuildingsHighlightSystem(contexts));
        Add(new TilesHighlightSystem(contexts));
    }
}

public sealed class HeroSelectionEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [SelectedEvent, DeselectedEvent], owner: UnitHero);

/// <summary>Outlines regulars that join a selected squad, and removes the outline when they die.</summary>
public sealed class RegularUnitSelectionControlSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(
        Unit, UnitPlayer, UnitRegular, UnitHeroId)
        .AnyOf(JustSpawnedEvent, UnitDeadEvent));
    readonly IGroup<GameEntity> selected = contexts.game.SelectedHeroes;

    public void Execute()
    {
        foreach (var unit in changed)
            foreach (var hero in selected)
                if (hero.id.value == unit.unitHeroId.value) unit.ReplaceUnitSelectedEvent(unit.isJustSpawnedEvent);
    }
}

/// <summary>A hero that is dead or inside a building cannot be selected.</summary>
public sealed class SelectHeroSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSelectHero)
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive, Selectable);

    protected override void Serve(GameEntity request)
    {
        if (heroes.Find(request.requestSelectHero.id) is { } hero) hero.isRequestSelfSelect = true;
    }
}

/// <summary>Selecting a selected hero deselects it.</summary>
public sealed class SelfSelectHeroSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSelect, Unit, UnitPlayer, UnitHero, UnitAlive, Selectable)
{
    protected override void Serve(GameEntity hero)
    {
        hero.isSelected = !hero.isSelected;
        hero.isSelectedEvent = hero.isSelected;
        hero.isDeselectedEvent = !hero.isSelected;
    }
}

/// <summary>A hero that goes into a building gives up its slot's selection.</summary>
public sealed class DeselectHeroOnDeactivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> entering = contexts.game.AllOf(UnitPlayer, UnitHero, UnitHeroId, Selected, UnitHeroEnterBuildingEvent);
    readonly IGroup<UiEntity> slots = contexts.ui.AllOf(UiMatcher.SquadsMenuItemControl, UiMatcher.UnitHeroId, UiMatcher.Selectable);

    public void Execute()
    {
        foreach (var hero in entering)
            foreach (var slot in slots)
                if (slot.unitHeroId.value == hero.unitHeroId.value) slot.isRequestSelfDeselect = true;
    }
}

/// <summary>A hero that comes out of a building is selected if its slot is. Its regulars, who are still coming out, follow its orders later.</summary>
public sealed class SelectHeroOnActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> leaving = contexts.game.GetGroup(AllOf(Unit, UnitPlayer, UnitHero, UnitHeroId, UnitHeroExitBuildingTimer).NoneOf(Selected));
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(
        UiMatcher.SquadsMenuItemControl, UiMatcher.UnitHeroId, UiMatcher.Selectable, UiMatcher.Selected);

    public void Execute()
    {
        foreach (var hero in leaving)
            foreach (var slot in selected)
                if (slot.unitHeroId.value == hero.unitHeroId.value) contexts.game.CreateEntity().AddRequestSelectHero(hero.unitHeroId.value);
    }
}

public sealed class DeselectHeroOnAppStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> selected = contexts.game.SelectedHeroes;

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var hero in selected) contexts.game.CreateEntity().AddRequestDeselectHero(hero.id.value);
    }
}

public sealed class DeselectHeroSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestDeselectHero)
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitPlayer, UnitHero, Selectable);

    protected override void Serve(GameEntity request)
    {
        if (heroes.Find(request.requestDeselectHero.id) is { } hero) hero.isRequestSelfDeselect = true;
    }
}

/// <summary>
/// Raises the deselected event even for a hero that was not selected. Of one that was selected in this very frame nobody hears anything.
/// </summary>
public sealed class SelfDeselectHeroSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfDeselect, UnitPlayer, UnitHero, Selectable)
{
    protected override void Serve(GameEntity hero)
    {
        hero.isDeselectedEvent = !hero.isSelectedEvent;
        hero.isSelected = hero.isSelectedEvent = false;
    }
}

/// <summary>The outline of the whole squad follows its hero.</summary>
public sealed class OnPlayerUnitSelectHighlight(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(AllOf(
        UnitPlayer, UnitHero, Id, UnitAlive, Selectable)
        .AnyOf(SelectedEvent, DeselectedEvent));
    readonly IGroup<GameEntity> regulars = contexts.game.AllOf(UnitPlayer, UnitRegular, UnitHeroId, UnitAlive);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            hero.ReplaceUnitSelectedEvent(hero.isSelectedEvent);
            foreach (var unit in regulars)
                if (unit.unitHeroId.value == hero.id.value) unit.ReplaceUnitSelectedEvent(hero.isSelectedEvent);
        }
    }
}

/// <summary>Shows where a wounded squad can heal, until it is left for another one or for nobody.</summary>
public sealed class BuildingsHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> selected = contexts.game.GetActiveHeroes(SelectedEvent);
    // A hero that goes into a building is not active any more.
    readonly IGroup<GameEntity> deselected = contexts.game.AllOf(UnitPlayer, UnitHero, DeselectedEvent);

    public void Execute()
    {
        foreach (var hero in selected) Highlight(hero.unitHealth.value < hero.unitHealthMaximum.value);
        if (!selected.IsEmpty) return;
        foreach (var _ in deselected) Highlight(false);
    }

    void Highlight(bool value)
    {
        contexts.game.CreateEntity().AddRequestHealingBuildingHighlight(value);
        contexts.ui.CreateEntity().AddRequestBuildingHeartHighlight(value);
    }
}

public sealed class TilesHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> selected = contexts.game.GetActiveHeroes(SelectedEvent);
    readonly IGroup<GameEntity> deselected = contexts.game.AllOf(UnitPlayer, UnitHero, DeselectedEvent);

    public void Execute()
    {
        foreach (var _ in selected) contexts.game.CreateEntity().AddRequestTilesHighlight(true);
        if (!selected.IsEmpty) return;
        foreach (var _ in deselected) contexts.game.CreateEntity().AddRequestTilesHighlight(false);
    }
}
