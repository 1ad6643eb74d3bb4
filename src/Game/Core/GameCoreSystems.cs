using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.InputFeature;
using Game.Runtime.Features.MonetizationFeature;
using Game.Runtime.Features.PlayerControlFeature;
using Game.Runtime.Features.UIFeatures;

namespace Game.Runtime.Core;

/// <summary>All system lists of a frame. Their order decides who sees whose requests and events in the same frame.</summary>
public sealed class GameCoreSystems : Systems
{
    public GameCoreSystems(Contexts contexts)
    {
        Add(new AppStateSystems(contexts));
        Add(new InputSystems(contexts));
        Add(new PlayerControlSystems(contexts));
        Add(new MetaSystems(contexts));
        Add(new GameSystems(contexts));
        Add(new UISystems(contexts));
        Add(new CameraSystems(contexts));
        Add(new FeedbackSystems(contexts));
        Add(new MonetizationSystems(contexts));
    }
}
