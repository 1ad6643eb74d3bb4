using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitGolemFeature;

/// <summary>The golem's footwork. Its blow, which hits an area, is dealt by combat.</summary>
public sealed class GolemSystems : Feature
{
    public GolemSystems(Contexts contexts)
    {
        Add(new EnemyGolemMoveToPairTargetSystem(contexts));
        Add(new GolemInMeleeFightFollowTargetSystem(contexts));
    }
}

public sealed class EnemyGolemMoveToPairTargetSystem(Contexts contexts) : MoveToPairTargetSystem(contexts, UnitGolem);

/// <summary>A golem shifts its feet only while it is ready to strike.</summary>
public sealed class GolemInMeleeFightFollowTargetSystem(Contexts contexts) : MeleeFollowTargetSystem(contexts, [UnitGolem, AttackReady], holdRadius: .1f);

/// <summary>Incorporeal enemies need no system: they walk and besiege like all others, and combat leaves <c>UnitIncorporeal</c> out.</summary>
public sealed class IncorporealSystems : Feature;
