using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.ManaFeature;

/// <summary>A mana orb that an enemy leaves behind: it rises and counts as collected when it is up.</summary>
public sealed class ManaWorldView : GameEntityLinker, IGameEnabledStateEventListener, IGameDisabledStateEventListener, IStep
{
    public Ease _appearAnimation = Ease.BackOut;
    public float _appearAnimationTime = .5f;
    public float _appearPositionY = .5f;

    Vector3 start;
    float seconds;
    bool isRising;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.AddGameEnabledStateEventListener(this);
        entity.AddGameDisabledStateEventListener(this);
        return entity;
    }

    public void OnEnabledStateEvent(GameEntity entity)
    {
        start = Transform.Position;
        seconds = 0;
        isRising = true;
        SceneObject.SetActive(true);
    }

    public void OnDisabledStateEvent(GameEntity entity) => SceneObject.SetActive(false);

    /// <summary>Not a tween: orbs rise all through a battle, and each tween would leave garbage.</summary>
    public void Step()
    {
        if (!isRising || Time.deltaTimeTween <= 0) return;
        seconds += Time.deltaTimeTween;
        Transform.Position = start + Vector3.UnitY * _appearPositionY * _appearAnimation.Evaluate(MathF.Min(seconds / _appearAnimationTime, 1));
        isRising = seconds < _appearAnimationTime;
        if (!isRising) linkedEntity?.isRequestActivate = true;
    }
}
