using Engine;

namespace Content.Units;

/// <summary>Stays where the figure's weapon ends while it strikes. In between nobody asks for the place.</summary>
sealed class Muzzle(SkeletonAnimation figure) : Component, IStep
{
    readonly Bone point = figure.Data.FindBone("attack_point") ?? throw new InvalidOperationException($"{figure.Data.Name} has no bone \"attack_point\"");

    protected override void OnCreated() => Follow();

    public void Step()
    {
        if (figure.Playing.Animation is { Loops: false }) Follow();
    }

    void Follow() => Transform.Position = figure.TipOf(point);
}
