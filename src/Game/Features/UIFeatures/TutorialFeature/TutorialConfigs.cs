/*
 * Describes the tutorial as nested assets: the global one lists chains, and each chain lists its
 * steps with their text, hand and timing. The arrays start empty, so a new asset can be looped
 * over without a null check.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.UIFeatures.TutorialFeature;

/// <summary>
/// The members have no explicit numbers, so one inserted or moved shifts the value of those after
/// it. Add new ones at the end if values are stored as numbers.
/// </summary>
public enum TutorialStepId
{
    Battle1_Intro, Battle1_CameraRotate, Battle1_SelectSquad, Battle1_AttackEnemies, Battle1_ObjectiveHint, Battle2_SummonSquad,
    Battle2_SelectSquadType, Meta1_GoToUpgradeScreen, Meta1_UpgradeSquad, Meta1_ReturnToMap, Meta1_UnlockNewIsland, Meta1_SelectLevel,
    Meta1_StartBattle, Battle2_SelectSquadForHeal, Battle2_HealSquadInBuilding, Battle1_SelectSquadOnMana, Battle1_UpgradeSquadOnMana,
    Battle3_TapBoosterSelection, Battle3_TakeFreeBooster, Battle3_SelectFrostStaff, Battle3_UseFrostStaffOnEnemies, Shop1_OpenShop,
    Shop1_GoToMarketTab, Shop1_ClaimDailyReward,
}

public enum TutorialHandType { Point, Tap, Swipe, ZoomIn, ZoomOut }

public sealed class GlobalTutorialConfig : ConfigurationAsset
{
    public bool enabled = true;
    public TutorialChainConfig[] chains = [];
}

public sealed class TutorialChainConfig : ConfigurationAsset
{
    /// <summary>Names the saved progress, so it must never change.</summary>
    [Required] public string chainId = "";
    public TutorialStepConfig[] steps = [];
}

public sealed class TutorialStepConfig : ConfigurationAsset
{
    /// <summary>
    /// Unless set, this is Battle1_Intro, the enum's zero value.
    /// </summary>
    public TutorialStepId stepId;
    public string hintText = "";
    public bool pauseGame;

    /// <summary>A chain that was left before its end starts again from this step.</summary>
    public bool blockStart;
    public float delayBeforeShow;
    public Vector3 handPositionOffset;
    public bool handFlipZ;
    public TutorialHandType handType;
    public bool isWidgetAboveHand;
    public bool isHalfDarkMask;

    /// <summary>The step's place over all chains.</summary>
    public int globalIndex;
}
