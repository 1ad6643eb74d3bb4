namespace Game.Runtime.Data;

public enum UnitTypes
{
    Undefined,
    Swordsman,
    Archer,
    Mage,
    Pikeman,
    Golem,
    Incorporeal,
    Catapult,
    Slime,
    Wolf,
    AntiInfantryCatapult,
    Necromancer,
    Shield,
    Shaman,
}
