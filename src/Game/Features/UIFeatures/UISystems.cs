using Game.Runtime.Features.UIFeatures.AdsFeature;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;
using Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;
using Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;
using Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;
using Game.Runtime.Features.UIFeatures.MiscFeatures;
using Game.Runtime.Features.UIFeatures.NavigationMenuFeature;
using Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;
using Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;
using Game.Runtime.Features.UIFeatures.TopMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures;

/// <summary>The interface: start-up, taps, then every menu.</summary>
public sealed class UISystems : Feature
{
    public UISystems(Contexts contexts)
    {
        UIFeaturesTool.Ctor(contexts.ui);
        Add(new InitializeUiStaticSystem(contexts));
        Add(new SelectActionCleanupSystem(contexts));
        Add(new ButtonsSystems(contexts));
        // PauseMenuSystems
        Add(new GameSettingsMenuSystems(contexts));
        Add(new NavigationMenuSystems(contexts));
        // BattleButtonMenuSystems
        // UnitUpgradeMenuSystems
        // ProvincesMenuSystems
        // IslandsMenuSystems
        // GameConsumablesMenuSystems
        // SquadsMenuSystems
        // MonasteryMenuSystems
        // TimeControlMenuSystems
        // StoreMenuSystems
        // PurchaseMenuSystems
        // BattleEnergyPurchaseMenuSystems
        Add(new LoadingAppMenuSystems(contexts));
        Add(new LoadingGameMenuSystems(contexts));
        Add(new TopMenuSystems(contexts));
        // PromotionMenuSystems
        // DefeatMenuSystems
        // VictoryMenuSystems
        // GameRewardMenuSystems
        // UnlockContentMenuSystems
        // GameWavesMenuSystems
        // ManaMenuSystems
        Add(new MiscSystems(contexts));
        // SlowMotionMenuSystems
        Add(new UnitHealInBuildingSystems(contexts));
        Add(new NotificationWidgetSystems(contexts));
        // ModifierDescriptionPopupSystems
        // PerkCardSystems
        // ConsumablesSelectionMenuSystems
        Add(new ConsumablesReceiveAnimationSystems(contexts));
        Add(new AdsSystems(contexts));
        // DevToolsSystems
        Add(new UiEventSystems(contexts));
        Add(new UiCleanupSystems(contexts));
    }
}
