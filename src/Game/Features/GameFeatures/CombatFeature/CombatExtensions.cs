using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

public static class CombatExtensions
{
    extension(GameContext game)
    {
        /// <summary>Living player units that can be noticed and struck.</summary>
        public IGroup<GameEntity> TangiblePlayerUnits => game.GetGroup(AllOf(Unit, UnitPlayer, UnitAlive).NoneOf(UnitIncorporeal));

        /// <summary>Living enemies that can be noticed and struck.</summary>
        public IGroup<GameEntity> TangibleEnemies => game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive).NoneOf(UnitIncorporeal));

        /// <summary>Makes a fight pair: from now on the source strikes this target only.</summary>
        public void StartFight(GameEntity source, GameEntity target)
        {
            var pair = game.CreateEntity();
            pair.AddFightPair(source.id.value, target.id.value);
            pair.isGameCleanup = true;
            source.isUnitInMeleeFight = true;
        }
    }

    /// <param name="combatPairs">Each holds an enemy beside a hero.</param>
    public static bool Hold(this IGroup<GameEntity> combatPairs, int enemyId)
    {
        foreach (var pair in combatPairs)
            if (pair.combatPair.enemyId == enemyId) return true;
        return false;
    }

    extension(GameEntity unit)
    {
        /// <summary>Nobody strikes or aims at a hero while one of its regulars lives.</summary>
        public bool IsGuardedHero => unit.isUnitHero && unit.unitSquadAliveUnitsCount.value > 0;

        public float DamageFactor => unit.hasDamageModifier ? unit.damageModifier.value : 1;

        public float HeadStart => unit.hasAttackHeadStart ? unit.attackHeadStart.value : 0;

        /// <summary>Counts a reload down. When it is over, its overshoot becomes the head start of the next attack.</summary>
        public bool FinishesReload(ref float seconds)
        {
            if (!Countdown.RunsOut(ref seconds)) return false;
            unit.ReplaceAttackHeadStart(Countdown.GetOvershoot(seconds));
            return true;
        }

        /// <summary>Frees the source of a fight pair that has ended.</summary>
        internal void LeaveFight()
        {
            unit.isUnitInMeleeFight = false;
            if (unit.isUnitPlayer) unit.isCatchUpWithHero = true;
            // The fight may have led an enemy off the path to its building.
            unit.isRequestSelfEnemyIdleState |= unit.isEnemyIdleState;
            if (!unit.hasPositionInCombat) return;
            unit.RemovePositionInCombat();
            unit.isUnitSearchForDuel = true;
        }
    }
}
