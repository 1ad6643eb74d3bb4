/*
 * Checks the dots that mark a hero's walk: their number and spacing, their colour and fading, and
 * their removal on arrival, on a new order or on death. Each test gives orders in its own scenario
 * and then queries the entities afresh, because Dots and Places are evaluated at every use.
 */
using System.Numerics;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Units;

public sealed class HeroPathTests : IDisposable
{
    readonly Scenario battle = new();

    GameEntity[] Dots => battle.All(HeroPathPointDraw, UnitHeroId);

    /// <summary>
    /// Dots start one unit above the ground; taking that off makes their heights comparable with
    /// the hero's.
    /// </summary>
    Vector3[] Places => [.. Dots.Select(static dot => dot.heroPathPointDrawPositions.initial - Vector3.UnitY)];

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(4, 3, 0)]
    [InlineData(5, 3, 7)]
    [InlineData(6, 3, 14)]
    [InlineData(4, 4, 6)]
    public void Dots_lie_on_the_tiles_between_the_hero_and_its_goal(int x, int z, int count)
    {
        // From (3, 3) a goal on the next tile has no dots between, and each further tile in a
        // straight line adds seven.
        var hero = battle.Start().Squad("mages", battle.Tile(3, 3));
        battle.Order(hero, battle.Tile(x, z)).Frames();
        Assert.Equal(count, Dots.Length);
        Assert.All(Places.Zip(Places.Skip(1)), static pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 1.001f));
        Assert.True(battle.Tile(x, z).isTileDestinationPoint);
    }

    [Fact]
    public void A_trail_climbs_ladders_fades_before_its_hero_and_ends_with_the_walk()
    {
        var hero = battle.Start("proving").Squad("mages", battle.Tile(3, 1));
        battle.Order(hero, battle.Tile(3, 3)).Frames();
        var (count, foot) = (Dots.Length, hero.Position.Y);
        // The margins of 0.1 leave out dots on the lower and upper ground, so only those on the
        // ladder are counted.
        Assert.InRange(Places.Count(place => place.Y > foot + .1f && place.Y < foot + 8.9f), 6, 9);
        Assert.All(Dots, dot => Assert.Equal(hero.unitSquadColor.value, dot.heroPathDrawColor.value.WithAlpha(1)));

        battle.Run(1.5f);
        Assert.InRange(Dots.Length, 1, count - 3);
        Assert.Contains(Dots, dot => dot.heroPathDrawColor.value.A < .5f && dot.Position.Y < foot);
        battle.Until(() => hero.isIdle).Frames(2);
        Assert.Empty(Dots);
        Assert.Empty(battle.All(TileDestinationPoint));
    }

    [Fact]
    public void A_new_order_replaces_the_trail_and_death_ends_it()
    {
        var hero = battle.Start().Squad("mages", battle.Tile(3, 3));
        var made = battle.Order(hero, battle.Tile(6, 3)).Frames(3).All(HeroPathPointDraw).Length;
        battle.Order(hero, battle.Tile(1, 3)).Frames(3);
        // The goal is now two tiles away on the other side, hence seven dots, all at a smaller x.
        // The total has not grown since the first order, so the second trail made no additional
        // entities.
        Assert.Equal((7, 7, made), (Dots.Length, Places.Count(place => place.X < hero.Position.X), battle.All(HeroPathPointDraw).Length));
        Assert.Equal([battle.Tile(1, 3)], battle.All(TileDestinationPoint));

        battle.Order(hero, battle.Tile(3, 0));
        hero.unitSquadAliveUnitsCount.value = 0;
        hero.ReplaceUnitHealth(0);
        battle.Frames(4);
        Assert.Empty(Dots);
    }
}
