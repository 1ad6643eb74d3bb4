using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Content.Screens;

/// <summary>The canvas with every screen of the game.</summary>
public static class InterfaceRoot
{
    /// <param name="title">What is shown until the first screen comes.</param>
    public static UiCanvasRoot Build(SceneObject title)
    {
        var store = StoreScreen.Build();
        var barracks = BarracksScreen.Build();
        var navigation = NavigationScreen.Build();
        navigation.SceneObject.AddComponent(new DrawnAhead
        {
            Screens = [(RectTransform)store.Transform, (RectTransform)barracks.Transform],
            Pictures = [Pictures.Get("booth")],
            CloseUp = () => ((BarracksYard)barracks.Stage).Hero,
        });

        var squadBar = SquadBarScreen.Build();
        squadBar.SceneObject.AddComponent(new DrawnAhead { Screens = [(RectTransform)squadBar.Transform], HasHiddenParts = true });

        // Among screens of one sorting order, later ones cover earlier ones.
        UiCanvasView[] screens =
        [
            // Battle
            BattleScreens.SlowMotion(),
            squadBar,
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
            store,
            barracks,
            PromotionScreen.Build(),
            navigation,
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
        root.Add(Curtain.Build());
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
        var entity = Open(screen);
        fill?.Invoke(contexts);
        events.Execute();
        return entity;
    }

    /// <summary>The same for one of several screens, whose views are told later.</summary>
    internal static UiEntity Open(UiCanvasView screen)
    {
        // As in the game, a canvas as large as the window holds the screen, which may be narrower.
        Scene.Current.Place(Ui.Screen("Alone", (RectTransform)screen.Transform).SceneObject);
        var entity = screen.Ctor(Contexts.sharedInstance.ui);
        entity.Open();
        return entity;
    }
}
