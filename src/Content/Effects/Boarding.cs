using Engine;
using Game.Runtime.Features.GameFeatures.NavigationFeature;

namespace Content.Effects;

/// <summary>Enemies gather out of ash, one after another, on land that lies in sight when their wave begins.</summary>
sealed class Boarding(SkeletonAnimation figure, AdvancedAgentPath agent) : Component, IStep
{
    const float Seconds = .9f, LongestWait = .7f;

    float elapsed;

    public void Step()
    {
        if (elapsed >= Seconds) return;
        // Those who do not come over the sea have an entrance of their own.
        elapsed = agent.IsCarried ? elapsed + Clock.Delta : Seconds;
        figure.DrawnOpacity = Maths.Clamp01(elapsed / Seconds);
    }

    protected override void OnEnabled()
    {
        elapsed = -RandomSource.Looks.Range(0, LongestWait);
        figure.DrawnOpacity = 0;
    }
}
