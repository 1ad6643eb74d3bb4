using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>Ties a loose scene object to an entity, so that it goes with the entity and at the latest with the battle.</summary>
public sealed class BattleObjectView : GameEntityLinker
{
    public GameEntity Entity => linkedEntity!;

    /// <summary>The object outlasts its entity, inactive, for the next one.</summary>
    public bool IsPooled { get; init; }

    public static GameEntity Link(GameContext context, SceneObject loose) => loose.AddComponent<BattleObjectView>().Ctor(context);

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.isGameCleanup = true;
        return entity;
    }

    protected override void OnUnlinked()
    {
        if (!IsPooled) base.OnUnlinked();
        else if (!IsDestroyed) SceneObject.SetActive(false);
    }
}
