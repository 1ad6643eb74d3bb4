using Content.Battle;
using Content.Map;
using Content.Screens;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.InputFeature;

namespace Content;

/// <summary>The program's one scene: what stands in it before the game's first frame.</summary>
public static class StartScene
{
    /// <summary>Returns the entry object; the program begins to run it in the next frame.</summary>
    /// <param name="title">What is shown until the interface is ready.</param>
    public static GameCore Build(Scene scene, SceneObject title)
    {
        scene.Create("Feedback").AddComponent(new FeedbackView { _feedbackConfig = Assets.Current.Load<FeedbackConfig>(FeedbackConfig.AssetName) });
        scene.Create("TweenTime").AddComponent<TweenTime>();
        scene.Place(InterfaceRoot.Build(title).SceneObject);
        CameraRig.Template.Instantiate();
        MapScene.Template.Instantiate();
        OverlayCamera.Template.Instantiate();
        var pointer = scene.Find<PointerEvents>() ?? scene.Create("Pointer").AddComponent<PointerEvents>();
        pointer.SceneObject.AddComponent<InputEventProvider>();
        return scene.Create("GameCore").AddComponent<GameCore>();
    }
}
