/*
 * Gives each new command a hit result: whether a collider was struck, and its instance id. The
 * result takes the command out of the group, so it is cast only once.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Finds what lies under a tap on the battlefield.</summary>
public sealed class RaycastCommandHitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandScreenPos)
            .NoneOf(InputMatcher.PlayerControlCommandHit));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
        {
            // The interface lies over the battlefield, so such a tap counts as a miss without a
            // ray. It still needs the component, or the systems that wait for a result would not
            // see it.
            if (command.isPlayerControlCommandOverUI)
            {
                command.AddPlayerControlCommandHit(false, 0);
                continue;
            }
            // The command stays without a result and is tried again on the next run, if it still
            // exists.
            if (cameras.count == 0) continue;
            var camera = cameras.GetEntities()[0].camera.value;
            var point = command.playerControlCommandScreenPos.value;
            var hit = Physics.Raycast(camera.ScreenPointToRay(new Vector2(point.X, point.Y)), camera.Far, RootConfig.Instance.gameSettings.PlayerCommandLayer);
            command.AddPlayerControlCommandHit(hit != null, hit?.Collider.InstanceId ?? 0);
        }
    }
}
