/*
 * Checks how player squads are created, filled up, promoted and coloured, and what becomes of
 * requests that cannot be served. Tests that change the configuration write to the shared
 * RootConfig before they start the stage or battle. Then they create request entities, advance
 * frames and read the hero, whose entity holds the squad's health, size and ids, and its regulars.
 * Two tests start a real stage from the main screen; the others use a scenario's own map.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;
using static GameMatcher;

namespace Game.Tests.Features.Units;

public sealed class SquadSpawningTests : IDisposable
{
    const string Swords = "id_unit_player_swords";

    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void A_stage_begins_with_its_squads_each_in_formation_on_a_tile_of_its_own(int difficulty, int tier)
    {
        SmallCampaign.PutInto(RootConfig.Instance, 1);
        battle.Game.UntilMainScreen().StartStage("100001", difficulty).Frames();
        Assert.Equal([Swords, "id_unit_player_bows"], battle.Heroes.Select(static hero => hero.metaId.value));
        // Looked at before any regular has come, hence a count of 0. The tier must already be
        // right: difficulty 1 starts the squads at tier 1.
        Assert.All(battle.Heroes, hero => Assert.Equal((tier, 0), (hero.unitTier.value, hero.unitSquadAliveUnitsCount.value)));

        battle.Run(10);
        Assert.Equal(2, battle.Heroes.DistinctBy(static hero => hero.currentTileId.value).Count());
        foreach (var hero in battle.Heroes)
        {
            var regulars = battle.RegularsOf(hero);
            // The hero entity holds the health of the whole squad: with 30 per regular, six
            // regulars and a hero multiplier of 2 that is 30 * (6 + 2) = 240.
            Assert.Equal(hero.unitRegularHealth.value * (regulars.Length + hero.unitHeroHealthMultiplier.value), hero.unitHealth.value, .01f);
            // The order matters: the hero's id comes first, then those of its regulars.
            Assert.Equal(regulars.Prepend(hero).Select(static unit => unit.id.value), hero.unitSquadIds.value);
            Assert.All(regulars, regular => Assert.InRange(Vector3.Distance(hero.Position + regular.positionInSquad.value, regular.Position), 0, .7f));
            Assert.Equal(regulars.Length, regulars.DistinctBy(static regular => regular.positionInSquad.value).Count());
        }
    }

    [Fact]
    public void The_first_squads_begin_at_their_posts_and_later_ones_come_from_the_monastery()
    {
        SmallCampaign.PutInto(RootConfig.Instance, 1);
        var map = RootConfig.Instance.islandsBundleConfig.provinces[0].islandData[0].islandStages[1].islandMapData;
        (map.posts[10], map.posts[14]) = (2, 1);
        battle.Game.UntilMainScreen().StartStage("100001").Run(1);
        battle.Contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero(Swords, 0);
        battle.Run(1);
        // A map index is z * width + x. With a width of five, index 14 is tile (4, 2) and index 10
        // is tile (0, 2). The number stored at a post is the squad's turn, so the first squad
        // stands at (4, 2). The third squad has no post and starts at the spawn tile.
        GameEntity[] expected = [battle.Tile(4, 2), battle.Tile(0, 2), battle.Tile(map.spawn % map.width, map.spawn / map.width)];
        Assert.Equal(expected.Select(static tile => tile.id.value), battle.Heroes.Select(static hero => hero.currentTileId.value));
    }

    [Fact]
    public void Regulars_come_one_by_one_in_Game_time_and_never_more_than_there_are_slots()
    {
        RootConfig.Instance.unitsBundleConfig.SpawnCooldown = .1f;
        battle.Start().Contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero(Swords, 0);
        var hero = battle.Frames().Heroes[0];
        // With a cooldown of 0.1 s, a quarter of a second is enough for two regulars but not for
        // three.
        Assert.Equal(2, battle.Run(.25f).RegularsOf(hero).Length);

        Time.SetPause(true, TimeType.Game);
        Assert.Equal(2, battle.Run(1).RegularsOf(hero).Length);
        Time.SetPause(false, TimeType.Game);

        // The promotion asks for the missing ones while the first stream still runs, and is served in the frame in which the next one comes.
        battle.Until(() => battle.All(RequestSpawnUnitPlayer)[0].requestSpawnUnitPlayer.cooldownCounter <= battle.Game.FrameTime, 1);
        battle.Contexts.game.CreateEntity().AddRequestUpgradePlayerSquad(hero.id.value);
        battle.Run(2);
        var size = hero.unitSquadSize.value;
        // Both streams together must fill the squad exactly; counting the missing ones without
        // those still to come would overshoot.
        Assert.Equal((size, size), (battle.RegularsOf(hero).Length, hero.unitSquadAliveUnitsCount.value));
        // This includes regulars that were requested before the promotion, when the squad was
        // still at tier 0.
        Assert.All(battle.RegularsOf(hero), static regular => Assert.True(regular is { hasPositionInSquad: true, unitTier.value: 1 }));
        Assert.All(battle.RegularsOf(hero), regular => Assert.Equal(hero.flatMovementSpeed.value, regular.flatMovementSpeed.value));
        Assert.Empty(battle.All(RequestSpawnUnitPlayer));
    }

    [Theory]
    [InlineData(true, 1, 6)]
    [InlineData(false, 5 / 8f, 4)]
    public void A_promotion_changes_a_walking_squad_in_place(bool heals, float healthShare, int regulars)
    {
        RootConfig.Instance.unitsBundleConfig.healWhenUpgrade = heals;
        // These values give the numbers below: at the second level a regular has 30 * 1.5 = 45
        // health and deals 10 * 1.4 = 14 damage. A full squad counts as 6 + 2 = 8 shares, so its
        // health is 360, or 225 at a share of 5/8.
        var swords = RootConfig.Instance.unitsBundleConfig.UnitPlayerSwordsConfig;
        (swords.oneUnitHealth, swords.squadSize, swords.heroHealthMultiplier, swords.melee.damage) = (30, 6, 2, 10);
        (swords.level2.oneUnitHealth, swords.level2.damage) = (1.5f, 1.4f);
        var hero = battle.Start().Squad("swords", battle.Tile(1, 3));
        Kill(battle.RegularsOf(hero)[0]);
        Kill(battle.RegularsOf(hero)[0]);
        var (id, goal, color) = (hero.id.value, battle.Tile(3, 3), hero.unitSquadColor.value);
        // Stops when the path is used up but the last tile is still ahead, so the promotion meets
        // a hero that is walking.
        battle.Order(hero, goal).Until(() => !hero.hasTilesIdsPath);
        Assert.True(hero.hasMoveToTileId);

        // Both are read before the promotion, which replaces the view while the entity and its id
        // stay the same.
        var (position, oldView) = (hero.Position, hero.sceneObject.value);
        battle.Contexts.game.CreateEntity().AddRequestUpgradePlayerSquad(id);
        battle.Frames(2);
        Assert.True(oldView.IsDestroyed);
        Assert.Equal((id, 1, "swords-hero-2"), (hero.id.value, hero.unitTier.value, hero.sceneObject.value.Name));
        Assert.InRange(Vector3.Distance(position, hero.Position), 0, .3f);
        Assert.Equal(healthShare * 45 * 8, hero.unitHealth.value, .01f);
        Assert.Equal("run", hero.skeletonAnimation.value.Playing.Animation!.Name);
        Assert.Equal(hero.unitAcceleration.value, hero.aiSimpleNavigator.value.MaxAcceleration);
        // The attack point must belong to the new skeleton; a bone kept from the destroyed view
        // would no longer follow the figure.
        Assert.Same(hero.skeletonAnimation.value.Data.FindBone("attack_point"), hero.unitAttackPointBone.value);

        battle.Until(() => hero.isIdle, 2).Run(1);
        // With healing the two fallen regulars are replaced; without it the squad stays at four.
        Assert.Equal(regulars, battle.RegularsOf(hero).Length);
        Assert.All(battle.RegularsOf(hero).Append(hero), unit =>
        {
            Assert.Equal((1, 14f), (unit.unitTier.value, unit.unitMeleeDamage.damageValue));
            Assert.Contains(unit.id.value, hero.unitSquadIds.value);
            Assert.Equal(color.ToVector(), unit.skeletonAnimation.value.ReadVector(UnitModelView.SelectionColorProperty));
        });
        // A tap on the new view must still reach the hero, which shows that the replaced body is
        // linked to the entity.
        Assert.True(battle.Game.Tap("swords-hero-2/Selection").Frames(3).IsIn(AppStateMatcher.AppStateGame) && hero.isSelected);
    }

    [Fact]
    public void A_figure_keeps_its_colour_through_selection_hits_and_death_and_only_a_living_hero_carries_the_flag()
    {
        var hero = battle.Start().Squad("swords");
        var regular = battle.RegularsOf(hero)[0];
        Assert.Equal(("flag", ""), (Look(hero), Look(regular)));

        battle.Contexts.game.CreateEntity().AddRequestSelectHero(hero.id.value);
        battle.Frames(2).Contexts.game.CreateHit(0, regular.id.value, 1, DamageType.Physical);
        battle.Frames(2);
        // The request named only the hero, yet the regular is highlighted too. The hit shows on
        // the regular alone and has faded a second later, while the selection stays.
        Assert.Equal(("flag selected", "selected hit"), (Look(hero), Look(regular)));
        battle.Run(1);
        Assert.Equal("selected", Look(regular));

        foreach (var unit in battle.RegularsOf(hero).Append(hero)) Kill(unit);
        battle.Run(.6f);
        Assert.True(hero.isUnitDead);
        Assert.Equal(("", ""), (Look(hero), Look(regular)));

        string Look(GameEntity unit)
        {
            var figure = unit.skeletonAnimation.value;
            // Asserted at every look, so the colour is checked in each state, including after
            // death.
            Assert.Equal(hero.unitSquadColor.value.ToVector(), figure.ReadVector(UnitModelView.SelectionColorProperty));
            var hasFlag = figure.ReadFloat(UnitModelView.EnabledProperty, 1) > 0 && figure.ReadTexture(UnitModelView.IconTextureProperty, 1) != null;
            var isSelected = figure.ReadFloat(UnitModelView.SelectedProperty) > 0;
            var isHit = figure.ReadFloat(UnitModelView.GetDamageHighlightProperty) > 0;
            return $"{(hasFlag ? "flag " : "")}{(isSelected ? "selected " : "")}{(isHit ? "hit" : "")}".Trim();
        }
    }

    [Fact]
    public void What_cannot_be_spawned_is_logged_once_and_dropped()
    {
        var game = battle.Start().Contexts.game;
        // The expected errors are announced before the frame that logs them. The first three
        // requests fail because of their names, the wolf because of its chunk.
        battle.Game.ExpectError("no squad \"knights\"").ExpectError("no enemy \"dragon\"")
            .ExpectError("no enemy \"troll\"").ExpectError("Chunk 7 has no free tile");
        game.CreateEntity().AddRequestSpawnUnitPlayerHero("knights", 0);
        game.CreateEntity().AddRequestSpawnUnitEnemy("dragon", 1, 1, 1);
        game.CreateEntity().AddRequestSpawnUnitEnemyOne("troll", 1, default);
        game.CreateEntity().AddRequestSpawnUnitEnemy("id_unit_enemy_wolf", 3, 1, 7);
        battle.Frames();

        battle.Game.ExpectError("no spawn point");
        // With the spawn position gone, a valid squad name must fail for want of a place and leave
        // no unit behind.
        battle.All(GameMatcher.TempleUnitSpawnPosition)[0].RemoveTempleUnitSpawnPosition();
        game.CreateEntity().AddRequestSpawnUnitPlayerHero(Swords, 0);
        Assert.Empty(battle.Run(1).All(Unit));
    }

    void Kill(GameEntity unit)
    {
        // Repeats the hit at each check for as long as the unit lives, and allows one second for
        // it to die. A dead unit is not hit again.
        battle.Until(() =>
        {
            if (unit.isUnitAlive) battle.Contexts.game.CreateHit(0, unit.id.value, 1000, DamageType.Physical);
            return unit.isUnitDead;
        }, 1);
    }
}
