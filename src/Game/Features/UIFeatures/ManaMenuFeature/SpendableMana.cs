using static GameMatcher;

namespace Game.Runtime.Features.UIFeatures.ManaMenuFeature;

/// <summary>The battle's mana less the spends that wait to be served, so that two buttons never pay with the same points.</summary>
public sealed class SpendableMana(Contexts contexts)
{
    readonly IGroup<GameEntity> pools = contexts.game.AllOf(Mana, ManaCurrent);
    readonly IGroup<GameEntity> spends = contexts.game.AllOf(RequestManaSpend);

    /// <summary>A battle without mana covers nothing.</summary>
    public bool Covers(int price)
    {
        if (pools.First is not { } pool) return false;
        var left = pool.manaCurrent.value;
        foreach (var spend in spends) left -= spend.requestManaSpend.value;
        return left >= price;
    }

    public void Spend(int price) => contexts.game.CreateEntity().AddRequestManaSpend(price);
}
