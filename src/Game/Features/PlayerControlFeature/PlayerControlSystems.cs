namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>Turns taps on the battlefield into commands.</summary>
public sealed class PlayerControlSystems : Feature
{
    public PlayerControlSystems(Contexts contexts)
    {

    }
}
