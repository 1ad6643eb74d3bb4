using Engine;

namespace Game.Runtime.Features.UIFeatures.DevToolsFeature;

/// <summary>Put it on any object to learn what swallows a tap: it logs all of the interface that lies under each press.</summary>
public sealed class UiBlockerDebugger : Component, IStep
{
    public void Step()
    {
        if (!Touches.WentDown) return;
        List<PointerHit> hits = [];
        Scene.Current.Find<PointerEvents>()?.RaycastAll(Touches.Get(0).Position, hits, evenSwitchedOff: true);
        Log.Info($"Hit count: {hits.Count}");
        foreach (var hit in hits) Log.Info($"UI Raycast hit: {hit.SceneObject.Name} (path: {PathOf(hit.SceneObject)})");
    }

    static string PathOf(SceneObject target) => target.Parent is { } parent ? $"{PathOf(parent)}/{target.Name}" : target.Name;
}
