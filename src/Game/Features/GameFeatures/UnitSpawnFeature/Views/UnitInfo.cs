using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>For whoever inspects the scene: how far a unit sees, and a mark in the name of one that has died.</summary>
public sealed class UnitInfo : Component, IDetectionRangeListener, IUnitDeadEventListener
{
    public float _detectionRange;

    public void Ctor(GameEntity entity)
    {
        entity.AddDetectionRangeListener(this);
        entity.AddUnitDeadEventListener(this);
        if (entity.hasDetectionRange) _detectionRange = entity.detectionRange.value;
    }

    public void RemoveListeners(GameEntity entity)
    {
        entity.RemoveDetectionRangeListener(this);
        entity.RemoveUnitDeadEventListener(this);
    }

    public void OnDetectionRange(GameEntity entity, float value, float sqr) => _detectionRange = value;

    public void OnUnitDeadEvent(GameEntity entity) => Name += " [Death]";
}
