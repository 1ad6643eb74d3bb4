using Engine;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>Gives a unit its nominal speed, from which the time to enter a building is reckoned.</summary>
public sealed class AiAgentView : Component
{
    public float _maxSpeed = 8;

    public GameEntity Ctor(GameEntity entity)
    {
        entity.ReplaceAiCurrentSpeed(0);
        entity.ReplaceAiMaxSpeed(_maxSpeed);
        return entity;
    }
}
