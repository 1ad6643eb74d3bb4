using Game.Runtime.Features.UIFeatures.ButtonsFeature.Systems;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>Lets one tap on a button count and drops those that follow too closely.</summary>
public sealed class ButtonsSystems : Feature
{
    public ButtonsSystems(Contexts contexts)
    {
        Add(new ButtonActionBlockedTimeSystem(contexts));
        Add(new ButtonActionSystem(contexts));
        Add(new ButtonActionCleanupSystem(contexts));
        Add(new ButtonExitActionSystem(contexts));
        Add(new ButtonRestartActionSystem(contexts));
    }
}
