namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Opens and closes a screen by two requests on its own entity. If it has both, it opens.</summary>
public class DisplayOnSelfRequestSystem(Contexts contexts, Matcher<UiEntity> show, Matcher<UiEntity> hide) : IExecuteSystem
{
    readonly IGroup<UiEntity> asking = contexts.ui.AnyOf(show, hide);

    public void Execute()
    {
        foreach (var screen in asking)
        {
            screen.SetOpened(show.Matches(screen));
            if (show.Matches(screen)) screen.RemoveComponent(show.indices[0]);
            if (hide.Matches(screen)) screen.RemoveComponent(hide.indices[0]);
            OnSwitched(screen);
        }
    }

    protected virtual void OnSwitched(UiEntity screen) { }
}
