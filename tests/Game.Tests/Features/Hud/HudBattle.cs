using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.MetaFeatures;

namespace Game.Tests.Features.Hud;

/// <summary>A battle on level ground, for a player who has unlocked everything. No mana gathers unless a test gives it.</summary>
sealed class HudBattle : IDisposable
{
    public const string Coins = "id_currency-coins", Pearls = "id_currency-pearls";

    public HudBattle(int pearls = 0, int difficulty = 0, int stagesWon = 99)
    {
        Scenario = new(Profiles.AfterStages(stagesWon).WithWallet(0, pearls)) { Difficulty = difficulty };
        foreach (var level in RootConfig.Instance.buildingsConfig.monasteryLevels) level.monasteryManaChargeTime = level.shrineManaChargeTime = 1e6f;
    }

    public Scenario Scenario { get; }

    public HeadlessGame Game => Scenario.Game;

    public Contexts Contexts => Game.Contexts;

    public int Mana
    {
        get => Scenario.All(GameMatcher.Mana).Single().manaCurrent.value;
        set
        {
            if (value > Mana) Contexts.game.CreateEntity().AddRequestManaGain(value - Mana);
            else Contexts.game.CreateEntity().AddRequestManaSpend(Mana - value);
            Game.Frames(3);
        }
    }

    public static int HirePrice => RootConfig.Instance.squadsMenuConfig._squadHireSlots[0].price;

    /// <summary>Runs until the loading screen has gone and the squads stand.</summary>
    public HudBattle Start(params string[] squads)
    {
        Scenario.Start();
        Play("gone LoadingGame");
        foreach (var kind in squads) Scenario.Squad(kind);
        return this;
    }

    public HudBattle StartStage(string stage, int difficulty = 0)
    {
        if (Scenario.All(GameMatcher.GameState).Length == 0) Game.UntilMainScreen();
        Game.StartStage(stage, difficulty);
        return Play("gone LoadingGame");
    }

    /// <summary>Plays steps of a pilot's script, with semicolons between them.</summary>
    public HudBattle Play(string steps)
    {
        Game.Play(steps.Replace(';', '\n'));
        return this;
    }

    /// <summary>Clicks where these objects stand now, as fast as a pointer can.</summary>
    public HudBattle Hammer(params string[] names)
    {
        var places = names.Select(name => ((RectTransform)(Game.Find(name) ?? throw new PlaytestException($"{name} is not shown")).Transform).WorldCenter);
        foreach (var place in places.ToArray()) Game.Tap(new Vector2(place.X, place.Y));
        return this;
    }

    public int Wallet(string currency) => Contexts.meta.Wallets.Find(currency)!.walletAmount.value;

    /// <summary>Strikes the regulars one by one, then the hero.</summary>
    public void WipeOut(GameEntity hero)
    {
        for (var blows = 0; hero.isUnitAlive; blows++)
        {
            Assert.True(blows < 100);
            Strike(Scenario.RegularsOf(hero).FirstOrDefault() ?? hero);
        }
        Game.Frames();
    }

    public void Strike(GameEntity unit)
    {
        Contexts.game.CreateHit(unit.id.value, unit.id.value, 1e6f, DamageType.Pure);
        Game.Frames();
    }

    /// <summary>Decides the battle; its result screen opens in the next frames.</summary>
    public HudBattle Decide(bool isWon)
    {
        var battle = Scenario.All(GameMatcher.GameState).Single();
        (battle.isGameStateVictory, battle.isGameStateDefeat) = (isWon, !isWon);
        if (isWon) battle.ReplaceGameStateStars(2);
        battle.ReplaceGameStateCompleteDelay(0);
        return this;
    }

    /// <summary>Decides the battle and runs until its result screen takes taps.</summary>
    public HudBattle End(bool isWon) => Decide(isWon).Play($"until {(isWon ? "Victory" : "Defeat")}; wait 1");

    public void Dispose() => Scenario.Dispose();
}
