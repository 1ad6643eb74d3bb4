using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Content.Screens;

/// <summary>The canvas with every screen of the game.</summary>
public static class InterfaceRoot
{
    /// <summary>Take longer than a frame to draw, and belong to screens that shall open at once.</summary>
    public static readonly string[] LargePictures = ["stall-wall", "stall-beam", "awning", "starter-scene", "booth", "barracks-tray"];

    /// <param name="title">What is shown until the first screen comes.</param>
    public static UiCanvasRoot Build(SceneObject title)
    {
        // Among screens of one sorting order, later ones cover earlier ones.
        UiCanvasView[] screens =
        [
            // Battle
            BattleScreens.SlowMotion(),
            SquadBarScreen.Build(),
            BattleScreens.Monastery(),
            BattleScreens.Mana(),
            BattleScreens.Waves(),
            BattleScreens.Speed(),
            BoosterSlotsScreen.Build(),
            PauseScreen.Build(),
            ResultScreens.Victory(),
            ResultScreens.Rewards(),
            ResultScreens.Defeat(),

            // Main screen
            IslandsScreen.Build(),
            BattleButtonScreen.Build(),
            StoreScreen.Build(),
            BarracksScreen.Build(),
            PromotionScreen.Build(),
            NavigationScreen.Build(),
            TopBarScreen.Build(),

            // Popups
            SettingsScreen.Build(),
            ProvincesScreen.Build(),
            UnlockedScreen.Build(),
            ModifiersScreen.Build(),
            BoosterSelectionScreen.Build(),
            PerkScreen.Build(),
            StoreScreen.BuildInfoPopup(),
            EnergyScreen.Build(),
            PurchaseScreen.Build(),

            // Above all of them
            FlyInScreen.Build(),
            LoadingAppScreen.Build(title),
            LoadingGameScreen.Build(),
            LoadingGameScreen.HowToPlay(),
            ToastScreen.Build(),
        ];
        var root = Ui.Screen("Interface").With<UiCanvasRoot>(out var view);
        foreach (var screen in screens) root.Add((RectTransform)screen.Transform);
        view.UiElements = screens;
        return view;
    }

    /// <summary>Links and opens one screen, for the gallery.</summary>
    /// <param name="fill">Sets values on the linked entities, before their views are told.</param>
    /// <returns>Its entity, to set what it shall show.</returns>
    public static UiEntity ShowAlone(UiCanvasView screen, Action<Contexts>? fill = null)
    {
        var contexts = Contexts.sharedInstance;
        var events = new UiEventSystems(contexts);
        Scene.Current.Place(screen.SceneObject);
        var entity = screen.Ctor(contexts.ui);
        entity.Open();
        fill?.Invoke(contexts);
        events.Execute();
        return entity;
    }
}
