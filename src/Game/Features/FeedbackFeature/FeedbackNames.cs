/*
 * Keeps the feedback keys as string constants, so that a translator's rule names a sound or effect
 * without spelling it again. The translators pass a constant to the feedback view, with a point,
 * with a figure to play on, or with no place. All reads the constants back by reflection, so a new
 * one turns up there without a second list. Names joined at run time from a unit's kind and an
 * animation event, or carried by a view's own event, are reported by All only where they equal a
 * constant here.
 */
using System.Reflection;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>The names that the translators play. Each is an entry of config/feedback.json and an event of sounds/events.json, letter for letter.</summary>
public static class FeedbackNames
{
    /// <summary>
    /// GetRawConstantValue works on const fields only and throws on a static readonly one, and the
    /// cast needs a string. A public field added here must therefore be a string constant. The
    /// property itself is not a field, so it does not list itself. Each read of All runs the
    /// reflection again.
    /// </summary>
    public static IEnumerable<string> All =>
        typeof(FeedbackNames).GetFields(BindingFlags.Public | BindingFlags.Static).Select(static constant => (string)constant.GetRawConstantValue()!);

    // Application and island
    public const string GameplayStart = "Gameplay Start";
    public const string SlowMotionOn = "Slow Motion On";
    public const string SlowMotionOff = "Slow Motion Off";
    /// <summary>
    /// Plays when a chunk begins to move. Island Wave End follows when it connects, except for
    /// chunk 1, which stays silent.
    /// </summary>
    public const string IslandWaveStart = "Island Wave Start";
    public const string IslandWaveEnd = "Island Wave End";
    public const string MetaMenuStart = "Meta Menu Start";
    public const string PauseEnter = "Pause Enter";
    public const string PauseExit = "Pause Exit";
    public const string Victory = "Victory";
    /// <summary>
    /// One seam plays this many times: at the ends of its tile edges, and again at each level down
    /// the island's side.
    /// </summary>
    public const string IslandChunkExplosion = "Island Chunk Explosion";
    public const string Defeat = "Defeat";
    /// <summary>
    /// The value, not the constant's name, is what gets looked up, and here the two differ in
    /// wording and in case.
    /// </summary>
    public const string DifficultyUnlock = "Difficult unlock";

    // Buildings and mana
    public const string ShrineCleared = "Shrine Cleared";
    public const string ShrineHideChargedMana = "Shrine Hide Charged Mana";
    public const string ShrineCursed = "Shrine Cursed";
    public const string ShrineChargeStart = "Shrine Charge Start";
    public const string ShrineChargeEnd = "Shrine Charge End";
    /// <summary>
    /// Kept apart from Shrine Cursed, because a building that arrives already cursed is left out of
    /// the rule for that one.
    /// </summary>
    public const string ShrineCursedAtStart = "Shrine Cursed At Start";
    public const string MonasteryCursed = "Monatry Cursed";
    public const string MonasteryLevelUp = "Monastery Level Up";
    public const string ManaFromDeathStart = "Mana From Death Start";
    public const string ManaFromDeathEnd = "Mana From Death End";
    public const string HouseCurseHit = "House Curse Hit";
    public const string HouseCurseTrailStart = "House Curse Trail Start";

    // Squads
    public const string SquadSelect = "Squad Select";
    /// <summary>
    /// Plays only if no hero was selected in the same frame, so going from one squad to another
    /// gives Squad Select alone.
    /// </summary>
    public const string SquadDeselect = "Squad Deselect";
    public const string SquadHeal = "Squad Heal";
    public const string SquadRegenerationOn = "Squad Regeneration On";
    public const string SquadRegenerationOff = "Squad Regeneration Off";
    public const string SquadMoveTask = "Squad Move Task";
    public const string SquadRespawned = "Squad Respawned";
    /// <summary>
    /// Answers the same event as Squad Upgraded. This one plays on the building when the hero is
    /// inside one, the other on the hero.
    /// </summary>
    public const string SquadUpgrade = "Squad Upgrade";
    public const string SquadUpgraded = "Squad Upgraded";
    public const string SquadUnitHeal = "Squad Unit Heal";
    public const string SquadBorn = "Squad Born";
    public const string SquadLost = "Squad Lost";

    // All units
    public const string FreezeStart = "Freeze Start";
    public const string FreezeEnd = "Freeze End";
    public const string UnitIgnited = "Unit Ignited";
    public const string UnitFireOut = "Unit Fire Out";
    public const string UnitGetHit = "Unit Get Hit";
    public const string UnitGetCriticalHit = "Unit Get Critical Hit";
    /// <summary>
    /// The three hit names answer three separate events, and each plays at the hit point which its
    /// event carries.
    /// </summary>
    public const string UnitGetDeadlyCriticalHit = "Unit Get Deadly Critical Hit";

    // Player units
    public const string SwordsUnitAttack = "Swords Unit Attack";
    public const string SwordsUnitGetDamage = "Swords Unit Get Dammage";
    public const string SwordsUnitDeath = "Swords Unit Death";
    public const string SwordsAbility = "Swords Ability";
    /// <summary>
    /// Despite its ending, this plays on the event that ends the archer's attack. The arrow's own
    /// outcome comes later as Attack Hit or Attack Miss.
    /// </summary>
    public const string BowsUnitAttackStart = "Bows Unit Attack Start";
    public const string BowsUnitGetDamage = "Bows Unit Get Dammage";
    public const string BowsUnitDeath = "Bows Unit Death";
    public const string BowsAbility = "Bows Ability";
    public const string MagicUnitChargeSphereStart = "Magic Unit Charge Sphere Start";
    public const string MagicUnitChargeSphereEnd = "Magic Unit Charge Sphere End";
    public const string MagicUnitGetDamage = "Magic Unit Get Dammage";
    public const string MagicUnitDeath = "Magic Unit Death";
    public const string MagicAbility = "Magic Ability";
    public const string SpearsUnitAttack = "Spears Unit Attack";
    public const string SpearsUnitGetDamage = "Spears Unit Get Dammage";
    public const string SpearsUnitDeath = "Spears Unit Death";
    public const string SpearAbility = "Spear Ability";
    public const string BowsUnitAttackHit = "Bows Unit Attack Hit";
    public const string BowsUnitAttackMiss = "Bows Unit Attack Miss";
    /// <summary>
    /// Plays without a position, unlike the arrow hits and misses.
    /// </summary>
    public const string MagicUnitSphereExplosion = "Magic Unit Sphere Explosion";

    // Enemies
    public const string SwordEnemyUnitAttack = "Sword Enemy Unit Attack";
    public const string SwordEnemyUnitGetDamage = "Sword Enemy Unit Get Dammage";
    public const string BowEnemyUnitAttackStart = "Bow Enemy Unit Attack Start";
    /// <summary>
    /// Has no "Unit" in it, while the kind prefix for the same archer's animation events is "Bow
    /// Enemy Unit". The two must not be derived from each other.
    /// </summary>
    public const string BowEnemyGetDamage = "Bow Enemy Get Dammage";
    public const string EarthGolemEnemyAttack = "EarthGolem Enemy Attack";
    public const string EarthGolemEnemyGetDamage = "EarthGolem Enemy Get Dammage";
    /// <summary>
    /// Plays where the enemy's arrow hits, not on the archer. Its counterpart among the player's
    /// units is Bows Unit Attack Hit.
    /// </summary>
    public const string BowEnemyUnitAttackEnd = "Bow Enemy Unit Attack End";
    public const string BowEnemyUnitAttackMiss = "Bow Enemy Unit Attack Miss";
    /// <summary>
    /// Shared by the enemy kinds, save slimes and incorporeal ones, whose deaths are voiced through
    /// their animations.
    /// </summary>
    public const string EnemyUnitDeath = "Enemy Unit Death";
    public const string CatapultStoneBlast = "Catapult Stone Blast";
    public const string NecromancerSpawnedEnemy = "Necromancer Spawned Enemy";
    public const string ShamanHealedEnemy = "Shaman Healed Enemy";

    // Boosters
    public const string ConsumableActivated = "Consumable Activated";
    public const string HealPotionActivate = "Heal Potion Activate";
    public const string IceStaffCenter = "Ice Staff Center";
    public const string ManaAmuletCenterPoint = "Mana Amulet Center Point";
    public const string ThundererCenterPoint = "Thunderer Center Point";
    public const string ManaAmulet = "Mana Amulet";
    public const string ThundererLightning = "Thunderer Lighting";
    /// <summary>
    /// Starts the effect that travels from the building to the booster's slot. Mana Amulet Trail
    /// End plays once that effect is disabled, at the place it has reached.
    /// </summary>
    public const string ManaAmuletTrailStart = "Mana Amulet Trail Start";
    public const string ManaAmuletTrailEnd = "Mana Amulet Trail End";

    // Interface and touch
    public const string UiButtonClick = "UI Button Click";
    public const string UiButtonBackClick = "UI Button Back Click";
    public const string UiButtonDisabledClick = "UI Button Disabled Click";
    public const string UnlockShow = "Unlock Show";
    /// <summary>
    /// Plays together with Unlock Show, on the same event and at the same point.
    /// </summary>
    public const string ContentGlow = "Content glow";
    public const string UiSquadRespawned = "UI Squad Respawned";
    /// <summary>
    /// The interface half of an upgrade, played over the menu item. Squad Upgrade and Squad
    /// Upgraded play in the world.
    /// </summary>
    public const string SquadUpgradeUi = "Squad Upgrade UI";
    public const string SquadBornUi = "Squad Born UI";
    public const string InputTouchEnded = "Input Touch Ended";
    public const string InputSwipe = "Input Swipe";
    public const string Toast = "Toast";

    // What the player earns and buys
    public const string FirstStar = "Star 1";
    public const string SecondStar = "Star 2";
    public const string ThirdStar = "Star 3";
    public const string RewardsPaid = "Rewards Paid";
    public const string CoinReceived = "Coin Received";
    public const string PearlReceived = "Pearl Received";
    public const string Purchase = "Purchase";
    public const string UnitUpgradeBought = "Unit Upgrade Bought";
}
