using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.TopMenuFeature;

/// <summary>Shows a wallet. Losses show at once; gains fly into the icon, and wait for that while the bar is out of sight.</summary>
public sealed class CurrencyCounter : Component
{
    const float BumpScale = 1.18f, BumpTime = 0.18f;

    /// <summary>What the label stands for, and shows once all icons have landed; none before the first amount.</summary>
    int? count;
    int? waiting;
    int shown;
    Tween? bump;

    public ConsumableReceiveAnimationType Type { get; set; }
    public Label Label { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public PointerClickHandler Button { get; set; } = null!;

    /// <summary>While it is active, the counter lies over the purchase popup.</summary>
    public SceneObject ReversedMask { get; set; } = null!;

    public void Receive(int amount, bool isInSight)
    {
        waiting = null;
        if (count is not { } before || amount < before)
        {
            count = amount;
            Show(amount);
        }
        else if (isInSight)
        {
            count = amount;
            FlyIn(amount - before);
        }
        else
        {
            waiting = amount;
        }
    }

    public void FlyInWaiting()
    {
        if (waiting is { } amount) Receive(amount, isInSight: true);
    }

    void FlyIn(int gain)
    {
        var flight = UIFeaturesTool.GetCurrencyReceiveAnimation(Type, null, gain, Icon.Transform, null, Land);
        if (flight == null) ShowCount();
        else flight.OnComplete(ShowCount).OnKill(ShowCount);
    }

    void Land(int share)
    {
        Show(shown + share);
        bump.Kill();
        Icon.Transform.LocalScale = new(BumpScale);
        bump = Icon.Transform.Scale(1, BumpTime);
    }

    void ShowCount() => Show(count ?? 0);

    void Show(int amount)
    {
        shown = amount;
        Label.SetText($"{amount}");
    }
}
