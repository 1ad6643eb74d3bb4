using Engine;
using Game.Runtime.Features.FeedbackFeature;

namespace Game.Runtime.Core;

/// <summary>The scene's fixed parents for what the game places while it runs. They live as long as the program.</summary>
public sealed class PoolParent : Component
{
    public static Transform Head { get; private set; } = null!;
    public static Transform UnitsPlayer { get; private set; } = null!;
    public static Transform UnitsEnemy { get; private set; } = null!;
    public static Transform Projectiles { get; private set; } = null!;
    public static Transform HeroPathDraw { get; private set; } = null!;
    public static Transform FeedbackVFX { get; private set; } = null!;
    public static Transform WorldObjects { get; private set; } = null!;
    public static FeedbackView FeedbackView { get; private set; } = null!;

    public void Ctor(FeedbackContext feedbackContext)
    {
        Head = Transform;
        UnitsPlayer = Make("PlayerUnits");
        UnitsEnemy = Make("EnemyUnits");
        Projectiles = Make("Projectiles");
        HeroPathDraw = Make("HeroPathDraw");
        FeedbackVFX = Make("FeedbackVFX");
        WorldObjects = Make("WorldObjects");
        // Only a scene that plays feedback needs a player.
        var player = Scene.Current.Find<FeedbackView>();
        player?.Initialize(feedbackContext);
        FeedbackView = player!;
    }

    Transform Make(string name) => new SceneObject(name, Transform).Transform;
}
