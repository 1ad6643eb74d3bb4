using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.PerkFeature;

namespace Game.Runtime.Features.UIFeatures.PerkCardFeature;

/// <summary>The offer on the panel. It stands while cards hold a perk; once it has ended, late taps and answers find nothing to act on.</summary>
public sealed class PerkOffer(Contexts contexts)
{
    readonly PerkGenerator generator = new();
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(UiMatcher.PerkCardPanel);
    readonly IGroup<UiEntity> cards = contexts.ui.AllOf(UiMatcher.PerkCard, UiMatcher.Index);
    readonly IGroup<UiEntity> dealt = contexts.ui.AllOf(UiMatcher.PerkCard, UiMatcher.PerkCardData);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(MetaMatcher.UserContentItem, MetaMatcher.MetaId, MetaMatcher.UserContentUnlockedState);

    public bool IsStanding => !dealt.IsEmpty;

    public bool CanReroll => IsStanding && generator.GetRemainingRerolls() > 0;

    /// <summary>Without a single card there is no offer: nothing could close its panel.</summary>
    public void Begin()
    {
        Deal(generator.GetRandomPerks(RootConfig.Instance.perkConfig, UnlockedIds()));
        if (!IsStanding) return;
        contexts.game.CreateEntity().AddRequestSetTimeScaleGame(0);
        Show();
    }

    /// <summary>A reroll that draws nothing leaves the cards as they are.</summary>
    public void Reroll()
    {
        if (!IsStanding) return;
        if (generator.RerollPerks(RootConfig.Instance.perkConfig, UnlockedIds()) is { Count: > 0 } perks) Deal(perks);
        Show();
    }

    public void Take(UiEntity card)
    {
        if (!card.hasPerkCardData) return;
        Apply(card);
        End();
    }

    public void TakeAll()
    {
        foreach (var card in dealt) Apply(card);
        End();
    }

    public void End()
    {
        if (!IsStanding) return;
        foreach (var card in dealt) card.RemovePerkCardData();
        contexts.ui.CreateEntity().isRequestPerkCardPanelHide = true;
        contexts.game.CreateEntity().isRequestResetTimeScaleGame = true;
    }

    HashSet<string> UnlockedIds() => [.. unlocked.Select(static item => item.metaId.value)];

    void Deal(List<PerkCardData> perks)
    {
        foreach (var card in cards)
        {
            // A tap of this frame was meant for the perk that the card showed before.
            card.isRequestSelfSelectedAction = false;
            if (perks.ElementAtOrDefault(card.index.value) is { } perk)
            {
                card.ReplacePerkCardInfoUpdate(perk.background, perk.icon!, perk.label, perk.tooltip, perk.rarity);
                card.ReplacePerkCardData(perk.modifierId, [.. perk.source.values]);
            }
            else if (card.hasPerkCardData)
            {
                card.RemovePerkCardData();
            }
        }
    }

    void Show()
    {
        foreach (var panel in panels)
        {
            panel.ReplacePerkCardRerollButtonUpdate(generator.GetRemainingRerolls());
            // A tap of this frame was meant for the cards before.
            panel.isRequestSelfPerkCardRerollByPaid = panel.isRequestSelfPerkCardRerollByAds = false;
        }
        contexts.ui.CreateEntity().isRequestPerkCardPanelShow = true;
    }

    void Apply(UiEntity card) => contexts.game.CreateEntity().AddRequestCreateModifier(card.perkCardData.id, card.perkCardData.parameters);
}
