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

/// <summary>A choice of unit types. The types from Catapult on have no bit, so not even All names them.</summary>
[Flags]
public enum UnitTypeMask
{
    None = 0,
    Swordsman = 1,
    Archer = 2,
    Mage = 4,
    Pikeman = 8,
    Golem = 16,
    Incorporeal = 32,
    All = -1,
}
