/*
 * Turns requests that name a modifier id into modifier entities, whose components other systems
 * match and read. The constructor fills two tables that map an id to a creator: one for modifiers
 * on a whole group, one for those on a single unit. Execute looks up each request, checks that it
 * brings enough values and runs the creator. The creators convert percentages into factors or
 * fractions and add the component for the effect, all on top of the same common flags. Passive
 * abilities only produce markers, some of which name a further modifier id to be requested later.
 */
using Engine;
using Game.Runtime.Data;
using static Game.Runtime.Data.UnitTypeMask;
using static Game.Runtime.Features.GameFeatures.ModifierFeature.CreateModifierSystem.ComponentType;
using static Game.Runtime.Features.GameFeatures.ModifierFeature.CreateModifierSystem.UnitAffiliation;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

/// <summary>Makes a modifier entity of each request. The one table of what every modifier id means is here.</summary>
public sealed class CreateModifierSystem : IExecuteSystem
{
    public enum UnitAffiliation { Player, Enemy }

    /// <summary>
    /// Chooses the component that CreateValueModifier adds. The health and mana kinds hold factors
    /// around 1, the cost kinds hold plain signed amounts.
    /// </summary>
    public enum ComponentType { SanctuaryHealth, MonasteryHealth, MonasteryUpgradeCost, UnitUpgradeCost, UnitSummonCost, ManaGenerationSpeed }

    const string Prefix = "id_modifier_";
    const bool Increase = true, Decrease = false;
    /// <summary>
    /// Passed for requests that mean no particular unit; CreateUnitSpeedModifier then adds no
    /// entity id.
    /// </summary>
    const int NoEntity = -1;
    /// <summary>
    /// Grades count from 0, so there are three: 0, 1 and 2.
    /// </summary>
    const int HighestGrade = 2;

    /// <param name="ValueCount">How many values a request has to bring.</param>
    /// <param name="Create">Takes the values, and the id of the one unit meant or <see cref="NoEntity"/>.</param>
    sealed record Creator(int ValueCount, Action<float[], int> Create);

    readonly GameContext game;
    readonly IGroup<GameEntity> requests;
    readonly IGroup<GameEntity> singleRequests;
    readonly Dictionary<string, Creator> creators = [];
    /// <summary>
    /// Kept apart from the other table, so an id registered here is unknown to an ordinary request,
    /// and the other way round.
    /// </summary>
    readonly Dictionary<string, Creator> singleCreators = [];

    public CreateModifierSystem(Contexts contexts)
    {
        game = contexts.game;
        requests = game.AllOf(GameMatcher.RequestCreateModifier);
        singleRequests = game.AllOf(GameMatcher.RequestCreateSingleModifier);
        InitializeModifierDictionary();
    }

    public void Execute()
    {
        foreach (var request in requests)
            Serve(request, creators, request.requestCreateModifier.id, request.requestCreateModifier.parameters, NoEntity);
        foreach (var request in singleRequests)
        {
            var single = request.requestCreateSingleModifier;
            Serve(request, singleCreators, single.id, single.parameters, single.entityId);
        }
    }

    /// <summary>
    /// Expects the full id with its prefix, and says nothing about how many values the id needs.
    /// </summary>
    public bool Makes(string id) => creators.ContainsKey(id) || singleCreators.ContainsKey(id);

    static void Serve(GameEntity request, Dictionary<string, Creator> registry, string? id, float[]? values, int entityId)
    {
        // Destroyed before any check, so a bad request is logged once and does not come back next
        // frame. The caller has already read its id and values.
        request.Destroy();
        // Missing values count as none, so they end in the error about the number of values.
        values ??= [];
        // The null test has to come first, since a dictionary lookup throws on a null key.
        if (id == null || !registry.TryGetValue(id, out var creator)) Log.Error($"Unknown modifier ID: {id}");
        else if (values.Length < creator.ValueCount) Log.Error($"{id} needs {creator.ValueCount} values, found {values.Length}");
        else creator.Create(values, entityId);
    }

    /// <summary>
    /// The creators index their values without checking, relying on the count registered here. A
    /// creator that reads values[1] therefore needs valueCount: 2.
    /// </summary>
    void InitializeModifierDictionary()
    {
        Add("PlayerUnitsHealthIncrease", values => CreateUnitHealthModifier(Increase, Player, All, values[0]));
        Add("PlayerUnitsHealthDecrease", values => CreateUnitHealthModifier(Decrease, Player, All, values[0]));
        Add("PlayerUnitsDamageIncrease", values => CreateUnitDamageModifier(Increase, Player, All, values[0]));
        Add("PlayerUnitsDamageDecrease", values => CreateUnitDamageModifier(Decrease, Player, All, values[0]));
        // Registers three ids for each of the four kinds, such as
        // id_modifier_PlayerSwordsHealthIncrease. Each pass has its own mask, so the stored
        // lambdas do not share one.
        foreach (var (kind, mask) in new[] { ("Swords", Swordsman), ("Bows", Archer), ("Mages", Mage), ("Spears", Pikeman) })
        {
            Add($"Player{kind}HealthIncrease", values => CreateUnitHealthModifier(Increase, Player, mask, values[0]));
            Add($"Player{kind}DamageIncrease", values => CreateUnitDamageModifier(Increase, Player, mask, values[0]));
            Add($"InitSquad{kind}", values => CreateInitSquadModifier(mask, values[0]));
        }

        Add("EnemyUnitsHealthIncrease", values => CreateUnitHealthModifier(Increase, Enemy, All, values[0]));
        Add("EnemyUnitsHealthDecrease", values => CreateUnitHealthModifier(Decrease, Enemy, All, values[0]));
        Add("EnemyUnitsDamageIncrease", values => CreateUnitDamageModifier(Increase, Enemy, All, values[0]));
        Add("EnemyUnitsDamageDecrease", values => CreateUnitDamageModifier(Decrease, Enemy, All, values[0]));
        Add("EnemySpeedIncrease", values => CreateUnitSpeedModifier(Enemy, All, Increase, values[0], NoEntity));
        // Bypasses Add, which would drop the entity id and file the creator in the table for whole
        // groups.
        singleCreators[Prefix + "SingleEnemySpeedDecrease"] = new(1, (values, id) => CreateUnitSpeedModifier(Enemy, All, Decrease, values[0], id));

        Add("SanctuaryHealthIncrease", values => CreateMultiplierOnlyModifier(SanctuaryHealth, Increase, values[0]));
        Add("SanctuaryHealthDecrease", values => CreateMultiplierOnlyModifier(SanctuaryHealth, Decrease, values[0]));
        Add("MonasteryHealthIncrease", values => CreateMultiplierOnlyModifier(MonasteryHealth, Increase, values[0]));
        Add("MonasteryHealthDecrease", values => CreateMultiplierOnlyModifier(MonasteryHealth, Decrease, values[0]));
        Add("ManaGenerationFaster", values => CreateMultiplierOnlyModifier(ManaGenerationSpeed, Increase, values[0]));
        Add("ManaGenerationSlower", values => CreateMultiplierOnlyModifier(ManaGenerationSpeed, Decrease, values[0]));
        // The first value is the starting amount, the second the limit.
        Add("ManaStartingAmountAndLimit", values => CreateManaAmountModifierModifier(values[0], values[1]), valueCount: 2);

        // These ids reuse the creators of the plain modifiers, so their effects land in the same
        // components.
        Add("perk_PlayerSpearsHealthIncrease", values => CreateUnitHealthModifier(Increase, Player, Pikeman, values[0]));
        Add("perk_PlayerMagesDamageIncrease", values => CreateUnitDamageModifier(Increase, Player, Mage, values[0]));
        Add("perk_ManaGeneratingSpeedIncrease", values => CreateManaRegenModifier(values[0], Increase));
        Add("perk_PlayerBowsSetOnFireChance", values => CreatePlayerBowsIgniteModifier(values[0]));
        Add("perk_PlayerSquadsCritChance", values => CreateCritChanceModifier(Player, All, values[0], values[1]), valueCount: 2);

        Add("PlayerMagesExplosionRangeIncrease", values => CreatePlayerMagesExplosionRangeModifier(Increase, values[0]));
        Add("PlayerMagesDeadlyStrikeChance", values => CreateDeadlyStrikeChanceModifier(Player, Mage, values[0]));
        // The whole array goes to the marker, not only its first value.
        Add("PassiveAbility_PlayerMagesCritHit", CreatePassiveAbilityPlayerMagesCriticalHit);
        // The id handed on needs its prefix, because it is looked up as it stands when the
        // modifier is requested.
        Add("PassiveAbility_PlayerMagesExplosionRangeIncrease",
            values => CreatePassiveAbilityPlayerMagesExplosionRangeModifier(Prefix + "PlayerMagesExplosionRangeIncrease", values));
        // This id exists only in singleCreators, so it has to be requested with
        // RequestCreateSingleModifier and the id of the enemy that is to be slowed.
        Add("PassiveAbility_PlayerMagesExplosionEnemySpeedDecrease",
            values => CreatePassiveAbilityPlayerMagesExplosionEnemySpeedDecrease(Prefix + "SingleEnemySpeedDecrease", values));
        Add("PassiveAbility_PlayerMagesDeadlyStrikeChanceIncrease",
            values => CreatePassiveAbilityPlayerMagesDeadlyStrikeChanceModifier(Prefix + "PlayerMagesDeadlyStrikeChance", values));

        // No system reads these, so they change nothing in a battle.
        Add("MonasteryUpgradeCheaper", values => CreateValueModifier(MonasteryUpgradeCost, -values[0]));
        Add("MonasteryUpgradeMoreExpensive", values => CreateValueModifier(MonasteryUpgradeCost, values[0]));
        Add("SquadUpgradeCheaper", values => CreateValueModifier(UnitUpgradeCost, -values[0], All));
        Add("SquadUpgradeMoreExpensive", values => CreateValueModifier(UnitUpgradeCost, values[0], All));
        Add("SummonCheaper", values => CreateValueModifier(UnitSummonCost, -values[0], All));
        Add("SummonMoreExpensive", values => CreateValueModifier(UnitSummonCost, values[0], All));
        // The value is ignored, but one is still required, because valueCount keeps its default of
        // 1.
        Add("perk_PlayerBowsAttackSpeedIncrease", _ => CreatePlayerBowsAttackSpeedModifier());
        Add("perk_BuildingHealthRegenIncrease", _ => CreateBuildingRegenModifier());
    }

    /// <summary>
    /// Throws on a name that is already registered, so a duplicate shows up as soon as the system
    /// is constructed.
    /// </summary>
    void Add(string name, Action<float[]> create, int valueCount = 1) => creators.Add(Prefix + name, new(valueCount, (values, _) => create(values)));

    /// <summary>
    /// Turns a percentage into a multiplier: 20 gives 1.2 as an increase and 0.8 as a decrease, and
    /// a decrease of 100 gives 0.
    /// </summary>
    static float Factor(bool increase, float percent) => (increase ? percent : -percent) / 100 + 1;

    GameEntity CreateModifier()
    {
        var modifier = game.CreateEntity();
        AddCommonModifierComponents(modifier);
        return modifier;
    }

    /// <summary>
    /// Consumers rely on these flags: the battle systems match Modifier together with their own
    /// component, and ApplyManaRegenModifierSystem also waits for ModifierApplyEvent to notice a
    /// new one.
    /// </summary>
    static void AddCommonModifierComponents(GameEntity modifier)
    {
        modifier.isModifier = true;
        modifier.isModifierApply = true;
        modifier.isModifierApplyEvent = true;
        modifier.isGameCleanup = true;
    }

    /// <summary>
    /// Exactly one side flag is set. Real units carry the same flags, so a group that matches
    /// UnitPlayer or UnitEnemy alone would also pick up modifiers; ask for Unit or Modifier as
    /// well.
    /// </summary>
    GameEntity CreateUnitModifier(UnitAffiliation affiliation, UnitTypeMask mask)
    {
        var modifier = CreateModifier();
        modifier.AddModifierUnitTypeMask(mask);
        modifier.isUnitPlayer = affiliation == Player;
        modifier.isUnitEnemy = affiliation == Enemy;
        return modifier;
    }

    void CreateUnitHealthModifier(bool increase, UnitAffiliation affiliation, UnitTypeMask mask, float percent) =>
        CreateUnitModifier(affiliation, mask).AddModifierUnitHealthMultiplier(Factor(increase, percent));

    void CreateUnitDamageModifier(bool increase, UnitAffiliation affiliation, UnitTypeMask mask, float percent) =>
        CreateUnitModifier(affiliation, mask).AddModifierUnitDamageMultiplier(Factor(increase, percent));

    void CreateUnitSpeedModifier(UnitAffiliation affiliation, UnitTypeMask mask, bool increase, float percent, int id)
    {
        var modifier = CreateUnitModifier(affiliation, mask);
        modifier.AddModifierUnitSpeedMultiplier(Factor(increase, percent));
        // The component is left off when no unit is named, so its absence marks a modifier for
        // everyone in the mask.
        if (id != NoEntity) modifier.AddModifierEntityId(id);
    }

    /// <summary>
    /// The two percentages are converted differently: 25 and 50 become a chance of 0.25 and a
    /// damage factor of 1.5.
    /// </summary>
    void CreateCritChanceModifier(UnitAffiliation affiliation, UnitTypeMask mask, float chancePercent, float bonusPercent) =>
        CreateUnitModifier(affiliation, mask).AddModifierCriticalStrike(chancePercent / 100, Factor(Increase, bonusPercent));

    /// <summary>
    /// The chance is stored as a fraction, so 5 becomes 0.05.
    /// </summary>
    void CreateDeadlyStrikeChanceModifier(UnitAffiliation affiliation, UnitTypeMask mask, float chancePercent) =>
        CreateUnitModifier(affiliation, mask).AddModifierDeadlyStrike(chancePercent / 100);

    void CreatePlayerBowsIgniteModifier(float chancePercent) => CreateUnitModifier(Player, Archer).AddModifierIgniteChance(chancePercent / 100);

    void CreatePlayerBowsAttackSpeedModifier() => CreateUnitModifier(Player, Archer);

    void CreatePlayerMagesExplosionRangeModifier(bool increase, float percent) =>
        CreateUnitModifier(Player, Mage).AddModifierMageBlowRadiusMultiplier(Factor(increase, percent));

    /// <summary>
    /// Adds the same component as ManaGenerationFaster, so ApplyManaRegenModifierSystem reacts to
    /// the perk in the same way.
    /// </summary>
    void CreateManaRegenModifier(float percent, bool increase) => CreateMultiplierOnlyModifier(ManaGenerationSpeed, increase, percent);

    /// <summary>
    /// The casts cut off fractions, so 12.9 becomes 12. The pool takes these amounts over only as
    /// the battle starts, so the modifier has to exist by then.
    /// </summary>
    void CreateManaAmountModifierModifier(float startMana, float maxMana) => CreateModifier().AddModifierManaAmountSettings((int)startMana, (int)maxMana);

    void CreateBuildingRegenModifier() => CreateModifier();

    /// <param name="level">Counts from 1, as in the squad presets.</param>
    void CreateInitSquadModifier(UnitTypeMask type, float level)
    {
        // The level is cut to a whole number, shifted to count from 0 and kept in range: 1 gives
        // 0, 2.7 gives 1, and 5 gives 2.
        var grade = Math.Clamp((int)level - 1, 0, HighestGrade);
        var modifier = CreateUnitModifier(Player, type);
        modifier.AddModifierInitSquadLevel(grade);
        // The grade is stored a second time in a component for its kind, since each squad system
        // matches only its own. A mask that combines kinds would fit no case and add no squad.
        switch (type)
        {
            case Swordsman: modifier.AddModifierInitSquadSwords(grade); break;
            case Archer: modifier.AddModifierInitSquadBows(grade); break;
            case Mage: modifier.AddModifierInitSquadMages(grade); break;
            case Pikeman: modifier.AddModifierInitSquadSpears(grade); break;
        }
    }

    void CreateMultiplierOnlyModifier(ComponentType type, bool increase, float percent) => CreateValueModifier(type, Factor(increase, percent));

    /// <summary>
    /// Stores the value as given, so callers convert it first: a health increase of 20 arrives as
    /// 1.2, a cost cut of 20 as -20.
    /// </summary>
    void CreateValueModifier(ComponentType type, float value, UnitTypeMask? mask = null)
    {
        var modifier = CreateModifier();
        switch (type)
        {
            case SanctuaryHealth: modifier.AddModifierShrineHealthMultiplier(value); break;
            case MonasteryHealth: modifier.AddModifierMonasteryHealthMultiplier(value); break;
            case ManaGenerationSpeed: modifier.AddModifierManaGenerationSpeedMultiplier(value); break;
            case MonasteryUpgradeCost: modifier.AddModifierMonasteryUpgradeCost(value); break;
            case UnitUpgradeCost: modifier.AddModifierUnitUpgradeCost(value); break;
            case UnitSummonCost: modifier.AddModifierUnitSummonCost(value); break;
        }
        // Only the unit costs pass a mask; buildings and mana have no unit type to narrow down.
        if (mask != null) modifier.AddModifierUnitTypeMask(mask.Value);
    }

    /// <summary>
    /// Names no further modifier, so the marker carries only its values and flag.
    /// </summary>
    void CreatePassiveAbilityPlayerMagesCriticalHit(float[] values) => CreateMageMarker(values).isPassiveAbilityCriticalStrike = true;

    void CreatePassiveAbilityPlayerMagesExplosionRangeModifier(string modifierId, float[] values) =>
        CreateMageMarker(values, modifierId).isPassiveAbilityExplosionRange = true;

    void CreatePassiveAbilityPlayerMagesExplosionEnemySpeedDecrease(string modifierId, float[] values) =>
        CreateMageMarker(values, modifierId).isPassiveAbilityEnemySpeedDecrease = true;

    void CreatePassiveAbilityPlayerMagesDeadlyStrikeChanceModifier(string modifierId, float[] values) =>
        CreateMageMarker(values, modifierId).isPassiveAbilityDeadlyStrike = true;

    /// <summary>A passive ability that the mages' own systems act on.</summary>
    /// <param name="leadsTo">The modifier that they request for it, with the same values.</param>
    GameEntity CreateMageMarker(float[] values, string? leadsTo = null)
    {
        // The values stay raw percentages here. Factor or a division by 100 is applied only when
        // the modifier named by leadsTo is created, so converting them here would do it twice.
        var marker = CreateUnitModifier(Player, Mage);
        marker.AddPassiveAbilityModifierParameters(values);
        if (leadsTo != null) marker.AddPassiveAbilityModifierId(leadsTo);
        return marker;
    }
}
