namespace Playtest;

/// <summary>Finds requests that no system serves and events that no system clears, by the names of their components.</summary>
public sealed class Watchdog
{
    /// <summary>Frames that a request may wait: the wallet serves one spend a frame, and start-up passes requests on.</summary>
    const int RequestPatience = 30;

    /// <summary>Frames that an event may stand: it is cleared in the frame after it was raised.</summary>
    const int EventPatience = 2;

    readonly List<IWatch> watches = [];

    public Watchdog(Contexts contexts)
    {
        Watch(contexts.appState);
        Watch(contexts.input);
        Watch(contexts.meta);
        Watch(contexts.game);
        Watch(contexts.ui);
        Watch(contexts.camera);
        Watch(contexts.feedback);
        Watch(contexts.monetization);
    }

    interface IWatch
    {
        string Component { get; }

        string? FindOverdue();
    }

    /// <summary>Components that are named like a request or an event and are meant to stay. Each has its reason.</summary>
    public HashSet<string> Lasting { get; } =
    [
        // Waits for the island's meshes.
        "RequestIslandLoadWithPrefab",
        "IslandClearedEvent",
        // Waits until the player can watch the banner change.
        "RequestSelfIslandsGearBannerUpdate",
        // Boosters that a battle has brought fly in once the map is back.
        "RequestConsumablesReceiveAnimation",
        // A stream of regulars, and its mark of a squad that was bought back.
        "RequestSpawnUnitPlayer",
        "RequestRespawnUnitPlayerHero",
        // Searches, which wait until there is such a tile.
        "RequestSetNearestFreeTargetTileIdToHero",
        "RequestSendHeroProtectMonastery",
        // Wait on a unit that rides its chunk, is inside a building or has just died.
        "RequestAiSetDestination",
        "RequestMoveToTileId",
        "RequestSetPathToTileId",
        "RequestSyncUnitWithHero",
        "RequestSelfStopMovementTemporary",
        // Wait on an enemy that is still rising from the ground, or died while it rose.
        "RequestSelfUnitHighlightGetDamage",
        "RequestSelfUnitHighlightGetCriticalDamage",
        // Waits until the enemy is idle again.
        "RequestSelfMoveToTileNearTargetBuilding",
        // Waits until a necromancer has ended its summoning.
        "RequestRangeAttack",
        // Stands from a refused purchase until the booster menu closes.
        "RequestConsumablesSelectionMenuWaitForCurrencyResupply",
    ];

    /// <summary>Call after each frame. Describes the first request or event that has stood too long.</summary>
    public string? Check()
    {
        foreach (var watch in watches)
            if (watch.FindOverdue() is { } overdue && !Lasting.Contains(watch.Component)) return overdue;
        return null;
    }

    void Watch<TEntity>(Context<TEntity> context) where TEntity : Entity
    {
        var names = context.info.componentNames;
        foreach (var (index, name) in names.Index())
        {
            if (name.EndsWith("Listener", StringComparison.Ordinal)) continue;
            if (name.StartsWith("Request", StringComparison.Ordinal))
                watches.Add(new ComponentWatch<TEntity>(context, new(index, names), RequestPatience, "Nobody serves the request"));
            else if (name.EndsWith("Event", StringComparison.Ordinal))
                watches.Add(new ComponentWatch<TEntity>(context, new(index, names), EventPatience, "Nobody clears the event"));
        }
    }

    sealed class ComponentWatch<TEntity>(Context<TEntity> context, Matcher<TEntity> component, int patience, string complaint) : IWatch
        where TEntity : Entity
    {
        readonly IGroup<TEntity> holders = context.GetGroup(component);
        readonly Collector<TEntity> raised = context.CreateCollector(component.Added());
        readonly List<TEntity> fresh = [];
        readonly Dictionary<TEntity, long> raisedInFrame = [];

        public string Component { get; } = component.componentNames[component.indices[0]];

        public string? FindOverdue()
        {
            if (raised.count > 0)
            {
                raised.TakeInto(fresh);
                foreach (var entity in fresh) raisedInFrame[entity] = Clock.Frame;
                fresh.Clear();
            }
            if (holders.IsEmpty) return null;
            foreach (var entity in holders)
                if (Clock.Frame - raisedInFrame.GetValueOrDefault(entity) == patience + 1) return $"{complaint} {Component} of {entity}";
            return null;
        }
    }
}
