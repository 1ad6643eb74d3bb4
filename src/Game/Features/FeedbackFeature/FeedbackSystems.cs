namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>Sounds, vibrations and effects that answer what happens in the frame.</summary>
public sealed class FeedbackSystems : Feature
{
    public FeedbackSystems(Contexts contexts)
    {
        Add(new FeedbackEventSystems(contexts));
        Add(new FeedbackCleanupSystems(contexts));
    }
}
