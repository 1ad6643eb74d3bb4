using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.InputFeature;

/// <summary>Stands beside the interface's pointer events and brings them to the touch entity.</summary>
public sealed class InputEventProvider : InputEntityLinker
{
    protected override InputEntity Init(InputContext context, InputEntity entity)
    {
        var pointer = GetComponent<PointerEvents>() ?? throw new InvalidOperationException($"{Name} has no pointer events");
        entity.AddUiRaycaster(GetComponent<Raycaster>());
        entity.AddUiEventDispatcher(pointer);
        entity.AddUiPointerData(new());
        return entity;
    }
}
