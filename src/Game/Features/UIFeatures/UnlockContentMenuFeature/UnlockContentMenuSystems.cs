using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UnlockContentMenuFeature;

/// <summary>Presents what a victory has unlocked, one popup after another, when the main screen returns.</summary>
public sealed class UnlockContentMenuSystems : Feature
{
    public UnlockContentMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, UnlockContentMenu));
        Add(new DisplayOnRequestSystem(contexts, UnlockContentMenu, RequestUnlockContentMenuShow, RequestUnlockContentMenuHide));
        Add(new UnlockPostponeSystem(contexts));
        Add(new UnlockDisplayActivationSystem(contexts));
        Add(new UnlockQueueSetSystem(contexts));
        Add(new UnlockQueueDisplaySystem(contexts));
    }
}

/// <summary>A battle can be started in the frame before the popup opens. The item then waits for the next return to the map.</summary>
public sealed class UnlockPostponeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> main = contexts.appState.GetCurrent(AppStateMatcher.AppStateMain);
    readonly IGroup<UiEntity> open = contexts.ui.AllOf(UnlockContentMenu, OpenedState, UnlockQueueIndex);

    public void Execute()
    {
        if (!main.IsEmpty || open.First is not { } menu) return;
        menu.SetOpened(false);
        menu.unlockQueueIndex.value--;
    }
}

public sealed class UnlockDisplayActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> mainStarts = contexts.appState.GetStarting(AppStateMatcher.AppStateMain);
    readonly IGroup<MetaEntity> pending = contexts.meta.ContentToReceive;
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnlockContentMenu);

    public void Execute()
    {
        if (mainStarts.IsEmpty) return;
        foreach (var menu in menus)
        {
            // The program may have ended between the victory and its news.
            if (!menu.hasUnlockQueue && !pending.IsEmpty) menu.SetUnlockQueue(pending);
            menu.isRequestSelfUnlockQueueNext = menu.hasUnlockQueue;
        }
    }
}

/// <summary>The meta list has recorded the victory and unlocked its content earlier in this frame.</summary>
public sealed class UnlockQueueSetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> victories = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory);
    readonly IGroup<MetaEntity> pending = contexts.meta.ContentToReceive;
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnlockContentMenu);

    public void Execute()
    {
        if (victories.IsEmpty) return;
        foreach (var menu in menus) menu.SetUnlockQueue(pending);
    }
}

static class UnlockQueueExtensions
{
    public static void SetUnlockQueue(this UiEntity menu, IEnumerable<MetaEntity> items)
    {
        menu.ReplaceUnlockQueue([.. items]);
        menu.ReplaceUnlockQueueIndex(0);
    }
}

/// <summary>Receives the item that was shown until now, and shows the next one or closes.</summary>
public sealed class UnlockQueueDisplaySystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfUnlockQueueNext)
{
    protected override void Serve(UiEntity menu)
    {
        if (!menu.hasUnlockQueue) return;
        var queue = menu.unlockQueue.value;
        var next = menu.unlockQueueIndex.value++;
        if (next > 0) contexts.meta.CreateEntity().AddRequestReceiveUserContentItemByMetaId(queue[next - 1].metaId.value);
        if (next < queue.Count)
        {
            var item = queue[next];
            menu.ReplaceUnlockContentMenuInfo(item.userContentUnlockIcon.value, item.userContentUnlockHeader.value, item.userContentUnlockDescription.value);
            if (!menu.isOpenedState) contexts.ui.CreateEntity().isRequestUnlockContentMenuShow = true;
            return;
        }
        menu.RemoveUnlockQueue();
        menu.RemoveUnlockQueueIndex();
        contexts.ui.CreateEntity().isRequestUnlockContentMenuHide = true;
    }
}
