using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

public static class HealthExtensions
{
    /// <summary>Asks for damage to a unit. Returns the request, on which the caller may set HitCritical.</summary>
    public static GameEntity CreateHit(this GameContext game, int sourceId, int targetId, float damage, DamageType damageType)
    {
        var request = game.CreateEntity();
        request.AddRequestHit(sourceId, targetId, damage, damage, damageType);
        return request;
    }

    internal static void Die(this GameEntity unit)
    {
        unit.isUnitAlive = false;
        unit.isUnitDead = true;
        unit.isUnitDeadEvent = true;
    }

    /// <summary>Brings a new unit to life, or lets it die. For units that are not dead yet.</summary>
    internal static void SetAlive(this GameEntity unit, bool isAlive)
    {
        if (!isAlive) unit.Die();
        else if (!unit.isUnitAlive) unit.isUnitAlive = unit.isUnitAliveEvent = true;
    }
}
