using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures;

namespace Simulator.Players;

/// <summary>A simulated player's only way to act: one pointer, at a person's pace. The game runs on while it moves.</summary>
public sealed class Hand(HeadlessGame game)
{
    /// <summary>Seconds from one tap to the next.</summary>
    public const float TapInterval = .3f;

    const float LongestFade = .6f;
    const int Turns = 4;

    /// <summary>Where on a tile or building to aim, from its middle: something may stand in the way.</summary>
    static readonly Vector3[] Aims =
    [
        new(0, 0, 0), new(1.8f, 0, 1.8f), new(-1.8f, 0, 1.8f), new(1.8f, 0, -1.8f), new(-1.8f, 0, -1.8f), new(0, 3, 0), new(0, 6, 0),
    ];

    readonly IGroup<CameraEntity> cameras = game.Contexts.camera.AllOf(CameraMatcher.Camera);
    readonly IGroup<InputEntity> touches = game.Contexts.input.AllOf(InputMatcher.UiEventDispatcher);

    /// <summary>Taps the shown object of this name, after waiting for it to fade in; false if there is none.</summary>
    public bool Tap(string name)
    {
        if (game.Find(name) is not { } shown) return false;
        for (var waited = 0f; waited < LongestFade && !Control.IsAllowed(shown.Transform); waited += game.FrameTime) game.Frames();
        if (SceneFinder.PlaceOf(shown) is not { } place) return false;
        Tap(place);
        return true;
    }

    /// <summary>Taps a tile or a building, and turns the camera if it is hidden. False if no side shows it.</summary>
    public bool Tap(GameEntity target)
    {
        for (var turn = 0; turn <= Turns && game.IsIn(AppStateMatcher.AppStateGame); turn++)
        {
            if (FindPlace(target) is { } place)
            {
                Tap(place);
                return true;
            }
            TurnCamera();
        }
        return false;
    }

    /// <summary>Where a point of the world is drawn; null beyond the screen's edge.</summary>
    public static Vector2? FindOnScreen(Camera camera, Vector3 point)
    {
        var seen = camera.WorldToScreen(point);
        return seen.X > 0 && seen.X < Screen.Width && seen.Y > 0 && seen.Y < Screen.Height ? new(seen.X, seen.Y) : null;
    }

    void Tap(Vector2 place) => game.Tap(place).Run(TapInterval - 2 * game.FrameTime);

    Vector2? FindPlace(GameEntity target)
    {
        var camera = cameras.First!.camera.value;
        foreach (var aim in Aims)
        {
            if (FindOnScreen(camera, target.Position + aim) is not { } place || touches.First!.uiEventDispatcher.value.IsOverInterface(place)) continue;
            var hit = Physics.Raycast(camera.ScreenPointToRay(place), camera.Far, RootConfig.Instance.gameSettings.PlayerCommandLayer);
            if (hit is { } found && game.Contexts.game.GetEntityWithSelectColliderId(found.Collider.InstanceId) == target) return place;
        }
        return null;
    }

    /// <summary>The drag lasts too long to count as a tap.</summary>
    void TurnCamera()
    {
        var frames = (int)((RootConfig.Instance.gameSettings.DetectSelectObjectThreshold + .2f) / game.FrameTime) + 1;
        game.Pointer.Position = new(Screen.Width * .15f, Screen.Height * .55f);
        game.Pointer.IsDown = true;
        for (var frame = 0; frame < frames; frame++)
        {
            game.Frames();
            game.Pointer.Position += new Vector2(Screen.Width * .6f / frames, 0);
        }
        game.Pointer.IsDown = false;
        game.Run(TapInterval);
    }
}
