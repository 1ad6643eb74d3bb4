using Ecs;
using Engine;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>
/// Covers the way from a battle back to the map: the island is gone a frame before the map is there, and that frame is a long one.
/// It takes taps, too: the battle button lies where "Give up" has just been.
/// </summary>
sealed class Curtain(CanvasGroup cloth) : Component, ILateStep
{
    const float LiftSeconds = .35f;

    readonly IGroup<MetaEntity> leaving = Contexts.sharedInstance.meta.AllOf(MetaMatcher.RequestGameLevelUnload);
    readonly IGroup<AppStateEntity> changing = Contexts.sharedInstance.appState.AllOf(AppStateMatcher.RequestSetAppState);

    public static RectTransform Build()
    {
        var screen = Ui.Screen("Curtain", Continued("backdrop").Named("Cloth").With(out CanvasGroup cloth).Inactive());
        screen.SceneObject.AddComponent(new Curtain(cloth));
        return screen.With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Loading);
    }

    public void LateStep()
    {
        if (!leaving.IsEmpty) cloth.SceneObject.SetActive(true);
        if (!cloth.SceneObject.ActiveSelf) return;
        cloth.Alpha = leaving.IsEmpty && changing.IsEmpty ? MathF.Max(cloth.Alpha - Clock.UnscaledDelta / LiftSeconds, 0) : 1;
        cloth.SceneObject.SetActive(cloth.Alpha > 0);
    }
}
