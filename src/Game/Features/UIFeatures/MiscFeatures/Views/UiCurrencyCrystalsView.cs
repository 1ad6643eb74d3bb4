using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.MiscFeatures;

/// <summary>A label that follows the pearl wallet. No screen carries it: the top bar and the booster menu have counters of their own.</summary>
public sealed class UiCurrencyCrystalsView : UiEntityLinker, ICurrencyCrystalsListener
{
    public Label Amount { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.AddCurrencyCrystalsListener(this);
        return entity;
    }

    public void OnCurrencyCrystals(UiEntity entity, int value) => Amount.SetText($"{value:N0}");
}
