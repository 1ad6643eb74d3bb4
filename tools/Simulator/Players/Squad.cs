namespace Simulator.Players;

/// <summary>One of the player's squads at one glance.</summary>
/// <param name="Cell">Where its hero is.</param>
/// <param name="Post">Where it was sent last, or where it stands.</param>
public sealed record Squad(GameEntity Hero, UiEntity Slot, Cell Cell, Cell Post)
{
    /// <summary>Its slot's name in the squad bar.</summary>
    public string SlotName => $"Slot-{Slot.index.value + 1}";

    /// <summary>From 0 to 1.</summary>
    public float Health => Hero.unitHealth.value / Hero.unitHealthMaximum.value;

    /// <summary>Counted from 0.</summary>
    public int Tier => Hero.unitTier.value;

    public bool IsRanged => Hero.isUnitArcher || Hero.isUnitMage;

    /// <summary>On its way into a building or inside.</summary>
    public bool IsHealing => Hero.hasUnitHeroMoveToBuilding || Hero.hasUnitInBuilding;

    /// <summary>In mana; 0 at the top tier.</summary>
    public int PromotionPrice => Slot.hasSquadsMenuUpgradePrice ? Slot.squadsMenuUpgradePrice.value : 0;
}
