namespace Engine;

/// <summary>An advertisement that covers the program: what its panel shows, and the buttons on it.</summary>
public sealed class AdvertisementPanelModel
{
    readonly Action clicked;

    internal AdvertisementPanelModel(string picture, string title, string text, float seconds, bool isRewarded, Action clicked)
    {
        (Picture, Title, Text, Seconds, SecondsLeft, IsRewarded, this.clicked) = (picture, title, text, seconds, seconds, isRewarded, clicked);
    }

    public string Picture { get; }

    public string Title { get; }

    public string Text { get; }

    public bool IsRewarded { get; }

    /// <summary>How long it runs.</summary>
    public float Seconds { get; }

    /// <summary>Until the reward is earned, or until an interstitial may be closed.</summary>
    public float SecondsLeft { get; private set; }

    /// <summary>A rewarded one can be left at any time, without the reward.</summary>
    public bool CanClose => IsRewarded || SecondsLeft <= 0;

    internal bool IsClosed { get; private set; }

    public void Close() => IsClosed |= CanClose;

    /// <summary>Tapping the advertisement itself.</summary>
    public void Click() => clicked();

    /// <summary>True in the moment in which the time is up.</summary>
    internal bool Pass(float seconds)
    {
        if (SecondsLeft <= 0) return false;
        SecondsLeft = Math.Max(0, SecondsLeft - seconds);
        return SecondsLeft <= 0;
    }
}
