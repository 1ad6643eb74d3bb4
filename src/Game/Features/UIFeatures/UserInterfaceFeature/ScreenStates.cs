namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>What a feature does with the entities of its screens. The views follow at the end of the interface list.</summary>
public static class ScreenStates
{
    public static void Open(this UiEntity screen) => screen.isOpenedStateEvent = screen.isOpenedState = true;

    public static void Close(this UiEntity screen)
    {
        screen.isClosedStateEvent = true;
        screen.isOpenedState = false;
    }

    /// <summary>Of several calls in a frame the last one is what the view hears.</summary>
    public static void SetOpened(this UiEntity screen, bool isOpened)
    {
        screen.isOpenedStateEvent = screen.isOpenedState = isOpened;
        screen.isClosedStateEvent = !isOpened;
    }

    public static void Show(this UiEntity screen) => screen.isVisibleStateEvent = screen.isVisibleState = true;

    /// <summary>Makes an open screen transparent and lets taps through, without closing it.</summary>
    public static void Hide(this UiEntity screen)
    {
        screen.isHiddenStateEvent = true;
        screen.isVisibleState = false;
    }
}
