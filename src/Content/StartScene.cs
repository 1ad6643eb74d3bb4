using Engine;
using Game.Runtime.Core;

namespace Content;

/// <summary>The program's one scene: what stands in it before the game's first frame.</summary>
public static class StartScene
{
    /// <summary>Returns the entry object; the program begins to run it in the next frame.</summary>
    public static GameCore Build(Scene scene)
    {
        scene.Create("PoolParent").AddComponent<PoolParent>().Ctor();
        scene.Create("TweenTime").AddComponent<TweenTime>();
        return scene.Create("GameCore").AddComponent<GameCore>();
    }
}
