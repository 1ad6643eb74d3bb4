using Engine;

namespace Game.Runtime.Features.UIFeatures.MiscFeatures;

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class CurrencyCoinsComponent : IComponent { public int value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class CurrencyCrystalsComponent : IComponent { public int value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class IslandInfoComponent : IComponent
{
    public string header;
    public string description;
}

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class IslandLevelInfoComponent : IComponent
{
    public int islandId;
    public int levelId;
    public int stars;

    /// <summary>Missing stars can still be won here.</summary>
    public bool countsAllStars;
}

[Ui] public sealed class ContentRectTransformComponent : IComponent { public RectTransform value; }

// Reserved for an island that opens for stars: those that the player has, and those that it takes.
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class IslandStarsInfoComponent : IComponent { public int current; public int cost; }
