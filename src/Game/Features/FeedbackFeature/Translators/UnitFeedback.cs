/*
 * Voices squads and single units on both sides. Squad rules choose between the hero and the
 * building that holds it, hit rules play at the point of impact, and the two side systems map the
 * events of each unit kind to names. Those two share a base that limits events to one side and
 * also listens to the skeleton animations. Feedback thus arrives by two ways: rules run by
 * Execute, and handlers that play whenever an animation passes an event.
 */
using System.Numerics;
using Game.Runtime.Data;
using static GameMatcher;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>
/// Works on heroes, who stand for their squads, so that one order or upgrade is not repeated for
/// each soldier.
/// </summary>
public sealed class SquadFeedbackSystem : FeedbackTranslator
{
    public SquadFeedbackSystem(Contexts contexts)
    {
        var game = contexts.game;
        var buildings = game.ActiveBuildings;
        // Shared by the next two rules, since the second must know whether anyone was selected in
        // the same frame.
        var selected = game.AllOf(Unit, UnitPlayer, UnitHero, SelectedEvent);
        ForFirst(selected, static hero => PlayOn(hero, FeedbackNames.SquadSelect));
        // If hero A is deselected and hero B selected in one frame, the group above is not empty
        // and only the selection is heard.
        ForFirst(game.AllOf(Unit, UnitPlayer, UnitHero, DeselectedEvent), hero =>
        {
            if (selected.IsEmpty) PlayOn(hero, FeedbackNames.SquadDeselect);
        });
        ForFirst(game.AllOf(UnitPlayer, UnitHero, SquadHealEvent), hero => PlayOn(PlaceOf(hero), FeedbackNames.SquadHeal));
        // A hero that carries both events in one frame counts as starting to regenerate.
        ForEach(game.GetGroup(AllOf(UnitHero, UnitAlive).AnyOf(RegenerationPassiveAbilityStartEvent, RegenerationPassiveAbilityStopEvent)),
            static hero => PlayOn(hero, hero.isRegenerationPassiveAbilityStartEvent ? FeedbackNames.SquadRegenerationOn : FeedbackNames.SquadRegenerationOff));
        OnEach(game.AllOf(Tile, SquadMoveToTileEvent), FeedbackNames.SquadMoveTask);
        // The event brings its own position, so nothing depends on the new squad having a
        // transform.
        AtEach(game.AllOf(UnitPlayerSquadSpawnedEvent), FeedbackNames.SquadBorn, static born => born.unitPlayerSquadSpawnedEvent.position);
        OnEach(game.AllOf(UnitHero, UnitRespawnedEvent), FeedbackNames.SquadRespawned);
        // For a hero inside a building this plays on the building. UnitPlayerFeedbackSystem
        // answers the same event with another name on the hero itself.
        ForEach(game.AllOf(UnitHero, UnitWasUpgradedEvent), hero => PlayOn(PlaceOf(hero), FeedbackNames.SquadUpgrade));
        OnEach(game.AllOf(UnitHero, UnitDeadEvent), FeedbackNames.SquadLost);

        // A hero inside a building is not seen.
        GameEntity? PlaceOf(GameEntity hero) => hero.hasUnitInBuilding ? buildings.Find(hero.unitInBuilding.buildingId) : hero;
    }
}

public sealed class UnitFeedbackSystem : FeedbackTranslator
{
    public UnitFeedbackSystem(Contexts contexts)
    {
        var game = contexts.game;
        OnEach(game.AllOf(SquadUnitHealEvent, UnitHero), FeedbackNames.SquadUnitHeal);
        OnEach(game.AllOf(Unit, UnitFreezeStartEvent), FeedbackNames.FreezeStart);
        OnEach(game.AllOf(Unit, UnitFreezeEndEvent), FeedbackNames.FreezeEnd);
        // The three kinds of hit are separate events and do not exclude each other here: a unit
        // that carries two of them plays both, the deadliest first.
        OnHit(UnitGetDeadlyCriticalHitEvent, FeedbackNames.UnitGetDeadlyCriticalHit, static unit => unit.unitGetDeadlyCriticalHitEvent.hitPoint);
        OnHit(UnitGetCriticalHitEvent, FeedbackNames.UnitGetCriticalHit, static unit => unit.unitGetCriticalHitEvent.hitPoint);
        OnHit(UnitGetHitEvent, FeedbackNames.UnitGetHit, static unit => unit.unitGetHitEvent.hitPoint);

        // Hands over both the figure and the hit point, so the effect can sit where the blow
        // landed while the sound goes with the unit.
        void OnHit(Matcher<GameEntity> hit, string name, Func<GameEntity, Vector3> point) =>
            ForEach(game.AllOf(Unit, hit), unit => Player.PlayEvent(name, unit.Figure, point(unit), soundOnTarget: true));
    }
}

/// <summary>The feedback of one side's units. It also plays the events of their animations, each named by the unit's kind, a blank and the event.</summary>
public abstract class SideFeedbackTranslator(GameContext context, Matcher<GameEntity> side) : FeedbackTranslator
{
    /// <summary>
    /// Keeps each joined name, as animations pass the same few events again and again and would
    /// otherwise build a new string each time.
    /// </summary>
    readonly Dictionary<(string Kind, string Event), string> skeletalNames = [];

    /// <summary>What the names of its animations' events begin with; nothing for a kind without a voice of its own.</summary>
    public static string KindOf(UnitTypes type, bool isPlayer) => (type, isPlayer) switch
    {
        (UnitTypes.Swordsman, true) => "Swords Unit",
        (UnitTypes.Archer, true) => "Bows Unit",
        (UnitTypes.Mage, true) => "Magic Unit",
        (UnitTypes.Pikeman, true) => "Spears Unit",
        (UnitTypes.Swordsman, false) => "Sword Enemy Unit",
        (UnitTypes.Archer, false) => "Bow Enemy Unit",
        (UnitTypes.Golem, false) => "EarthGolem Enemy",
        (UnitTypes.Incorporeal, false) => "Incorporeal Enemy",
        (UnitTypes.Slime, false) => "Slime Enemy",
        (UnitTypes.Wolf, false) => "Wolf Enemy",
        (UnitTypes.Necromancer, false) => "Necromancer Enemy",
        _ => "",
    };

    /// <summary>
    /// The side is part of the match, so an event is voiced only on units of this translator's own
    /// side.
    /// </summary>
    protected void OnUnit(Matcher<GameEntity> happened, string name) => OnEach(context.AllOf(happened, side), name);

    /// <summary>A promoted unit has a new figure. Handlers go with their figures.</summary>
    protected void ListenToNewFigures() =>
        ForEach(context.GetGroup(AllOf(side, GameMatcher.SkeletonAnimation).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent)), unit =>
        {
            // Taken now and held by the handler, which goes on playing on this figure under this
            // kind whatever the entity becomes later.
            var (kind, target) = (KindOf(unit.unitType.value, unit.isUnitPlayer), unit.Figure);
            // Nothing here removes the handler. The rule relies on an upgrade bringing a new
            // animation object; on the same one, each event would play twice. A unit that is
            // spawned and upgraded in one frame matches once and gets one handler.
            unit.skeletonAnimation.value.Passed += (_, passed) => Player.PlayEvent(NameOf(kind, passed.Name), target, soundOnTarget: true);
        });

    /// <summary>
    /// For the kind "Slime Enemy" an animation event called "Burst" would give "Slime Enemy Burst".
    /// The assignment stores the name and returns it in one step.
    /// </summary>
    string NameOf(string kind, string key) =>
        skeletalNames.TryGetValue((kind, key), out var name) ? name : skeletalNames[(kind, key)] = $"{kind} {key}";
}

/// <summary>
/// Goes through the player's kinds in turn: attack, damage, death, then the hero's ability. Attacks
/// here are heard on their closing events.
/// </summary>
public sealed class UnitPlayerFeedbackSystem : SideFeedbackTranslator
{
    public UnitPlayerFeedbackSystem(Contexts contexts) : base(contexts.game, UnitPlayer)
    {
        var game = contexts.game;
        // An activated ability is an entity of its own that knows its hero only by UnitHeroId, so
        // the hero has to be searched for here.
        var heroes = game.AllOf(UnitHero, UnitPlayer, UnitHeroId);
        OnEach(game.AllOf(UnitWasUpgradedEvent, UnitHero), FeedbackNames.SquadUpgraded);
        ListenToNewFigures();

        OnUnit(UnitPlayerSwordsmanEndAttackEvent, FeedbackNames.SwordsUnitAttack);
        OnUnit(UnitPlayerSwordsmanGetDamageEvent, FeedbackNames.SwordsUnitGetDamage);
        OnUnit(UnitPlayerSwordsmanDeathEvent, FeedbackNames.SwordsUnitDeath);
        OnAbility(HeroAbilityTeleportToDestination, FeedbackNames.SwordsAbility);

        // The end of the archer's attack is the start of the shot's feedback. The two rules below
        // it finish the shot where the arrow lands.
        OnUnit(UnitPlayerArcherAttackEndEvent, FeedbackNames.BowsUnitAttackStart);
        AtEach(game.AllOf(UnitPlayerArcherArrowHitEvent), FeedbackNames.BowsUnitAttackHit, static hit => hit.unitPlayerArcherArrowHitEvent.position);
        AtEach(game.AllOf(UnitPlayerArcherArrowMissEvent), FeedbackNames.BowsUnitAttackMiss, static miss => miss.unitPlayerArcherArrowMissEvent.position);
        OnUnit(UnitPlayerArcherGetDamageEvent, FeedbackNames.BowsUnitGetDamage);
        OnUnit(UnitPlayerArcherDeathEvent, FeedbackNames.BowsUnitDeath);
        OnAbility(AttackSpeedAbility, FeedbackNames.BowsAbility);

        OnUnit(UnitPlayerMageProjectileChargeStartEvent, FeedbackNames.MagicUnitChargeSphereStart);
        OnUnit(UnitPlayerMageProjectileChargeEndEvent, FeedbackNames.MagicUnitChargeSphereEnd);
        // The explosion is announced without a place, so it goes through WithoutEffect and not
        // through AtEach.
        WithoutEffect(game.AllOf(UnitPlayerMageProjectileExplosionEvent), FeedbackNames.MagicUnitSphereExplosion);
        OnUnit(UnitPlayerMageGetDamageEvent, FeedbackNames.MagicUnitGetDamage);
        OnUnit(UnitPlayerMageDeathEvent, FeedbackNames.MagicUnitDeath);
        OnAbility(StunBuffAbility, FeedbackNames.MagicAbility);

        OnUnit(UnitPlayerPikemanEndAttackEvent, FeedbackNames.SpearsUnitAttack);
        OnUnit(UnitPlayerPikemanGetDamageEvent, FeedbackNames.SpearsUnitGetDamage);
        OnUnit(UnitPlayerPikemanDeathEvent, FeedbackNames.SpearsUnitDeath);
        OnAbility(DamageResistAbility, FeedbackNames.SpearAbility);

        // The effect plays on the hero that owns the ability, not on the ability's own entity.
        void OnAbility(Matcher<GameEntity> kind, string name) =>
            ForEach(game.AllOf(kind, HeroAbilityActivatedEvent, UnitHeroId), ability => PlayOn(heroes.FindOfHero(ability.unitHeroId.value), name));
    }
}

/// <summary>
/// Follows the same pattern as the player's side, but with fewer kinds and no abilities, and with
/// deaths gathered in one rule at the end.
/// </summary>
public sealed class UnitEnemyFeedbackSystem : SideFeedbackTranslator
{
    public UnitEnemyFeedbackSystem(Contexts contexts) : base(contexts.game, UnitEnemy)
    {
        var game = contexts.game;
        // Plays on the projectile that hit. The next rule plays on the enemy that starts its
        // attack on a building.
        OnEach(game.AllOf(EnemySiegeProjectile, EnemySiegeProjectileHitEvent), FeedbackNames.HouseCurseHit);
        OnUnit(EnemyAttackBuildingStartEvent, FeedbackNames.HouseCurseTrailStart);
        ListenToNewFigures();

        OnUnit(UnitEnemySwordsmanEndAttackEvent, FeedbackNames.SwordEnemyUnitAttack);
        OnUnit(UnitEnemySwordsmanGetDamageEvent, FeedbackNames.SwordEnemyUnitGetDamage);
        OnUnit(UnitEnemyArcherAttackEndEvent, FeedbackNames.BowEnemyUnitAttackStart);
        AtEach(game.AllOf(UnitEnemyArcherArrowHitEvent), FeedbackNames.BowEnemyUnitAttackEnd, static hit => hit.unitEnemyArcherArrowHitEvent.position);
        AtEach(game.AllOf(UnitEnemyArcherArrowMissEvent), FeedbackNames.BowEnemyUnitAttackMiss, static miss => miss.unitEnemyArcherArrowMissEvent.position);
        OnUnit(UnitEnemyArcherGetDamageEvent, FeedbackNames.BowEnemyGetDamage);
        // The golem is heard as its attack starts, while the swordsman and the archer above are
        // heard as theirs end.
        OnUnit(UnitEnemyGolemStartAttackEvent, FeedbackNames.EarthGolemEnemyAttack);
        OnUnit(UnitEnemyGolemGetDamageEvent, FeedbackNames.EarthGolemEnemyGetDamage);
        // The event's value is the place itself, so the effect does not have to wait for a figure
        // to play on.
        AtEach(game.AllOf(UnitNecromancerEnemySpawnedEvent), FeedbackNames.NecromancerSpawnedEnemy,
            static risen => risen.unitNecromancerEnemySpawnedEvent.value);
        AtEach(game.AllOf(UnitShamanEnemyHealedEvent), FeedbackNames.ShamanHealedEnemy, static healed => healed.unitShamanEnemyHealedEvent.value);
        // Slimes and ghosts leave no body to fall. They burst and wail by events of their animations.
        OnEach(game.GetGroup(AllOf(UnitEnemy, UnitDeadEvent).NoneOf(UnitSlime, UnitIncorporeal)), FeedbackNames.EnemyUnitDeath);
    }
}
