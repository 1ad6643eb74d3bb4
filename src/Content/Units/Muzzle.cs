using Engine;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

namespace Content.Units;

/// <summary>
/// Stays where the figure's weapon ends while it strikes; in between nobody asks for the place. Shots leave from here, so it follows
/// only what the rules decide: neither the pose that still fades out, in which every figure is elsewhere, nor the camera that draws.
/// </summary>
sealed class Muzzle(SkeletonAnimation figure) : Component, IStep
{
    readonly Bone point = figure.Data.FindBone("attack_point")
        ?? throw new AssetException([new($"content/skeletons/{figure.Data.Name}.rig", 0, "a figure that shoots or throws needs a bone \"attack_point\"")]);

    protected override void OnCreated() => Follow();

    public void Step()
    {
        if (figure.Playing is { Animation.Loops: false, IsFadingIn: false }) Follow();
    }

    void Follow() => Transform.Position = figure.TipOf(point, Facing.View);
}
