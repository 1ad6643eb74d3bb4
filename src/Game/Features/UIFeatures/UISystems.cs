/*
 * Builds the interface as one feature whose constructor hands the same contexts to each child.
 * Children run in the order in which they are added, so the list is also the schedule of a pass:
 * start-up, cleanup and buttons first, then the menus, and the context-wide event and cleanup
 * systems last. The menus work through state on UI entities, so moving an entry can change whether
 * a request or an event is seen in the same pass or only in the next one.
 */
using Game.Runtime.Features.UIFeatures.AdsFeature;
using Game.Runtime.Features.UIFeatures.BattleButtonMenuFeature;
using Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;
using Game.Runtime.Features.UIFeatures.ConsumablesSelectionMenuFeature;
using Game.Runtime.Features.UIFeatures.DefeatMenuFeature;
using Game.Runtime.Features.UIFeatures.DevToolsFeature;
using Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;
using Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;
using Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;
using Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;
using Game.Runtime.Features.UIFeatures.IslandsMenuFeature;
using Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;
using Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.MiscFeatures;
using Game.Runtime.Features.UIFeatures.ModifierDescriptionPopupFeature;
using Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;
using Game.Runtime.Features.UIFeatures.NavigationMenuFeature;
using Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;
using Game.Runtime.Features.UIFeatures.PauseMenuFeature;
using Game.Runtime.Features.UIFeatures.PerkCardFeature;
using Game.Runtime.Features.UIFeatures.PromotionMenuFeature;
using Game.Runtime.Features.UIFeatures.ProvincesMenuFeature;
using Game.Runtime.Features.UIFeatures.PurchaseMenuFeature;
using Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;
using Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;
using Game.Runtime.Features.UIFeatures.TopMenuFeature;
using Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;
using Game.Runtime.Features.UIFeatures.UnlockContentMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using Game.Runtime.Features.UIFeatures.VictoryMenuFeature;

namespace Game.Runtime.Features.UIFeatures;

/// <summary>The interface: start-up, taps, then every menu.</summary>
public sealed class UISystems : Feature
{
    public UISystems(Contexts contexts)
    {
        // The tool is static, so its groups and spare icons outlive this object. Calling it on
        // each construction points it at the current contexts; until the first call
        // GetCurrencyReceiveAnimation finds no settings and returns null.
        UIFeaturesTool.Ctor(contexts.ui);
        Add(new InitializeUiStaticSystem(contexts));
        // Placed ahead of the menus, which raise flags such as isSelectActionConfirmedEvent
        // further down, so a flag raised there is not cleared here before the next pass.
        Add(new SelectActionCleanupSystem(contexts));
        Add(new ButtonsSystems(contexts));
        Add(new PauseMenuSystems(contexts));
        Add(new GameSettingsMenuSystems(contexts));
        Add(new NavigationMenuSystems(contexts));
        Add(new BattleButtonMenuSystems(contexts));
        // After the navigation menu, because its ability items lose their selection when a
        // NavigationMenuOption carries DeselectedEvent. Put earlier, it would react a pass late to
        // an event raised by navigation, or miss it if it is cleared first.
        Add(new UnitUpgradeMenuSystems(contexts));
        Add(new ProvincesMenuSystems(contexts));
        Add(new IslandsMenuSystems(contexts));
        Add(new GameConsumablesMenuSystems(contexts));
        Add(new SquadsMenuSystems(contexts));
        Add(new MonasteryMenuSystems(contexts));
        Add(new TimeControlMenuSystems(contexts));
        Add(new StoreMenuSystems(contexts));
        Add(new PurchaseMenuSystems(contexts));
        Add(new BattleEnergyPurchaseMenuSystems(contexts));
        Add(new LoadingAppMenuSystems(contexts));
        Add(new LoadingGameMenuSystems(contexts));
        Add(new TopMenuSystems(contexts));
        Add(new PromotionMenuSystems(contexts));
        Add(new DefeatMenuSystems(contexts));
        Add(new VictoryMenuSystems(contexts));
        Add(new GameRewardMenuSystems(contexts));
        Add(new UnlockContentMenuSystems(contexts));
        Add(new GameWavesMenuSystems(contexts));
        Add(new ManaMenuSystems(contexts));
        Add(new MiscSystems(contexts));
        Add(new SlowMotionMenuSystems(contexts));
        Add(new UnitHealInBuildingSystems(contexts));
        Add(new NotificationWidgetSystems(contexts));
        Add(new ModifierDescriptionPopupSystems(contexts));
        Add(new PerkCardSystems(contexts));
        Add(new ConsumablesSelectionMenuSystems(contexts));
        Add(new ConsumablesReceiveAnimationSystems(contexts));
        Add(new AdsSystems(contexts));
        Add(new DevToolsSystems(contexts));
        // After the menus, so that listeners of components marked Event hear in this same pass of
        // the values that the menus have written.
        Add(new UiEventSystems(contexts));
        Add(new UiCleanupSystems(contexts));
    }
}
