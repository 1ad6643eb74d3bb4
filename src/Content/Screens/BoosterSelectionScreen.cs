/*
 * Builds the popup in which boosters are equipped, bought or earned by watching a film. Build
 * reads the boosters from the config and makes a card and a hint for each, at the same index in
 * the view's arrays, then sets them into the stall and attaches the view. Card stacks the looks of
 * the possible states in one place, and the view gets their roots to choose from. The exhibits at
 * the end show the screen with made-up states, by writing to the card entities directly.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.ConsumablesSelectionMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The trader's stall over the battle, with one card for each booster.</summary>
static class BoosterSelectionScreen
{
    /// <summary>
    /// CardStep is the distance between card centres; ButtonY is shared by the buttons and the "In
    /// a slot" caption, which take each other's place.
    /// </summary>
    const float CardStep = 121, ButtonWidth = 106, ButtonY = 159;
    /// <summary>
    /// KnobX is measured from the card's centre. Card places the knob by it and Build aims the hint
    /// by it, so the two stay together.
    /// </summary>
    const float KnobX = 38, HintWidth = 186;

    public static ConsumablesSelectionMenuView Build()
    {
        var boosters = RootConfig.Instance.consumablesBundleConfig.boosters;
        // The arrays are sized by the config, and the loop below fills them by index.
        var view = new ConsumablesSelectionMenuView
        {
            ConsumableCards = new ConsumableOptionCardView[boosters.Length],
            HintButtons = new ClickHandlerView[boosters.Length],
            HintPanels = new SceneObject[boosters.Length],
        };
        // Cards and hints are separate layers, since a bubble is wider than a card's step and must
        // lie over the neighbouring cards and the awning. That is why the hints are added to the
        // stall last.
        var cards = Ui.Rect("Cards").Stretch();
        var hints = Ui.Rect("Hints").Stretch();
        for (var i = 0; i < boosters.Length; i++)
        {
            // Centres the row on zero: three boosters stand at -121, 0 and 121, two at -60.5 and
            // 60.5. Dividing by 2f keeps the half that an even count needs.
            var x = (i - (boosters.Length - 1) / 2f) * CardStep;
            cards.Add(Card(out view.ConsumableCards[i], out view.HintButtons[i]).Named($"Card{i + 1}").Down(152, x));
            hints.Add(Hint(boosters[i].gameDescription, x + KnobX).Named($"Hint{i + 1}").As(out var hint));
            view.HintPanels[i] = hint.SceneObject;
        }

        var stall = Art("booster-wall").At(0, -30).Growing().Add(
            Art("shelf", 386, 24).Down(252),
            cards,
            Art("awning-small", 388, 84).Down(4),
            Plaque("Boosters").Down(-44),
            Art("gull").Down(-58, -136),
            CloseKnob().Down(-48, 166).With<CloseButtonView>(out var close),
            Art("well", 110, 32).Down(284, 7).Add(Art("pearl", 40).At(-48, 1), Words("0", 19, Style.Ivory, 72).At(10, 0).With<Label>(out var pearls)),
            hints);
        view.CloseButton = close;
        view.CurrencyAmountText = pearls;
        var screen = Ui.Screen("BoosterSelection", BattleDim(), Ui.Rect("Stall", stall).Roomy(1.45f));
        // The view is attached only here, when its fields have been filled.
        return screen.With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup).SceneObject.AddComponent(view);
    }

    /// <summary>
    /// Taken, ready, for sale and for film overlap, so one root at a time is meant to be seen. The
    /// "Equip" button lies inside the ready root and goes with it, while the buy and film buttons
    /// are themselves the roots of their states.
    /// </summary>
    static RectTransform Card(out ConsumableOptionCardView view, out ClickHandlerView hintButton)
    {
        var taken = Ui.Rect("Taken", Art("check", 52).Down(90), Words("In a slot", 16, Gain).Down(ButtonY)).Stretch();
        var ready = Ui.Rect("Ready",
            Inked("", 22, 38).Down(120, 32).With<Label>(out var count),
            LimeButton("Equip", ButtonWidth).Named("Use").Down(ButtonY).With<ClickHandlerView>(out var use)).Stretch();
        var forSale = PriceButton("pearl", ButtonWidth, 44, out var price).Down(ButtonY).With<ClickHandlerView>(out var buy);
        var forFilm = Key("film", ButtonWidth, 44, Art("film", 32, 25)).Named("Watch").Down(ButtonY).With<ClickHandlerView>(out var watch);

        // The title's box is narrow, so that two words always stand on two lines.
        var card = Art("ware-card-booster").Add(
            Paragraph("", 14, Sepia, 72, 36, FontWeight.Black).Down(20).With<Label>(out var title),
            Art("booster-staff", 88).Down(87).With<Image>(out var icon),
            taken, ready, forSale, forFilm,
            Knob("knob-info", "About").Down(55, KnobX).With(out hintButton));
        title.LineSpacing = .92f;
        view = card.SceneObject.AddComponent(new ConsumableOptionCardView
        {
            Title = title,
            Icon = icon,
            ReadyCountText = count,
            PriceText = price,
            Buttons = [use, buy, watch],
            ActivatedRoot = taken.SceneObject,
            ReadyRoot = ready.SceneObject,
            BuyRoot = forSale.SceneObject,
            AdRewardRoot = forFilm.SceneObject,
            AffordableColor = Style.Ink,
            TooExpensiveColor = TooExpensive,
        });
        return card;
    }

    /// <summary>A speech bubble on the awning that points at a knob, past the titles, and stays on the screen.</summary>
    static RectTransform Hint(string text, float knobX)
    {
        // The bubble's centre lies 16 left of the knob, but its right edge stops 6 units inside
        // the narrow screen. In a width of 390 the limit is 96, so a knob at 159 gets its bubble
        // at 96 instead of 143. The tail is placed relative to the bubble, at 159 + 4 - 96 = 67,
        // and so still points at the knob.
        var x = MathF.Min(knobX - 16, (Screen.NarrowWidth - HintWidth) / 2 - 6);
        return Art("bubble", HintWidth, 54).Down(27, x).Growing().Add(
            Art("bubble-tail", 20, 48).Up(-22, knobX + 4 - x),
            Ui.Label(text, 15, Style.Ink).Stretch(new(22, 22, 0, 0)));
    }

    [Exhibits]
    static void Exhibit()
    {
        // Cards 0 to 2 are addressed by index, so the exhibits need at least three boosters in the
        // config.
        Gallery.Add("boosters", () => InterfaceRoot.ShowAlone(Build(), contexts =>
        {
            var cards = NameCards(contexts);
            cards[0].AddConsumableOptionCardReadyStateEvent(2);
            cards[1].isConsumableOptionCardAdRewardStateEvent = true;
            Offer(cards[2], isAffordable: true);
        }));
        Gallery.Add("boosters-later", () =>
        {
            var view = Build();
            InterfaceRoot.ShowAlone(view, contexts =>
            {
                var cards = NameCards(contexts);
                cards[0].isConsumableOptionCardActivatedStateEvent = true;
                cards[1].AddConsumableOptionCardReadyStateEvent(1);
                Offer(cards[2], isAffordable: false);
            });
            // Opened only after ShowAlone has set up the view, to show the hint that is pushed in
            // from the right edge.
            view.HintPanels[2].SetActive(true);
        });

        static UiEntity[] NameCards(Contexts contexts)
        {
            // Pairs entities with boosters by position and stops at the shorter of the two; the
            // entities are returned so that the caller can give them their states.
            var cards = contexts.ui.AllOf(UiMatcher.ConsumableOptionCard).GetEntities();
            foreach (var (card, booster) in cards.Zip(RootConfig.Instance.consumablesBundleConfig.boosters))
            {
                card.AddConsumableOptionCardSetTitle(booster.Title);
                card.AddConsumableOptionCardSetSprite(booster.Icon!);
            }
            return cards;
        }

        static void Offer(UiEntity card, bool isAffordable)
        {
            // The price is the same in both cases, so that only the flag decides how it looks.
            card.AddConsumableOptionCardBuyStateEvent(25);
            card.AddConsumableOptionCardIsEnoughMoneyEvent(isAffordable);
        }
    }
}
