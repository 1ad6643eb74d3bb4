/*
 * Builds the column of three booster slots at the right of the battle. Build hangs the slots on a
 * rail beyond the screen's edge, and Slot stacks the looks of one slot: empty, cooling down, and
 * active, which is either ready or armed. The looks are handed over as canvas groups, so the view
 * can fade between them. Fill writes sample states to the slot entities for the gallery.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The round booster slots above the monastery button. They leave over the right edge.</summary>
static class BoosterSlotsScreen
{
    const int SlotCount = 3;
    const float SlotSize = 56, SlotX = 159, LowestSlot = 168;

    /// <summary>Slots hide towards their rail, so it lies beyond the screen's edge.</summary>
    const float RailX = SlotX + 120;

    public static GameConsumablesMenuView Build()
    {
        // The rail is a point without size, at 279 across. A slot's offset of SlotX - RailX, or
        // -120, brings it back to 159, and the slots stand at heights of 168, 224 and 280. Moving
        // RailX changes where they hide, but not where they rest.
        var rail = Ui.Rect("Rail").Size(0, 0).Up(LowestSlot, RailX);
        var slots = new GameConsumablesMenuItemView[SlotCount];
        for (var i = 0; i < SlotCount; i++) rail.Add(Slot(out slots[i]).Named($"Booster{i + 1}").At(SlotX - RailX, SlotSize * i));

        Ui.Screen("BoosterSlots", rail).Narrow(side: 1).InHud().With<GameConsumablesMenuView>(out var view);
        view.Items = slots;
        return view;
    }

    static RectTransform Slot(out GameConsumablesMenuItemView view)
    {
        var ready = Art("booster-seat").Add(
            Art("booster-staff", 52).At(0, 3).With<Image>(out var icon),
            Inked("", 15).At(17, -17).With<Label>(out var quantity));
        // The hint's bubble is 250 wide and centred at -160, so it ends at -35, just left of the
        // slot, whose half width is 28.
        var armed = Ui.Rect("Armed",
            Glow(Gold, 130, 130, .9f).With<Pulsing>(),
            Art("bubble", 250, 48).At(-160, 1).Add(Ui.Label("", 13, Style.Ink).Stretch(new(12, 12, 0, 0)).With<Label>(out var hint)),
            Art("booster-seat-armed").Add(Art("booster-staff-armed", 58).At(0, 3).With<Image>(out var iconSelected)),
            Art("dial", 24).At(-21, 20).Add(Art("close", 15)));
        var cooling = Art("booster-seat-cooling").Named("Cooling").Add(
            Art("booster-staff-cooling", 42).At(0, 1).With<Image>(out var iconInactive),
            Art("booster-ring").Filled(0, FillMethod.Clockwise).With<Image>(out var cooldown));
        var active = Ui.Rect("Active", ready.With<CanvasGroup>(out var readyLook), armed.With<CanvasGroup>(out var armedLook)).Size(SlotSize, SlotSize);

        // The clear image draws nothing but gives the slot one area to tap, whichever look is
        // showing.
        var slot = Ui.Image(color: Color.Clear).Size(SlotSize, SlotSize).Tappable().Add(
            Art("booster-seat-empty").Named("Empty").With<CanvasGroup>(out var emptyState),
            cooling.With<CanvasGroup>(out var inactiveState),
            active.With<CanvasGroup>(out var activeState));
        // Only the active look is given for scaling, so the empty and cooling seats keep their
        // size.
        view = slot.SceneObject.AddComponent(new GameConsumablesMenuItemView
        {
            EmptyState = emptyState,
            ActiveState = activeState,
            InactiveState = inactiveState,
            ReadyLook = readyLook,
            ArmedLook = armedLook,
            Icon = icon,
            IconSelected = iconSelected,
            IconInactive = iconInactive,
            CooldownCounterImage = cooldown,
            Quantity = quantity,
            HintLabel = hint,
            ScaledRectTransform = active,
            ShowEase = Ease.BackOut,
        });
        return slot;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("booster-slots", () => InterfaceRoot.ShowAlone(Build(), Fill));

    /// <summary>The lowest slot armed, the next one cooling down, the last one empty.</summary>
    static void Fill(Contexts contexts)
    {
        var slots = contexts.ui.AllOf(UiMatcher.GameConsumablesMenuItem).GetEntities();
        // Opens the slots before they get their contents, the last one included, which then stays
        // empty.
        foreach (var slot in slots) slot.Open();
        foreach (var (slot, booster) in slots.Take(2).Zip(RootConfig.Instance.consumablesBundleConfig.boosters))
        {
            slot.AddConsumableMetaId(booster.metaId);
            slot.AddGameConsumablesMenuItemSelectedSprite(booster.SelectedIcon!);
            slot.AddGameConsumablesMenuItemCooldownSprite(booster.CooldownIcon!);
            slot.AddGameConsumablesMenuItemDescription(booster.MetaDescription);
            slot.AddGameConsumablesMenuItemCooldownPercent(.65f);
            // Both slots get the same cooldown share of .65, but only the first is active, so it
            // is the second that shows it.
            slot.SetActive(slot == slots[0]);
        }
        // Assigned from right to left: isSelected is already true when isSelectedEvent is set.
        slots[0].isSelectedEvent = slots[0].isSelected = true;
    }
}
