/*
 * Tags the popup and its rows, marks the entities that ask to show or hide it, and carries a row's
 * icon and text until cleanup removes them.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.ModifierDescriptionPopupFeature;

[Ui] public sealed class ModifierDescriptionPopupComponent : IComponent;
[Ui] public sealed class ModifierDescriptionItemComponent : IComponent;

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class ModifierDescriptionInfoComponent : IComponent
{
    public Sprite icon;
    public string description;
}

[Ui] public sealed class RequestModifierDescriptionPopupShowComponent : IComponent;
[Ui] public sealed class RequestModifierDescriptionPopupHideComponent : IComponent;
