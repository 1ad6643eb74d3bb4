namespace Game.Runtime.Features.CameraFeature;

/// <summary>The battle's camera.</summary>
public sealed class CameraSystems : Feature
{
    public CameraSystems(Contexts contexts)
    {
        Add(new CameraEventSystems(contexts));
        Add(new CameraCleanupSystems(contexts));
    }
}
