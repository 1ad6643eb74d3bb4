namespace Game.Runtime.Features.InputFeature;

/// <summary>Touches and swipes.</summary>
public sealed class InputSystems : Feature
{
    public InputSystems(Contexts contexts)
    {
        Add(new InputEventSystems(contexts));
    }
}
