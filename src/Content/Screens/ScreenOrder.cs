namespace Content.Screens;

/// <summary>Which screens cover which: sorting orders of their canvases, with room between for several of a kind.</summary>
public static class ScreenOrder
{
    public const int Hud = 0;
    public const int Map = 90;
    public const int Menu = 100;
    public const int Bars = Menu + 30;
    public const int Popup = 200;
    public const int RaisedCounters = Popup + 40;
    public const int News = Popup + 70;
    public const int Pause = 300;
    public const int DevTools = 350;
    public const int Loading = 400;
    public const int Toast = 500;

    /// <summary>Comes from outside of the game and covers all of it: consent, advertisements, payments.</summary>
    public const int Outside = 1000;
}
