using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>How the island map moves. Times are seconds.</summary>
public sealed class IslandsGearConfig : ConfigurationAsset, IValidated
{
    public const string AssetName = "map/gear";

    [Range(0)] public float animationUnlockDelay = 1;
    public Ease islandsMoveCurve = Ease.Linear;

    /// <summary>Of one move, however far, and of the fade to another biome's colours.</summary>
    [Positive] public float islandsMoveTime = 1;

    /// <summary>The share of a move after which the strip follows.</summary>
    [Range(0, 1)] public float islandsBeginMoveTimeThreshold = 0.25f;

    /// <summary>The share of a move after which the island's name changes.</summary>
    [Range(0, 1)] public float islandsEndMoveTimeThreshold = 0.75f;

    public Ease bannersShowCurve = Ease.Linear;
    [Range(0)] public float bannersShowDuration = 0.5f;

    /// <summary>A banner waits this long for each step of its stage's number.</summary>
    [Range(0)] public float bannersShowDelay = 0.1f;
    public Ease bannersHideCurve = Ease.Linear;
    [Range(0)] public float bannersHideDuration = 0.5f;
    [Range(0)] public float bannersHideDelay = 0.1f;

    /// <summary>The map turns to a new island by itself, without the battle button's unlock mode.</summary>
    public bool skipUnlockIslandAnimationState;

    public void Validate(AssetReport report)
    {
        report.Expect(animationUnlockDelay <= islandsMoveTime,
            "an unlock ends with the island's move; a longer delay would leave the buttons dead", nameof(animationUnlockDelay));
        report.Expect(!skipUnlockIslandAnimationState, "the unlock would play unseen, behind the victory screen", nameof(skipUnlockIslandAnimationState));
    }
}

/// <summary>The map's camera stands farther from a wider island. Widths are measured between the middles of the outermost tiles.</summary>
public sealed class IslandsGearCameraRigConfig : ConfigurationAsset, IValidated
{
    public const string AssetName = "map/camera";

    [Positive] public float minCameraDistance = 20;
    [Positive] public float maxCameraDistance = 50;
    [Range(0)] public float minIslandWidth = 20;
    [Positive] public float maxIslandWidth = 50;

    /// <summary>Times the frame's seconds: the share of the remaining way that the camera covers in a frame.</summary>
    [Positive] public float cameraSpeed = 3;

    public float DistanceFor(float islandWidth) =>
        Maths.Lerp(minCameraDistance, maxCameraDistance, Maths.Clamp01((islandWidth - minIslandWidth) / (maxIslandWidth - minIslandWidth)));

    public void Validate(AssetReport report) =>
        report.Expect(maxIslandWidth > minIslandWidth, "expected more than minIslandWidth", nameof(maxIslandWidth));
}
