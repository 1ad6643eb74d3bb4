/*
 * Measures how long living, visible units look wrong, and lets a test set a limit for each kind of
 * fault. It subscribes to the end of the frame, compares every shown figure with its last sighting
 * and with the other figures, and hands each finding to Note, which adds up unbroken time. Only
 * the longest run per fault is kept for the assertion, so that comes after the play.
 */
using System.Numerics;
using Ecs;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Units;

enum FigureFault { StandsInAnother, Slides, RunsOnTheSpot, LeavesTheGround, StrikesUnseen }

/// <summary>Looks at the figures after every frame, as a player would, and notes how long each fault lasts.</summary>
sealed class FigureWatch
{
    const float Inside = .8f;

    /// <summary>Units a second: about four pixels.</summary>
    const float VisibleSpeed = .7f;

    readonly IGroup<GameEntity> units;
    readonly Dictionary<GameEntity, (Vector3 Position, Vector3 Lean, long Frame)> lastSeen = [];
    /// <summary>
    /// Entries are not removed when a fault ends; their frame number shows that they are stale.
    /// </summary>
    readonly Dictionary<(FigureFault Fault, int Id, int OtherId), (float Seconds, long Frame)> running = [];
    readonly Dictionary<FigureFault, (float Seconds, string Who)> longest = [];

    public FigureWatch(HeadlessGame game)
    {
        units = game.Contexts.game.AllOf(Unit, UnitAlive, GameMatcher.SkeletonAnimation);
        game.FrameEnded += Look;
    }

    public void AssertNeverLongerThan(float seconds, FigureFault fault)
    {
        var worst = longest.GetValueOrDefault(fault);
        Assert.True(worst.Seconds <= seconds, $"{fault} for {worst.Seconds:0.0} s: {worst.Who}");
    }

    void Look()
    {
        // Without game time the velocities below would be divided by zero.
        if (Time.deltaTimeGame <= 0) return;
        var shown = units.GetEntities().Where(static unit => unit.Figure.SceneObject.ActiveInHierarchy).ToArray();
        for (var i = 0; i < shown.Length; i++)
        {
            LookAt(shown[i]);
            // Looks only at earlier figures, so a pair is noted once per frame and not twice.
            foreach (var other in shown.AsSpan(0, i))
                if (Vector3.Distance(shown[i].FigurePosition, other.FigurePosition) < Inside) Note(FigureFault.StandsInAnother, shown[i], other.id.value);
        }
    }

    void LookAt(GameEntity unit)
    {
        var before = lastSeen.GetValueOrDefault(unit);
        var (position, lean, _) = lastSeen[unit] = (unit.FigurePosition, unit.Figure.LocalPosition, Clock.Frame);
        // A speed needs a sighting in the frame just before. The new sighting is already stored,
        // so judging can resume in the next frame.
        if (before.Frame != Clock.Frame - 1 || unit.hasUnitPushInProgress || unit.isSlimeJumpAttackBuildingState) return;

        var isRiding = unit.aiSimpleNavigator.value.IsCarried;
        // A carried unit is judged by its figure's local position, so the motion of its carrier
        // does not count as sliding.
        var velocity = (isRiding ? lean - before.Lean : position - before.Position) / Time.deltaTimeGame;
        var animation = unit.skeletonAnimation.value.Playing.Animation!.Name;
        if (animation != "run" && (velocity with { Y = 0 }).Length() > VisibleSpeed) Note(FigureFault.Slides, unit);
        if (animation == "run" && velocity.Length() < VisibleSpeed / 3) Note(FigureFault.RunsOnTheSpot, unit);
        if (animation != "attack" && unit.hasStrikeInProgress && !unit.isUnitShield) Note(FigureFault.StrikesUnseen, unit);
        // The unit itself must be on a tile while its figure is well off all of them. A unit on a
        // ladder is off the tiles itself and is not noted.
        var hasLeft = GameFeaturesTool.IsOnAnyTile(unit.Position, .01f) && !GameFeaturesTool.IsOnAnyTile(position, .3f);
        if (!isRiding && hasLeft) Note(FigureFault.LeavesTheGround, unit);
    }

    void Note(FigureFault fault, GameEntity unit, int otherId = 0)
    {
        var key = (fault, unit.id.value, otherId);
        var before = running.GetValueOrDefault(key);
        // Three faulty frames of 1/60 s in a row give 0.05 s; after one clean frame the sum starts
        // again from a single frame.
        var seconds = Time.deltaTimeGame + (before.Frame == Clock.Frame - 1 ? before.Seconds : 0);
        running[key] = (seconds, Clock.Frame);
        if (seconds > longest.GetValueOrDefault(fault).Seconds) longest[fault] = (seconds, $"{unit.metaId.value} at {unit.Position} in frame {Clock.Frame}");
    }
}
