using Engine;
using Game.Runtime.Core;
using Game.Runtime.IslandPackage;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>A ladder, seen and climbed only while there is ground at both ends.</summary>
public sealed class LadderView : GameEntityLinker, ILadderEnabledListener
{
    static readonly ShaderProperty DisabledInMap = "_Disabled_In_Map";

    public IslandMap.Ladder ladder = null!;

    /// <summary>The model. It is put up whenever it is switched on.</summary>
    public SceneObject _animator = null!;

    public SceneObject _colliderObject = null!;
    public Renderer[] _renderers = [];

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        _colliderObject.SetActive(false);
        entity.ReplaceId(ladder.index);
        entity.AddLadder(ladder);
        entity.AddLadderColliderObject(_colliderObject);
        entity.AddLadderEnabledListener(this);
        Activate(false);
        return entity;
    }

    public void Activate(bool value) => _animator.SetActive(value);

    public void OnLadderEnabled(GameEntity entity, bool value) => Activate(value);

    /// <summary>On the island map: land that cannot be played yet is drawn pale.</summary>
    public void UpdateRenderer(bool enabled) => _renderers.SetOwn(DisabledInMap, enabled ? 0 : 1);
}
