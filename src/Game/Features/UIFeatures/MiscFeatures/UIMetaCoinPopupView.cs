using Engine;

namespace Game.Runtime.Features.UIFeatures.MiscFeatures;

/// <summary>A coin with an amount that rises, fades and removes itself. No screen places it.</summary>
public sealed class UIMetaCoinPopupView : Component
{
    const float Seconds = 1.2f;
    const float Rise = 60;

    public Label Amount { get; set; } = null!;
    public CanvasGroup Group { get; set; } = null!;

    public void Show(int coins)
    {
        Amount.Text = $"+{coins}";
        Transform.MoveLocal(Transform.LocalPosition + new System.Numerics.Vector3(0, Rise, 0), Seconds);
        Group.Fade(0, Seconds).Ease(Ease.QuadIn).OnComplete(SceneObject.Destroy);
    }
}
