/*
 * Publishes the map's camera in a static property and event when the rig is linked, then switches
 * it off and gives the entity its transform, settings and starting offset.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>Makes the island map's camera known to whatever has to face it.</summary>
public sealed class IslandsGearCameraRigView : MetaEntityLinker
{
    public static Camera? Camera { get; private set; }

    public static event Action<Camera>? OnCameraInit;

    public Camera OwnCamera { get; set; } = null!;
    public IslandsGearCameraRigConfig Config { get; set; } = null!;

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        // Set before the event, so handlers can read it. Whoever subscribes later has missed the
        // call and must read the property.
        Camera = OwnCamera;
        OnCameraInit?.Invoke(OwnCamera);
        OwnCamera.Enabled = false;
        entity.AddIslandsGearCameraRig(OwnCamera);
        entity.AddIslandsGearCameraRigTransform(OwnCamera.Transform);
        entity.AddIslandsGearCameraRigData(Config);
        entity.AddIslandsGearCameraRigTargetDistance(OwnCamera.Transform.LocalPosition);
        return entity;
    }
}
