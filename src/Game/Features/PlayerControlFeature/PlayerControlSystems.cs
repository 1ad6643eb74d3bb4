/*
 * Follows a tap from touch to order within one run of the feature. A touch that begins starts a
 * timer, and one that ends while the timer lives becomes a command entity. The command then gains
 * a ray hit and the game entity behind it, and is offered to the handlers in turn. Handlers change
 * nothing on the battlefield themselves but create request entities in the meta, game or ui
 * context. What is left goes to the empty click system, and every command is destroyed at the end.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using static InputMatcher;

namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>Turns taps on the battlefield into commands. The first handler that can use a tap takes it.</summary>
public sealed class PlayerControlSystems : Feature
{
    /// <summary>
    /// The order added is the order run, and each step needs the components that the one before it
    /// has put on the command.
    /// </summary>
    public PlayerControlSystems(Contexts contexts)
    {
        Add(new PlayerControlBegunTouchReactSystem(contexts));
        // Before the touch end is read, so that an expired timer can no longer make a command.
        Add(new PlayerControlDelayReactSystem(contexts));
        Add(new CreateCommandOnTouchEndSystem(contexts));
        Add(new RaycastCommandHitSystem(contexts));
        Add(new ResolveHitToGameEntitySystem(contexts));
        // Boosters come before the selecting handlers, so that an armed booster gets the tap and
        // the tile, building or hero is not selected as well.
        Add(new CommandHandleConsumableTileTargetSystem(contexts));
        Add(new CommandHandleConsumableMonasteryTargetSystem(contexts));
        Add(new CommandHandleBuildingSelectSystem(contexts));
        Add(new CommandHandleHeroSelectSystem(contexts));
        Add(new CommandHandleTileSelectSystem(contexts));
        // After all handlers, as it looks for commands that none has marked as handled.
        Add(new CommandHandleEmptyClickSystem(contexts));
        Add(new PlayerCommandCleanupSystem(contexts));
    }
}

/// <summary>Starts the time within which a touch is a tap.</summary>
public sealed class PlayerControlBegunTouchReactSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    readonly IGroup<InputEntity> timers = contexts.input.AllOf(PlayerControlTouchTimer);
    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    /// <summary>
    /// Checked again because the phase may have changed or gone since the collector noted the
    /// entity.
    /// </summary>
    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == Engine.TouchPhase.Began;

    protected override void Execute(List<InputEntity> touches)
    {
        // A second finger does not extend the time of the first.
        if (!timers.IsEmpty) return;
        // The timer holds a deadline: with a threshold of 0.3, a touch at 10.0 gives 10.3. Without
        // a camera there is no timer, and so no command.
        foreach (var _ in cameras)
            contexts.input.CreateEntity().AddPlayerControlTouchTimer(Clock.Now + RootConfig.Instance.gameSettings.DetectSelectObjectThreshold);
    }
}

/// <summary>A touch that lasts too long is no tap any more. It may have ended early in the frame, so this frame does not count.</summary>
public sealed class PlayerControlDelayReactSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> timers = contexts.input.AllOf(PlayerControlTouchTimer);

    public void Execute()
    {
        // With a deadline of 10.30, a frame at 10.32 that took 0.03 compares against 10.29 and
        // keeps the timer; the next, at 10.35, compares against 10.32 and destroys it.
        foreach (var timer in timers)
            if (timer.playerControlTouchTimer.value < Clock.Now - Clock.Delta) timer.Destroy();
    }
}

/// <summary>Makes a command of a tap during the battle.</summary>
public sealed class CreateCommandOnTouchEndSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    /// <summary>A touch that ends farther than this from where it began, in screen units, has turned the camera and gives no order.</summary>
    const float MaxTapDrift = 20;

    readonly IGroup<InputEntity> timers = contexts.input.AllOf(PlayerControlTouchTimer);
    readonly IGroup<AppStateEntity> battles = contexts.appState.GetCurrent(AppStateMatcher.AppStateGame);

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == Engine.TouchPhase.Ended;

    protected override void Execute(List<InputEntity> touches)
    {
        // No timer means the touch was too long, and the loop makes no command.
        foreach (var timer in timers)
        {
            // Destroyed even outside a battle, so that the next touch can start its own.
            timer.Destroy();
            if (battles.IsEmpty) return;
            foreach (var touch in touches)
            {
                // A drift of 12 by 16 is exactly 20 and still a tap.
                if (Vector2.Distance(touch.touchDownPosition.value, touch.touchUpPosition.value) > MaxTapDrift) continue;
                var command = contexts.input.CreateEntity();
                command.isPlayerControlCommand = true;
                command.AddPlayerControlCommandScreenPos(new Vector3(touch.touchUpPosition.value, 0));
                command.isPlayerControlCommandOverUI = touch.isPointerOverUiElement;
            }
        }
    }
}

/// <summary>Finds what lies under a tap on the battlefield.</summary>
public sealed class RaycastCommandHitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        AllOf(PlayerControlCommand, PlayerControlCommandScreenPos)
            .NoneOf(PlayerControlCommandHit));

    public void Execute()
    {
        foreach (var command in commands)
        {
            // Gets a miss without a ray, so that no handler acts on what lies behind the
            // interface, yet the empty click system still sees the command.
            if (command.isPlayerControlCommandOverUI)
            {
                command.AddPlayerControlCommandHit(false, 0);
                continue;
            }
            // Without a hit component the later systems pass the command by, and only the cleanup
            // touches it.
            if (cameras.IsEmpty) continue;
            var camera = cameras.First!.camera.value;
            var point = command.playerControlCommandScreenPos.value;
            var hit = Physics.Raycast(camera.ScreenPointToRay(new Vector2(point.X, point.Y)), camera.Far, RootConfig.Instance.gameSettings.PlayerCommandLayer);
            // The 0 is only a filler; readers must look at hasHit first.
            command.AddPlayerControlCommandHit(hit != null, hit?.Collider.InstanceId ?? 0);
        }
    }
}

/// <summary>Finds the entity of the tapped collider.</summary>
public sealed class ResolveHitToGameEntitySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        AllOf(PlayerControlCommand, PlayerControlCommandHit)
            .NoneOf(PlayerControlCommandHitEntity));

    public void Execute()
    {
        foreach (var command in commands)
        {
            var hit = command.playerControlCommandHit;
            // Handlers read the id unchecked, so an entity without one is not passed on. The
            // command then keeps hasHit true, which disarms boosters but leaves the squad
            // selection.
            if (hit.hasHit && contexts.game.GetEntityWithSelectColliderId(hit.colliderId) is { hasId: true } entity)
                command.AddPlayerControlCommandHitEntity(entity);
        }
    }
}

/// <summary>Uses a booster that waits for a tile: on the tapped one, or on the one where the tapped hero stands.</summary>
public sealed class CommandHandleConsumableTileTargetSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly MetaContext meta = contexts.meta;
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetTile, MetaMatcher.MetaId);

    protected override bool Handle(GameEntity hit)
    {
        var tile = TileOf(hit);
        // Tile ids start at 0 or above, so a negative one stands for no tile. An unused tap falls
        // through to the selecting handlers.
        if (boosters.IsEmpty || tile < 0) return false;
        // If several boosters wait, only the first is used for this tap.
        meta.CreateEntity().AddRequestConsumableBoosterUse(boosters.First!.metaId.value, tile);
        return true;
    }

    /// <summary>
    /// A tapped tile with id 7 gives 7; a player's hero with id 12 standing on tile 5 gives 5;
    /// anything else gives -1.
    /// </summary>
    static int TileOf(GameEntity hit)
    {
        if (hit.isTile && hit.isSelectable && hit.isTileEnabled && hit.hasId) return hit.id.value;
        return hit.isUnit && hit.isUnitPlayer && hit.isUnitHero && hit.hasCurrentTileId ? hit.currentTileId.value : -1;
    }
}

/// <summary>Uses a booster that waits for the monastery.</summary>
public sealed class CommandHandleConsumableMonasteryTargetSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly MetaContext meta = contexts.meta;
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetMonastery, MetaMatcher.MetaId);

    protected override bool Handle(GameEntity hit)
    {
        // Other buildings are refused, so they can still be selected while this booster waits.
        if (boosters.IsEmpty || !hit.isBuildingActiveState || !hit.isBuildingMonastery) return false;
        meta.CreateEntity().AddRequestConsumableBoosterUse(boosters.First!.metaId.value, hit.id.value);
        return true;
    }
}

/// <summary>
/// Requests selection of a tapped building in its active state; the monastery gets here only when
/// no booster has claimed the tap.
/// </summary>
public sealed class CommandHandleBuildingSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly GameContext game = contexts.game;

    protected override bool Handle(GameEntity hit)
    {
        if (!hit.isBuildingActiveState) return false;
        game.CreateEntity().AddRequestBuildingSelect(hit.id.value);
        return true;
    }
}

/// <summary>Asks the squad bar to select the tapped hero's squad.</summary>
public sealed class CommandHandleHeroSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly UiContext ui = contexts.ui;

    protected override bool Handle(GameEntity hit)
    {
        // A hero that is not selectable leaves the tap unhandled, and it ends in the empty click
        // system.
        if (!hit.isUnit || !hit.isUnitHero || !hit.isSelectable) return false;
        ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hit.id.value);
        return true;
    }
}

/// <summary>
/// Requests selection of a tapped tile under the same conditions as a tile booster, which runs
/// earlier and takes the tap if one is armed.
/// </summary>
public sealed class CommandHandleTileSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly GameContext game = contexts.game;

    protected override bool Handle(GameEntity hit)
    {
        if (!hit.isTile || !hit.isSelectable || !hit.isTileEnabled) return false;
        game.CreateEntity().AddRequestSelectTile(hit.id.value);
        return true;
    }
}

/// <summary>A tap that no handler took disarms boosters; a tap that hit nothing also clears the squad selection.</summary>
public sealed class CommandHandleEmptyClickSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Asks for a hit component but not for a hit entity, so misses and colliders without an entity
    /// are seen too.
    /// </summary>
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        AllOf(PlayerControlCommand, PlayerControlCommandHit)
            .NoneOf(PlayerControlCommandHandled));
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState, MetaMatcher.MetaId);

    public void Execute()
    {
        foreach (var command in commands)
        {
            // Unlike the handlers, which use the first booster, this sends a request for each
            // active one.
            foreach (var booster in boosters)
                contexts.meta.CreateEntity().AddRequestConsumableBoosterDeactivateSelect(booster.metaId.value);
            // A tap on the interface is recorded as a miss, so it needs its own check to keep the
            // squad selection.
            if (command.isPlayerControlCommandOverUI || command.playerControlCommandHit.hasHit) continue;
            contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
            command.isPlayerControlCommandHandled = true;
        }
    }
}

/// <summary>
/// Ends the life of each command, handled or not, so that the next run does not offer the same tap
/// again.
/// </summary>
public sealed class PlayerCommandCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.AllOf(PlayerControlCommand);

    public void Execute()
    {
        foreach (var command in commands) command.Destroy();
    }
}
