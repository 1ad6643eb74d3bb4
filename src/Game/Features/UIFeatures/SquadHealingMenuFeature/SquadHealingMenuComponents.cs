/*
 * Declares what the healing display keeps on UI entities, shared by the badges over buildings and
 * the squads' slots. Components with a cleanup attribute are removed again after their frame and
 * serve as messages to the listeners, while the ids and the health at entry stay for as long as
 * they are needed.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;

[Ui] public sealed class SquadHealingMenuComponent : IComponent;
[Ui] public sealed class SquadHealingMenuItemComponent : IComponent;
[Ui, Event] public sealed class SquadHealingMenuItemCountComponent : IComponent { public int[] buildingIds; }
[Ui] public sealed class SquadHealingMenuItemBuildingIdComponent : IComponent { public int value; }
[Ui] public sealed class SquadHealingMenuItemHeroIdComponent : IComponent { public int value; }
/// <summary>
/// The hero's health when it went in, against which the share still to heal is measured.
/// </summary>
[Ui] public sealed class UnitHeroEnterBuildingHealthComponent : IComponent { public float value; }
/// <summary>
/// True starts and false stops the display. As it is soon removed, SquadHealingMenuItemHeroId is
/// what tells whether a timer runs.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SquadHealingMenuItemTimerActiveComponent : IComponent { public bool value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class SquadHealingMenuItemHealingButtonActiveComponent : IComponent
{
    public bool value;
}

[Ui, Event] public sealed class SquadHealingMenuItemTimeComponent : IComponent { public float value; }
[Ui, Event] public sealed class SquadHealingMenuItemTimePercentComponent : IComponent { public float value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class SquadHealingMenuItemIconComponent : IComponent { public Sprite value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class SquadHealingMenuItemUnitRegularRecoveredComponent : IComponent
{
    /// <summary>
    /// Living units plus the regulars recovered so far, to be read against the squad's size.
    /// </summary>
    public int current;
    public int total;
}

[Ui] public sealed class SquadHealingMenuItemHeartButtonTransformComponent : IComponent { public Transform value; }

/// <summary>Shows or hides the hearts over the buildings in which squads can heal.</summary>
[Ui] public sealed class RequestBuildingHeartHighlightComponent : IComponent { public bool value; }
