using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.ManaFeature;

/// <summary>A mana orb that an enemy leaves behind: it rises and counts as collected when it is up.</summary>
public sealed class ManaWorldView : GameEntityLinker, IGameEnabledStateEventListener, IGameDisabledStateEventListener
{
    public Ease _appearAnimation = Ease.BackOut;
    public float _appearAnimationTime = .5f;
    public float _appearPositionY = .5f;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.AddGameEnabledStateEventListener(this);
        entity.AddGameDisabledStateEventListener(this);
        return entity;
    }

    public void OnEnabledStateEvent(GameEntity entity)
    {
        Tweens.Kill(Transform);
        SceneObject.SetActive(true);
        Transform.MoveBy(new Vector3(0, _appearPositionY, 0), _appearAnimationTime).Ease(_appearAnimation)
            .OnComplete(() => { if (linkedEntity is { } orb) orb.isRequestActivate = true; });
    }

    public void OnDisabledStateEvent(GameEntity entity)
    {
        Tweens.Kill(Transform);
        SceneObject.SetActive(false);
    }
}
