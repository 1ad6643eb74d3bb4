/*
 * Holds what the banner systems hand one another: the state value and the display flag last from
 * pass to pass, while BannerDisplayCleanupSystem takes the event flags off again.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

[Meta] public sealed class IslandsGearBannerComponent : IComponent { public Canvas canvas; }
[Meta, Event] public sealed class IslandsGearBannerStageNumberComponent : IComponent { public int value; }
[Meta, Event] public sealed class IslandsGearBannerStateComponent : IComponent { public int value; }
[Meta] public sealed class IslandsGearBannerDisplayStateComponent : IComponent;
[Meta, Event] public sealed class IslandsGearBannerShowEventComponent : IComponent;
[Meta, Event] public sealed class IslandsGearBannerHideEventComponent : IComponent;
[Meta] public sealed class IslandsGearBannerAnimationStateEventComponent : IComponent;
[Meta] public sealed class IslandsGearBannerStarAddedEventComponent : IComponent;
/// <summary>
/// Waits on its banner until the animation state event is there too, since BannerUpdateSystem asks
/// for both.
/// </summary>
[Meta] public sealed class RequestSelfIslandsGearBannerUpdateComponent : IComponent;
