using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PlayIdleAnimationComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PlayMoveAnimationComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PlayAttackReadyAnimationComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PlayDeathAnimationComponent : IComponent;
[Game, Event] public sealed class PlayAttackAnimationComponent : IComponent { public float duration; }
[Game, Event] public sealed class PlayAbilityAnimationComponent : IComponent { public float duration; }
[Game, Event] public sealed class PlayInfectingAnimationComponent : IComponent { public float duration; }
[Game, Event] public sealed class PlayIdleTauntAnimationComponent : IComponent { public float duration; public int variant; }
[Game] public sealed class SkeletonAnimationComponent : IComponent { public SkeletonAnimation value; }

/// <summary>True: faces right, as drawn.</summary>
[Game] public sealed class FlipXComponent : IComponent { public bool value; }

/// <summary>Seconds until a figure may turn.</summary>
[Game] public sealed class FlipXCooldownCounterComponent : IComponent { public float value; }

/// <summary>The bone "attack_point" of the unit's figure, if it has one.</summary>
[Game] public sealed class UnitAttackPointBoneComponent : IComponent { public Bone? value; }

/// <summary>Reserved for the opponent in a duel. Combat keeps both in a fight pair.</summary>
[Game] public sealed class InDuelWithUnitIdComponent : IComponent { public int value; }
