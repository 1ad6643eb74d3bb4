/*
 * Event ids shared by the counting systems, which report them to TaskCounting, and the task
 * configs, which name them as text. Changing a text here makes configs with the old one fail
 * validation.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

/// <summary>What tasks can count.</summary>
public static class GameEvents
{
    public const string GameOpen = "id_event_game_open";
    public const string KillEnemy = "id_event_kill_enemy";
    public const string SpendCoins = "id_event_currency_spend_coin";
    public const string SpendCrystals = "id_event_currency_spend_crystal";
    public const string SquadAbility = "id_event_squad_ability";
    public const string SquadHeal = "id_event_squad_heal";
    public const string SquadHire = "id_event_squad_hire";
    public const string BattleVictory = "id_event_battle_victory";
    public const string ManaGain = "id_event_mana_gain";
    public const string SquadUpgradeBattle = "id_event_squad_upgrade_battle";
    public const string SquadUpgradeMeta = "id_event_squad_upgrade_meta";

    /// <summary>
    /// GameEventDefinitionConfig.Validate looks ids up here, so a new constant must be added to
    /// this set as well.
    /// </summary>
    public static readonly IReadOnlySet<string> All = new HashSet<string>
    {
        GameOpen, KillEnemy, SpendCoins, SpendCrystals, SquadAbility, SquadHeal,
        SquadHire, BattleVictory, ManaGain, SquadUpgradeBattle, SquadUpgradeMeta,
    };
}
