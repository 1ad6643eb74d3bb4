/*
 * Serves requests for flights of received things once the main state is current, the map is
 * selected and no content waits to be received. The settings entities are made from the config
 * when bootstrap ends. Each served request starts a flight through UIFeaturesTool, whose callbacks
 * create event entities for the shares and for the end; CleanupSystem destroys these on its next
 * pass.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;

/// <summary>The canvas of the main screen on which received things fly to their place, and the requests for such flights.</summary>
public sealed class ConsumablesReceiveAnimationSystems : Feature
{
    public ConsumablesReceiveAnimationSystems(Contexts contexts)
    {
        // Stands first, so events created later in a pass outlive it and can be read until the
        // next one.
        Add(new CleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ConsumablesReceiveAnimationSystem(contexts));
        Add(new DisplayEventsCleanupSystem(contexts, ConsumablesReceiveAnimationMenu));
        Add(new DisplayInStateSystem(contexts, ConsumablesReceiveAnimationMenu, AppStateMatcher.AppStateMain));
    }
}

public sealed class CleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> events = contexts.ui.AnyOf(ConsumablesReceiveAnimationAddedEvent, ConsumablesReceiveAnimationEndedEvent);

    public void Execute()
    {
        // An announcement is an entity of its own, so the whole entity goes and not just the
        // component.
        foreach (var announcement in events) announcement.Destroy();
    }
}

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        if (bootstrapEnds.IsEmpty) return;
        foreach (var entry in RootConfig.Instance.uiConfig.ConsumableReceiveAnimation)
            contexts.ui.CreateEntity().AddConsumableReceiveAnimationInfo(
                entry.Type, entry.Icon!, entry.Duration, entry.SpreadRadius, entry.IconSize, entry.LargestSum, entry.MinIcons, entry.MaxIcons);
    }
}

/// <summary>Requests made in a battle or in the store wait for the map, and until nothing covers it.</summary>
public sealed class ConsumablesReceiveAnimationSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestConsumablesReceiveAnimation)
{
    readonly IGroup<AppStateEntity> inMain = contexts.appState.GetCurrent(AppStateMatcher.AppStateMain);
    readonly IGroup<UiEntity> shownMap = contexts.ui.AllOf(NavigationMenuOptionMap, Selected);
    readonly IGroup<MetaEntity> news = contexts.meta.ContentToReceive;

    public override void Execute()
    {
        // If one condition fails, the base pass is skipped and the requests are left unserved.
        if (!inMain.IsEmpty && !shownMap.IsEmpty && news.IsEmpty) base.Execute();
    }

    protected override void Serve(UiEntity asking)
    {
        var request = asking.requestConsumablesReceiveAnimation;
        // Kept in a local because the callbacks may run later, when the asking entity may no
        // longer hold its request.
        var type = request.type;
        var icon = asking.hasConsumableReceiveAnimationIcon ? asking.consumableReceiveAnimationIcon.value : null;
        var flight = UIFeaturesTool.GetCurrencyReceiveAnimation(type, null, request.quantity, request.target, icon,
            share => contexts.ui.CreateEntity().AddConsumablesReceiveAnimationAddedEvent(type, share));
        // A flight that is killed announces its end too, so an end does not depend on completion.
        // If no flight was started, the result is null and no end is announced.
        flight?.OnComplete(AnnounceEnd).OnKill(AnnounceEnd);

        void AnnounceEnd() => contexts.ui.CreateEntity().AddConsumablesReceiveAnimationEndedEvent(type);
    }
}

public sealed class UiConsumablesReceiveAnimationView : UiCanvasView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isConsumablesReceiveAnimationMenu = true;
        return entity;
    }
}
