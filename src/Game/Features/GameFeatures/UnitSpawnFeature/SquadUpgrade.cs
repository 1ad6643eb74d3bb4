using Engine;
using Game.Runtime.Configs;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

public sealed class CleanupUpgradeUnitPlayerSquadEventSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [UnitWasUpgradedEvent]);

/// <summary>Raises a squad by one tier. Each unit keeps its entity, Id, place and orders, and gets new stats and a new view.</summary>
public sealed class UpgradeUnitPlayerSquadSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestUpgradePlayerSquad)
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(AllOf(UnitPlayer, Id, MetaId, UnitHero, UnitAlive).AnyOf(Unit, UnitInBuilding));
    // A regular that has come in this frame becomes alive only later in it.
    readonly IGroup<GameEntity> regulars = contexts.game.GetGroup(
        AllOf(UnitPlayer, Id, MetaId, UnitRegular, UnitHeroId).AnyOf(Unit, UnitInBuilding).NoneOf(UnitDead));
    readonly IGroup<GameEntity> streams = contexts.game.AllOf(RequestSpawnUnitPlayer);
    readonly SquadColors colors = new(contexts);
    readonly UnitFactory factory = new(contexts);

    protected override void Serve(GameEntity request)
    {
        var heroId = request.requestUpgradePlayerSquad.heroId;
        if (heroes.Find(heroId) is not { } hero) return;

        // The squads menu answers the hero's upgrade with its colour and flag.
        TryUpgrade(hero);
        var color = colors.Find(heroId) ?? Color.White;
        foreach (var regular in regulars)
        {
            if (regular.unitHeroId.value != heroId || !TryUpgrade(regular)) continue;
            regular.isUnitAliveEvent = true;
            regular.ReplaceUnitUpdateShaderData(false, color, null, null);
        }
        // Those who are still to come are promoted, too.
        foreach (var stream in streams)
            if (stream.requestSpawnUnitPlayer.heroId == heroId) stream.requestSpawnUnitPlayer.tier = hero.unitTier.value;
        if (RootConfig.Instance.unitsBundleConfig.healWhenUpgrade) Refill(hero);
    }

    bool TryUpgrade(GameEntity unit)
    {
        if (factory.FindUpgrade(unit.metaId.value, unit.unitTier.value + 1) is not { } upgrade) return false;
        SwapView(unit, upgrade);
        UnitDataGameParser.ParseUpgrade(unit, upgrade);
        unit.isUnitWasUpgradedEvent = true;
        unit.isRequestSelfUpdateView = true;
        return true;
    }

    void SwapView(GameEntity unit, MetaEntity upgrade)
    {
        var id = unit.id.value;
        var position = unit.Position;
        var isShown = unit.sceneObject.value.ActiveSelf;
        var course = unit.aiSimpleNavigator.value.Course;
        unit.sceneObject.value.GetComponent<UnitView>()?.RemoveListeners(unit);

        factory.LinkView(unit, upgrade, position);
        unit.ReplaceId(id);
        unit.sceneObject.value.SetActive(isShown);

        // The new agent and figure go on where the old ones were: nothing else would tell them.
        unit.aiSimpleNavigator.value.Course = course;
        if (unit.hasUnitAcceleration) unit.ReplaceUnitAcceleration(unit.unitAcceleration.value);
        unit.isPlayMoveAnimation |= unit.isUnitMoveState && !unit.hasPlayAttackAnimation;
    }

    void Refill(GameEntity hero)
    {
        var missing = hero.unitSquadSize.value - hero.unitSquadAliveUnitsCount.value;
        if (missing < 1) return;
        var cooldown = RootConfig.Instance.unitsBundleConfig.SpawnCooldown;
        contexts.game.CreateEntity().AddRequestSpawnUnitPlayer(
            hero.metaId.value, hero.id.value, hero.unitTier.value, missing, cooldown, cooldown, hero.Position);
    }
}
