using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

namespace Simulator.Players;

public enum Skill { Idle, Casual, Keen }

/// <summary>
/// Plays one battle. It reads what the screen shows, never the waves to come, and acts through its <see cref="Hand"/> alone.
/// This base picks a perk, since the battle stands still until then, and knows the taps that make up each move.
/// </summary>
public abstract class Player(HeadlessGame game, int seed)
{
    readonly IGroup<UiEntity> slots = game.Contexts.ui.BoundSquadSlots;
    readonly IGroup<UiEntity> hireSlots = game.Contexts.ui.HireSlots;
    readonly IGroup<UiEntity> selectedSlots = game.Contexts.ui.AllOf(UiMatcher.SquadsMenuItemControl, UiMatcher.Selected);
    readonly IGroup<UiEntity> summonButtons = game.Contexts.ui.AllOf(UiMatcher.SquadsMenuItemSummon, UiMatcher.EnabledState, UiMatcher.UnitMetaId);
    readonly IGroup<UiEntity> promotionButtons = game.Contexts.ui.AllOf(UiMatcher.SquadsMenuItemUpgrade, UiMatcher.AvailableState);
    readonly IGroup<UiEntity> monasteryButtons = game.Contexts.ui.AllOf(UiMatcher.MonasteryMenu, UiMatcher.AvailableState);
    readonly IGroup<UiEntity> buyBackButtons = game.Contexts.ui.AllOf(
        UiMatcher.SquadsMenuItemRespawnButton, UiMatcher.EnabledState, UiMatcher.AvailableState);
    readonly IGroup<GameEntity> heroes = game.Contexts.game.AllOf(GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitAlive);

    /// <summary>Told each move, for whoever wonders why a battle went as it did.</summary>
    public Action<string>? Diary { get; set; }

    /// <summary>If set, no other kind is hired.</summary>
    public string? OnlyKind { get; set; }

    protected HeadlessGame Game => game;

    /// <summary>The player's own whims; the game's dice are left alone.</summary>
    protected Random Random { get; } = new(seed);

    protected Hand Hand { get; } = new(game);

    protected Ground Ground { get; } = new(game.Contexts.game);

    protected IGroup<GameEntity> Enemies { get; } = game.Contexts.game.LivingEnemies;

    protected IGroup<GameEntity> Buildings { get; } = game.Contexts.game.ActiveBuildings;

    protected List<Squad> Squads { get; } = [];

    /// <summary>The free slot, affordable or not.</summary>
    protected UiEntity? HireSlot => hireSlots.First;

    /// <summary>The button for the monastery's next level, affordable or not.</summary>
    protected UiEntity? MonasteryButton => monasteryButtons.First;

    /// <summary>The kinds that can be hired, such as "swords".</summary>
    protected string[] Kinds => OnlyKind is { } only ? [only] : [.. summonButtons.GetEntities().Select(static button => KindOf(button.unitMetaId.value))];

    public static Player Create(Skill skill, HeadlessGame game, int seed) => skill switch
    {
        Skill.Idle => new IdlePlayer(game, seed),
        Skill.Casual => new CasualPlayer(game, seed),
        _ => new KeenPlayer(game, seed),
    };

    /// <summary>Looks, makes a move or none, and lets a moment pass.</summary>
    public void TakeTurn()
    {
        if (Time.timeScaleGame == 0 && game.IsShown("Perk1"))
        {
            game.Run(.5f);
            Hand.Tap($"Perk{ChoosePerk()}");
            return;
        }
        // A selection that is left standing would keep the battle in slow motion.
        if (selectedSlots.First is { } selected) Hand.Tap($"Slot-{selected.index.value + 1}");
        Look();
        Play();
    }

    protected static string KindOf(string metaId) => metaId[(metaId.LastIndexOf('_') + 1)..];

    /// <summary>Must run at least one frame.</summary>
    protected abstract void Play();

    /// <summary>The card, from 1 to 3.</summary>
    protected virtual int ChoosePerk() => Random.Next(1, 4);

    protected void Look()
    {
        Ground.Look();
        Squads.Clear();
        foreach (var slot in slots)
        {
            if (heroes.Find(slot.unitHeroId.value) is not { } hero || Ground.CellOf(hero) is not { } cell) continue;
            Squads.Add(new(hero, slot, cell, hero.hasTargetTileId ? Ground.Find(hero.targetTileId.value) ?? cell : cell));
        }
    }

    /// <summary>A tap on a tile that another squad holds would select that squad.</summary>
    protected static bool IsOpenTo(Squad squad, Cell cell) =>
        cell.Tile is { isTileEnabled: true, isSelectable: true } tile && (!tile.hasUnitHeroId || tile.unitHeroId.value == squad.Hero.id.value);

    protected bool IsPromotionOffered(Squad squad) => squad.PromotionPrice > 0 && PromotionButton(squad) != null;

    protected bool CanPromote(Squad squad) => !squad.IsHealing && PromotionButton(squad) is { isActiveState: true };

    protected void Send(Squad squad, Cell cell, string why)
    {
        Tell(squad, $"to {cell.Tile.sceneObject.value.Name}: {why}");
        if (Select(squad) && !Hand.Tap(cell.Tile)) Tell(squad, "cannot be sent: no tap reaches the tile");
    }

    protected void Heal(Squad squad, GameEntity building)
    {
        Tell(squad, "goes to heal");
        if (Select(squad) && !Hand.Tap(building)) Tell(squad, "cannot be sent: no tap reaches the building");
    }

    protected void Promote(Squad squad)
    {
        Tell(squad, "is promoted");
        if (Select(squad)) Hand.Tap($"{squad.SlotName}/Upgrade");
    }

    protected void Hire(string kind)
    {
        Diary?.Invoke($"hires {kind}");
        Press($"Slot-{HireSlot!.index.value + 1}");
        Hand.Tap($"Summon-{kind}");
    }

    /// <summary>Buys a lost squad back if the purse allows it.</summary>
    protected void BuyBack()
    {
        if (buyBackButtons.First is not { } button) return;
        Diary?.Invoke($"buys a squad back for {button.squadsMenuRespawnPrice.value} pearls");
        Press($"Slot-{button.index.value + 1}/BuyBack");
    }

    protected void RaiseMonastery()
    {
        Diary?.Invoke("raises the monastery");
        Press("LevelUp");
    }

    bool Select(Squad squad)
    {
        Press(squad.SlotName);
        return squad.Slot.isSelected;
    }

    /// <summary>Time passes also when the button has gone.</summary>
    void Press(string name)
    {
        if (!Hand.Tap(name)) game.Run(Hand.TapInterval);
    }

    UiEntity? PromotionButton(Squad squad) => promotionButtons.GetEntities().FirstOrDefault(button => button.index.value == squad.Slot.index.value);

    void Tell(Squad squad, string what) =>
        Diary?.Invoke($"{KindOf(squad.Hero.metaId.value)} ({squad.SlotName}, tier {squad.Tier + 1}, {squad.Health:P0}) {what}");
}

/// <summary>Closes what pauses the battle, and touches nothing else.</summary>
public sealed class IdlePlayer(HeadlessGame game, int seed) : Player(game, seed)
{
    protected override void Play() => Game.Run(1);
}
