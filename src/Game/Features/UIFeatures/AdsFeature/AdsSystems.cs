using Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

namespace Game.Runtime.Features.UIFeatures.AdsFeature;

/// <summary>Now and then an advertisement when the player leaves the result of a battle.</summary>
public sealed class AdsSystems : Feature
{
    public AdsSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new OpenAdsSystem(contexts));
        Add(new SetCooldownOnAdsShowedSystem(contexts));
        Add(new CooldownSystem(contexts));
        Add(new ShowAdsOnGameEndSystem(contexts));
        Add(new SelfShowAdsSystem(contexts));
        Add(new SelfResetCooldownSystem(contexts));
        Add(new CleanupRequestsSystem(contexts));
    }
}
