using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.CameraFeature;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>Sounds, vibrations and effects that answer what happens in the frame.</summary>
public sealed class FeedbackSystems : Feature
{
    public FeedbackSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        // Before the translators, so that an effect of this very frame stays.
        Add(new CleanupSystem(contexts));

        Add(new GameplayFeedbackSystem(contexts));
        Add(new HouseFeedbackSystem(contexts));
        Add(new IslandFeedbackSystem(contexts));
        Add(new ManaFeedbackSystem(contexts));
        Add(new SquadFeedbackSystem(contexts));
        Add(new UnitFeedbackSystem(contexts));
        Add(new UnitPlayerFeedbackSystem(contexts));
        Add(new UnitEnemyFeedbackSystem(contexts));
        Add(new ConsumablesFeedbackSystem(contexts));
        Add(new UiFeedbackSystem(contexts));
        Add(new InputTouchFeedbackSystem(contexts));

        Add(new CleanupStateEventsSystem(contexts));
        Add(new DurationSystem(contexts));
        Add(new FollowTargetSystem(contexts));
        Add(new LinearMoveSystem(contexts));
        Add(new UpdateSimulationSpeedSystem(contexts));
        Add(new SelfAppearSystem(contexts));
        Add(new SelfDisappearSystem(contexts));
        Add(new SelfEnableSystem(contexts));
        Add(new SelfDisableSystem(contexts));
        Add(new ResetMaterialsSystem(contexts));
        Add(new FeedbackEventSystems(contexts));
        Add(new FeedbackCleanupSystems(contexts));
    }

    /// <summary>Where the camera sees the middle of an element of a screen.</summary>
    public static Vector3 GetWorldPositionFromRectTransform(RectTransform rect, Engine.Camera camera) =>
        camera.ScreenToWorld(rect.WorldCenter with { Z = camera.WorldToScreen(rect.WorldCenter).Z });

    /// <summary>Where the overlay camera sees a point of the island.</summary>
    public static Vector3 WorldToOverlayUiPosition(Vector3 position) =>
        OverlayUiCameraView.Camera.ScreenToWorld(CameraView.Camera!.WorldToScreen(position) with { Z = 1 });
}

/// <summary>Sets up the scene's roots as it is built, and preloads effects when the application initializes.</summary>
public sealed class InitializeSystem : IExecuteSystem
{
    readonly IGroup<AppStateEntity> initializing;

    public InitializeSystem(Contexts contexts)
    {
        initializing = contexts.appState.GetStarting(AppStateMatcher.AppStateInitialize);
        var roots = Scene.Current.Find<PoolParent>() ?? Scene.Current.Create(nameof(PoolParent)).AddComponent<PoolParent>();
        roots.Ctor(contexts.feedback);
    }

    public void Execute()
    {
        if (!initializing.IsEmpty) PoolParent.FeedbackView.Preload();
    }
}

/// <summary>Ends all shown effects when the battlefield is cleared or the main screen starts.</summary>
public sealed class CleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<FeedbackEntity> shown = contexts.feedback.AllOf(FeedbackMatcher.VFX, FeedbackMatcher.EnabledState);
    readonly IGroup<GameEntity> islandCleared = contexts.game.AllOf(GameMatcher.IslandClearedEvent);
    readonly IGroup<AppStateEntity> mainStarting = contexts.appState.GetStarting(AppStateMatcher.AppStateMain);

    public void Execute()
    {
        if (islandCleared.IsEmpty && mainStarting.IsEmpty) return;
        foreach (var effect in shown) effect.isRequestSelfVFXDisappear = true;
    }
}
