using System.Numerics;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>Groups that many features want. Asking builds a matcher, so keep the group in a field.</summary>
public static class GameGroups
{
    extension(GameContext game)
    {
        public IGroup<GameEntity> LivingUnits => game.AllOf(Unit, UnitAlive);

        public IGroup<GameEntity> LivingPlayerUnits => game.AllOf(Unit, UnitPlayer, UnitAlive);

        public IGroup<GameEntity> LivingEnemies => game.AllOf(Unit, UnitEnemy, UnitAlive);

        public IGroup<GameEntity> LivingHeroes => game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive);

        public IGroup<GameEntity> SelectedHeroes => game.AllOf(Unit, UnitPlayer, UnitHero, Selected);

        public IGroup<GameEntity> ActiveBuildings => game.AllOf(Building, Id, BuildingActiveState);

        /// <summary>Buildings that enemies go for.</summary>
        public IGroup<GameEntity> CleansedBuildings => game.AllOf(Building, Id, BuildingActiveState, BuildingCleansedState);

        /// <summary>Buildings in which a squad can heal now.</summary>
        public IGroup<GameEntity> HealingBuildings => game.AllOf(Building, Id, BuildingActiveState, BuildingCleansedState, BuildingSquadHealSpeed);

        /// <summary>The one pool of a battle; on Hard there is none.</summary>
        public IGroup<GameEntity> ManaPools => game.AllOf(Mana, ManaCurrent, ManaLimit);

        /// <summary>The tiles that squads stand on or have been sent to.</summary>
        public IGroup<GameEntity> SquadTiles => game.AllOf(Tile, TileEnabled, TileWalkable, UnitHeroId);
    }

    /// <summary>The entity of the group with this id.</summary>
    public static GameEntity? Find(this IGroup<GameEntity> group, int id) => group.FindByKey(id, static entity => entity.id.value);

    /// <summary>The first entity of the group that belongs to this hero.</summary>
    public static GameEntity? FindOfHero(this IGroup<GameEntity> group, GameEntity hero) => group.FindOfHero(hero.id.value);

    public static GameEntity? FindOfHero(this IGroup<GameEntity> group, int heroId)
    {
        foreach (var entity in group)
            if (entity.unitHeroId.value == heroId) return entity;
        return null;
    }

    /// <summary>Of equally near entities, the first.</summary>
    public static GameEntity? FindNearest(this IGroup<GameEntity> group, Vector3 point)
    {
        GameEntity? nearest = null;
        var least = float.MaxValue;
        foreach (var entity in group)
        {
            var distance = Vector3.DistanceSquared(entity.Position, point);
            if (distance < least) (nearest, least) = (entity, distance);
        }
        return nearest;
    }

    /// <summary>The entity that a tappable collider stands for.</summary>
    public static GameEntity? GetEntityWithSelectColliderId(this GameContext game, int colliderId)
    {
        foreach (var entity in game.GetGroup(SelectColliderId))
            if (entity.selectColliderId.value == colliderId) return entity;
        return null;
    }
}
