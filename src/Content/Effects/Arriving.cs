using Engine;

namespace Content.Effects;

/// <summary>A figure of ours pops up when it is summoned or promoted, and when it leaves a building.</summary>
sealed class Arriving(SkeletonAnimation figure) : Component, IStep
{
    const float Seconds = .22f;

    static readonly OverLife Size = new((0, .3f), (.6f, 1.2f), (1, 1));

    float elapsed;

    public void Step()
    {
        if (elapsed >= Seconds) return;
        // Not the battle's time: the first squads come while the choice of a perk stops it.
        elapsed += Clock.Delta;
        figure.DrawnSize = Size[elapsed / Seconds];
    }

    protected override void OnEnabled()
    {
        elapsed = 0;
        figure.DrawnSize = Size[0];
    }
}
