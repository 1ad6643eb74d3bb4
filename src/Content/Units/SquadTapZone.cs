using Ecs;
using Engine;

namespace Content.Units;

/// <summary>
/// Sizes a hero's tap collider. At rest it covers the whole squad as it is drawn, heads included.
/// While the player chooses a tile it shrinks to the hero, so that the tiles behind the squad can be reached.
/// </summary>
sealed class SquadTapZone(CapsuleCollider zone) : Component, IStep
{
    static readonly (float Radius, float Height) Squad = (3.5f, 9.5f), Hero = (1.7f, 5);

    readonly IGroup<GameEntity> choosing = Contexts.sharedInstance.game.AllOf(GameMatcher.TimeState, GameMatcher.SlowMotionState);

    protected override void OnCreated() => Step();

    public void Step()
    {
        (zone.Radius, zone.Height) = choosing.IsEmpty ? Squad : Hero;
        zone.Center = new(0, zone.Height / 2, 0);
    }
}
