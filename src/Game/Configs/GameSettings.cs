using Engine;
using Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

namespace Game.Runtime.Configs;

public sealed class GameSettings : ConfigurationAsset
{
    /// <summary>Where the legal pages are, without a closing slash.</summary>
    [Required] public string SiteAddress = "";

    /// <summary>What a tap on the battlefield can hit.</summary>
    public LayerMask PlayerCommandLayer;

    /// <summary>A touch that ends within this time is a tap.</summary>
    public float DetectSelectObjectThreshold = 0.4f;

    public float UnitDelayBeforeBodyRemoved = 3;

    /// <summary>Seconds for which an island without any squad may be left to enemies that attack no building; then it is lost.</summary>
    [Positive] public float AbandonedIslandDefeatDelay = 60;

    /// <summary>Seconds for which a battle may go on while no wave comes and the enemies do not get fewer; then it is lost.</summary>
    [Positive] public float StalemateDefeatDelay = 600;

    /// <summary>The trail that shows where a hero is going, and one of its dots.</summary>
    [Required] public Template<HeroPathDrawView> HeroPathDraw = null!;
    [Required] public Template<HeroPathPointDrawView> HeroPathPointDraw = null!;
}
