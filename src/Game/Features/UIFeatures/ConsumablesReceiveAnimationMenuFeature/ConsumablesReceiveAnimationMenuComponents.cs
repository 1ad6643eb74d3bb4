/*
 * Describes flights of received things: the request, the settings of each type copied from the
 * config, and the events that announce each added share and the end.
 */
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;

[Ui] public sealed class ConsumablesReceiveAnimationMenuComponent : IComponent;

[Ui]
public sealed class RequestConsumablesReceiveAnimationComponent : IComponent
{
    public ConsumableReceiveAnimationType type;
    public int quantity;
    public Transform target;
}

/// <summary>
/// Optional on a request entity; without it the flight is asked for with a null icon.
/// </summary>
[Ui] public sealed class ConsumableReceiveAnimationIconComponent : IComponent { public Sprite value; }

[Ui]
public sealed class ConsumableReceiveAnimationInfoComponent : IComponent
{
    public ConsumableReceiveAnimationType type;
    public Sprite icon;
    public float duration;
    public float spreadRadius;
    public float iconSize;
    public int largestSum;
    public int minIcons;
    public int maxIcons;
}

[Ui]
public sealed class ConsumablesReceiveAnimationAddedEventComponent : IComponent
{
    public ConsumableReceiveAnimationType type;
    /// <summary>
    /// The share reported by one callback of the flight, which may be less than the requested
    /// quantity.
    /// </summary>
    public int addQuantity;
}

[Ui] public sealed class ConsumablesReceiveAnimationEndedEventComponent : IComponent { public ConsumableReceiveAnimationType type; }
