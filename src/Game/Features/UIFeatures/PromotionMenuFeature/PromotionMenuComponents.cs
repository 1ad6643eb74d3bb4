/*
 * Data that the promotion menu's systems and views exchange through UI entities: two markers, a
 * one-shot icon change and an update request.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.PromotionMenuFeature;

[Ui] public sealed class PromotionMenuComponent : IComponent;
[Ui] public sealed class PromotionMenuItemComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PromotionMenuItemUpdateIconSpriteComponent : IComponent { public Sprite value; }
[Ui] public sealed class RequestPromotionMenuItemUpdateComponent : IComponent;
